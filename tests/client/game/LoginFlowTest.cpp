/*
 * Plays the server's side of logging in, moving between servers and losing the connection, and
 * checks what the client sends, shows and keeps. A switch runs in a fixed order: the move reply, a
 * new session, the main login, the game server connection, the character login and then the stage
 * entry, each step sending the request for the next. The stores are renewed on the way, so the
 * tests check both what has to be carried over and what must not be. Any step may be refused, time
 * out or lose its line.
 */
#include "client/data/Locale.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/connection/MClient.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/CardStore.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/jewels.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/server.h"
#include "client/net/protocol/stage.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "client/ui/login/Welcome.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/NetTest.h"

namespace halvard {
namespace {

// Holds a login reply and a server move that work as they stand. A test changes just the part it
// is about before passing them in.
struct LoginFlow : NetTest {
    ResCharacterLogin login;
    ResServerMove move;

    LoginFlow() {
        const auto net = NetData::instance();
        net->strLoginId = "device";
        net->strPlatformID = "ann";
        net->strCertificationKey = "key";
        net->curRegionType = 3;
        login.Userinfo = character(7);
        login.Userinfo->LastStageId = 40;
        login.ServerTime = "2024-03-05 12:00:00";
        login.listItemInfo = {stack(5)};
        move.strExternalHostname = "siege";
        move.ushExternalPort = 9000;
        move.ushChannelID = 12;
        move.ullCuid = 7;
    }
    // A login and some of the tests write preferences, which would otherwise last into the next
    // test.
    ~LoginFlow() override { preferences().clear(); }

