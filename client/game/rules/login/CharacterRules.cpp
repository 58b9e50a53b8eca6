/*
 * Reads the limits on character places and deletion from the config table, and compares a
 * character's level with the latter.
 */
#include "client/game/rules/login/CharacterRules.h"

#include "client/data/ConfigLookups.h"
#include "client/data/UnitLookups.h"
#include "client/game/store/NetData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/characters.h"

namespace halvard {
namespace {

// The values are config ids and count on from the first: PlacesToBuy is 1002 and LevelToDelete
// 1003. A new entry in between would shift those after it.
enum class CharacterRule : uint32_t { FreePlaces = 1001, PlacesToBuy, LevelToDelete };

uint32_t configured(CharacterRule rule) {
    return uint32_t(LowDataMgr::GetConfigValue(uint32_t(rule)));
}

}  // namespace

size_t UILogic::freeCharacterPlaces() {
    return configured(CharacterRule::FreePlaces);
}

size_t UILogic::allCharacterPlaces() {
    return freeCharacterPlaces() + configured(CharacterRule::PlacesToBuy);
}

uint32_t UILogic::levelToDelete() {
    return configured(CharacterRule::LevelToDelete);
}

bool UILogic::isDeleteCharacterLevelCheck(uint64_t CharacterCuid) {
    const auto character = findBy(NetData::instance()->UserInfos, &UserInfo::Cuid, CharacterCuid);
    // The level is derived from the experience. An unknown character counts as level 0, and so
    // passes only if the limit is 0 too.
    return (character ? LowDataMgr::GetLevel(character->ullExp) : 0) >= levelToDelete();
}

bool UILogic::isBeingDeleted(EUnitStateType state) {
    return state == EUnitStateType::eUST_DeleteStandby || state == EUnitStateType::eUST_Delete;
}

}  // namespace halvard
