/*
 * Fills a sale question with its texts and wires its three buttons. The cancel and close buttons
 * share one callback.
 */
#include "client/widgets/popups/SaleQuestion.h"

#include "client/widgets/frame/Buttons.h"
#include "engine/ui/Label.h"

namespace halvard {

void SaleQuestion::Ask(const std::string& contents, const std::string& confirmText,
                       const std::string& cancelText, Action<> confirm, Action<> cancelled) {
    ContentsLabel->setText(contents);
    ConfirmButton->inChildren<Label>(true)->setText(confirmText);
    CancelButton->inChildren<Label>(true)->setText(cancelText);
    auto answer = [this](Action<> callback) {
        // The callback is captured by value because the click comes after Ask has returned. It
        // runs before Close, so the panel is still open meanwhile.
        return bind(this, [this, callback] {
            callback();
            Close();
        });
    };
    onClick(ConfirmButton, "UI_Shop_Sell", answer(confirm));
    onClick(CancelButton, eUISoundCommon::Close, answer(cancelled));
    onClick(CloseButton, eUISoundCommon::Close, answer(cancelled));
}

}  // namespace halvard
