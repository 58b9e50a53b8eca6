#pragma once

// Whatever stands in a stage. Change its fields: the stage tells all who see it at its next notice.

#include <map>
#include <string>
#include <vector>

#include "client/net/protocol/unit_sync.h"
#include "client/net/protocol/units.h"
#include "engine/core/Math.h"

namespace halvard::practice {

class Stage;
using enum eUnitState;
using enum eUnitSyncFlagType;

// The values of one flag of a sync group.
struct SyncEntry {
    std::vector<double> values;
    std::string text = {};
    bool operator==(const SyncEntry&) const = default;
};
using SyncEntries = std::map<eUnitSyncFlagType, SyncEntry>;

struct Unit {
    virtual ~Unit() = default;

    Stage* stage = nullptr;  // none for a character that is not in the world
    uint32_t suid = 0;
    eUnitType type = eUnitType::Player;
    uint32_t tid = 0;  // its row among classes, monsters or NPCs
    std::string name;

    Vec3 position{0};
    float heading = 0;  // degrees
    eUnitState state = UnitState_Idle;
    uint32_t target = 0;
    uint32_t weaponSkill = 0;  // that of its plain blows
    uint32_t skill = 0;        // in use, while that is its state
    struct {
        int32_t kind = 0;  // eCastingType
        double seconds = 0;
        std::string start = {};
    } casting;  // while that is its state

    int32_t hp = 1, maxHp = 1, mp = 0, maxMp = 0;
    int32_t attack = 0, defence = 0;
    float reach = 2;                         // world units
    float attackSpeed = 2000;                // 2000 is a hit a second
    float moveSpeed = 500, walkSpeed = 150;  // hundredths of a world unit a second

    SyncEntries looks;                 // what features show of it: weapon, guild, pet ...
    std::vector<Rec<BuffInfo>> buffs;  // for those who see it for the first time
    std::string invincibleUntil = "1970-01-01 00:00:00";
    uint64_t holder = 0;  // the guild that it belongs to, whose members cannot harm it

    bool alive() const { return hp > 0; }
    bool reaches(const Unit& other, float range) const;
    void face(Vec3 place);
    // Straight on, at one of its speeds. True once it is there.
    bool stepTowards(Vec3 place, float speed, float seconds);

    SyncEntries entries() const;
    Rec<UnitSyncGroupInfo> group(const SyncEntries& entries) const;
    Rec<UnitSyncGroupInfo> fullGroup() const;

    // Kept by the stage and the rules of fighting
    SyncEntries shown;  // as last told
    double nextHit = 0;

protected:
    virtual SyncEntry identity() const;
};

Rec<PositionInfo> positionInfo(Vec3 place, float heading = 0);

}  // namespace halvard::practice
