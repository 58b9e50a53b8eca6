// The practice server by itself, with the test as its clients.

#include <gtest/gtest.h>

#include "client/data/Codes.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/bosses.h"
#include "client/net/protocol/bullets.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/jewels.h"
#include "client/net/protocol/movement.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/skills.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/status.h"
#include "client/net/protocol/storage.h"
#include "client/net/protocol/teleport.h"
#include "client/net/protocol/trade.h"
#include "practice/server/Combat.h"
#include "practice/server/Server.h"
#include "practice/server/features/Attendance.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Party.h"
#include "practice/server/features/Teleports.h"
#include "practice/server/features/Things.h"
#include "practice/server/features/Trade.h"
#include "tests/client/SampleContent.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/ExpectLog.h"

namespace halvard::practice {
namespace {

constexpr uint32_t kWarrior = 102, kMeadow = outerStage, kWolf = 14001, kBoar = 14002, kTroll = 14004;

// A record known only to this test. It shows that the server can keep extra data of any such type
// with a character, as long as FIELDS lists its members.
struct Diary {
    std::string line;
    FIELDS(Diary, line)
};

// A server without creatures of its own, so monsters appear only where a test puts them. Requests
// go straight into the client, and the answers wait in its outbox until a test collects them by
// their type.
struct Rules : testing::Test {
    Server server{{.creatures = false}};
    // The tables have to be filled before the character is brought in, hence the comma expression.
    Character& me = (loadSampleTables(), server.bringIn("Aldric", kWarrior));
    const std::shared_ptr<Client> client = server.share(*me.client);

