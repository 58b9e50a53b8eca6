#pragma once

// For handlers: news that the player sees in a toast, and can read again in the chat.

#include "client/game/store/ChatStore.h"
#include "client/net/protocol/party.h"
#include "client/services/Toasts.h"

namespace halvard {

inline void announce(const std::string& text, float showTime = 2) {
    UIMgr::ShowToastMessagePanel(text, showTime);
    ChatStore::instance()->AddSystemChatting(text);
}

// The same, in golden letters, after the news that still wait.
inline void announceInTurn(const std::string& text) {
    UIMgr::ShowToastInfoMessagePanel(text, true);
    ChatStore::instance()->AddSystemChatting(text);
}

// How a party, or one of a raid, shares its loot from now on.
inline void tellLootRule(EPartyItemDistributionType rule) {
    constexpr uint32_t ruleChanged = 10004210, inTurn = 10004211, freeForAll = 10004212;
    tellPlayer(ruleChanged, GetLocale(rule == EPartyItemDistributionType::ePIDT_Free ? freeForAll : inTurn));
}

}  // namespace halvard
