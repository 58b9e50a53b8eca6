/*
 * Sets up the practice server for a test and steps frames so that the client can follow it. Tables
 * are loaded and the world begun before the server is taken and the hero created. Waiting goes
 * through until(), which runs frames until its condition holds.
 */
#include "tests/client/PlayTest.h"

#include "client/data/tables/ExpLowData.h"
#include "practice/gallery/Worlds.h"
#include "tests/client/SampleContent.h"

namespace halvard {

static Ref<practice::Play> beginPlay(practice::WorldSettings world) {
    loadSampleTables();
    const auto play = practice::Play::instance();
    play->begin(world);
    return play;
}

PlayTest::PlayTest(const practice::Hero& hero, practice::WorldSettings world, bool loggedIn)
    : play(beginPlay(world)), server(play->server()), me(play->create(hero)) {
    // Set before the login, so `sent` holds the requests of the login as well.
    play->onRequest = [this](const practice::Packet& request) { sent.push_back(request); };
    if (loggedIn) logIn();
}

void PlayTest::logIn() {
    const RoutineHandle login = play->start(play->logIn());
    until([&] { return login.done(); });
}

void PlayTest::loadScene() {
    const RoutineHandle loading = play->start(gallery::loadScene());
    until([&] { return loading.done(); });
}

void PlayTest::give(uint32_t item, uint64_t count) {
    me.give(item, count);
    frames(1);
}

void PlayTest::setLevel(uint32_t level) {
    // The level must have a row in the table.
    me.user().ullExp = ExpLowData::ExpInfoList.find(level)->TotalExp;
    me.hp = me.mp = INT32_MAX;
    logIn();
}

practice::Creature& PlayTest::spawn(uint32_t monster, Vec3 offset) {
    practice::Creature& creature = me.stage->spawn(eUnitType::Enemy, monster, me.position + offset);
    pass(0.25f);
    return creature;
}

void PlayTest::until(const std::function<bool()>& condition) {
    for (int frame = 0; !condition(); ++frame) {
        // 1200 frames of 0.05 s make the minute. FAIL leaves only this function, so the caller
        // goes on after the wait.
        if (frame == 1200) FAIL() << "waited in vain";
        frames(1, 0.05f);
    }
}

void PlayTest::cutConnection() {
    me.client->close();
    frames(1);
}

void PlayTest::interruptLine(float seconds) {
    play->breakLine(true);
    pass(seconds);
    play->breakLine(false);
}

}  // namespace halvard
