// A player on a bad day: whatever is cut, refused, late or lost, a few taps lead back into the world.
// HALVARD_SEED tells where to begin.

#include <random>

#include "client/game/rules/login/ServerList.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/server.h"
#include "client/net/protocol/stage.h"
#include "client/services/Leaving.h"
#include "client/services/SceneManagerCustom.h"
#include "client/ui/login/CharacterScreens.h"
#include "client/ui/login/Connect.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/services/Device.h"
#include "tests/client/ui/login/SignInTest.h"

namespace halvard {
namespace {

// Without HALVARD_SEED the stories start at seed 1; std::stoul throws on text that is no number.
// The parameter is added to it, so HALVARD_SEED=40 runs seeds 40 to 44. To replay one story as the
// first, set the variable to its sum: parameter 3 on the usual seed 1 is seed 4.
unsigned firstStory() {
    const char* seed = std::getenv("HALVARD_SEED");
    return seed ? unsigned(std::stoul(seed)) : 1;
}

struct ComingAndGoing : SignInTest, testing::WithParamInterface<unsigned> {
    std::mt19937 random{firstStory() + GetParam()};
    // That of a request which is never answered, and of a refused reconnect
    const LogListener usualListener = setLogListener([this](LogLevel level, std::string_view text) {
        // Any other text still reaches the listener that was set before. ends_with lets the
        // refusal pass whatever stands in front of it.
        if (text != "인디게이터 에러 발생" && !text.ends_with(GetLocale(ServerRefusal::interrupted)))
            usualListener(level, text);
    });

    ComingAndGoing() : SignInTest(true) {
        remember("Aldric");
        UILogic::SaveLastServerInfo(practice::Server::kChannel);
        setReachability(Reachability::Mobile);
        loadScene();
        // The lag runs from 0 to 0.4: seeds 1 to 5 give 0.1, 0.2, 0.3, 0.4 and 0, so the five
        // stories cover each lag once.
        play->lag = float((firstStory() + GetParam()) % 5) / 10;
    }
    // The listener captures this fixture, so the former one has to be back before the fixture is
    // gone.
    ~ComingAndGoing() override {
        setReachability(std::nullopt);
        setLogListener(usualListener);
    }

    // Gives 0 to most - 1, and most must not be 0. The draws share one generator, so an added or
    // dropped draw changes the rest of the story for the same seed.
    int upTo(size_t most) { return int(random() % most); }

    static bool isBusy() { return UIMgr::IsShowIndicator() || UIMgr::IsShowLoading(); }
    static bool isInTheWorld() {
        const auto scenes = SceneManagerCustom::instance();
        const auto hero = CharacterMgr::instance()->MainPlayer;
        return scenes->CurrState() == SceneState::STAGE && !scenes->IsChangingScene() && hero &&
               hero->Usable() && !isBusy() && question().empty();
    }

    // Mishaps are kept by message kind: a second pick of the same kind replaces the first.
    void spoilNextRequest() {
        constexpr MessageType requests[] = {ReqMainServerLogin::kind, ReqGameServerConnect::kind,
                                            ReqCharacterLogin::kind,  ReqEnterStage::kind,
                                            ReqLoadingComplete::kind, ReqCharacterLogout::kind};
        const practice::Server::Mishap mishaps[] = {{.refusal = NetError::NotData}, {.delay = 0.3}, {}};
        server.mishaps[requests[upTo(std::size(requests))]] = mishaps[upTo(std::size(mishaps))];
    }
    void travel() {
        constexpr uint32_t stages[] = {baltStage, outerStage};
        const uint32_t stage = stages[upTo(std::size(stages))];
        if (me.stage) me.teleport(stage, practice::startOf(stage));
    }
    void goOn() {
        setUtcNow(DateTime::utcNow() + TimeSpan::fromSeconds(3));  // no cool time is left
        // One step for each call. The question comes first, because behind it the screen may still
        // be busy, and the next line would then return and leave it unanswered.
        if (!question().empty()) return confirm();
        if (isBusy()) return;
        if (const auto login = findOne<UILoginPanel>()) return raiseClick(login->EnterButton);
        if (const auto characters = findOne<UIPopupCharacterSelect>()) raiseClick(characters->ConnectButton);
    }

    // Of the eight numbers, two spoil a request and two (6 is a logout, 7 falls to default) move
    // on or out; 5 and 6 change nothing outside the world.
    void befall() {
        const bool isIn = isInTheWorld();
        switch (upTo(8)) {
            case 0:
                for (const auto& client : server.clients()) client->close();
                break;
            case 1:
                interruptLine(0.1f + float(upTo(40)) / 10);
                break;
            case 2:
            case 3:
                spoilNextRequest();
                break;
            case 4:
                frames(1, 300);  // the device sleeps
                break;
            case 5:
                if (isIn) travel();
                break;
            case 6:
                if (isIn) upTo(2) ? UILogic::GameLogout() : UILogic::CharacterLogOut();
                break;
            default:
                goOn();
        }
        // Waits 0 to 3.9, so the next mishap can strike while the game still recovers from the
        // last.
        pass(float(upTo(40)) / 10);
    }
};

TEST_P(ComingAndGoing, LeadsBackIntoTheWorld) {
    for (int i = 0; i < 20; ++i) befall();
    server.mishaps.clear();
    pass(1);
    // The condition itself plays on: each check that finds the player outside takes one step and
    // lets a second go by before it looks again.
    until([&] {
        if (!isInTheWorld()) goOn(), pass(1);
        return isInTheWorld();
    });
    ASSERT_TRUE(me.stage);
    EXPECT_EQ(CharacterMgr::instance()->MainPlayer->Suid, me.suid);
    // Exactly one connection is still open, so no earlier attempt was left hanging beside the
    // current one.
    EXPECT_EQ(std::ranges::count_if(server.clients(), std::not_fn(&practice::Client::closed)), 1);
    EXPECT_FALSE(findOne<UILoginPanel>() || findOne<UIPopupCharacterSelect>());
}

INSTANTIATE_TEST_SUITE_P(Stories, ComingAndGoing, testing::Range(0u, 5u));

}  // namespace
}  // namespace halvard
