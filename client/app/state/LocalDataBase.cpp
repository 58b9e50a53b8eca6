#include "client/app/state/LocalDataBase.h"

#include "client/net/NetData.h"
#include "client/net/protocol/characters.h"

namespace halvard {

uint64_t mainCharacter() {
    auto user = NetData::instance()->MainUserInfo;
    return user ? uint64_t(user->Cuid) : 0;
}

}  // namespace halvard
