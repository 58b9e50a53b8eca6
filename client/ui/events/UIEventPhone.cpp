/*
 * Draws one screen for the stages of the phone number event from a single value,
 * PhoneEventProgress in EventStore. LateInit picks the first country and replaces an unknown
 * progress if the reward is already taken, then RefreshUI sets texts, icons and buttons. A claimed
 * reward writes the new progress to the store and runs RefreshUI again, so that the screen follows
 * the store. The country list is a layer in the same popup, and choosing a country redraws it.
 */
#include "client/ui/events/UIEventPhone.h"

#include "client/base/EventListner.h"
#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/EventLowData.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/events/LiveEvents.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/rules/events/EventSteps.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/store/EventStore.h"
#include "client/net/protocol/items.h"
#include "client/services/Toasts.h"
#include "client/ui/events/pages/EventPopupObjectBase.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t phoneTitle = 91480041, sendText = 91480042, confirmCodeText = 91480043,
                   claimText = 10000284, numberText = 10005802, codeText = 10005812;

static UiBox phonePage() {
    using namespace hint;
    // Adds a Button part to the face, because RefreshUI reaches for it with get<Button>() to lock
    // and unlock these buttons.
    const auto step = [](std::string_view name, uint32_t text) {
        return mainButton(name, text).with<Button>();
    };
    const UiBox countries =
        stack("CountryCodeSelectObj", {column({list<UIEventPhoneCountryCodeItem>("CountryCodeItemList", 1)})
                                           .pad(10)
                                           .look(theme::window)
                                           .at(Pivot::Center)})
            .cover()
            .layer()
            .hidden()
            .touchable();
    const UiBox code = stack("CountryCodeButton", {label("WorldCodeNumberLabel").centered()})
                           .width(90)
                           .look(theme::plainFace)
                           .touchable();
    // AuthButton and RewardButton share one stack, hence one place in the row; RefreshUI shows
    // exactly one of them at a time.
    return popup(920, {header(title(phoneTitle), "CloseButton"),
                       row({texture("BackGroundTexture").size(400, 200),
                            column({paragraph("DescLabel").lines(3).font(theme::usualFont),
                                    list<UIItemIcon>("RewardList", 4, Pivot::Top)})
                                .fill()})
                           .gap(theme::wideGap),
                       row({code, inputField("PhoneNumberInput", numberText),
                            step("SendAuthNumberButton", sendText)})
                           .height(theme::buttonSize.y),
                       row({inputField("AuthNumberInput"),
                            stack({step("AuthButton", confirmCodeText), step("RewardButton", claimText)})
                                .width(theme::buttonSize.x)})
                           .height(theme::buttonSize.y)})
        .holding({countries});
}

COMPONENT(UIEventPhoneCountryCodeItem)
HINTS(UIEventPhoneCountryCodeItem,
      stack({row({label("CodeLabel").width(70), label("CountryLabel")}).pad(14, 4),
             highlight("SelectSpriteObj")})
          .size(280, 50)
          .look(theme::raised)
          .touchable())
SCREEN(UIEventPhone, "Popup/Evnet/UIEventPhone")
HINTS(UIEventPhone, phonePage())

// In the build for a country: where its players have their numbers.
static std::vector<UIPhoneEventCounturyCodeInfo> GetPhoneEventCountryCodeList() {
    // LateInit takes the first entry as the country to begin with, so no branch may return an
    // empty list, and the order decides the default: +82 in the build for Korea, +886 otherwise.
    if (InGameEditor::instance()->CountryType == eCountryType::Korea) return {{82, "KOREA"}};
    return {{886, "TAIWAN"}, {852, "HONGKONG"}, {853, "MACAO"}};
}

void UIEventPhoneCountryCodeItem::Show(const UIPhoneEventCounturyCodeInfo& country, int32_t chosen,
                                       Action<int32_t> click) {
    CodeLabel->setText(formatText("+{0}", country.Code));
    CountryLabel->setText(country.CountryName);
    SelectSpriteObj->setActive(country.Code == chosen);
    // The code is copied into the action because country is only a reference and may be gone by
    // the time of the touch.
    onClick(object(), [click, code = country.Code] { click(code); });
}

