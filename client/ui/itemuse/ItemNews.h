#pragma once

// Tells everybody who has come by a notable thing.

#include <string>

#include "client/net/protocol/forward/inventory.h"

namespace halvard::UILogic {

// Empty if it is not worth telling, or a table does not know the thing or the server.
std::string itemNewsText(const NotiGetItemToastMsg& news);
// As a toast and in the chat, but only in a stage.
void ShowItemNews(const NotiGetItemToastMsg& news);

}  // namespace halvard::UILogic
