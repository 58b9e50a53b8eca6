#pragma once

// The screens on which a character is chosen or made.

#include "client/ui/login/characters/UICharacterCustomizingPanel.h"
#include "client/ui/login/characters/UIPopupCharacterCreate.h"
#include "client/ui/login/characters/UIPopupCharacterSelect.h"
#include "client/widgets/frame/UIMgr.h"

namespace halvard::UILogic {

// News of the world do not show meanwhile.
inline bool isChoosingCharacter() {
    return UIMgr::isFindWithPanel<UIPopupCharacterSelect>() ||
           UIMgr::isFindWithPanel<UIPopupCharacterCreate>() ||
           UIMgr::isFindWithPanel<UICharacterCustomizingPanel>();
}

}  // namespace halvard::UILogic
