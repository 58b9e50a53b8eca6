/*
 * Packs a question into the argument list of the popup screen, which has to read the values in
 * this same order.
 */
#include "client/ui/Popups.h"

namespace halvard {

Ref<UIBasePanel> UIMgr::ShowPopupPanel(const std::string& title, const std::string& info, Action<> onConfirm,
                                       Action<> onCancel, bool isLink, float LiveTime, bool showCancelBtn) {
    return Open("PopupPanel", PrevReturnType::None,
                {title, info, onConfirm, onCancel, isLink, LiveTime, showCancelBtn});
}

}  // namespace halvard
