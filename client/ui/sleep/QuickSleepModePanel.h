#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;
struct HudSlotItem;

// What the character does while nobody plays it, to be settled before it is left alone.
class QuickSleepModePanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, ConfirmButton, SettingButton;
    Ref<HudSlotItem> MpPotionItem;
    Ref<UISimpleList> Options;
    FIELDS(QuickSleepModePanel, CloseButton, ConfirmButton, SettingButton, MpPotionItem, Options)

    void Init() override;
    void LateInit() override;

private:
    void ShowManaPotions();
    void OpenSettings();
    void OnEnterSleepModePanel();
};

}  // namespace halvard
