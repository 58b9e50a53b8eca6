/*
 * Sends the rune requests of the screens and keeps the switch for appraising new runes. Equipping
 * and unequipping first go through a shared check of cool times: if a skill still cools down, the
 * callback gets false and no request goes out. Otherwise the callback goes along with the request,
 * wrapped by replyTo. Appraising skips that check.
 */
#include "client/game/rules/runes/RuneCalls.h"

#include "client/data/RuneLookups.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/requests/PresetRequests.h"
#include "client/game/requests/RuneRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/local/LocalDataBase.h"
#include "client/game/rules/runes/RuneSkills.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/items.h"
#include "client/services/Newcomers.h"
#include "engine/services/Preferences.h"

namespace halvard {

static bool isRuneSlotCoolingDown(uint64_t gsn) {
    auto coolsDown = [](uint64_t rune) {
        return UIFormula::isRuneSkillCoolTimeCheck(UIFormula::GetRuneSkillIndex(rune), true);
    };
    const auto rune = InventoryStore::instance()->GetRune(gsn);
    const auto row = rune ? LowDataMgr::GetSoulInfoInfo(rune->Tid) : nullptr;
    const uint64_t worn = row ? PresetStore::instance()->GetRunePartTypeGsn(row->SoulEquipSlot) : 0;
    // The worn rune is asked first and the second test runs only if the first finds nothing, so
    // the player sees one message at most even when both skills cool down.
    return (worn && coolsDown(worn)) || coolsDown(gsn);
}

static std::string autoAppraiseKey() {
    // The character is part of the key, so each one on a device has its own switch.
    return std::to_string(mainCharacter()) + "_RuneAutoAppraiseFlag";
}

bool RuneAutoAppraiseFlag() {
    return preferences().getInt(autoAppraiseKey()) != 0;
}

void setRuneAutoAppraiseFlag(bool isOn) {
    preferences().setInt(autoAppraiseKey(), isOn);
}

bool appraiseNewRune(uint32_t gsn) {
    if (!RuneAutoAppraiseFlag()) return false;
    // The reply is not looked at: true tells the caller that a request was made, not that the rune
    // is appraised.
    MClient::RuneAppraise({gsn}, UILogic::replyTo([] {}, UILogic::Wait::Silent));
    return true;
}

void UILogic::ServerRuneEquip(uint64_t gsn, Action<bool> callback) {
    if (isRuneSlotCoolingDown(gsn)) return callback(false);
    MClient::RuneEquip(gsn, replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerUnRuneEquip(uint64_t gsn, Action<bool> callback) {
    if (isRuneSlotCoolingDown(gsn)) return callback(false);
    MClient::RuneUnEquip(gsn, replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerRuneAppraise(uint32_t gsn, Action<bool> callback) {
    MClient::RuneAppraise({gsn}, replyTo(callback, Wait::Unchecked));
}

}  // namespace halvard
