#pragma once

// Short texts that need no answer. Times are in seconds.

#include <string>

namespace halvard::UIMgr {

// At once, in place of the one that shows: why something was refused, or that it was done.
void ShowToastErrorMessagePanel(const std::string& msg, float showTime = 2);
void ShowToastMessagePanel(const std::string& msg, float showTime = 2);

// These wait for their turn, each kind for itself.
void ShowToastMessagePanel(const std::string& title, const std::string& msg, float showTime);
void ShowToastInfoMessagePanel(const std::string& msg, bool isDefaultMsgColor);  // golden, else white
void ShowToastNoticeMessagePanel(const std::string& msg);                        // of the server

void OnClearShowToastInfoMessages();
void ClearToastQueue();  // those with a title

}  // namespace halvard::UIMgr
