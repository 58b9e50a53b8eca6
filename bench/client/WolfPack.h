/*
 * Sets up a practice world in which a logged-in character faces a pack of wolves, all within the
 * constructor. It mounts the content, begins a play, logs the character in and loads the scene
 * before it spawns anything. The wolves come to life on the stage of the play, and the client's
 * frames then run until each has a usable unit under the same suid.
 */
#pragma once

#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard {

// The character stands in the meadow, with wolves in the nearest band of the search.
class WolfPack {
public:
    explicit WolfPack(size_t count) {
        gallery::mountContent();
        gallery::loadBuiltTables();

        const auto play = practice::Play::instance();
        play->begin({.gifts = false, .creatures = false, .companion = false});
        practice::Character& me = play->create({.stage = outerStage});
        me.position = {-12, 0, 10};
        run(play->logIn());
        run(gallery::loadScene());
        while (wolves.size() < count)
            wolves.push_back(
                &me.stage->spawn(eUnitType::Enemy, 14001, play->server().placeNear({-16, 0, 10}, 5)));
        auto hasCome = [](const practice::Unit* wolf) {
            const auto unit = CharacterMgr::instance()->GetUnit(wolf->suid);
            return unit && unit->Usable();
        };
        while (!std::ranges::all_of(wolves, hasCome)) engine_.frame(0.05f);
    }

    std::vector<practice::Unit*> wolves;

private:
    // A routine gets on only while frames pass, so the engine is stepped here until the handle
    // says it is done.
    void run(Routine routine) {
        const RoutineHandle running = practice::Play::instance()->start(std::move(routine));
        while (!running.done()) engine_.frame(0.05f);
    }

    // As a member it exists before the constructor's body starts the first routine.
    Engine engine_;
};

}  // namespace halvard
