/*
 * Turns the one large login reply into the state of the whole client. The handler checks that the
 * reply names a user, lets go of what belongs to other characters, and then runs a fixed list of
 * loaders, each of which copies one area of the reply into its stores. Once all have run, outdated
 * counters are reset, red dots are updated and follow-up requests go out. The same path serves a
 * first login and a reconnect; they differ in which side's settings win and in whether the units
 * on the stage are cleared.
 */
#include "client/game/connection/Handler.h"
#include "client/game/requests/DungeonRequests.h"
#include "client/game/requests/ProtocolEventFlag.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/rules/events/UIAttendanceHelper.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/store/ArenaStore.h"
#include "client/game/store/BulletStore.h"
#include "client/game/store/CardStore.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/ClientDataStore.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MailStore.h"
#include "client/game/store/MakingStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/game/store/PvpStore.h"
#include "client/game/store/QuestStore.h"
#include "client/game/store/RankingStore.h"
#include "client/game/store/RelicStore.h"
#include "client/game/store/ShopStore.h"
#include "client/game/store/SkillStore.h"
#include "client/game/store/StorageStore.h"
#include "client/game/store/TradeStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/settings.h"
#include "client/services/Leaving.h"
#include "client/services/RedDotManager.h"
#include "client/ui/login/Welcome.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

// First in the list of loaders, so that the clock, the user and the channel are set before any
// other store is filled.
void loadCharacter(const ResCharacterLogin& login) {
    const auto net = NetData::instance();
    // A server time that cannot be parsed leaves the clock as it was; the login goes on.
    if (const auto now = DateTime::parse(login.ServerTime)) net->SetServerTime(*now);
    // Read back from the clock instead of the reply, so it has a value even when the parsing above
    // failed.
    net->InitServerTime = net->ServerTime();
    net->MainUserInfo = login.Userinfo;
    takeIfPresent(net->m_AccountSlotInfo, login.AccountSlotinfo);
    net->ServerChannelId = login.ChannelId;
    // The same channel id again, held in 16 bits; ids up to 65535 come through unchanged.
    net->ushCurrentConnectedChannelID = uint16_t(login.ChannelId);
    net->eCurrentConnectedServerType = login.eServerType;
    net->SetTargetNewVer = login.SetTargetNewVer;
    net->ServerGridCheck = login.ServerGridCheck;
    net->ContentsOpenFlag = login.ContentsOpenFlag;
    Unit::GridSize = float(login.PacketRange);
    // Stands after SetServerTime, so the time manager starts from the clock of this login.
    TimeMgr::instance()->TimeMgrInit();
}

// The plain lists replace what the stores held, so items missing from the reply are gone
// afterwards. Unconfirmed cards and lost items are instead added one by one through their stores.
void loadBelongings(const ResCharacterLogin& login) {
    const auto inventory = InventoryStore::instance();
    inventory->EquipmentInfos = login.listEquipmentInfo;
    inventory->JewelInfos = login.listJewelInfo;
    inventory->ItemInfos = login.listItemInfo;
    inventory->UniqueItemInfos = login.listUniqueItemInfo;
    inventory->RuneInfos = login.listRuneInfo;
    // Optional part of the reply, unlike the lists around it, which are assigned even when empty.
    takeIfPresent(inventory->m_UnitSlotInfo, login.UnitSlotinfo);
    StorageStore::instance()->StorageInfos = login.listStorageInfo;
    CollectionStore::instance()->ItemCollectionInfos = login.listItemCollectionInfo;
    CollectionStore::instance()->RuneCollectionInfos = login.listRuneCollectionInfo;

    const auto cards = CardStore::instance();
    cards->PolymorphInfos = login.listPolymorphInfo;
    cards->PetInfos = login.listsPetInfo;
    // Goes through the store's own method and not an assignment, as for the pets below; both pass
    // false, as the handlers for freed cards do.
    for (const auto& card : login.listPolymorphReadyInfo) cards->AddPolymorphReadyInfo(card, false);
    for (const auto& card : login.listPetReadyInfo) cards->AddPetReadyInfo(card, false);

    const auto lost = DeathStore::instance();
    for (const auto& slot : login.listRestoreExpInfo) lost->AddRestoreExpInfo(slot);
    for (const auto& slot : login.listRestoreEquipInfo) lost->AddRestoreEquipInfo(slot);
    takeIfPresent(lost->m_RestoreExpCountInfo, login.RestoreExpCountinfo);
}

// Levels of magic bullets take the same way into the store here as in the later bullet notices, so
// both keep to one set of rules.
void loadSkills(const ResCharacterLogin& login) {
    SkillStore::instance()->CharacterSkillInfos = login.listCharacterSkillInfo;
    SkillStore::instance()->QuickSlotInfos = login.listQuickSlotInfo;
    for (const auto& level : login.listMagicBulletLevelInfo)
        BulletStore::instance()->AddMagicBulletLevelInfo(level);
    // The index says which preset is in use, and the group that follows supplies the contents.
    PresetStore::instance()->CurrentPresetIdx = login.CurrentPresetIdx;
    PresetStore::instance()->AddPresetInfo(login.PresetInfoGroupData);
    // The raw list is kept, and each entry is also fed to CoolTimeData below. The two are filled
    // separately, so a change to one does not reach the other.
    GlobalData::instance().listItemCoolTimeInfo = login.listItemCoolTimeInfo;
    for (const auto& coolTime : login.listItemCoolTimeInfo)
        GlobalData::instance().CoolTimeData.AddItemCoolTime(*coolTime);
}

