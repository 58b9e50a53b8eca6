#pragma once

// The relics of the field. One that is struck down passes to the guild of whoever did it.

#include "client/data/tables/Forward.h"
#include "practice/server/Unit.h"

namespace halvard::practice {

class Server;

Row<HolyThingLowData::HolyThingInfoInfo> relicOf(const Unit& unit);  // none for anybody else
std::vector<Unit*> relicsIn(Server& server);

}  // namespace halvard::practice
