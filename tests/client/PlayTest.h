#pragma once

// A fixture whose character stands logged in in the village of the practice server (docs/practice.md), with
// all sample tables. It owns nothing and is alone, unless the test says otherwise:
//
//     TEST_F(PlayTest, DrinksAPotion) {
//         give(potion, 3);
//         auto panel = open<InventoryPanel>();
//         tap(panel->UseButton);
//         EXPECT_TRUE(shows(panel, "2"));
//         EXPECT_EQ(me.count(potion), 2);
//     }

#include "practice/play/Play.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

struct PlayTest : ScreenTest {
    static constexpr practice::WorldSettings kEmptyWorld{
        .gifts = false, .creatures = false, .companion = false};
    explicit PlayTest(const practice::Hero& hero = {}, practice::WorldSettings world = kEmptyWorld,
                      bool loggedIn = true);

    const Ref<practice::Play> play;
    practice::Server& server;
    practice::Character& me;  // as the server has it

    void give(uint32_t item, uint64_t count = 1);
    void setLevel(uint32_t level);
    void logIn();      // again: brings the client what the test has written into `me.saved`
    void loadScene();  // of its stage, and later of those that it goes to; most screens need none
    // A monster that stays dead, so far from the character.
    practice::Creature& spawn(uint32_t monster, Vec3 offset = {0, 0, 2});

    void pass(float seconds) { frames(int(std::ceil(seconds / 0.05f)), 0.05f); }
    // Lets frames pass; fails the test after a minute of the game's time.
    void until(const std::function<bool()>& condition);

    // What befalls the next request of this class
    template <class Req>
    void refuse(NetError code = NetError::NotData) {
        server.mishaps[Req::kind] = {.refusal = code};
    }
    template <class Req>
    void delay(double seconds) {
        server.mishaps[Req::kind] = {.delay = seconds};
    }
    template <class Req>
    void drop() {
        server.mishaps[Req::kind] = {};
    }
    void cutConnection();
    void interruptLine(float seconds);  // what is sent meanwhile is lost, but the session goes on

    std::vector<practice::Packet> sent;  // by the client, oldest first
    template <class Req>
    Rec<Req> lastSent() const {  // none if there was none
        const auto found =
            std::find_if(sent.rbegin(), sent.rend(), [](auto& one) { return one.kind == Req::kind; });
        return found == sent.rend() ? nullptr : messageAs<Req>(found->open());
    }
};

}  // namespace halvard