    void pass(float seconds) {
        for (; seconds > 0; seconds -= 0.05f) server.tick(0.05f);
    }
    // Starts from a default request and lets the caller fill in what matters. The server has dealt
    // with it when this returns, though some effects need ticks to show.
    template <class Req>
    void ask(auto fill) {
        Req request;
        fill(request);
        client->receive(request);
    }
    // Takes them out of the outbox.
    template <class T>
    std::vector<Rec<T>> heard() {
        // Messages of other types stay where they are, so a test may look at them later and in any
        // order. A second call sees only what has come since the first, and at(0) on an empty
        // result throws and fails the test.
        std::vector<Rec<T>> all;
        for (const Packet& packet : client->outbox)
            if (packet.kind == T::kind) all.push_back(messageAs<T>(packet.open()));
        std::erase_if(client->outbox, [](const Packet& packet) { return packet.kind == T::kind; });
        return all;
    }
    std::string refusals() {
        std::string text;
        // Writes the packet's name, the code and a blank for each refusal, as in
        // "res_EnterStage-15 ". An empty text means that everything was granted.
        for (const auto& error : heard<ResError>())
            text += *error->PacketName + std::to_string(error->Code) + " ";
        return text;
    }
    // "+" for a unit that came, "-" for one that went, and a digit for each state that I was put into.
    std::string story() {
        std::string text;
        // Takes the sync messages out of the outbox, so a test that wants to read these itself
        // must do so before it calls story or meet.
        for (const auto& notice : heard<NotiUnitSyncData>()) {
            text.append(notice->listAddUnitGroupInfo.size(), '+');
            for (const auto& unit : notice->TotalUnitSyncinfo->listUnitSyncInfo)
                for (const auto& entry : unit->UnitSyncGroupinfo->listUnitSyncInfo)
                    if (unit->Suid == me.suid && entry->DataType == uint32_t(eUnitSyncFlagType_CurrentState))
                        text += std::to_string(int(entry->DataValue[0]));
            text.append(notice->RemoveUnitSuids.size(), '-');
        }
        return text;
    }
    // Puts a monster two units away from me. The pause before it lets earlier changes go out, the
    // one after it lets the arrival go out, and story throws both away. What a test reads
    // afterwards begins with the monster already known.
    Creature& meet(uint32_t monster) {
        pass(0.3f);
        Creature& creature = me.stage->spawn(eUnitType::Enemy, monster, me.position + Vec3(0, 0, 2));
        pass(0.3f);
        story();
        return creature;
    }
    // Tells the server of a state that the client has chosen itself. A target of 0 means nobody.
    void report(eUnitState state, uint32_t target = 0) {
        ask<ReqChangeState>([&](auto& it) { it.ChangeState = uint32_t(state), it.TargetSuid = target; });
    }
};

// Tries a wrong key, then a valid key of another account that reaches for a foreign character, and
// at last the right one.
TEST_F(Rules, OnlyTheOwnerOfAKeyPlaysAnAccount) {
    const auto stranger = server.connect();
    ReqMainServerLogin login;
    login.ullAuid = me.account.id;
    ReqCharacterLogin choice;
    choice.Cuid = me.cuid();
    // The choice of the character is sent even if the login has failed, so it has to be refused by
    // itself too.
    auto tryWith = [&](const std::string& key) {
        login.strCertificationKey = key;
        stranger->receive(login);
        stranger->receive(choice);
        return stranger->character == &me;
    };
    EXPECT_FALSE(tryWith("guess"));
    login.ullAuid = server.signIn("other").id;
    EXPECT_FALSE(tryWith(server.signIn("other").key));
    // Failed attempts must not disturb whoever is playing. Only the rightful login takes the
    // character over and closes the older connection.
    EXPECT_FALSE(client->closed());

    login.ullAuid = me.account.id;
    EXPECT_TRUE(tryWith(me.account.key));
    EXPECT_TRUE(client->closed());
}

TEST_F(Rules, CharactersAreCreatedAndDeleted) {
    // The date is set by hand, because a deletion becomes due by the calendar and not by ticks.
    setUtcNow(DateTime(2024, 3, 4));
    // The first name is taken, the second request names a row that is no character, and the third
    // one is granted. That gives two refusals and a list of two characters.
    for (auto [name, row] : {std::pair("Aldric", kWarrior), {"Bea", 7}, {"Bea", kWarrior}})
        ask<ReqCreateCharacter>(
            [name = name, row = row](auto& it) { it.NickName = name, it.CharacterId = row; });
    EXPECT_EQ(refusals(), "res_CreateCharacter14002 res_CreateCharacter-22 ");
    EXPECT_EQ(heard<ResCreateCharacter>().at(0)->listUserInfo.size(), 2);

    ask<ReqDeleteCharacter>([&](auto& it) { it.ullCuid = server.character("Bea")->cuid(); });
    setUtcNow(DateTime(2024, 3, 5));
    // The date alone deletes nobody: the server also needs time to run before it notices what is
    // due.
    pass(302);
    // Ends the fixed date before the checks, so that later tests do not inherit it.
    setUtcNow({});
    EXPECT_EQ(heard<NotiDeleteCharacterComplete>().size(), 1);
    EXPECT_FALSE(server.character("Bea"));
}

TEST_F(Rules, TheWorldOutlastsARestart) {
    me.position = {1, 0, 2};
    me.user().LastStageId = 2;  // as worlds were saved once
    me.extra<Diary>().line = "rain";
    me.account.extra<UserInfo>().StatPoint = 3;
    Server between, after;
    // The world goes through two restarts. Nobody asks the middle server for the extra records, so
    // it has to pass them on unread.
    ASSERT_TRUE(between.restore(server.save()));
    ASSERT_TRUE(after.restore(between.save())) << "also what nobody has looked at";
    Character& again = *after.character("Aldric");
    EXPECT_EQ(again.count(kMoney), 100'000);
    EXPECT_EQ(again.position, me.position);
    // The old number 2 is translated while the world is restored.
    EXPECT_EQ(again.user().LastStageId, kMeadow);
    EXPECT_EQ(again.extra<Diary>().line, "rain");
    EXPECT_EQ(again.account.extra<UserInfo>().StatPoint, 3u);
    // New serial numbers must begin above those already in use, or two things could share one.
    EXPECT_GT(after.newSerial(), me.cuid());
    // The account's key must not appear in the saved text.
    EXPECT_EQ(server.save().find(me.account.key), std::string::npos);
}

// Three outcomes are told apart: a request with an answer, one that is refused with a code, and
// those that cost the connection.
TEST_F(Rules, RequestsItDoesNotKnowOrCannotRead) {
    client->receive(ReqGetBossSpawnDT());
    EXPECT_EQ(heard<ResGetBossSpawnDT>().size(), 1);
    client->receive(ReqGetUnitServerPos());
    EXPECT_EQ(refusals(), "res_GetUnitServerPos14001 ");

    // The expected line has to be announced before the request that causes it.
    expectLog("req_SetMoveTarget ends its connection");
    client->receive(ReqSetMoveTarget());
    EXPECT_TRUE(client->closed());
    // First a known type with content that cannot be read, then an unknown type. Each closes its
    // connection, so each needs a new one.
    for (const Packet& packet : {Packet{ReqChangeState::kind, "\xff"}, Packet{MessageType(77777), ""}}) {
        const auto other = server.connect();
        other->receive(packet);
        EXPECT_TRUE(other->closed());
    }
}

TEST_F(Rules, UnitsComeAfterLoadingAndStatesOfItsOwnAreNotSentBack) {
    pass(0.3f);
    EXPECT_EQ(story(), "+++++0") << "the companions, and my reach";
    // This state comes from the client itself. The later story contains only the guest's coming
    // and going, so it was not sent back.
    report(UnitState_Move);
    pass(0.3f);
    Character& guest = server.bringIn("Bea", kWarrior);
    pass(0.3f);
    guest.client->close();
    pass(0.3f);
    EXPECT_EQ(story(), "+-");

    ask<ReqNpcTeleport>([](auto& it) { it.TeleportTid = 14002; });
    EXPECT_EQ(heard<NotiChangeStage>().at(0)->EnterStageinfo->Userinfo->LastStageId, kMeadow);
    // The server makes no creatures of its own here, so the meadow is filled by hand to have
    // something to see.
    server.stage(kMeadow).populate();
    pass(0.3f);
    // Already on the way but not loaded yet, the client hears of no units. After it has loaded, it
    // gets all of them at once, without itself.
    EXPECT_EQ(story(), "");
    client->receive(ReqLoadingComplete());
    pass(0.3f);
    EXPECT_EQ(story(), std::string(me.stage->units().size() - 1, '+') + "0");
    EXPECT_EQ(me.position, startOf(kMeadow));
}

TEST_F(Rules, AWrongSpawnKeepsNobodyOut) {
    // Two rows for the meadow: monster 99 does not exist, 14001 does. The first is logged and left
    // out, and the second still gets its place, so one unit stands there.
    const TestRows spawns(StageLowData::SpawnInfoInfoList, R"([
        {"TID_ui": 7, "StageID_ui": 200, "UnitType_b": 1, "UnitID_ui": 99, "SpawnPointList_j": "0,0,0"},
        {"TID_ui": 8, "StageID_ui": 200, "UnitType_b": 1, "UnitID_ui": 14001, "SpawnPointList_j": "0,0,0"}])");
    expectLog(
        "Row 7 of Stage_SpawnInfo does not fit: use of a missing table row: MonsterLowData::MonsterInfo");
    server.stage(kMeadow).populate();
    EXPECT_EQ(server.stage(kMeadow).units().size(), 1u);
}

TEST_F(Rules, AKillBringsMoneyALevelAndANewMonster) {
    Creature& wolf = meet(kWolf);
    // Without this the wolf would not be replaced after its death.
    wolf.returns = true;
    const uint32_t suid = wolf.suid;
    // With 99 points of experience a single wolf is enough for level 2.
    me.user().ullExp = 99;
    report(UnitState_Attack, suid);
    pass(30);
    // The server puts him into another state once, the wolf goes, and a new one comes.
    EXPECT_EQ(story(), "2-+");
    EXPECT_EQ(me.count(kMoney), 100'000 + heard<NotiMonsterDrop>().at(0)->listItemInfo.at(0)->Cnt);
    EXPECT_EQ(heard<NotiLevelUp>().at(0)->Level, 2u);
    // The new wolf has a number of its own, so the old one cannot be a target any more.
    ask<ReqSetTargetTest>([&](auto& it) { it.TargetSuid = suid; });
    EXPECT_EQ(heard<ResSetTargetTest>().at(0)->ResultCode, -99);
}

TEST_F(Rules, ABossLeavesWhatItIsAdvertisedWith) {
    // Multisets, because the same thing may be advertised more than once and then has to be found
    // as often.
    std::multiset<uint32_t> advertised, found;
    for (const auto thing :
         LowDataMgr::GetMonsterCoreDropList(LowDataMgr::GetEnemyInfo(kTroll)->CoreDropGroupInfo)) {
        // One troll is killed for each thing on the list, so the kills together must yield the
        // whole list, each entry once.
        advertised.insert(thing->ItemID);
        Creature& troll = meet(kTroll);
        hurt(me, troll, troll.hp);
    }
    for (const auto& drop : heard<NotiMonsterDrop>()) {
        for (const auto& piece : drop->listEquipmentInfo) found.insert(piece->Tid);
        for (const auto& rune : drop->listRuneInfo) found.insert(rune->Tid);
        for (const auto& jewel : drop->listJewelInfo) found.insert(uint32_t(jewel->Tid));
        // Ordinary items such as money fall as well and are passed over. Equipment, runes and
        // jewels count without exception, so one that is not advertised would be noticed.
        for (const auto& item : drop->listItemInfo)
            if (advertised.contains(item->Tid)) found.insert(item->Tid);
    }
    EXPECT_EQ(found, advertised);
}

TEST_F(Rules, WhoseBagIsFullIsToldThatThingsStayBehind) {
    using Told = std::vector<uint32_t>;
    constexpr uint32_t kSword = 902100001, kRune = 902100041, bagIsFull = 91210900, noRoomForRunes = 91210901;
    // Kills a dozen trolls and returns the system messages heard meanwhile. One message for all
    // twelve is expected, not one per kill.
    const auto hunt = [&] {
        for (int kills = 0; kills < 12; ++kills) {
            Creature& troll = meet(kTroll);
            hurt(me, troll, troll.hp);
        }
        Told told;
        for (const auto& notice : heard<NotiSendSystemMsg>()) told.push_back(notice->SystemMsgTid);
        pass(60);  // it isn't said all the time
        return told;
    };
    EXPECT_EQ(hunt(), Told());
    while (hasRoom(me, eItemType::eItemType_Rune, kRune)) gainRune(me, kRune);
    EXPECT_EQ(hunt(), Told{noRoomForRunes});
    while (hasRoom(me, eItemType::eItemType_Equipment, kSword)) gainPiece(me, kSword);
    // Makes room for runes again, so that only the full bag is left to complain about.
    me.saved.listRuneInfo.clear();
    EXPECT_EQ(hunt(), Told{bagIsFull});
}

TEST_F(Rules, WhoBeginsToPlayIsNoVeteran) {
    constexpr uint32_t finished = 12, month = 1000, comeBack = 3000;
    // A world of its own, since the fixture's server does not pack gifts.
    Server world{{.creatures = false, .packsGifts = true}};
    Character& newcomer = world.bringIn("Bea", kWarrior);
    const auto runes = [&] {
        return std::ranges::count(newcomer.saved.listRuneInfo, finished,
                                  [](const auto& held) { return uint32_t(held->EnchantGrade); });
    };
    // The gifts wait in the storage and are not in the bag before they are fetched.
    EXPECT_EQ(runes(), 0);
    ReqGetStorage all;
    // Fetches one thing from each of the four slots, all in one request. Each must turn out to be
    // a finished rune.
    for (uint32_t slot = 1; slot <= 4; ++slot) {
        const auto wanted = all.listGetStorageInfo.emplace_back(makeRec<GetStorageInfo>());
        wanted->Slot = slot, wanted->Cnt = 1;
    }
    world.share(*newcomer.client)->receive(all);
    EXPECT_EQ(runes(), 4);
    EXPECT_EQ(attendanceOf(newcomer, month)->attendance_cnt, 0u);
    // Somebody new gets no calendar for those who return, while the monthly one exists and stands
    // at 0.
    EXPECT_FALSE(attendanceOf(newcomer, comeBack));
}

TEST_F(Rules, AnEnchantedJewelStrengthensWhoWearsIt) {
    constexpr uint32_t claymore = 902100003, ruby = 902100031, jewelScroll = 303340011, sword = 1;
    const auto piece = gainPiece(me, claymore);
    const auto jewel = gainJewel(me, ruby);
    // Puts the piece directly into the sword's place of preset 0, so that he wears it and its
    // jewel counts for him.
    presetPlace(presetsOf(me).EquipmentPresetInfos, 0, sword)->Gsn = *piece->Gsn;
    client->receive(ReqJewelEquip{.JewelGsn = uint32_t(*jewel->Gsn), .EquipmentGsn = uint32_t(*piece->Gsn)});
    // Noted after the jewel is in place, so the difference at the end comes from the enchantment
    // and not from the jewel.
    const Stats before = me.stats;
    me.gain(jewelScroll, 10);
    // An attempt may fail, so there are up to ten, and the loop stops at the first success.
    for (int tries = 0; tries < 10 && jewel->EnchantGrade == 0u; ++tries)
        client->receive(ReqJewelEnchant{.listGsn = {*jewel->Gsn}, .UseItemId = jewelScroll});
    EXPECT_NE(me.stats, before);
}

TEST_F(Rules, EverybodySeesWhoDrinksButNotBetweenTwoStages) {
    constexpr uint32_t healingPotion = 901000001, manaPotion = 901000002, toTheMeadow = 14002;
    const auto drinksSeen = [&] {
        // Waits until the sync messages have gone out and counts the drinks in them.
        pass(0.3f);
        size_t count = 0;
        for (const auto& notice : heard<NotiUnitSyncData>())
            count += notice->TotalUnitSyncinfo->listUseItemInfo.size();
        return count;
    };
    client->receive(ReqUseItem{.ItemId = healingPotion});
    EXPECT_EQ(drinksSeen(), 1u);
    client->receive(ReqNpcTeleport{.TeleportTid = toTheMeadow});
    // He has left the village but not reached the meadow. The drink is still granted, as the empty
    // refusals show, but nobody is told of it.
    client->receive(ReqUseItem{.ItemId = manaPotion});
    EXPECT_EQ(drinksSeen(), 0u);
    EXPECT_EQ(refusals(), "");
}

TEST_F(Rules, WalkingAwayEndsTheFight) {
    const Creature& boar = meet(kBoar);
    report(UnitState_Attack, boar.suid);
    // Long enough for the first blows to land, as the later comparison with its full health
    // requires.
    pass(1.5f);
    report(UnitState_Move);
    const int32_t left = boar.hp;
    pass(2);
    EXPECT_EQ(boar.hp, left);
    EXPECT_LT(left, boar.maxHp);
    // The boar goes on fighting although he has stopped. Only when he is 50 units farther away
    // does it give up, and then it has its full health back.
    EXPECT_EQ(boar.state, UnitState_Attack);
    me.position.x += 50;
    pass(1);
    EXPECT_EQ(boar.hp, boar.maxHp);
}

TEST_F(Rules, ASkillCostsHitsAndCoolsDown) {
    const Creature& wolf = meet(kWolf);
    // These rows replace the skill table for the test: a skill that costs 7 mana and needs five
    // seconds to cool down.
    TestRows skills(SkillLowData::SkillInfoInfoList,
                    R"([{"TID_ui": 1, "NeedTarget_b": 1, "TargetRange_ui": 300,
        "CoolTime_ui": 5000, "NeedMp_ui": 7, "SkillAbilityID_j": [1]}])");
    // The uses are 1.2 seconds apart, well within those five seconds, so the second one is
    // refused.
    for (int use = 0; use < 2; ++use, pass(1.2f))
        ask<ReqUseSkill>([&](auto& it) { it.SkillSgroup = 1, it.TargetSuid = {wolf.suid}; });
    EXPECT_EQ(heard<ResUseSkill>().at(1)->SkillErrorCode, uint32_t(eUseSkillError::eUseSkillError_CoolTime));
    EXPECT_EQ(story(), "30");
    // Mana is taken for the first use alone: 7 points and not 14.
    EXPECT_EQ(me.mp, me.maxMp - 7);
    EXPECT_LT(wolf.hp, wolf.maxHp);
}

TEST_F(Rules, ASkillStrikesWhomItWasAimedAt) {
    const Creature& wolf = meet(kWolf);
    TestRows skills(SkillLowData::SkillInfoInfoList,
                    R"([{"TID_ui": 1, "NeedTarget_b": 1, "TargetRange_ui": 300, "SkillAbilityID_j": [1]}])");
    ask<ReqUseSkill>([&](auto& it) { it.SkillSgroup = 1, it.TargetSuid = {wolf.suid}; });
    // An empty target request comes between the use and the hit. The skill must remember its own
    // target instead of reading the current one.
    client->receive(ReqSetTargetTest());  // he turns away
    pass(0.5f);
    EXPECT_LT(wolf.hp, wolf.maxHp);
}

TEST_F(Rules, BlowsBeginWithTheRequestButNotDuringASkill) {
    const Creature& boar = meet(kBoar);
    // The skill comes first, because the boar must be unhurt in that round. The same request then
    // succeeds while he is idle, and one comparison covers both rounds.
    for (const auto state : {UnitState_Skill, UnitState_Idle}) {
        me.state = state;
        ask<ReqAttackTarget>([&](auto& it) { it.TargetSuid = boar.suid; });
        pass(1.5f);
        EXPECT_EQ(boar.hp < boar.maxHp, state == UnitState_Idle);
    }
}

TEST_F(Rules, DeathAndRevival) {
    // Away from the starting point, so that the return to it can be seen.
    me.position.x += 30;
    // With so little health the troll's blows soon kill him.
    me.hp = 10;
    meet(kTroll);
    pass(30);
    EXPECT_EQ(heard<NotiDeathPenalty>().at(0)->MeKillTargetinfo->AttackerTid, kTroll);
    client->receive(ReqRevival());
    EXPECT_EQ(heard<ResRevival>().at(0)->CurrentHp, me.maxHp);
    EXPECT_EQ(me.position, startOf(Server::kHomeStage));

    // The second way back: he is dead in another stage and goes home instead of being revived on
    // the spot.
    me.teleport(kMeadow, startOf(kMeadow));
    me.hp = 0;
    client->receive(ReqReturnHome());
    EXPECT_EQ(me.user().LastStageId, Server::kHomeStage);
    EXPECT_TRUE(me.alive());
}

TEST_F(Rules, ALevelThatIsBoughtBackBringsItsPoints) {
    const auto loss = me.saved.listRestoreExpInfo.emplace_back(makeRec<RestoreExpInfo>());
    loss->SlotId = 1, loss->DeathLevel = 1, loss->DeathDT = Server::date();
    // The loss is as large as all the experience up to level 10, so buying it back lifts him from
    // level 1 to 10 in one go. A single message tells of it.
    loss->ullLossExp = LowDataMgr::GetExpInfo_Level(10)->TotalExp;
    const uint32_t points = me.user().StatPoint;
    ask<ReqRestoreExp>([](auto& it) { it.SlotId = 1; });
    EXPECT_EQ(heard<ResRestoreExp>().at(0)->Level, 10u);
    EXPECT_EQ(heard<NotiLevelUp>().size(), 1u);
    EXPECT_GT(me.user().StatPoint, points);
}

TEST_F(Rules, BulletsAreLoadedInTheCurrentPreset) {
    constexpr auto bullet = uint64_t(eMagicBulletType::ATTACK);
    // Changes to the second preset first. The answer must name index 1, which shows that loading
    // does not fall back to index 0.
    ask<ReqChangePresetIdx>([](auto& it) { it.PresetIdx = 1; });
    ask<ReqEquipManaBullet>([&](auto& it) { it.Tid = bullet; });
    const auto loaded = heard<ResEquipManaBullet>().at(0)->ManaBulletPresetInfo;
    ASSERT_EQ(loaded.size(), 1u);
    EXPECT_TRUE(loaded[0]->PresetIdx == 1u && loaded[0]->Gsn == bullet);
}

TEST_F(Rules, AnEmptyStackTakesNoPlaceInTheBag) {
    constexpr uint32_t herbs = 901000001;
    // Without extra slots and with empty lists, the room in the bag is the basic number from the
    // settings.
    me.saved.UnitSlotinfo->InvenSlotCnt = 0;
    me.saved.listItemInfo.clear(), me.saved.listEquipmentInfo.clear(), me.saved.listJewelInfo.clear();
    const auto hasRoomForPieces = [&](int64_t count) {
        return hasRoom(me, eItemType::eItemType_Equipment, 0, uint64_t(count));
    };
    me.gain(herbs, 1);
    // One stack of herbs takes one place, so a full load of pieces no longer fits. Once the herbs
    // are used up it fits again, even if an empty stack were still on the list.
    EXPECT_FALSE(hasRoomForPieces(setting(10000301)));
    me.spend(herbs, 1);
    EXPECT_TRUE(hasRoomForPieces(setting(10000301)));
}

TEST_F(Rules, TheCompanionAnswersAndAccepts) {
    // The companions need a first tick before they can be spoken to.
    pass(0.1f);
    ask<ReqSendChatting>([](auto& it) {
        it.eChattingType = EChattingType::EChattingType_Whisper, it.TargetNickName = "Mira";
    });
    ask<ReqInvitationCreateParty>([](auto& it) { it.strTargetNickName = "Mira"; });
    ask<ReqFriendRequireAdd>([](auto& it) { it.TargetNickName = "Mira"; });
    pass(0.1f);
    // The second chat message is the one that must come from her.
    EXPECT_EQ(heard<NotiChattingMsg>().at(1)->listChattingInfo.at(0)->NickName, "Mira");
    EXPECT_EQ(heard<NotiCreateParty>().at(0)->Partyinfo->PartyPlayerInfoList.size(), 2);
    EXPECT_EQ(heard<NotiUpdateFriendInfo>().at(0)->Friendinfo->NickName, "Mira");

    // No time passes between leaving and the new invitation, so she has to be free at once.
    client->receive(ReqLeaveParty());
    ask<ReqInvitationCreateParty>([](auto& it) { it.strTargetNickName = "Mira"; });
    EXPECT_EQ(refusals(), "") << "she is free again";

    pass(0.1f);
    client->receive(ReqLeaveParty());
    // These words make her send an invitation of her own.
    ask<ReqSendChatting>([](auto& it) {
        it.eChattingType = EChattingType::EChattingType_Whisper, it.TargetNickName = "Mira",
        it.Msg = "party?";
    });
    pass(0.1f);
    EXPECT_EQ(heard<NotiInvitationCreateParty>().at(0)->strSenderNickName, "Mira");
}

TEST_F(Rules, ACompanionInThePartyComesAlongAndFights) {
    pass(0.1f);
    ask<ReqInvitationCreateParty>([](auto& it) { it.strTargetNickName = "Mira"; });
    pass(0.1f);
    me.teleport(kMeadow, startOf(kMeadow));
    client->receive(ReqLoadingComplete());
    Creature& troll = meet(kTroll);
    // The target is set without a blow from him, so the damage to the troll comes from her.
    me.target = troll.suid;
    pass(4);
    const Character& mira = *server.character("Mira");
    EXPECT_EQ(mira.stage, me.stage);
    EXPECT_LT(troll.hp, troll.maxHp);

    // Without a party she has no reason to stay and goes home.
    client->receive(ReqLeaveParty());
    pass(0.1f);
    EXPECT_EQ(mira.stage->tid, Server::kHomeStage);
}

TEST_F(Rules, CompanionsWhoFollowStandApart) {
    pass(0.1f);
    ask<ReqInvitationCreateParty>([](auto& it) { it.strTargetNickName = "Mira"; });
    pass(0.1f);
    for (const char* name : {"Osric", "Linnea"}) {
        ask<ReqInvitationParty>([&](auto& it) { it.strTargetNickName = name; });
        pass(0.1f);
    }
    // He is suddenly far away, and they have 40 seconds to catch up.
    me.position.x += 60;
    pass(40);
    const auto party = partyOf(me);
    ASSERT_EQ(party.size(), 4u);
    // Each pair is compared, him included: nobody may stand closer than one unit to another.
    for (const Character* one : party)
        for (const Character* other : party)
            if (one != other) EXPECT_GT(glm::distance(one->position, other->position), 1) << one->name;
    EXPECT_LT(glm::distance(party[1]->position, me.position), 5);
}

TEST_F(Rules, TheCompanionBuysWhatIsOfferedFairly) {
    constexpr uint32_t ore = 902100061;
    me.gain(ore, 20);
    pass(0.1f);
    // Two offers of ten ores each, which uses up all twenty. Only the price differs.
    for (uint64_t price : {50u, 1'000'000u})
        ask<ReqTradeAdd>([&](auto& it) {
            it._eItemType = eItemType::eItemType_Item, it.ItemId = ore, it.ItemCnt = 10, it.Price = price;
        });
    // Lets the offers be bought from the moment they were registered, so the test need not wait
    // for them to open.
    for (Offer& offer : marketOffers(server)) offer.possible = offer.registered;
    pass(30);
    const auto sold = heard<NotiTradeItemSell>();
    // Just one is sold within half a minute, and it is the one for 50.
    ASSERT_EQ(sold.size(), 1u);
    EXPECT_EQ(sold[0]->TradeMarketinfo->ullPurchasePrice, 50u);
}

TEST_F(Rules, WhatIsTakenOffTheMarketIsAsItWas) {
    using enum eItemType;
    const auto sword = gainPiece(me, 902100002, 3);
    // Gives the pieces qualities that a plain new copy from the table would lack, so a replacement
    // would be noticed.
    sword->ElementId = 1, sword->ElementGrade = 2;
    const auto ruby = gainJewel(me, 902100031);
    ruby->EnchantGrade = 4;
    client->receive(ReqTradeAdd{._eItemType = eItemType_Equipment, .ItemGsn = *sword->Gsn, .Price = 100});
    client->receive(ReqTradeAdd{
        ._eItemType = eItemType_Jewel, .ItemGsn = *ruby->Gsn, .ItemId = *ruby->Tid, .Price = 100});
    EXPECT_FALSE(carried(me.saved.listEquipmentInfo, *sword->Gsn));
    // Runs over a copy of the offers, because each cancellation takes one out of the list.
    for (const Offer& offer : std::vector(marketOffers(server)))
        if (offer.seller == me.cuid()) client->receive(ReqTradeCancel{.ullTradeMarketGsn = offer.gsn});
    // Whatever comes back is added at the end of its list.
    const auto& back = *me.saved.listEquipmentInfo.back();
    EXPECT_EQ(std::tuple(*back.Enchant, *back.ElementId, *back.ElementGrade), std::tuple(3, 1, 2));
    EXPECT_EQ(me.saved.listJewelInfo.back()->EnchantGrade, 4u);
}

TEST_F(Rules, WhoWantsABlowGetsOne) {
    pass(0.1f);
    const int32_t before = me.hp;
    ask<ReqSendChatting>([](auto& it) {
        it.eChattingType = EChattingType::EChattingType_Whisper, it.TargetNickName = "Mira";
        it.Msg = "strike!";
    });
    // The blow hurts him but must leave him alive.
    pass(9);
    EXPECT_LT(me.hp, before);
    EXPECT_TRUE(me.alive());
}

TEST_F(Rules, APartyHearsOfItsMembersAndItsTarget) {
    pass(0.1f);
    ask<ReqInvitationCreateParty>([](auto& it) { it.strTargetNickName = "Mira"; });
    pass(1);
    Character& mira = *server.character("Mira");
    // Throws away what was said while the party was founded, so the message below is about her new
    // health.
    heard<NotiUpdatePartyPlayerInfo>();
    mira.hp = 7;
    pass(1);
    EXPECT_EQ(heard<NotiUpdatePartyPlayerInfo>().back()->PartyPlayerinfo->CurrentHpinfo->CurrentHp, 7);

    Creature& wolf = meet(kWolf);
    ask<ReqTargetShare>([&](auto& it) { it.uiSuid = wolf.suid, it.uiStageID = me.stage->tid; });
    pass(1);
    EXPECT_EQ(heard<NotiTargetShare>().at(0)->uiSuid, wolf.suid);
    // Sharing a living target announces no death yet. That message has to wait for the kill.
    EXPECT_TRUE(heard<NotiTargetShareDie>().empty());
    hurt(me, wolf, wolf.hp);
    pass(1);
    EXPECT_EQ(heard<NotiTargetShareDie>().size(), 1);

    // She is a member but did not found the party, so her request must reach nobody.
    mira.client->receive(ReqTargetShare());
    ask<ReqPartyMemberKick>([&](auto& it) { it.ullCuid = mira.cuid(); });
    EXPECT_TRUE(heard<NotiTargetShare>().empty()) << "only the leader shares";
    EXPECT_EQ(heard<NotiPartyMemberKick>().size(), 1);
    EXPECT_EQ(heard<NotiDestroyParty>().size(), 1) << "nobody else is left";
}

TEST_F(Rules, AKillCountsForTheQuestsOfTheWholeParty) {
    const auto line = findBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group, 1u);
    // Puts him directly on the quest that counts wolves, without playing the first one.
    line->quest_level = 2;  // wolves
    pass(0.1f);
    ask<ReqInvitationCreateParty>([](auto& it) { it.strTargetNickName = "Mira"; });
    pass(1);
    Character& mira = *server.character("Mira");
    ASSERT_EQ(mira.stage, me.stage);
    Creature& wolf = meet(kWolf);
    // She strikes and he does not, yet the counter that goes up is his.
    hurt(mira, wolf, wolf.hp);
    EXPECT_EQ(line->quest_progress_1, 1u);
}