    static Rec<UserInfo> character(uint64_t Cuid) {
        return record<UserInfo>([&](UserInfo& user) { user.Cuid = Cuid; });
    }
    static Rec<ItemInfo> stack(uint64_t count) {
        return record<ItemInfo>([&](ItemInfo& item) { item.Tid = 1, item.Cnt = count; });
    }
    static uint64_t itemsHeld() { return InventoryStore::instance()->GetItemCount(1); }
};

// The reply is received twice, and lists and counts must be replaced, not doubled: 5 items stay 5.
// Of the two cards in states 0 and 1 one is kept. The last deletion was the day before the server
// time, so today's count goes from 3 to 0.
TEST_F(LoginFlow, CharacterLoginFillsTheStoresOnce) {
    for (uint32_t state : {0, 1})
        login.listPetReadyInfo.push_back(
            record<PetReadyInfo>([&](PetReadyInfo& card) { card.Gsn = 10 + state, card.StateType = state; }));
    login.FriendInfoDatainfo = makeRec<FriendInfoDataInfo>();
    login.FriendInfoDatainfo->TodayDeleteCnt = 3;
    login.FriendInfoDatainfo->LastDeleteDT = "2024-03-04 12:00:00";
    // Options come as pairs of number and value separated by spaces; 9.2 is the pair that gives
    // ScanMonster the value 2.
    login.strClientDataOption = "0.1 9.2 ";
    receive(login);
    // A time that cannot be read leaves the earlier server time in place.
    login.ServerTime = "soon";
    receive(login);

    EXPECT_EQ(NetData::instance()->ServerTime().text("yyyy-MM-dd HH"), "2024-03-05 12");
    EXPECT_EQ(itemsHeld(), 5u);
    EXPECT_EQ(CardStore::instance()->PetReadyInfos.size(), 1u);
    EXPECT_EQ(FriendStore::instance()->FriendInfoDatainfo->TodayDeleteCnt, 0u);
    EXPECT_EQ(get(Setting::ScanMonster), 2);
    EXPECT_EQ(UILogic::lastConnectedCharacter(), 7u);
    EXPECT_TRUE(lastSent<ReqDungeonInfoList>());
}

// Replies without a Userinfo count as failures for the waiting caller, and they have to be turned
// down before any store is touched: the character and its 5 items remain.
TEST_F(LoginFlow, ReplyWithoutTheCharacterFailsAndChangesNothing) {
    receive(login);
    MClient::CharacterLogin(7, notes("login"));
    receive(ResCharacterLogin());
    MClient::EnterStage(40, 1, notes("entry"));
    receive(ResEnterStage());
    EXPECT_EQ(called, "login:failed entry:failed ");
    EXPECT_EQ(NetData::instance()->MainUserInfo->Cuid, 7u);
    EXPECT_EQ(itemsHeld(), 5u);
}

// The second login brings neither a guild nor quests. Whatever the reply leaves out has to be
// emptied, not kept, and that includes the collection status, which was set here by hand.
TEST_F(LoginFlow, NextCharacterInheritsNothing) {
    login.GuildInfoData = makeRec<GuildInfoData>();
    login.GuildInfoData->Guildinfo = makeRec<GuildInfo>();
    login.listQuestNormalInfo = {makeRec<QuestNormalInfo>()};
    receive(login);
    NetData::instance()->ItemCollectionStatusDic[1] = 5;

    receive(ResCharacterLogin{.Userinfo = character(8)});
    EXPECT_FALSE(GuildStore::instance()->m_GuildInfo);
    EXPECT_TRUE(QuestStore::instance()->QuestNormalInfos.empty());
    EXPECT_TRUE(NetData::instance()->ItemCollectionStatusDic.empty());
}

// The quest in the reply makes the handler raise the event, and the listener logs out in the
// middle of the login. The handler has to notice this and stop: were it to go on, it would fill
// the fresh stores with the old character and report success to the caller.
TEST_F(LoginFlow, ListenerThatLogsOutEndsTheLogin) {
    login.listQuestNormalInfo = {makeRec<QuestNormalInfo>()};
    EventListner::instance().RegisterListner(QuestUpdateEvent, UILogic::GameLogout);
    MClient::CharacterLogin(7, notes("login"));
    receive(login);
    EXPECT_EQ(called, "");
    EXPECT_EQ(NetData::instance()->MainUserInfo->Cuid, 0u);
    EXPECT_EQ(itemsHeld(), 0u);
}

// The listener sends a second login while the first reply is still being handled. That reply must
// settle the first caller, not the newer one, which waits for a reply of its own.
TEST_F(LoginFlow, RequestOfAListenerGetsItsOwnReply) {
    login.listQuestNormalInfo = {makeRec<QuestNormalInfo>()};
    EventListner::instance().RegisterListner(QuestUpdateEvent, [this] {
        // Asks again during the first reply alone; by the second one called is no longer empty, so
        // the chain ends.
        if (called.empty()) MClient::CharacterLogin(7, notes("second"));
    });
    MClient::CharacterLogin(7, notes("first"));
    receive(login);
    EXPECT_EQ(called, "first:ok ");
    receive(login);
    EXPECT_EQ(called, "first:ok second:ok ");
}

// The limit is 3600 s at a server time of 12:00. Piece 1 was lost 30 minutes ago and keeps its
// jewels; piece 2 was lost 90 minutes ago, so its jewels 20, 21 and 22 are to be taken out.
TEST_F(LoginFlow, JewelsOfLostEquipmentAreTakenOutOneByOne) {
    TestRows config(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 10000202, "ConfigValue_l": 3600}])");
    for (uint32_t piece : {1, 2}) {
        const auto lost = login.listRestoreEquipInfo.emplace_back(makeRec<RestoreEquipInfo>());
        lost->SlotId = lost->EquipmentGsn = piece;
        lost->DeathDT = piece == 1 ? "2024-03-05 11:30:00" : "2024-03-05 10:30:00";
        const auto equipment = login.listEquipmentInfo.emplace_back(makeRec<EquipmentInfo>());
        equipment->Gsn = piece;
        // Serial 0 stands for an empty socket and must not lead to a request.
        for (uint32_t jewel : {0u, piece * 10, piece * 10 + 1, piece * 10 + 2})
            equipment->listEquipmentJewelInfo.push_back(
                record<EquipmentJewelInfo>([&](auto& slot) { slot.EquipJewelGsn = jewel; }));
    }
    receive(login);
    frames(3);
    // A refusal for jewel 20 does not stop the row, and 21 is asked for next. The kick then ends
    // it before 22, so two requests were sent in all.
    refuse<ResJewelUnEquip>();
    frames(3);
    receive(NotiServerKick());
    frames(3);
    ASSERT_EQ(allSent<ReqJewelUnEquip>().size(), 2u);
    EXPECT_EQ(lastSent<ReqJewelUnEquip>()->JewelGsn, 21u);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

// The created character is the one in the reply that was not in the list before, and it becomes
// the main one.
TEST_F(LoginFlow, ListOfCharactersFollowsTheServer) {
    const auto net = NetData::instance();
    net->UserInfos = {character(1)};
    // Runs parallel to UserInfos by index, so removing a character has to remove the name at the
    // same position.
    net->UserInfosGuildName = {"Wolves", "Bears"};
    receive(ResCreateCharacter{.listUserInfo = {character(1), character(2)}});
    EXPECT_EQ(net->MainUserInfo->Cuid, 2u);

    // The reply merely marks the character as waiting for deletion; the later notice removes it. A
    // second notice for the same character finds nothing and must not remove character 2 or the
    // name Bears.
    receive(ResDeleteCharacter{.ullCuid = 1});
    EXPECT_EQ(net->UserInfos[0]->eUnitStateType, EUnitStateType::eUST_DeleteStandby);
    NotiDeleteCharacterComplete gone;
    gone.ullCuid = 1;
    receive(gone);
    receive(gone);
    EXPECT_EQ(net->UserInfos.size(), 1u);
    EXPECT_EQ(net->UserInfosGuildName, std::vector<std::string>{"Bears"});
}

// The teleport flag is good for one loading. The first pass keeps the target and uses the flag up,
// so the second pass clears the target to None.
TEST_F(LoginFlow, OnlyAQuestTeleportKeepsItsTarget) {
    const auto net = NetData::instance();
    net->SetSelectQuestTargetType(eQuestNextStateType::MonterKill);
    net->QuestTeleport = true;
    for (auto target : {eQuestNextStateType::MonterKill, eQuestNextStateType::None}) {
        // Asking marks the loading as unfinished, and it counts as complete again when the reply
        // arrives.
        MClient::LoadingComplete({});
        EXPECT_FALSE(net->IsLodingComplete);
        receive(ResLoadingComplete());
        EXPECT_TRUE(net->IsLodingComplete);
        EXPECT_EQ(net->SelectQuestTargetType(), target);
    }
}

// The move costs 2 of the 5 items, which is still booked to the old stores, leaving 3. Once the
// new session opens the stores are empty, but the account's key goes out with the first request.
// The stage 40 comes from the login reply, while channel 12 and character 7 match the move. If the
// stage refuses the entry, the client asks to return home.
TEST_F(LoginFlow, ServerMoveCarriesTheAccountToNewStores) {
    receive(login);
    move.UseItemInfo = stack(2);
    receive(move);
    EXPECT_EQ(itemsHeld(), 3u);
    EXPECT_EQ(address, (HostAddr{"siege", 9000}));
    openSession();
    EXPECT_EQ(itemsHeld(), 0u);
    EXPECT_EQ(lastSent<ReqCharacterLoginForServerMove>()->ReqMainServerLogin->strCertificationKey, "key");
    receive(ResMainServerLogin());
    receive(ResGameServerConnect());
    EXPECT_EQ(lastSent<ReqCharacterLogin>()->Cuid, 7u);
    receive(login);
    EXPECT_EQ(lastSent<ReqEnterStage>()->StageId, 40u);
    EXPECT_EQ(lastSent<ReqEnterStage>()->StageChannel, 12u);
    refuse<ResEnterStage>();
    EXPECT_TRUE(lastSent<ReqReturnHome>());

    // Fetched after the switch, so the checks read the new store: login id and region were carried
    // over, and the host name is that of the new server.
    const auto net = NetData::instance();
    EXPECT_EQ(net->strLoginId, "device");
    EXPECT_EQ(net->curRegionType, 3u);
    EXPECT_EQ(net->strCurrentConnectedExternalHostname, "siege");
}

// Whichever step fails, the end is the same: a message, no connection, no waiting indicator and no
// attempt to reconnect. The cases cover an unusable address, a line lost before or after the
// session opens, a refused login and 610 frames of 0.1 s, that is 61 s, without an answer.
TEST_F(LoginFlow, EveryFailedStepOfASwitchLeadsToTheLoginScreen) {
    ResCharacterLogout logout;
    logout.strExternalHostname = "lobby";
    logout.ushExternalPort = 9000;
    ResServerMove nowhere = move;
    // Cut to 16 bits this port would become 9000 and look valid, so the range has to be checked
    // before the value is narrowed.
    nowhere.ushExternalPort = 65536 + 9000;
    const struct {
        std::function<void()> happens;
        uint32_t text;
    } cases[] = {
        {[&] { receive(nowhere); }, 19000633},
        {[&] { receive(move), loseSession(); }, 19000633},
        {[&] { receive(logout), client()->OnSessionEvent(SessionEventType::kClosed); }, 19000007},
        {[&] { receive(move), openSession(), refuse<ResMainServerLogin>(); }, 19000505},
        {[&] { receive(logout), openSession(), receive(ResMainServerLogin()), loseSession(); }, 19000633},
        {[&] { receive(move), openSession(), frames(610, 0.1f); }, 19000633},
        {[&] { NetData::instance()->strPlatformID = "", receive(move), openSession(); }, 19000006},
    };
    for (const auto& [happens, text] : cases) {
        happens();
        frames(1);
        EXPECT_EQ(question(), GetLocale(text));
        EXPECT_FALSE(MClient::isConnect() || UIMgr::IsShowIndicator() || UILogic::IsReconnectTrying());
        // Clears the message and starts a new session, so that the next case begins connected and
        // its question cannot be the old one.
        UIMgr::TotalReset();
        MClient::StartGame("game", 1, EServerType::eST_Game, {});
        openSession();
    }
}

// A line that is being restored does not end the switch. The request of the current step is sent a
// second time, once during the login and once during the stage entry, and no message is shown.
TEST_F(LoginFlow, ASwitchGoesOnWhenTheLineBreaksForAMoment) {
    const auto breakLine = [&] {
        client()->OnTransportEvent(TransportEventType::kReconnecting);
        frames(2, 1);
    };
    receive(move);
    openSession();
    breakLine();
    EXPECT_EQ(allSent<ReqCharacterLoginForServerMove>().size(), 2u);
    receive(ResMainServerLogin());
    receive(ResGameServerConnect());
    receive(login);
    breakLine();
    EXPECT_EQ(allSent<ReqEnterStage>().size(), 2u);
    EXPECT_EQ(question(), "");
}

// During a switch a lost session is handled by the switch itself. It ends with the arrival on a
// stage, here home after the refused entry, and from then on a loss has to start a reconnect even
// though the stage is still loading.
TEST_F(LoginFlow, LossAfterASwitchIsNoLongerIgnored) {
    receive(move);
    openSession();
    receive(ResMainServerLogin());
    receive(ResGameServerConnect());
    receive(login);
    refuse<ResEnterStage>();
    NotiChangeStage home;
    home.StageTid = 1;
    home.EnterStageinfo = record<EnterStageInfo>([&](auto& entry) { entry.Userinfo = login.Userinfo; });
    receive(home);
    loseSession();  // while the stage loads
    EXPECT_TRUE(UILogic::IsReconnectTrying());
}

// Being logged in elsewhere closes the connection for good. A reconnect would push out the other
// login in turn, so none is tried, and the caller waiting for the stage gets no note.
TEST_F(LoginFlow, KickEndsTheConnectionWithoutAReconnect) {
    MClient::EnterStage(40, 1, notes("entry"));
    receive(NotiDuplicateLogin());
    frames(1);
    EXPECT_EQ(question(), GetLocale(19000629));
    EXPECT_FALSE(MClient::isConnect() || UILogic::IsReconnectTrying());
    EXPECT_EQ(called, "");
}

// The requested move is never answered, so the loss must be treated as an ordinary one and lead to
// a reconnect. The items are gone with the old stores, while the region 3 set in the constructor
// is kept.
TEST_F(LoginFlow, ReconnectAfterALossKeepsOnlyTheRegion) {
    preferences().setInt("CurrentPlatformTypeInfo", 5);
    receive(login);
    MClient::ServerMove(EServerType::eST_Inter_Siege, 1, 1, {});  // which never arrives
    setReachability(Reachability::Mobile);
    loseSession();
    frames(60, 0.1f);
    setReachability(std::nullopt);
    EXPECT_TRUE(UILogic::IsReconnectTrying());
    EXPECT_EQ(itemsHeld(), 0u);
    EXPECT_EQ(NetData::instance()->curRegionType, 3u);
}

// Over 50 frames of 0.1 s, 5 s in all, the revival is asked for once and not repeated.
TEST_F(LoginFlow, LivingCharacterIsNotRevivedAgain) {
    UIMgr::StartRevival();
    frames(50, 0.1f);
    EXPECT_EQ(allSent<ReqRevival>().size(), 1u);
}

}  // namespace
}  // namespace halvard
