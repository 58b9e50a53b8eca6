/*
 * Asks for a password and hands it on only when it meets three conditions, each with a tick and a
 * label that change colour during typing. A change of the input runs OnInput, which renews the
 * colours and canSubmit. Submit relies on that flag, whether it comes from the button or from the
 * input itself. Both callbacks run after the popup has closed.
 */
#include "client/ui/shop/UIShopCoin_TESSVIK_Popup.h"

#include <array>

#include "client/base/Letters.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

// By the length, by its letters, and by a digit and a sign.
static std::array<bool, 3> conditionsOf(const std::string& password) {
    // "Abcdefg1" meets the first two conditions but not the third, as it has no sign; "Abcdef1!"
    // has 8 characters and meets all three. Only the letters a to z count for the second.
    const auto codes = codesOf(password);
    const auto has = [&](auto isIt) { return std::ranges::any_of(codes, isIt); };
    const auto isSign = [](char32_t c) { return !isOfWord(c); };
    return {codes.size() >= 8 && codes.size() <= 20,
            has([](char32_t c) { return c >= 'a' && c <= 'z'; }) &&
                has([](char32_t c) { return c >= 'A' && c <= 'Z'; }),
            has(isDecimalDigit) && has(isSign)};
}

// The boxes are matched with the results of conditionsOf by index, so their order in the popup
// must be the same as there.
static UiBox conditionBox(uint32_t text) {
    return hint::row({hint::icon("Tick", theme::tick, 24).noField().as("checkMarkList"),
                      hint::note("conditionLabelList", text)});
}

SCREEN(UIShopCoin_TESSVIK_Popup, "Popup/Shop/UIShopCoin_TESSVIK_Popup")
HINTS(UIShopCoin_TESSVIK_Popup,
      popup(600, {header(title(91340010)),
                  row({inputField("passwordInput", 10004441), iconButton("seePasswordBtn", "shop_eye")}),
                  column({conditionBox(91340011), conditionBox(91340012), conditionBox(91340013)}).gap(2),
                  footer({button("cancelBtn", texts::cancel),
                          mainButton("submitBtn", texts::confirm).with<UISimpleWidgetColor>()})}))

void UIShopCoin_TESSVIK_Popup::Init() {
    passwordInput->hidden = true;
    passwordInput->onChange = bind<&UIShopCoin_TESSVIK_Popup::OnInput>(this);
    passwordInput->onSubmit = bind<&UIShopCoin_TESSVIK_Popup::Submit>(this);
    onClick(seePasswordBtn, bind(this, [this] {
                passwordInput->hidden = !passwordInput->hidden;
                passwordInput->setTextColor(passwordInput->textColor());  // draws the text anew
                // Pressing the eye button moves the selection away from the input, so it is given
                // back for further typing.
                selectObject(passwordInput->object());
            }));
    onClick(submitBtn, bind<&UIShopCoin_TESSVIK_Popup::Submit>(this));
    onClick(cancelBtn, bind(this, [this] {
                Close();
                cancelCb();
            }));
    // Called once by hand, so that the colours and the button are right before the first key.
    OnInput();
    selectObject(passwordInput->object());
}

void UIShopCoin_TESSVIK_Popup::Opened(const Arguments& asked) {
    cancelCb = asked.cancelled;
    submitCb = asked.submitted;
}

void UIShopCoin_TESSVIK_Popup::OnInput() {
    std::string password = passwordInput->value();
    // Spaces are taken out, so "a b" becomes "ab". The second call finds none and does the rest,
    // and this one must return, or it would go on with the work already done.
    if (std::erase(password, ' ')) return passwordInput->setValue(password);  // which calls this again
    const auto conditions = conditionsOf(password);
    for (size_t i = 0; i < conditions.size(); ++i)
        checkMarkList[i]->color = conditionLabelList[i]->color = conditions[i] ? theme::good : theme::dim;
    canSubmit = std::ranges::count(conditions, true) == std::ssize(conditions);
    submitBtn->get<UISimpleWidgetColor>()->SetOnOffColor(canSubmit);
}

void UIShopCoin_TESSVIK_Popup::Submit() {
    // The button only changes its colour and can still be pressed, and the input can submit too,
    // so the check is needed here.
    if (!canSubmit) return;
    Close();
    submitCb(passwordInput->value());
}

}  // namespace halvard