void loadPurchases(const ResCharacterLogin& login) {
    const auto shop = ShopStore::instance();
    shop->ShopBuyinfos = login.listShopBuyInfo;
    shop->ShopBuylimitInfos = login.listShopBuylimitInfo;
    // Works from the store and takes no arguments, so both purchase lists must be assigned before
    // it.
    shop->LoadNetData();
    MakingStore::instance()->MakingItemUnitLimitInfos = login.listMakingItemUnitLimitInfo;
    TradeStore::instance()->TradeMarketBuyHistoryInfos = login.listTradeMarketBuyHistoryInfo;
    TradeStore::instance()->TradeMarketCalculateHistoryInfos = login.listTradeMarketCalculateHistoryInfo;
}

void loadGacha(const ResCharacterLogin& login) {
    const auto gacha = GachaStore::instance();
    gacha->GachaStorageInfoList = login.listGachaStorageInfo;
    // Bonuses go through a setter while the storage list is assigned directly.
    gacha->setOpenBonuses(login.listEquipGachaSelectBonusInfo);
    takeIfPresent(gacha->m_PetGachaBonusInfo, login.PetGachaBonusinfo);
    takeIfPresent(gacha->m_PolymorphGachaBonusInfo, login.PolymorphGachaBonusinfo);
    takeIfPresent(gacha->m_GachaJackpotHiddenEquipmentInfo, login.GachaJackpotHiddenEquipmentinfo);
    takeIfPresent(gacha->m_GachaJackpotHiddenPetInfo, login.GachaJackpotHiddenPetinfo);
    takeIfPresent(gacha->m_GachaJackpotHiddenPolymorphInfo, login.GachaJackpotHiddenPolymorphinfo);
}

// Mail and friend lists replace the old ones. Blocked users are added singly, by the same call
// that handles a newly blocked user during play.
void loadContacts(const ResCharacterLogin& login) {
    const auto mail = MailStore::instance();
    mail->AccountMailInfos = login.listAccountMailInfo;
    mail->UnitMailInfos = login.listUnitMailInfo;
    mail->UnitMessageInfos = login.listUnitMessageInfo;
    takeIfPresent(mail->m_UnitMessageLimitInfo, login.UnitMessageLimitinfo);

    const auto chat = ChatStore::instance();
    for (const auto& slot : login.listChattingBlockUserInfo) chat->AddChattingBlockUserInfo(slot);
    chat->ChattingMacroInfos = login.listChattingMacroInfo;

    const auto friends = FriendStore::instance();
    friends->FriendReadyInfos = login.listFriendReadyInfo;
    friends->FriendInfos = login.listFriendInfo;
    friends->AlertUserInfos = login.listAlertUserInfo;
    takeIfPresent(friends->FriendInfoDatainfo, login.FriendInfoDatainfo);
}

void loadGuild(const ResCharacterLogin& login) {
    // Resets the helper's call checks before new guild data comes in, so checks made for the
    // previous state do not carry over.
    UIGuildHelper::OnClearServerCallCheckValue();
    RelicStore::instance()->listHolyThingInfo = login.listHolyThingInfo;
    RelicStore::instance()->listHolyThingRewardInfo = login.listHolyThingRewardInfo;
    const auto guild = GuildStore::instance();
    guild->MyGuildInvitationInfoList = login.listGuildInvitationInfo;
    guild->MyGuildRequireInfoList = login.listGuildRequireInfo;
    // A character without a guild has no such record, and TakeGuild is then not called at all.
    if (login.GuildInfoData) guild->TakeGuild(*login.GuildInfoData);
}

// Four kinds of quest go through the store's Add methods; areas are assigned as a list.
void loadQuests(const ResCharacterLogin& login) {
    const auto quests = QuestStore::instance();
    quests->AddQuestNormalInfo(login.listQuestNormalInfo);
    quests->AddQuestMissionInfo(login.listQuestMissionInfo);
    quests->AddQuestEventInfo(login.listQuestEventInfo);
    quests->AddQuestRepeatInfo(login.listQuestRepeatInfo);
    quests->QuestAreaInfos = login.listQuestAreaInfo;
    // Clears the id before the optional record is taken. If the reply has no daily mission, 0
    // remains and not the mission of an earlier login.
    quests->m_QuestWorldDailyMissionInfo->mission_id = 0;
    takeIfPresent(quests->m_QuestWorldDailyMissionInfo, login.QuestWorldDailyMissioninfo);
}

