#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/StatInfoLowData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/CardStore.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PartyStore.h"
#include "client/game/store/UnitStore.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/skills.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/stats.h"
#include "client/net/protocol/status.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/world/units/CharacterMgr.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/world/FieldTest.h"

namespace halvard {
namespace {

struct FieldMessages : FieldTest {
    using SyncEntries = practice::SyncEntries;

    // One of whom the server's rules know nothing.
    static practice::Unit phantom(uint32_t suid) {
        practice::Unit unit;
        unit.suid = suid, unit.type = eUnitType::Enemy, unit.tid = wolf;
        unit.position = {0, 0, 26};
        unit.hp = unit.maxHp = 50;
        return unit;
    }
    void add(const practice::Unit& unit) { me.send(NotiAddUnitInfo{.UnitSyncGroupinfo = unit.fullGroup()}); }
    static NotiUnitSyncData changes(uint32_t firstSuid, uint32_t count, const SyncEntries& entries = {}) {
        NotiUnitSyncData notice;
        notice.TotalUnitSyncinfo = makeRec<TotalUnitSyncInfo>();
        for (uint32_t suid = firstSuid; suid < firstSuid + count; ++suid) {
            const auto one =
                notice.TotalUnitSyncinfo->listUnitSyncInfo.emplace_back(makeRec<UnitSyncMainInfo>());
            one->Suid = suid;
            if (!entries.empty()) one->UnitSyncGroupinfo = phantom(suid).group(entries);
        }
        return notice;
    }
    Ref<Unit> fight() {
        const auto prey = bring(boar, {0, 0, -1.5f});
        onServer(prey).hp = onServer(prey).maxHp = 100000;
        controller->SetTarget(prey, true, false);
        untilState(UnitState::Attack);
        return prey;
    }
};

TEST_F(FieldMessages, UnknownUnitsAreAskedForOnceInFiveSeconds) {
    for (int times = 0; times < 2; ++times) {
        receive(changes(5000, 1000));
        pass(0.5f);
    }
    ASSERT_EQ(countSent<ReqGetUnitSyncData>(), 1u);
    EXPECT_EQ(lastSent<ReqGetUnitSyncData>()->listSuid.size(), 1000u);
    pass(5);
    EXPECT_TRUE(UnitStore::instance()->GetSyncDataReadyLists.empty());
}

TEST_F(FieldMessages, AUnitThatWaitsForItsCreationTakesItsChanges) {
    add(phantom(900));
    receive(changes(900, 1, {{practice::eUnitSyncFlagType_CurrentHp, {{7, 50}}}}));
    EXPECT_EQ(appeared(phantom(900))->MyUnitInfo->CurrentHpinfo->CurrentHp, 7);
    EXPECT_EQ(countSent<ReqGetUnitSyncData>(), 0u);
}

TEST_F(FieldMessages, NoMessageRemovesOrReplacesTheMainCharacter) {
    const auto before = hero();
    NotiUnitSyncData sync;
    NotiLeaveStageChar leave;
    NotiReturnMonster gone;
    ResCheckValidUnit invalid;
    sync.RemoveUnitSuids = leave.Suid = invalid.NotUnitSuid = {me.suid};
    gone.Suid = me.suid;
    receive(sync), receive(leave), receive(gone), receive(invalid), add(phantom(me.suid));
    pass(1);
    EXPECT_TRUE(hero() == before && before->Usable());
    EXPECT_EQ(before->MyUnitInfo->Cid, me.tid);
}

TEST_F(FieldMessages, AUnitCannotTakeTheSuidOfTheMainCharacter) {
    const auto before = hero();
    add(phantom(900));
    receive(changes(900, 1, {{practice::eUnitSyncFlagType_Default, {{double(me.suid)}}}}));
    pass(1);
    EXPECT_TRUE(hero() == before && before->IsMain && before->Usable());
    EXPECT_TRUE(shown(phantom(900)));
}

TEST_F(FieldMessages, AUnitThatComesBackHasANewRecordWithTheLatestNews) {
    add(phantom(900));
    appeared(phantom(900))->MyUnitInfo->GuildName = "Crows";
    CharacterMgr::instance()->DeleteUnit(900, false);
    add(phantom(900));
    receive(changes(900, 1, {{practice::eUnitSyncFlagType_CurrentHp, {{7, 50}}}}));
    pass(0.5f);
    const auto record = appeared(phantom(900))->MyUnitInfo;
    EXPECT_EQ(*record->GuildName, "");
    EXPECT_EQ(record->CurrentHpinfo->CurrentHp, 7);
}

TEST_F(FieldMessages, APlayerWhoChangesFormWhileLoadingAppearsInTheNewOne) {
    practice::Unit other = phantom(900);
    other.type = eUnitType::Player, other.tid = eCharacterClassType::ARCHER;
    add(other);
    const auto unit = appeared(other);
    unit->InitDone = unit->isActive = false;
    receive(changes(900, 1, {{practice::eUnitSyncFlagType_PolymorphId, {{21001, skeleton}}}}));
    EXPECT_TRUE(unit->_ResourcesInfo);
}

TEST_F(FieldMessages, SpeedsThatAreNoneChangeNothing) {
    NotiChangeUnitStatus notice;
    notice.Suid = me.suid, notice.TotalMoveSpeed = -500, notice.TotalAttackSpeed = 3000;
    receive(notice);
    EXPECT_EQ(hero()->MyUnitInfo->MoveSpeed, me.moveSpeed);
    EXPECT_EQ(hero()->MyUnitInfo->AttackSpeed, 3000);
}

TEST_F(FieldMessages, SomeSystemMessagesEndAnAttack) {
    const auto prey = fight();
    for (const auto& [tid, keepsTarget] : {std::pair(4u, true), {7u, true}, {8u, false}}) {
        receive(NotiSendSystemMsg{.SystemMsgTid = tid});
        EXPECT_EQ(hero()->targets.TargetUnit() == prey, keepsTarget) << tid;
    }
    EXPECT_EQ(hero()->CurrentState(), UnitState::Idle);
}

TEST_F(FieldMessages, AUnitOfWhichNothingIsHeardForAMinuteIsAskedAboutAndRemoved) {
    add(phantom(900));
    pass(1);
    appeared(phantom(900))->LatestTimeToReceivePacket = Time::now() - 56;
    pass(3);
    EXPECT_TRUE(shown(phantom(900)));
    pass(4);
    EXPECT_FALSE(shown(phantom(900)));
}

TEST_F(FieldMessages, AMonsterThatHasReturnedHomeStaysAwayForTwoSeconds) {
    add(phantom(900));
    controller->SetTarget(appeared(phantom(900)), false, false);
    receive(NotiReturnMonster{.Suid = 900});
    EXPECT_EQ(hero()->targets.TargetUnitSuid, 0u);
    add(phantom(900));
    pass(2.1f);
    EXPECT_FALSE(shown(phantom(900)));
    add(phantom(900));
    EXPECT_TRUE(appeared(phantom(900)));
}

TEST_F(FieldMessages, RefusalsEndAnAttack) {
    const auto prey = fight();
    auto attackAnswer = [&](int32_t code, float heroOff) {
        ResAttackTarget reply;
        reply.ResultCode = code;
        reply.TargetSuid = prey->Suid;
        reply.MyPos = practice::positionInfo(me.position + Vec3(heroOff, 0, 0));
        return reply;
    };
    receive(attackAnswer(-4, 2.5f));
    EXPECT_LT(away(hero(), {0, 0, 30}), 1);
    EXPECT_EQ(hero()->targets.TargetUnit(), prey);
    receive(attackAnswer(-4, 3.5f));
    EXPECT_GT(away(hero(), {0, 0, 30}), 3);
    receive(attackAnswer(-2, 0));
    EXPECT_FALSE(hero()->targets.TargetUnit());
    EXPECT_EQ(hero()->CurrentState(), UnitState::Idle);
}

TEST_F(FieldMessages, ARefusalThatNamesNobodyMeansTheFoe) {
    const auto prey = fight();
    for (const auto& [named, keepsTarget] : {std::pair(prey->Suid + 1, true), {0u, false}}) {
        receive(ResAttackTarget{.TargetSuid = named, .ResultCode = -2});
        EXPECT_EQ(hero()->targets.TargetUnit() == prey, keepsTarget);
    }
}

TEST_F(FieldMessages, TheCheckOfATargetKeepsOrEndsTheFight) {
    const auto prey = fight();
    pass(5);
    EXPECT_EQ(countSent<ReqCheckAttackTarget>(), 2u);
    EXPECT_EQ(hero()->CurrentState(), UnitState::Attack);

    ResCheckAttackTarget reply;
    reply.CurrentServerState = uint32_t(UnitState::Attack);
    reply.ClientTargetSuid = int32_t(prey->Suid);
    reply.ResultCode = -1;
    receive(reply);
    EXPECT_TRUE(prey->isDead());
    EXPECT_FALSE(hero()->targets.TargetUnit());
}

TEST_F(FieldMessages, AFoeChosenDuringTheCheckOfTheOldOneStaysChosen) {
    const auto old = fight(), chosen = bring(wolf, {1, 0, -1.5f});
    for (const auto& [serversTarget, result] : {std::pair(old->Suid, 0), {chosen->Suid, -2}}) {
        hero()->targets.SetTargetUnit(chosen);
        receive(ResCheckAttackTarget{.CurrentServerAttackTargetSuid = serversTarget,
                                     .CurrentServerState = uint32_t(hero()->CurrentState()),
                                     .ClientTargetSuid = int32_t(old->Suid),
                                     .ResultCode = result});
        EXPECT_EQ(hero()->targets.TargetUnit(), chosen) << result;
    }
}

TEST_F(FieldMessages, AFoeTappedWhenTheNextCheckIsDueStaysChosen) {
    play->lag = 0.2f;
    const auto chosen = bring(wolf, {1, 0, -1.5f});
    fight();
    until([&] { return countSent<ReqCheckAttackTarget>() > 0; });
    pass(2.95f);
    controller->SetTarget(chosen, false, false);
    pass(1);
    EXPECT_EQ(hero()->targets.TargetUnit(), chosen);
}

TEST_F(FieldMessages, TheAlarmForLowHealthJudgesWhatIsLeftAfterABlow) {
    constexpr int32_t vibrates = 2;
    set(Setting::HPAlarm, vibrates);
    set(Setting::HPAlarmValue, 50);
    const auto alarms = [] { return std::ranges::count(loggedTexts(), "vibrate for 400 ms"); };
    const auto leave = [&](int32_t percent) { return me.hp = me.maxHp * percent / 100; };
    leave(60), pass(0.5f);
    EXPECT_EQ(alarms(), 0);
    leave(40), pass(0.5f);
    EXPECT_EQ(alarms(), 1);
    preferences().remove("SettingPanelHPAlarmNotice");  // it is long ago
    leave(45), pass(0.5f);
    EXPECT_EQ(alarms(), 1) << "it has risen";
    hero()->TakeDamage(nullptr, uint32_t(leave(30)), 1, false, false, 0, 0);
    EXPECT_EQ(alarms(), 2);
}

TEST_F(FieldMessages, PointsStayWithinTheirBounds) {
    const auto points = hero()->MyUnitInfo->CurrentHpinfo;
    NotiUseSkillInfo cost;
    cost.UseMp = INT32_MAX, cost.UseHp = -5;
    receive(cost);
    EXPECT_EQ(points->CurrentMp, 0);
    EXPECT_EQ(points->CurrentHp, me.hp);

    NotiRegen regen;
    regen.listRegeninfo = makeRec<RegenInfo>();
    regen.listRegeninfo->Suid = me.suid;
    regen.listRegeninfo->RegenHp = INT32_MAX, regen.listRegeninfo->RegenMp = 3;
    receive(regen);
    EXPECT_EQ(points->CurrentHp, me.maxHp);
    EXPECT_EQ(points->CurrentMp, 3);
}

TEST_F(FieldMessages, AChangeOfStageWithoutItsEntryChangesNothing) {
    NotiChangeStage notice;
    notice.StageTid = cave;
    expectLog("EnterStageinfo is null");
    receive(notice);
    pass(3);
    EXPECT_TRUE(hero()->Usable());
}

TEST_F(FieldMessages, AnOpenJackpotIsOfferedUnlessItsDrawsAreRefused) {
    const auto store = GachaStore::instance();
    pass(5);  // until the popups of the entry are through
    auto isOffered = [&] {
        GameInfoBase::G_GameInfo->GachaJackpotCheck(0, {}, {}, true, "Go on?");
        pass(0.5f);
        const auto question = findOne<UIPopupQuestion>();
        if (!question) return false;
        question->Close();
        return true;
    };
    EXPECT_FALSE(isOffered());
    store->m_GachaJackpotHiddenPetInfo->reward_item_id = 1;
    EXPECT_TRUE(isOffered());

    store->m_PetGachaBonusInfo->point_id = 4;
    refuse<ReqGetJackpotBonusPetItems>();
    EXPECT_FALSE(isOffered());
    EXPECT_EQ(store->m_PetGachaBonusInfo->point_id, 4u);

    const auto draw =
        store->GachaJackpotBonusRewardPetInfos.emplace_back(makeRec<GachaJackpotBonusRewardPetInfo>());
    EXPECT_TRUE(isOffered());
    draw->state_type = 1;
    drop<ReqEndJackpotBonusPetItems>();
    EXPECT_FALSE(isOffered());
    EXPECT_EQ(countSent<ReqEndJackpotBonusPetItems>(), 1u);
    EXPECT_EQ(store->m_PetGachaBonusInfo->point_id, 0u);
}

TEST_F(PlayTest, ADeathTakesWhatItNamesAndOffersItBack) {
    give(practice::kMoney, 100);
    NotiDeathPenalty notice;
    (notice.MainUserInfo = makeRec<UserInfo>())->ullExp = 12;
    notice.RemoveMoneyItem = makeRec<ItemInfo>();
    notice.RemoveMoneyItem->Tid = practice::kMoney, notice.RemoveMoneyItem->Cnt = 30;
    (notice.AddRestoreExpInfo = makeRec<RestoreExpInfo>())->SlotId = 1;
    me.send(notice);
    frames(1);
    EXPECT_EQ(NetData::instance()->MainUserInfo->ullExp, 12u);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(practice::kMoney), 70u);
    EXPECT_TRUE(DeathStore::instance()->LastRestoreExpInfo);

