/*
 * Asks how many of an item to delete and passes the number to the opener's callback. Init sets the
 * lower limit and wires the buttons, and LateInit adds the item and the upper limit from the
 * arguments. The number itself is kept by entry_, which the confirm button reads at the moment of
 * the click.
 */
#include "client/ui/popups/UIDeletePanel.h"

#include "client/data/Locale.h"
#include "client/ui/Toasts.h"
#include "client/ui/UILocale.h"
#include "client/ui/items/UIItemIcon.h"

namespace halvard {

SCREEN(UIDeletePanel, "Popup/Common/UIDeletePanel")
HINTS(UIDeletePanel, popup(), count("AddButtonLists", 10, "Button_{0}"), digits("Button_{0}"),
      caption("MinusButton", "-1"), caption("AddButton", "+1"), caption("AllButton", "MAX"),
      caption("ClearButton", "C"), caption("CancelButton", 99990100), caption("DeleteButton", 99990102))

void UIDeletePanel::Init() {
    IsNotOpenSleepPanel = true;
    entry_.MinCount = 1;
    entry_.Init(*this);
    onClick(DeleteButton, eUISoundCommon::Confirm, bind<&UIDeletePanel::OnEventDeleteButton>(this));
    onClick(CancelButton, eUISoundCommon::Close, bind<&UIDeletePanel::Close>(this));
}

void UIDeletePanel::LateInit() {
    UIBasePanel::LateInit();
    ItemIcon->Init(at(parameters, 0).get<UIItemIcon::Data>());
    entry_.MaxCount = at(parameters, 1).get<int64_t>(1);
    // The entry starts at the minimum, 1, once both limits are set.
    entry_.DataUpdate(entry_.MinCount);
}

void UIDeletePanel::OnEventDeleteButton() {
    // A count of 0 gives only a toast and the callback is not run. Past this check the value is at
    // least 1, so the unsigned cast cannot wrap a negative number.
    if (entry_.value() < entry_.MinCount)
        return UIMgr::ShowToastErrorMessagePanel(LowDataMgr::GetLocale(10005027));
    at(parameters, 2).get<Action<uint64_t>>()(uint64_t(entry_.value()));
}

}  // namespace halvard
