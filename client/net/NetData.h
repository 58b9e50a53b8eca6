#pragma once

// What the game server has told the client.

#include "client/base/Singletons.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"
#include "engine/text/DateTime.h"

namespace halvard {

enum class EServerType : int32_t;
struct AccountUnitInfo;
struct FriendInfoDataInfo;
struct GuildAttendanceCntInfo;
struct GuildQuestInfo;
struct QuestNormalInfo;
struct QuestRepeatInfo;
struct QuestWorldDailyMissionInfo;
struct SServerInfo;
struct ShopBuyInfo;
struct ShopBuylimitInfo;
struct UnitMessageLimitInfo;
struct UserInfo;

// Why the client itself ends its connection, so that nobody takes it for a fault.
enum class eGameClientLoginType { None, MoveServerSelect, GameQuit };

class NetData : public Immortal<NetData> {
public:
    uint32_t curRegionType = 0;  // the region that the player has chosen

    // What the player owns, by its serial number.
    Rec<EquipmentInfo> GetEquipment(uint64_t);
    Rec<JewelInfo> GetJewelInfo(uint64_t);
    Rec<RuneInfo> GetRune(uint64_t);

    // Things that are counted
    std::vector<Rec<ItemInfo>> ItemInfos;
    Rec<ItemInfo> GetItem(uint64_t tid) const {  // none if the player has none
        for (const auto& item : ItemInfos)
            if (item->Tid == tid) return item;
        return {};
    }
    uint64_t GetItemCount(uint64_t tid) const {
        const auto item = GetItem(tid);
        return item ? *item->Cnt : 0;
    }

    // Whether it is worn in the current preset.
    bool EquipCheck(ePresetType, uint64_t);

    // The account, and where it plays
    std::string strLoginId, strPlatformID, strCertificationKey;
    uint64_t ullAuid = 0;
    std::vector<Rec<AccountUnitInfo>> AccountUnitInfos;
    std::vector<Rec<SServerInfo>> sServerInfoList;
    uint16_t MyChannelID = 0;
    eGameClientLoginType GameClientLoginType = eGameClientLoginType::None;
    EServerType eServerMoveServerType{};  // the game server to connect to next
    uint16_t ushServerMoveChannelID = 0, ushServerMoveExternalPort = 0;
    std::string strServerMoveExternalHostname;

    Rec<UserInfo> MainUserInfo;  // the character that is logged in
    bool AutoGameMode = false;   // it fights by itself

    void AddSystemChatting(const std::string& text);

    std::vector<uint32_t> HotTimeEventList;  // bonuses that are on, rows of their schedule
    // Forgets which units' states it has asked for.
    void ClearSyncData();
    std::vector<Rec<QuestNormalInfo>> QuestNormalInfos;
    std::vector<Rec<QuestRepeatInfo>> QuestRepeatInfos;
    Rec<QuestWorldDailyMissionInfo> m_QuestWorldDailyMissionInfo;
    std::vector<Rec<GuildQuestInfo>> GuildQuestInfos;
    Rec<GuildAttendanceCntInfo> GuildAttendanceCntInfo_;
    Rec<UnitMessageLimitInfo> m_UnitMessageLimitInfo;
    Rec<FriendInfoDataInfo> FriendInfoDatainfo;
    std::vector<Rec<ShopBuyInfo>> ShopBuyinfos;
    std::vector<Rec<ShopBuylimitInfo>> ShopBuylimitInfos;

    TimeSpan DiffTimeSpan;  // from the clock of this device to that of the server
    DateTime ServerTime() const { return DateTime::now() + DiffTimeSpan; }
};

}  // namespace halvard
