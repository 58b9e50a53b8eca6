#pragma once

// The voice and the steps of a unit, and the ambience: of a monster or NPC while the main character is near,
// and of the stage and the area in which the main character stands.

#include <string_view>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

class Unit;

class UnitSounds {
public:
    explicit UnitSounds(Unit& unit) : unit_(unit) {}
    ~UnitSounds();

    void PlayDamageAudio() const;
    void PlayDieAudio() const;
    void UpdateGroundSound();  // while it runs
    void update();             // in each frame in which it is usable

private:
    // A sound that is started again after the delay of its row.
    struct Ambience {
        Row<AmbLowData::AMBInfoInfo> playing;
        double startTime = 0;
        uint32_t owner = 0;

        bool isWaiting() const;
        void step(Row<AmbLowData::AMBInfoInfo> row, std::string_view bundle);
        void stop();
        void belongTo(uint32_t tid);
    };
    void PlayStageAreaAmbientSound();
    void playOwnAmbience();

    Unit& unit_;
    Ambience stage_, area_, own_;
    double playAmbSoundUpdateTime = 0;
};

}  // namespace halvard