TEST_F(Rules, APartyWaitsForWhoHasLostTheConnection) {
    pass(0.1f);
    ask<ReqInvitationCreateParty>([](auto& it) { it.strTargetNickName = "Mira"; });
    pass(0.1f);
    client->logOut();
    pass(60);
    ask<ReqCharacterLogin>([&](auto& it) { it.Cuid = me.cuid(); });
    // Together with the minute before, 160 seconds have passed since he left, more than the 121
    // that end a party below. Coming back must therefore have stopped the waiting.
    pass(100);
    EXPECT_EQ(heard<ResInvitationPartyAccpet>().at(0)->Partyinfo->PartyPlayerInfoList.size(), 2);
    EXPECT_EQ(partyOf(me).size(), 2);

    client->logOut();
    pass(121);
    EXPECT_TRUE(partyOf(me).empty());
}

TEST_F(Rules, ATimedDungeonCountsAndLeadsOut) {
    constexpr uint32_t kHunt = 311, kHourglass = 903100001;
    const auto dungeonTime = [&] {
        return heard<NotiUnitDungeonInfoUpdate>().at(0)->listUnitDungeonInfo.at(0);
    };
    client->receive(ReqGetUnitDungeonInfos());
    me.gain(kHourglass, 1);
    ask<ReqUseItem>([&](auto& it) { it.ItemId = kHourglass; });
    EXPECT_EQ(refusals(), "");
    EXPECT_EQ(dungeonTime()->charge_duration_sec, 1800);
    const auto time = me.saved.listUnitDungeonInfo.at(0);
    EXPECT_EQ(time->free_duration_sec, 1800);
    // At 7200 seconds of charged time another hourglass is refused, where the first one had added
    // 1800.
    time->charge_duration_sec = 7200;
    me.gain(kHourglass, 1);
    ask<ReqUseItem>([&](auto& it) { it.ItemId = kHourglass; });
    EXPECT_NE(refusals(), "") << "nothing is wasted";
    time->free_duration_sec = 2;
    time->charge_duration_sec = 3;

    ask<ReqEnterStage>([&](auto& it) { it.StageId = kHunt; });
    client->receive(ReqLoadingComplete());
    // Three whole seconds are counted: two use up the free time and the third takes the charged
    // time from 3 to 2.
    pass(3.5f);
    EXPECT_EQ(time->free_duration_sec, 0);
    EXPECT_EQ(time->charge_duration_sec, 2) << "charged time runs only after the free time";
    // With these two seconds the last of the five are gone, and he is sent home.
    pass(2);
    EXPECT_EQ(heard<NotiChangeStage>().at(0)->StageTid, Server::kHomeStage);
    EXPECT_EQ(heard<NotiSendSystemMsg>().size(), 1u) << "it tells why";
    Character& bea = server.bringIn("Bea", kWarrior, kHunt);
    // Nor may he go after a friend into the same dungeon once his time is used up.
    EXPECT_FALSE(mayFollow(me, bea));
}

