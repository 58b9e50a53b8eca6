#pragma once

// Web pages, in the browser of the device. A configuration row names the text that is the address of each.
// Only http and https open: of any other address the player is told that there is no page, and the callback
// does not run.

#include <cstdint>
#include <string>

#include "engine/objects/Action.h"

namespace halvard {

class Texture;

namespace UILogic {

std::string GetConfigLocale(uint32_t configId);  // empty without such a row

bool ShowOpenURL(const std::string& address);
void ShowOpenURL(uint32_t configId, Action<> opened);
// The customer service, which is told who asks, and on which device.
void ShowAndroidServiceCenter(uint32_t configId, Action<> opened);
std::string ServiceCenterPlatformNumber();

// Fetches the picture of the operator's notice. The callback runs only if there is one to be shown.
void OnShowNoticePopup(Action<Ref<Texture>> callback);

}  // namespace UILogic
}  // namespace halvard
