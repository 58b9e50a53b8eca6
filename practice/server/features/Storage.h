#pragma once

// The storage, which all characters of an account share.

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/storage.h"
#include "practice/server/Character.h"

namespace halvard::practice {

// Moves something there from the bag. None if that is impossible: it stays where it is.
Rec<StorageInfo> store(Character& me, const AddStorageInfo& thing);

}  // namespace halvard::practice
