#pragma once

// A stage with its units. It is flat and without walls, and everybody in it sees everybody else.

#include <memory>

#include "client/data/JsonCustomData.h"
#include "client/data/tables/Forward.h"
#include "practice/server/Character.h"

namespace halvard::practice {

// A monster or an NPC.
struct Creature : Unit {
    Vec3 home{0}, destination{0};
    float roaming = 0;  // how far from home it wanders
    double nextStroll = 0;
    bool returns = false;  // some time after its death
};

class Stage {
public:
    Stage(Server& server, uint32_t tid) : server(server), tid(tid) {}

    Server& server;
    const uint32_t tid;

    Unit* find(uint32_t suid) const;  // none if it is not here
    std::vector<Unit*> units() const;
    std::vector<Character*> characters() const;

    void add(Unit& unit);
    void remove(Unit& unit);  // the end of a creature
    Creature& spawn(eUnitType type, uint32_t row, Vec3 place);
    void populate(bool isLocked = false);  // as the spawn sheet says; locked ones wait for a feature

    template <class T>
    void sendAll(const T& message, const Character* except = nullptr) const {
        for (Character* character : characters())
            if (character != except) character->send(message);
    }

    // Hits, items used and lines of chat go to everybody with the next notice.
    TotalUnitSyncInfo happenings;
    void synchronise();

private:
    void spawnAll(const StageLowData::SpawnInfoInfo& row);

    struct Change {
        const Unit* unit;
        SyncEntries entries;
        bool stateIsServers;  // and not merely what its client has reported
    };
    std::vector<Change> takeChanges();
    void tell(Character& viewer, const std::vector<Change>& changes) const;

    std::map<uint32_t, Unit*> units_;
    std::map<uint32_t, std::unique_ptr<Creature>> creatures_;
};

// The x, y and z in a cell of a table, from this element on.
Vec3 placeIn(const JsonCustomData& cell, int32_t first = 0);
Vec3 startOf(uint32_t stageTid);

}  // namespace halvard::practice