    me.send(NotiDeathPenalty());
    frames(1);
    EXPECT_EQ(NetData::instance()->MainUserInfo->ullExp, 12u);
    EXPECT_FALSE(DeathStore::instance()->LastRestoreExpInfo);
    EXPECT_EQ(DeathStore::instance()->RestoreExpInfos.size(), 1u);
}

TEST_F(PlayTest, LevelsAddUpAndDoNotHoldBackOtherScreens) {
    const uint32_t before = NetData::instance()->MainUserInfo->StatPoint;
    NotiLevelUp notice;
    notice.AddStatPoint = 2;
    me.send(notice), me.send(notice);
    frames(1);
    UIMgr::AddOpenUIQueue("Next", says("next"));
    until([&] {
        UIPanelCloser::Close<LevelUpPanel, CharacterInfoPanel>();
        return !called.empty();
    });
    EXPECT_EQ(NetData::instance()->MainUserInfo->StatPoint, before + 4);
}

TEST_F(PlayTest, OnlyCompleteCollectionsOfCardsGrantStats) {
    const TestRows stats(StatInfoLowData::CharacterStatInfoInfoList, R"([{"TID_ui": 1, "StatType_ui": 7}])");
    const TestRows options(EquipLowData::EquipOptionInfoList,
                           R"([{"TID_ui": 1, "StatType1_ui": 7, "StatType1Value_i": 3}])");
    const TestRows collections(PetLowData::PetCollectionInfoList, R"([
        {"TID_ui": 1, "CollectionCount_ui": 2, "PetID_j": [1, 2], "RewardOption_ui": 1},
        {"TID_ui": 2, "CollectionCount_ui": 1, "PetID_j": [2], "RewardOption_ui": 1},
        {"TID_ui": 3, "CollectionCount_ui": 2, "PetID_j": [1, 3], "RewardOption_ui": 1},
        {"TID_ui": 4, "CollectionCount_ui": 1, "PetID_j": [1, 2], "RewardOption_ui": 1}])");
    for (uint32_t tid : {1, 2, 3}) {
        const auto card = CardStore::instance()->PetInfos.emplace_back(makeRec<PetInfo>());
        card->Tid = tid, card->Cnt = tid != 3;
    }
    me.send(NotiChangeStatus()), me.send(NotiChangeStatus());
    frames(1);
    EXPECT_EQ(NetData::instance()->PetCollectionStatusDic, (NetData::StatusDic{{7, 9}}));
}

TEST_F(PlayTest, ABuffOfAPartyMemberReplacesThoseOfItsRow) {
    auto buff = [](uint32_t tid, uint32_t serial, bool isOn = true) {
        const auto made = makeRec<BuffInfo>();
        made->BuffTid = tid, made->BuffBuid = serial, made->ActiveType = isOn;
        return made;
    };
    const auto party = PartyStore::instance()->m_PartyInfo = makeRec<PartyInfo>();
    party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>())->Cuid = 77;
    auto& kept = party->PartyPlayerBuffInfoList.emplace_back(makeRec<PartyPlayerBuffInfo>())->BuffInfoList;
    kept = {buff(1, 10), buff(2, 11), buff(1, 12), buff(4, 13)};
    NotiBuffToParty notice;
    notice.ullCuid = 77;
    notice.listBuffInfo = {buff(1, 20), buff(3, 21), buff(4, 13, false), buff(1, 12, false)};
    me.send(notice);
    frames(1);
    std::vector<uint32_t> serials;
    for (const auto& one : kept) serials.push_back(one->BuffBuid);
    EXPECT_EQ(serials, (std::vector<uint32_t>{20, 11, 20, 21}));
}

}  // namespace
}  // namespace halvard
