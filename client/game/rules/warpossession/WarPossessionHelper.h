#pragma once

// Who may take part in the war for the holy things.

#include "client/data/tables/Forward.h"
#include "engine/core/Action.h"
#include "engine/core/Rec.h"
#include "engine/text/DateTime.h"

namespace halvard {
struct MonsterHpInfo;
}

namespace halvard::WarPossessionHelper {

bool isContentsOpen();
int32_t PossibleWarPossessionGuildLv();    // -1: no guild may
bool isPossibleWarPossessionGuildLevel();  // false without a guild

// The relic that stands in an area, and whether one is being fought for.
Row<HolyThingLowData::HolyThingInfoInfo> GetHolythingLowData_StageAreaTid(uint32_t area);
bool isBattleCurrenHolyThing(const Rec<MonsterHpInfo>& relic);
// Asks for the state of the relics, unless that was done in the last seconds. It calls back at once with true
// if what is held is fresh, and with false if the character has no part in the war.
void OnGetServerHolyThingList(uint32_t RefreshSecond, Action<bool> CallBack);

bool isOccupationPanelOpenPossible();  // no screen is in its way
std::string GetInvincibilityStringByTimeSpan(TimeSpan left);

}  // namespace halvard::WarPossessionHelper