TEST_F(Rules, AQuestThatLeadsToAPlaceCountsWhoIsThere) {
    constexpr uint32_t kHunt = 311, kHuntingGrounds = 25109, number = 16;
    const auto line = findBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group, 1u);
    line->quest_level = number - 1;
    // The quest before is marked as finished, so that number 16 may be accepted.
    line->quest_complete_dt = Server::date();
    me.gainExp(100'000);
    // He is in the place before he accepts the quest. Waiting for him to enter would leave the
    // counter at 0.
    ask<ReqEnterStage>([&](auto& it) { it.StageId = kHunt; });
    client->receive(ReqLoadingComplete());
    ask<ReqQuestAccept>([&](auto& it) { it.QuestId = kHuntingGrounds; });
    EXPECT_EQ(line->quest_level, number);
    EXPECT_EQ(line->quest_progress_1, 1u);
}

TEST_F(Rules, TheTowerIsClimbedFloorByFloor) {
    const auto enter = [&](uint32_t stage) {
        ask<ReqEnterStage>([=](auto& it) { it.StageId = stage; });
        client->receive(ReqLoadingComplete());
    };
    enter(3002);
    EXPECT_EQ(refusals(), "res_EnterStage-15 ") << "the first floor comes first";
    enter(3001);
    EXPECT_EQ(heard<NotiInfinityGameCountDownStart>().size(), 1);
    // The countdown ends after about five seconds, and only then has the floor begun.
    pass(5.2f);
    EXPECT_EQ(heard<NotiInfinityGameStart>().size(), 1);
    Character& bea = server.bringIn("Bea", 103);
    EXPECT_FALSE(mayFollow(bea, me));
    bea.client->receive(ReqEnterStage{.StageId = 3001});
    bea.client->receive(ReqLoadingComplete());
    // Both have entered floor 3001, but each gets a stage of their own.
    EXPECT_NE(bea.stage, me.stage) << "everybody climbs alone";
    for (Unit* unit : me.stage->units())
        if (unit->type == eUnitType::Enemy) hurt(me, *unit, unit->hp);
    const auto won = heard<NotiInfinityGameClear>();
    ASSERT_EQ(won.size(), 1);
    EXPECT_TRUE(won[0]->Success);
    EXPECT_EQ(won[0]->AddInfinityRankingInfo->nick_name, "Aldric");
    // Somebody from the ranking is away for a while. His own place must not change because of
    // that.
    sendAway(*companionsOf(server).front(), 60);
    client->receive(ReqGetInfinityTowerRanking());
    EXPECT_EQ(heard<ResGetInfinityTowerRanking>().at(0)->MyInfinityRankingInfo->ranking,
              won[0]->AddInfinityRankingInfo->ranking);
    const uint64_t before = me.count(901000001);
    // The reward is given once: the first request adds five, the second is refused. The count is
    // taken before the loop, so it must be the same after both.
    for (const std::string_view error : {"", "res_GetInfinityTowerReward-15 "}) {
        ask<ReqGetInfinityTowerReward>([](auto& it) { it.Lv = 1; });
        EXPECT_EQ(refusals(), error);
        EXPECT_EQ(me.count(901000001), before + 5);
    }

    enter(3001);
    // He does nothing until the time has run out, which ends the floor with a defeat.
    pass(200);
    const auto lost = heard<NotiInfinityGameClear>();
    ASSERT_EQ(lost.size(), 1) << "the time is over";
    EXPECT_FALSE(lost[0]->Success);
    client->receive(ReqLeaveSingleGame());
    EXPECT_EQ(heard<NotiChangeStage>().at(0)->StageTid, Server::kHomeStage);

    enter(3001);
    // He leaves after 170 seconds. The 30 that follow make up the same 200 as before, but no
    // defeat may reach him at home.
    pass(170);
    client->receive(ReqReturnHome());
    pass(30);
    EXPECT_EQ(heard<NotiInfinityGameClear>().size(), 0) << "he has left in time";
}

TEST_F(Rules, ABossIsAwaitedUntilItReturns) {
    const auto isThere = [&] {
        client->receive(ReqGetBossSpawnDT());
        const auto bosses = heard<ResGetBossSpawnDT>().at(0)->listBossSpawnDTInfo;
        // The boss counts as present if its date has come, with a little slack for the clock.
        return *findBy(bosses, &BossSpawnDTInfo::Tid, kTroll)->SpawnDT <= Server::date(1);
    };
    EXPECT_TRUE(isThere());
    Creature& troll = meet(kTroll);
    hurt(me, troll, troll.hp);
    EXPECT_FALSE(isThere());
    // After two minutes its return is announced without anybody asking.
    pass(121);
    EXPECT_EQ(heard<NotiSpawnBoss>().at(0)->Tid, kTroll);
}

}  // namespace
}  // namespace halvard::practice
