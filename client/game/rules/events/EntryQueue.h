#pragma once

// Popups that follow each other when the character has entered the game.

#include "engine/objects/Action.h"

namespace halvard::UIEventHelper {

void AddEventCallBack(Action<> callback);
void OnShowEventCallBack();  // takes out the first, if there is one, and runs it
void AllClearEventCallBack();

}  // namespace halvard::UIEventHelper
