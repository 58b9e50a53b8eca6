/*
 * Both calls take a list of records and a callback, which may be left out, as it defaults to an
 * empty one.
 */
#pragma once

// Requests of the gacha storage.

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/gacha.h"
#include "engine/objects/Action.h"

namespace halvard::UILogic {

void OnServerGetGachaStorage(const Records<TargetSelectItemInfo>& list, Action<bool> callback = {});
void OnServerSellGachaStorage(const Records<TargetSelectItemInfo>& list, Action<bool> callback = {});

}  // namespace halvard::UILogic
