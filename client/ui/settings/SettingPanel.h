/*
 * Declares the settings screen, whose tabs share one list of rows. Groups for the quality presets
 * and the account are switched on for single tabs.
 */
#pragma once

// The settings. Each change takes effect at once; they are saved when the screen is left.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InputField;
class ScrollView;
class UISimpleList;
class UIToggleTab;

class SettingPanel : public UIBasePanel {
public:
    Ref<UIToggleTab> ToggleTab, LanguageTab, PresetTab;
    Ref<ScrollView> View;
    Ref<UISimpleList> Rows;
    Ref<InputField> CouponInput;
    Ref<SceneObject> CloseButton, AccountGroup, PresetGroup, CouponGroup, CouponButton, LinkGroup,
        ServerButton;
    // In the order of SettingLink; the index of a button chooses its link.
    std::vector<Ref<SceneObject>> LinkButtons;
    FIELDS(SettingPanel, ToggleTab, LanguageTab, PresetTab, View, Rows, CouponInput, CloseButton,
           AccountGroup, PresetGroup, CouponGroup, CouponButton, LinkGroup, ServerButton, LinkButtons)

    void Init() override;
    void LateInit() override;
    void onPause(bool paused) override;

private:
    void ShowTab(int32_t tab);
    void showPreset();
    void chooseLanguage(int32_t index);
    void redeemCoupon();
    void leaveServer();

    // The value of a SettingTab; ShowTab sets it, and LateInit shows that tab again.
    int32_t tab_ = 0;
};

}  // namespace halvard
