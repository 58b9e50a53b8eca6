#pragma once

// Requests of the gacha storage.

#include "client/game/store/Records.h"
#include "engine/objects/Action.h"

namespace halvard {

struct TargetSelectItemInfo;

namespace UILogic {

void OnServerGetGachaStorage(const Records<TargetSelectItemInfo>& list, Action<bool> callback = {});
void OnServerSellGachaStorage(const Records<TargetSelectItemInfo>& list, Action<bool> callback = {});

}  // namespace UILogic
}  // namespace halvard
