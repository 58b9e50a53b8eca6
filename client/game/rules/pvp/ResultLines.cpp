/*
 * Keeps two yes-or-no preferences for each character, one for wins and one for losses, under keys
 * that end in the character's Cuid.
 */
#include "client/game/rules/pvp/ResultLines.h"

#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "engine/services/Preferences.h"

namespace halvard {

static std::string keyOf(bool hasWon) {
    return (hasWon ? "PVPRecordMsgSettingPanel_Win_" : "PVPRecordMsgSettingPanel_Lose_") +
           std::to_string(*NetData::instance()->MainUserInfo->Cuid);
}

bool saysResult(bool hasWon) {
    return preferences().getInt(keyOf(hasWon), 1) != 0;
}

void setSaysResult(bool hasWon, bool says) {
    // The bool is stored as 1 or 0, which saysResult compares with 0.
    preferences().setInt(keyOf(hasWon), says);
    preferences().save();
}

}  // namespace halvard
