#pragma once

// All that a bonus game has brought, sixteen things to a page. It can be left once the last page was seen.

#include <memory>

#include "client/ui/gacha/GachaSource.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class GachaFace;
class Label;
class PageTurner;
class Sprite;
class UISimpleList;

class GachaBonusResultItem : public Component {
public:
    Ref<SceneObject> CardOpen;
    Ref<Sprite> Effect_BonusResult;
    Ref<GachaFace> Face;
    Ref<Label> NameLabel, CntLabel;
    FIELDS(GachaBonusResultItem, CardOpen, Effect_BonusResult, Face, NameLabel, CntLabel)

    void SetCardData(const GachaPrize& prize);  // it does not show yet
    void Open();
};

class GachaBonusResultPanel : public Component {
public:
    static constexpr size_t PageCnt = 16;

    Ref<UISimpleList> Grid;
    Ref<PageTurner> Pages;
    Ref<SceneObject> CloseButton;
    FIELDS(GachaBonusResultPanel, Grid, Pages, CloseButton)

    // `closed` is called once, when the panel is gone.
    void Init(const std::vector<GachaPrize>& prizes, std::shared_ptr<const GachaSource> source,
              Action<> closed);

    void onFrame() override;

private:
    void ShowPage();
    Routine OpenEventUpdate(float Delay, bool isLast);
    void Close();

    std::vector<GachaPrize> prizes_;
    std::shared_ptr<const GachaSource> source_;
    Action<> closed_;
    float delay_ = 1;  // before the first page
};

}  // namespace halvard