void loadEvents(const ResCharacterLogin& login) {
    const auto events = EventStore::instance();
    events->WorldAttendanceInfos = login.listWorldAttendanceInfo;
    for (const auto& popup : login.listOpenProducePopupInfo) events->AddOpenProducePopupInfo(popup);
    events->list_season_carryover_item = login.list_season_carryover_item;
    // Entries used up are dropped from the store's list: counts of 3, 0 and 1 leave the entries
    // with 3 and 1.
    std::erase_if(events->list_season_carryover_item, [](const auto& item) { return item->item_cnt < 1; });
    events->can_recv_season_carryover_item = login.can_recv_season_carryover_item;
    // Not taken from the reply; each login starts from UnKnown.
    events->PhoneEventProgress = ePhoneEventProgress::UnKnown;
}

void loadAdventures(const ResCharacterLogin& login) {
    DungeonStore::instance()->MemoryPositionInfos = login.listMemoryPositionInfo;
    DungeonStore::instance()->listInfinityTowerInfo = login.listInfinityTowerInfo;
    takeIfPresent(PvpStore::instance()->m_PvpInfo, login.Pvpinfo);
    PvpStore::instance()->PvpListInfos = login.listPvpListInfo;
    takeIfPresent(RankingStore::instance()->m_PrevCityRankRewardInfo, login.CityRankRewardinfo);
    ArenaStore::instance()->MonsterWarBattingInfos = login.listMonsterWarBattingInfo;
}

// Decides which side's settings win. The saved strings are stored first in either case; then a
// reconnect sends the client's settings out, while a normal login takes over the server's.
void loadSettings(const ResCharacterLogin& login) {
    const auto saved = ClientDataStore::instance();
    saved->strClientDataOption = *login.strClientDataOption;
    saved->strClientDataNPCShop = login.strClientDataNPCShop;
    saved->strClientDataSellShop = login.strClientDataSellShop;
    saved->strClientDataStorage = login.strClientDataStorage;
    if (UILogic::IsReconnectTrying()) {  // what the player has changed meanwhile may have been lost
        ServerSaveConfigLogic::SettingPanelSaveServerData();
        // Gets the server's list of options, against which the client's own can be compared.
        SendChangedOptions(login.listGameOptionInfo);
    } else {
        ServerSaveConfigLogic::SettingPanelGetServerSaveData();
        // Options without a type cannot be assigned to a setting and are skipped.
        for (const auto& option : login.listGameOptionInfo)
            if (option->GameOptionType.has())
                SaveOnlyClientPlayerPrefabsData(option->OptionValue, option->GameOptionType);
    }
    // Called after the saved data has been stored and the settings are decided.
    GlobalData::instance().InventoryData.LoadInventoryData();
    GlobalData::instance().TradeData.LoadData(login.TradeBookMarkData);
    UIContentsDefineSetting::AddServerContentsOpenFlag(login.ContentsOpenFlag);
    UIContentsDefineSetting::AddContentOpenFlag();
}

// The server sends its counters as they were when they last changed.
void resetPastCounters() {
    // These four correct counters that the loaders have just stored, such as those for attendance,
    // making limits, messages and friends. Run before the loaders, their resets would be
    // overwritten by the reply's old values.
    UIAttendanceHelper::OnWorldAttendanceInfoVerification();
    UILogic::OnInitMakingItemLimitNetData();
    UILogic::OnInitMessageSendNetData();
    UILogic::OnInitFriendDeleteCntNetdata();
}

}  // namespace

// The order is fixed: check, forget, load, reset, then dots, requests and welcome. The later steps
// rely on complete stores.
HANDLER(OnCharacterLogin, ResCharacterLogin) {
    // The Cuid is needed on the next lines. Failing here leaves the stores untouched.
    if (!message->Userinfo) return RecvHandler::failRequest();
    const auto net = NetData::instance();
    // Must come before the loaders. Several of them add to a store and do not replace it, so
    // entries left over by then would stay among the new ones.
    net->ForgetOthers(message->Userinfo->Cuid);
    // The functions share one signature, which lets them sit in one list; a new area needs a
    // loader of that form and a place in this order.
    for (auto load : {loadCharacter, loadBelongings, loadSkills, loadPurchases, loadGacha, loadContacts,
                      loadGuild, loadQuests, loadEvents, loadAdventures, loadSettings}) {
        load(*message);
        // The handle is const, but what it refers to can vanish while a loader runs. Stopping here
        // keeps the remaining loaders from filling stores after a logout and skips the requests
        // below.
        if (!net) return;  // a listener has logged out
    }
    resetPastCounters();
    ProtocolEventFlag::Clear();
    if (!UILogic::IsReconnectTrying()) CharacterMgr::instance()->ClearAll();  // the stage brings others
    // Red dots are worked out from the stores, so this waits until the loaders and the counter
    // resets are done.
    RedDotManager::OnCharacterLogin();
    // From here on the client asks the server for what the login reply did not settle; the answers
    // arrive through other handlers.
    MClient::checkCoinPurchase();
    MClient::GetShopInfoProductFlagList({});
    MClient::DungeonInfoList({});
    UILogic::welcomeCharacter();
}

}  // namespace halvard
