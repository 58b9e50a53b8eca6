/*
 * Tells LocalDataBase whose record to load, and when the character has changed.
 */
#include "client/game/rules/local/LocalDataBase.h"

#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"

namespace halvard {

uint64_t mainCharacter() {
    return NetData::instance()->MainUserInfo->Cuid;
}

}  // namespace halvard
