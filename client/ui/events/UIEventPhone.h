/*
 * Declares the screen for the country code, the number, the code that proves it and the reward,
 * together with a row of the country list. The screen has no field for the stage it is in: that
 * lives in EventStore, so a change made there shows only after RefreshUI.
 */
#pragma once

// The event that rewards a confirmed phone number. Its progress comes from the server.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InputField;
class Label;
class Picture;
class UISimpleList;

struct UIPhoneEventCounturyCodeInfo {
    int32_t Code = 0;  // +82
    // Owns no characters, so the text has to outlive the entry; the names in use are string
    // literals, which last as long as the program.
    std::string_view CountryName;
};

class UIEventPhoneCountryCodeItem : public Component {
public:
    Ref<Label> CodeLabel, CountryLabel;
    Ref<SceneObject> SelectSpriteObj;
    FIELDS(UIEventPhoneCountryCodeItem, CodeLabel, CountryLabel, SelectSpriteObj)

    void Show(const UIPhoneEventCounturyCodeInfo& country, int32_t chosen, Action<int32_t> click);
};

class UIEventPhone : public UIBasePanel {
public:
    Ref<Picture> BackGroundTexture;
    Ref<Label> DescLabel, WorldCodeNumberLabel;
    Ref<InputField> PhoneNumberInput, AuthNumberInput;
    Ref<SceneObject> SendAuthNumberButton, AuthButton, RewardButton, CloseButton, CountryCodeButton;
    Ref<SceneObject> CountryCodeSelectObj;  // the list of codes, behind which a touch closes it
    Ref<UISimpleList> CountryCodeItemList, RewardList;
    FIELDS(UIEventPhone, BackGroundTexture, DescLabel, WorldCodeNumberLabel, PhoneNumberInput,
           AuthNumberInput, SendAuthNumberButton, AuthButton, RewardButton, CloseButton, CountryCodeButton,
           CountryCodeSelectObj, CountryCodeItemList, RewardList)

    void Init() override;
    void LateInit() override;

private:
    void RefreshUI();
    void OnClickCountryCodeTab(int32_t code);
    void SendAuthNumber();
    void ConfirmAuthNumber();
    void RewardConfirm();
};

}  // namespace halvard
