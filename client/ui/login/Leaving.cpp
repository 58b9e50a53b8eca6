/*
 * Takes the player out of the world, or brings a dead character back to life in it. Revival and
 * logout run as named work on the one Leaving object, so either can be stopped or replaced by its
 * name. A logout ends the reconnect and clears the client, then destroys the stores and managers,
 * and half a second later changes to the login scene.
 */
#include "client/services/Leaving.h"

#include "client/base/Reply.h"
#include "client/game/connection/MClient.h"
#include "client/game/requests/DeathRequests.h"
#include "client/game/store/NetData.h"
#include "client/services/Popups.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Waiting.h"
#include "client/ui/login/Reconnect.h"
#include "client/ui/login/ServerSwitch.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/scenery/MapMgr.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

struct Leaving : Immortal<Leaving> {
    // Asks until the server agrees or the hero is no longer dead. One Reply serves all rounds, so
    // an answer that comes after the two seconds still counts in a later one. Without an answer
    // the next request follows after 2 seconds, after a refusal after 2 + 10 = 12, and in both
    // cases only once the hero is there and usable.
    Routine Revival() {
        constexpr float answerTime = 2, refusalTime = 10;  // seconds until the server is asked again
        const Reply<bool> answer;
        do {
            // A refusal is an answer too, but a request that failed with the connection never arrived.
            MClient::Revival([answer](const AnyOutcome& outcome) {
                if (outcome || outcome.error) answer(outcome);
            });
            co_await seconds(answerTime);
            const bool isRefused = answer.done() && !answer.value();
            if (isRefused) co_await seconds(refusalTime);  // the death screen is gone, so nobody else asks
            // It may be on its way to another stage.
            co_await until([] {
                const auto& hero = CharacterMgr::instance()->MainPlayer;
                return hero && hero->TalkUsable();
            });
        } while (!answer.value() && CharacterMgr::instance()->IsMainPlayerDead());
    }
};

template <class Manager>
Ref<SceneObject> objectOf() {
    // Null if there is no such manager, as OnDestroyInfos may run when some don't exist.
    auto manager = findOne<Manager>();
    return manager ? manager->object() : nullptr;
}

}  // namespace

void UILogic::GameLogout() {
    UIMgr::CancelReconnect();
    UIMgr::TotalReset();
    MClient::ClearClient();
    OnCharacterLogout();
    UIMgr::OnDestroyInfos();
    UIMgr::ShowLoadingPanel();
    // A second logout within the half second replaces the first, so the scene changes once.
    Leaving::instance()->cancel("Logout");
    Leaving::instance()->after(0.5f, "Logout", [] {
        SceneManagerCustom::ActionEvent(SceneAction::GO_LOGIN);
        // Fetched only now, because OnDestroyInfos has destroyed the object of the earlier
        // NetData.
        NetData::instance()->GameClientLoginType = eGameClientLoginType::None;
    });
}

void UIMgr::OnDestroyInfos() {
    // Before the managers go, since the routine reads CharacterMgr in every round.
    Leaving::instance()->stop("Revival");
    destroyNow(objectOf<NetData>());
    destroy(objectOf<MapMgr>());
    destroy(objectOf<CharacterMgr>());
    destroy(objectOf<EffectMgr>());
}

void UIMgr::OnReleaseAndGameQuit() {
    OnReleaseGameClient();
    OnGameQuit();
}
void UIMgr::OnReleaseGameClient() {
    // Set before the connection ends: UILogic::OnConnectionLost starts no reconnect for a type
    // other than None, unless a gacha event or monster battle is active.
    NetData::instance()->GameClientLoginType = eGameClientLoginType::GameQuit;
    MClient::ClearGameClient();
}
void UIMgr::OnGameQuit() {
    engine().quit();
}

void UIMgr::ShowServerMaintenancePopup(const std::string& title, const std::string& serverMsg) {
    ShowPopupPanel(title, serverMsg, OnReleaseAndGameQuit);
}

void UIMgr::StartRevival() {
    auto leaving = Leaving::instance();
    // Otherwise two loops would ask side by side.
    leaving->stop("Revival");
    leaving->start("Revival", leaving->Revival());
}

}  // namespace halvard
