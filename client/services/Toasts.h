#pragma once

// Short texts that need no answer. Times are in seconds.

#include <string>

#include "client/data/Locale.h"

namespace halvard {
namespace UIMgr {

// At once, in place of the one that shows: why something was refused, or that it was done.
void ShowToastErrorMessagePanel(const std::string& msg, float showTime = 2);
void ShowToastMessagePanel(const std::string& msg, float showTime = 2);

// These wait for their turn, each kind for itself. Of the white ones, which tell others' finds, only five do.
void ShowToastMessagePanel(const std::string& title, const std::string& msg, float showTime);
void ShowToastInfoMessagePanel(const std::string& msg, bool isDefaultMsgColor);  // golden, else white
void ShowToastNoticeMessagePanel(const std::string& msg);                        // of the server

void OnClearShowToastInfoMessages();
void ClearToastQueue();  // those with a title

}  // namespace UIMgr

// By the number of the text, with its values:
//
//     if (level < 40) return refuseWith(levelNeeded, 40);
//     tellPlayer(saved);
template <class... Values>
void refuseWith(uint32_t reason, const Values&... values) {
    UIMgr::ShowToastErrorMessagePanel(GetLocale(reason, values...));
}
template <class... Values>
void tellPlayer(uint32_t text, const Values&... values) {
    UIMgr::ShowToastMessagePanel(GetLocale(text, values...));
}

}  // namespace halvard