void UIEventPhone::Init() {
    using enum eUISoundCommon;
    IsNotOpenSleepPanel = true;
    // The using enum makes plain Close the sound here, which is why the method is named with its
    // class.
    onClick(CloseButton, Close, bind<&UIEventPhone::Close>(this));
    onClick(SendAuthNumberButton, Confirm, bind<&UIEventPhone::SendAuthNumber>(this));
    onClick(AuthButton, Confirm, bind<&UIEventPhone::ConfirmAuthNumber>(this));
    onClick(RewardButton, Confirm, bind<&UIEventPhone::RewardConfirm>(this));
    onClick(CountryCodeButton, Confirm, bind(this, [this] { CountryCodeSelectObj->setActive(true); }));
    onClick(CountryCodeSelectObj, bind(this, [this] { CountryCodeSelectObj->setActive(false); }));
}

void UIEventPhone::LateInit() {
    using enum CallBackConditionFunction;
    UIBasePanel::LateInit();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseNpcFunction, OnCloseHudFrontSimple});
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});
    // Sets the code label, the mark in the list and the hidden layer in one call, so a reopened
    // screen starts from the first country again.
    OnClickCountryCodeTab(GetPhoneEventCountryCodeList().front().Code);

    // A reference, so the change below lands in the store. Only UnKnown is replaced: a stage that
    // is already known, such as NeedReceiveReward, is kept.
    auto& progress = EventStore::instance()->PhoneEventProgress;
    if (progress == ePhoneEventProgress::UnKnown && UIEventHelper::isPhoneEventRewardComplete())
        progress = ePhoneEventProgress::Complete;
    RefreshUI();
}

void UIEventPhone::RefreshUI() {
    using enum ePhoneEventProgress;
    // Without such an event in the tables the screen still opens, with no text, picture or
    // rewards.
    const auto event = LowDataMgr::GetEventInfo_EventType(uint32_t(CustomEventMgr::eEventType::PhoneNumber));
    DescLabel->setText(event ? UIEventHelper::eventText(event->EventLimitLocale) : "");
    BackGroundTexture->texture = event ? eventPicture(event->EventImg) : nullptr;
    showIcons(RewardList, event ? eventRewardIcons(*event) : std::vector<UIItemIcon::Data>());

    const auto progress = EventStore::instance()->PhoneEventProgress;
    // NeedToAuth opens the fields and the two buttons of the proof. NeedReceiveReward swaps
    // AuthButton for a usable RewardButton, Complete keeps that button in view but locked, and
    // UnKnown shows AuthButton locked.
    const bool isProving = progress == NeedToAuth,
               isProved = progress == NeedReceiveReward || progress == Complete;
    AuthButton->setActive(!isProved);
    RewardButton->setActive(isProved);
    for (const auto& button : {SendAuthNumberButton, AuthButton}) button->get<Button>()->setUsable(isProving);
    for (const auto& input : {PhoneNumberInput, AuthNumberInput})
        input->object()->get<TouchArea>()->setEnabled(isProving);
    RewardButton->get<Button>()->setUsable(progress == NeedReceiveReward);
    AuthNumberInput->setPlaceholder(isProving ? GetLocale(codeText) : "");
    if (progress == Complete) fire(LiveEventsUpdate);  // its button goes
}

void UIEventPhone::OnClickCountryCodeTab(int32_t code) {
    // Rebuilds the list to move the mark, handing each row the chosen code and this same method as
    // its click action.
    CountryCodeItemList->Show(GetPhoneEventCountryCodeList(), &UIEventPhoneCountryCodeItem::Show, code,
                              bind<&UIEventPhone::OnClickCountryCodeTab>(this));
    WorldCodeNumberLabel->setText(formatText("+{0}", code));
    CountryCodeSelectObj->setActive(false);
}

// Nothing sends a number to the phone yet, so no code can be right.

void UIEventPhone::SendAuthNumber() {
    constexpr uint32_t noNumber = 10005804;
    if (PhoneNumberInput->value().empty()) refuseWith(noNumber);
}

void UIEventPhone::ConfirmAuthNumber() {
    constexpr uint32_t noCode = 10005808, codeIsOver = 10005809;
    refuseWith(AuthNumberInput->value().empty() ? noCode : codeIsOver);
}

void UIEventPhone::RewardConfirm() {
    constexpr uint32_t received = 10000282;
    UIEventHelper::Server_AddGetPhoneNumberReward(bind(this, [this](bool isReceived) {
        // On failure nothing changes, so RewardButton stays usable and the player can try again.
        if (!isReceived) return;
        tellPlayer(received);
        // The store comes first because RefreshUI reads the progress from there; it then locks
        // RewardButton and fires LiveEventsUpdate.
        EventStore::instance()->PhoneEventProgress = ePhoneEventProgress::Complete;
        RefreshUI();
    }));
}

}  // namespace halvard
