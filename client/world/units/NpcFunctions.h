#pragma once

namespace halvard {

class Unit;

// The main character goes to an NPC and talks to it on arrival; if it is near already, as soon as it stands
// idle.
void walkToTalk(Unit& hero, const Unit& npc);

}  // namespace halvard
