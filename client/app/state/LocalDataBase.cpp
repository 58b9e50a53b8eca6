/*
 * Names the main character by its Cuid, read anew from NetData on each call.
 */
#include "client/app/state/LocalDataBase.h"

#include "client/net/NetData.h"
#include "client/net/protocol/characters.h"

namespace halvard {

uint64_t mainCharacter() {
    return NetData::instance()->MainUserInfo->Cuid;
}

}  // namespace halvard
