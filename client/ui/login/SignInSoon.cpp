// When the client signs in by itself, though the session goes on: Reconnect.cpp does it.

#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/combat.h"
#include "client/services/Leaving.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/chat/ChatWriter.h"
#include "client/ui/dungeons/InfinityTowerResultPanel.h"
#include "client/ui/hud/field/DeathPanel.h"
#include "client/ui/login/Reconnect.h"
#include "client/ui/quests/SpeechPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/tutorial/UITutorialPanel.h"
#include "client/widgets/frame/Opening.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Controls.h"

namespace halvard {
namespace {

bool isInTheWorld() {
    const auto game = GameInfoBase::G_GameInfo;
    return game && game->isActive && MClient::isConnect() && NetData::instance()->IsLodingComplete &&
           !SceneManagerCustom::instance()->IsChangingScene() && !UIMgr::IsShowLoading() &&
           !UILogic::IsReconnectTrying();
}

bool isWriting() {
    const auto writer = findOne<ChatWriter>();
    return writer && !writer->ChattingInput->value().empty();
}

// Who has lost an answer may pay twice for the same. So he gives up his place in a raid, which can be taken
// again, but does not leave its dungeon.
bool wouldLoseByLogout(bool hasLostAnswer) {
    const bool isRaiding =
        hasLostAnswer ? UIGuildHelper::IsGuildDungeonStage() : bool(GuildStore::instance()->m_sGuildRaidInfo);
    return isRaiding || StageStore::instance()->isInfinityTowerPlaying ||
           GlobalGachaEventManager::EventActive() || MonsterBattleMgr::MonsterBattleActive() ||
           findOne<SpeechPanel>() || findOne<UITutorialPanel>() || isWriting();
}

// Whether the player waits for news that may be among what was lost.
bool isLeftWaiting() {
    const auto units = CharacterMgr::instance();
    const auto hero = units->MainPlayer;
    if (!hero || GlobalGachaEventManager::EventActive() || findOne<DeathPanel>() ||
        findOne<InfinityTowerResultPanel>())
        return false;
    const bool hasFallen = !hero->Usable();
    // Nobody answers checks from where he no longer is.
    const bool mayBeElsewhere =
        units->IsMainPlayerCasting() || RecvHandler::isWaiting(ResCheckAttackTarget::kind);
    const bool findsNobody = NetData::instance()->hasGoalAhead() && hero->CurrentState() == UnitState::Idle;
    const bool isBetweenFloors = StageStore::instance()->isInfinityTowerPlaying &&
                                 (hero->ReadyActive || units->GetLiveTarget(hero).empty());
    return hasFallen || mayBeElsewhere || findsNobody || isBetweenFloors;
}

// By anybody, also while he does not strike back. Not every server tells how long a battle lasts.
bool isFought(const Ref<Unit>& hero) {
    return std::ranges::any_of(CharacterMgr::instance()->GetLiveTarget(hero), [&](const auto& foe) {
        return foe.Owner->targets.TargetUnitSuid == hero->Suid;
    });
}

// Whether a sign-in would hardly be noticed. When it is long due, a battle without a foe counts for nothing,
// nor does a walk that was ordered over a minute ago, as its end may be among what was lost.
bool isAtRest(bool isLongDue) {
    constexpr double pause = 3, longestWalk = 60;  // seconds since the last touch
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero || !hero->Usable() || hero->targets.IsAttackTargetUnit() || hero->FunctionNPCTargetSuid)
        return false;
    const UnitState state = hero->CurrentState();
    const bool isCalm =
        isLongDue ? state != UnitState::Casting
                  : state == UnitState::Idle && !UILogic::OnCharacterBattleCheck(false) && !isFought(hero);
    const bool isOnHisWay =
        PlayerController::instance()->isOnOrderedWalk() && !NetData::instance()->AutoGameMode();
    return isCalm && !UIMgr::isPlayerBusy(isOnHisWay ? longestWalk : pause) && !UIMgr::IsShowIndicator() &&
           !UIMgr::isShowingQueued();
}

// A portal to which he has come may want to ask him.
bool hasJustStopped() {
    constexpr double untilAsked = 1;  // second
    const auto hero = CharacterMgr::instance()->MainPlayer;
    return hero && Time::now() < hero->EnterIdleTime + untilAsked && !NetData::instance()->AutoGameMode();
}

Routine signInWhenDue(bool hasLostAnswer) {
    constexpr double longWait = 60, longestSilence = 10, untilChatReturns = 1;  // seconds
    const double begin = Time::now();
    double newsDueSince = begin;
    bool wasAway = false, wasLoading = false;  // in the frame before
    const auto isDue = [&] {
        // The server has to hear of the session's end, and the player to read what he has just said.
        if (!isInTheWorld() || MClient::isInterrupted() ||
            Time::now() < ChatStore::instance()->sentAt + untilChatReturns)
            return false;
        if (Time::now() >= newsDueSince + longestSilence) return true;
        if (wouldLoseByLogout(hasLostAnswer)) return false;
        // On arrival the loading screen hides it; else a quest first leads him to the end of his way.
        const bool hasArrived = wasAway || (!NetData::instance()->hasGoalAhead() && !hasJustStopped());
        return hasLostAnswer || (hasArrived && isAtRest(Time::now() >= begin + longWait));
    };
    for (;; co_await nextFrame()) {
        if (!MClient::isConnect()) co_return;  // the next connection begins with a login
        if (!isInTheWorld() || !isLeftWaiting()) newsDueSince = Time::now();
        if (isDue()) break;
        wasAway = !isInTheWorld();
        wasLoading = UIMgr::IsShowLoading();
    }
    if (wasLoading) UIMgr::ShowLoadingPanel();  // it has just gone
    UILogic::signInAgain(!wasAway && (hasLostAnswer || UIMgr::isPlayerBusy()));
}

// A hero who has fallen without hearing of it could neither strike nor leave. The answer lets him fall here.
Routine checkHero() {
    const auto isIdle = [] {
        const auto hero = CharacterMgr::instance()->MainPlayer;
        return isInTheWorld() && hero && hero->CurrentState() == UnitState::Idle;
    };
    co_await until(isIdle);
    MClient::CheckAttackTarget(CharacterMgr::instance()->MainPlayer->targets.TargetUnitSuid, UnitState::Idle);
}

}  // namespace

void UILogic::signInSoon(bool hasLostAnswer) {
    const auto net = NetData::instance();
    const bool hasStage = GameInfoBase::G_GameInfo || UIMgr::IsShowLoading();
    if (!hasStage || net->MainUserInfo->Cuid == 0) return;
    if (hasLostAnswer && findOne<InfinityTowerResultPanel>())
        StageStore::instance()->isInfinityTowerPlaying = false;  // over, and the next floor may be paid for
    if (hasLostAnswer && wouldLoseByLogout(true)) refuseWith(ServerRefusal::interrupted);
    net->start(signInWhenDue(hasLostAnswer));  // beside earlier ones, which may be due sooner
    net->stop("checkHero");                    // two answers would end an attack that the first one renews
    net->start("checkHero", checkHero());
}

}  // namespace halvard
