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

void UIInputPopupPanel::LateInit() {
    UIBasePanel::LateInit();
    TitleLabel->setText(at(parameters, 0).get<std::string>());
    Input->characterLimit = at(parameters, 2).get<int32_t>();
    YesFunc = at(parameters, 3).get<Action<const std::string&>>();
    NoFunc = at(parameters, 4).get<Action<>>();
    IsEmpty = at(parameters, 5).get<bool>();
    Input->setPlaceholder(GetLocale(10003109));
    Input->setValue(at(parameters, 1).get<std::string>());
}

void UIInputPopupPanel::OnEventYesButton() {
    std::string text = IsEmpty ? Input->value() : UILogic::RemoveCarrigeReturn(Input->value());
    text = UILogic::GetReplaceSlangStr(UILogic::RemoveColorCodeString(text));
    if (!UILogic::IsWhitePossibleChattingMecro(text)) {
        refuseWith(19000620);
    } else if (IsEmpty || !text.empty()) {
        NoFunc = [accept = YesFunc, text] { accept(text); };
    }
    Close();
}

void UIInputPopupPanel::Close() {
    if (!LateInitLode && alive()) LateInit();  // before its first frame the callbacks are still arguments
    UIBasePanel::Close();
    std::exchange(NoFunc, {})();
}

}  // namespace halvard
