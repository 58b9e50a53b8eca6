#pragma once

// What has come of an awakening, a change of options or a mix. The first touch reveals it, the next one
// closes the screen.

#include "client/net/protocol/forward/items.h"
#include "client/ui/enchant/EnchantResultScreen.h"
#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

class EquipmentEnchantResult_Item : public EnchantResultScreen {
public:
    enum class Step { Awaken, FailedAwaken, OptionChange, ItemMix };

    struct Arguments {
        Step step = {};
        UIItemIcon::Data result = {};
        Action<> closed = {};
    };

    Ref<UIItemIcon> ResultItemIcon;
    Ref<Label> ItemNamaLabel, InfomationLabel, ResultInfoLabel;
    std::vector<Ref<SceneObject>> StartEnableArr;  // of a success, and of a failure
    Ref<SceneObject> Cover;
    FIELDS(EquipmentEnchantResult_Item, ResultItemIcon, ItemNamaLabel, InfomationLabel, ResultInfoLabel,
           StartEnableArr, Cover)

    void Init() override;
    void Opened(const Arguments& asked);
    void OnClickButton() override;

    static UIItemIcon::Data iconOf(const EquipmentInfo& piece);

private:
    enum class eProcess { Start, AnimationPlaying, End };
    void ShowResult();

    Step step_{};
    eProcess Process = eProcess::Start;
    double StartTime = 0;  // touches before it do not count
    UIItemIcon::Data ResultItemData;
};

}  // namespace halvard
