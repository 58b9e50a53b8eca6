/*
 * Asks for consent to the terms and the privacy policy, which are required, and to two kinds of
 * notices, which are not. The ticks on the boxes are the only record of the choices until Accept
 * reads them, saves them and closes the panel. AcceptAll ticks all the boxes and goes the same way
 * after a short pause. Close then reports to the opener whether the terms are accepted.
 */
#include "client/ui/login/consent/UITosPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/settings/Settings.h"
#include "client/services/Toasts.h"
#include "client/ui/login/StartChoices.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/DateTime.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

// The boxes share this name for their tick, so one lookup in isTicked serves all four.
constexpr std::string_view tickName = "checkon";

bool isTicked(const Ref<SceneObject>& box) {
    return box->child(tickName)->activeSelf();
}

UiBox agreement(std::string_view box, uint32_t text, std::string_view detailButton) {
    using namespace hint;
    return row({checkBox(box, text, tickName), smallButton(detailButton, 91180025)});
}

}  // namespace

SCREEN(UITosPanel, "UITosPanel")
HINTS(UITosPanel,
      popup(720,
            {header(title(91180020)),
             card({agreement("CheckBox1", 91180021, "DetailButton1"),
                   agreement("CheckBox2", 91180022, "DetailButton2")}),
             card({checkBox("CheckBox3", 91180023, tickName), checkBox("CheckBox4", 91180024, tickName)}),
             footer({button("ConfirmButton", texts::confirm), mainButton("AllConfirmButton", 91180026)})}))

SCREEN(UITosDetailPanel, "UITosDetailPanel")
HINTS(UITosDetailPanel,
      popup({820, 600}, {header(title("TitleLabel"), "CloseButton1"),
                         scroll("View", {label("ContentsLabel").wraps()}), answer("CloseButton2")}))

void UITosPanel::Init() {
    // Wraps each handler so that clicks do nothing once AcceptAll has begun; otherwise a box could
    // be unticked, or Accept run twice, during its pause.
    const auto on = [this](const Ref<SceneObject>& button, Action<> call) {
        onClick(button, bind(this, [this, call] {
                    if (!isClosingTime) call();
                }));
    };
    for (const auto& box : {CheckBox1, CheckBox2, CheckBox3, CheckBox4})
        on(box, [box] { box->child(tickName)->setActive(!isTicked(box)); });
    on(DetailButton1, [] { UIMgr::Open<UITosDetailPanel>()->OnSettingTerms(); });
    on(DetailButton2, [] { UIMgr::Open<UITosDetailPanel>()->OnSettingPrivacy(); });
    on(ConfirmButton, bind<&UITosPanel::Accept>(this));
    on(AllConfirmButton, bind<&UITosPanel::AcceptAll>(this));
}

void UITosPanel::Close() {
    UIBasePanel::Close();
    // The answer comes from the saved state, not from the ticks. The member is emptied before the
    // callback runs.
    std::exchange(CloseCallBack, {})(UILogic::areTermsAccepted());
}

void UITosPanel::AcceptAll() {
    isClosingTime = true;
    for (const auto& box : {CheckBox1, CheckBox2, CheckBox3, CheckBox4})
        box->child(tickName)->setActive(true);
    // Half a second in which the player can see the ticks appear.
    after(0.5f, [this] { Accept(); });
}

void UITosPanel::Accept() {
    constexpr uint32_t requiredText = 10001902;
    // For these two settings, 0 is the value that means on.
    constexpr int32_t on = 0;
    // Stands before the first change, so a refusal saves nothing and leaves the panel open.
    if (!isTicked(CheckBox1) || !isTicked(CheckBox2)) return refuseWith(requiredText);
    if (isTicked(CheckBox3)) set(Setting::ConnectNotice4, on);
    if (isTicked(CheckBox4)) set(Setting::ConnectNotice5, on);
    ShowMessage();
    // Has to come before Close, which reads whether the terms are accepted and passes that on.
    UILogic::OnSaveTermCheck();
    Close();
}

void UITosPanel::ShowMessage() const {
    constexpr uint32_t dayText = 10001906, nightText = 10001907, agreedText = 10001908, noneText = 10001909;
    std::string notices = isTicked(CheckBox3) ? GetLocale(dayText) : "";
    // The separator appears only between two texts: both boxes give "day / night", the night box
    // alone gives just its own text. With neither, the message is noneText and carries no date.
    if (isTicked(CheckBox4)) notices += (notices.empty() ? "" : " / ") + GetLocale(nightText);
    const DateTime today = DateTime::now();
    const std::string date = formatText("[{0}-{1}-{2}]", today.year(), today.month(), today.day());
    UIMgr::ShowToastMessagePanel(notices.empty() ? GetLocale(noneText)
                                                 : date + notices + GetLocale(agreedText));
}

void UITosDetailPanel::Init() {
    for (const auto& button : {CloseButton1, CloseButton2})
        onClick(button, bind<&UITosDetailPanel::Close>(this));
}

void UITosDetailPanel::ShowTexts(uint32_t title, uint32_t contents) {
    TitleLabel->setText(GetLocale(title));
    ContentsLabel->setText(GetLocale(contents));
}

}  // namespace halvard
