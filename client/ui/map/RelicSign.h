#pragma once

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/guild_records.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;

// The relic of an area: who holds it, and whether it is under attack. Where there is none, or the character's
// guild may not fight for it, it hides.
class RelicSign : public Component {
public:
    Ref<Sprite> HolyThingIcon;
    Ref<Label> OccupationStateLabel;
    Ref<SceneObject> AttackAlarm;
    FIELDS(RelicSign, HolyThingIcon, OccupationStateLabel, AttackAlarm)

    Rec<HolyThingInfo> Show(uint32_t area);  // gives what the server tells of it
};

}  // namespace halvard
