/*
 * Asks for a text and reports either the accepted text or a cancellation. All answers end in
 * Close, which runs NoFunc; accepting a text replaces NoFunc with a call that delivers it, so one
 * path serves both results.
 */
#include "client/widgets/popups/UIInputPopupPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Controls.h"

namespace halvard {

SCREEN(UIInputPopupPanel, "Popup/Notice/UIInputPopupPanel")
HINTS(UIInputPopupPanel, depth(40), set(&UIInputPopupPanel::Popup, true),
      popup(640, {header(title("TitleLabel"), "CloseButton"),
                  column({inputField("Input")}).pad(theme::margin), answers("NoButton", "YesButton")}))

void UIInputPopupPanel::Init() {
    onClick(YesButton, eUISoundCommon::Confirm, bind<&UIInputPopupPanel::OnEventYesButton>(this));
    Input->onSubmit = bind<&UIInputPopupPanel::OnEventYesButton>(this);
    selectObject(Input->object());
    onClick(NoButton, eUISoundCommon::Close, bind<&UIInputPopupPanel::Close>(this));
    onClick(CloseButton, eUISoundCommon::Close, bind<&UIInputPopupPanel::Close>(this));
}

void UIInputPopupPanel::Opened(const Arguments& asked) {
    TitleLabel->setText(asked.title);
    Input->characterLimit = asked.characterLimit;
    YesFunc = asked.accepted;
    NoFunc = asked.cancelled;
    IsEmpty = asked.mayBeEmpty;
    Input->setPlaceholder(GetLocale(10003109));
    Input->setValue(asked.text);
}

void UIInputPopupPanel::OnEventYesButton() {
    // Carriage returns are removed only where an empty text is not allowed. Colour codes go before
    // the slang replacement, which then sees the plain words.
    std::string text = IsEmpty ? Input->value() : UILogic::RemoveCarrigeReturn(Input->value());
    text = UILogic::GetReplaceSlangStr(UILogic::RemoveColorCodeString(text));
    // A refused text still closes the popup, and NoFunc is then the caller's cancellation. The
    // same happens to a text that is empty after cleaning when IsEmpty is false.
    if (!UILogic::IsWhitePossibleChattingMecro(text)) {
        refuseWith(texts::badCharacters);
    } else if (IsEmpty || !text.empty()) {
        // Both are copied, so the call does not depend on later changes to the members.
        NoFunc = [accept = YesFunc, text] { accept(text); };
    }
    Close();
}

void UIInputPopupPanel::Close() {
    if (!LateInitLode && alive())
        takeArguments();  // before its first frame the callbacks are still arguments
    UIBasePanel::Close();
    // NoFunc is emptied before the call, so closing again from inside the callback does not run it
    // twice.
    std::exchange(NoFunc, {})();
}

}  // namespace halvard
