#pragma once

// What the game server has told the client.

#include "client/app/Singletons.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"
#include "engine/core/NotBuilt.h"
#include "engine/text/DateTime.h"

namespace halvard {

enum class EServerType : int32_t;
struct AccountUnitInfo;
struct SServerInfo;
struct UserInfo;

// Why the client itself ends its connection, so that nobody takes it for a fault.
enum class eGameClientLoginType { None, MoveServerSelect, GameQuit };

class NetData : public Immortal<NetData> {
public:
    uint32_t curRegionType = 0;  // the region that the player has chosen

    // What the player owns, by its serial number.
    Rec<EquipmentInfo> GetEquipment(uint64_t) {
        NOT_BUILT("NetData.GetEquipment");
        return {};
    }
    Rec<JewelInfo> GetJewelInfo(uint64_t) {
        NOT_BUILT("NetData.GetJewelInfo");
        return {};
    }
    Rec<RuneInfo> GetRune(uint64_t) {
        NOT_BUILT("NetData.GetRune");
        return {};
    }

    // Whether it is worn in the current preset.
    bool EquipCheck(ePresetType, uint64_t) {
        NOT_BUILT("NetData.EquipCheck");
        return false;
    }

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

    TimeSpan DiffTimeSpan;  // from the clock of this device to that of the server
    DateTime ServerTime() const { return DateTime::now() + DiffTimeSpan; }
};

}  // namespace halvard
