/*
 * Lets the user enter how many of an item to delete and passes the number to the caller. The entry
 * holds the number and its limits, and each opening starts again from the minimum.
 */
#include "client/widgets/popups/UIDeletePanel.h"

#include "client/services/Toasts.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UIDeletePanel, "Popup/Common/UIDeletePanel")
HINTS(UIDeletePanel,
      popup(660, {row({column({part("ItemIcon"), counter()}).centered().gap(theme::margin), numberPad()})
                      .gap(theme::margin),
                  answers("CancelButton", "DeleteButton")}))

void UIDeletePanel::Init() {
    IsNotOpenSleepPanel = true;
    entry_.bindButtons(this);
    onClick(DeleteButton, eUISoundCommon::Confirm, bind<&UIDeletePanel::OnEventDeleteButton>(this));
    onClick(CancelButton, eUISoundCommon::Close, bind<&UIDeletePanel::Close>(this));
}

void UIDeletePanel::Opened(const Arguments& asked) {
    ItemIcon->Init(asked.item);
    // A count above INT64_MAX would turn negative in the cast, so it is capped first; 5 stays 5.
    entry_.MaxCount = int64_t(std::min<uint64_t>(asked.owned, INT64_MAX));
    ConfirmAction = asked.confirmed;
    DataUpdate(entry_.MinCount);
}

void UIDeletePanel::DataUpdate(int64_t next) {
    entry_.set(next);
    CurrentValueLabel->setText(std::to_string(entry_.Value));
}

void UIDeletePanel::OnEventDeleteButton() {
    // An entry of 0 is below the minimum of 1: a message appears and the callback does not run.
    if (entry_.Value < entry_.MinCount) return refuseWith(10005027);
    ConfirmAction(uint64_t(entry_.Value));
}

}  // namespace halvard
