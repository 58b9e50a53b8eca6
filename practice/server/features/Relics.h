#pragma once

// The relics of the field. One that is struck down passes to the guild of whoever did it.

#include "client/data/tables/Forward.h"
#include "practice/server/Unit.h"

namespace halvard::practice {

class Character;
class Server;

Row<HolyThingLowData::HolyThingInfoInfo> relicOf(const Unit& unit);  // none for anybody else
std::vector<Unit*> relicsIn(Server& server);
bool isRaider(const Character& who);  // comes only to fight for one

}  // namespace halvard::practice
