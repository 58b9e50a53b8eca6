#pragma once

// What has come of a crafting, attempt by attempt. A touch skips the rest of a long one, and the next closes
// it.

#include "client/game/rules/making/CraftResults.h"
#include "client/ui/enchant/EnchantResultScreen.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Grid;
class ItemPicture;
class Label;
class ScrollView;
class UIPaging;

class MakingItemResultItem : public Component {
public:
    Ref<ItemPicture> Item;
    Ref<Label> NameLabel, CntLabel;
    std::vector<Ref<SceneObject>> Marks, Effects;  // by eCreateResult
    FIELDS(MakingItemResultItem, Item, NameLabel, CntLabel, Marks, Effects)

    void Show(const CraftResult& result, uint32_t count, bool isNew);
};

class MakingItemResultPanel : public EnchantResultScreen {
public:
    struct Arguments {
        Row<MakeItemLowData::MakeItemInfoInfo> recipe = {};
        Records<MakingItemResultInfo> results = {};
    };

    std::vector<Ref<Label>> TotalLabels;  // by eCreateResult
    Ref<ScrollView> ResultScrollView;
    Ref<Grid> ResultGrid;
    Ref<SceneObject> CloseButton;
    FIELDS(MakingItemResultPanel, TotalLabels, ResultScrollView, ResultGrid, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);
    void OnClickButton() override;

private:
    enum class eProcess { Delay, NotSkipTime, SkipTime, ClosingTime };

    Routine Present();
    Routine ScrollToNewest();
    void Reveal(size_t count);
    size_t countOf(eCreateResult outcome) const;  // of those that show

    Row<MakeItemLowData::MakeItemInfoInfo> recipe_;
    std::vector<CraftResult> results_;
    size_t shown_ = 0;
    eProcess Process = eProcess::Delay;
    Ref<UIPaging> list_;
};

}  // namespace halvard
