#pragma once

// The screens on which a character is chosen or made.

#include "client/ui/frame/UIMgr.h"

namespace halvard {

class UIPopupCharacterSelect : public UIBasePanel {};
class UICharacterCustomizingPanel : public UIBasePanel {};

namespace UILogic {

// News of the world do not show meanwhile.
inline bool isChoosingCharacter() {
    return UIMgr::isFindWithPanel<UIPopupCharacterSelect>() ||
           UIMgr::isFindWithPanel<UICharacterCustomizingPanel>();
}

}  // namespace UILogic

}  // namespace halvard
