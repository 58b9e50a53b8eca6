#pragma once

// What the game server has told of the account, the connection and the main character. Everything else is in
// the other stores of this folder, which end with this: at each logout, server move and reconnect.

#include <array>
#include <map>

#include "client/base/Singletons.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/account.h"
#include "client/net/protocol/forward/characters.h"
#include "client/net/protocol/forward/storage.h"
#include "client/net/protocol/forward/units.h"
#include "engine/core/Math.h"
#include "engine/text/DateTime.h"

namespace halvard {

// Why the client itself ends its connection, so that nobody takes it for a fault.
enum class eGameClientLoginType { None, MoveServerSelect, GameQuit };

enum class eQuestNextStateType { None, MonterKill, NpcTalk, Move, ShopNpcMove };

// What a new NetData takes over from the old one when the client goes to another server.
struct NetDataLoginInfo {
    NetDataLoginInfo();

    std::string strLoginId, strPlatformID, strCertificationKey;
    EPlatformType ePlatformType;
    uint64_t ullAuid = 0;
    bool isWalletPossible = false;
    uint32_t curRegionType = 0;  // the region that the player has chosen
    uint16_t MyChannelID = 0;    // and the server
    EUserState eUserState;

    // The game server to connect to next
    EServerType eServerMoveServerType;
    uint16_t ushServerMoveChannelID = 0, ushServerMoveExternalPort = 0;
    std::string strServerMoveExternalHostname;

    // Where the character is heading
    bool QuestTeleport = false;
    Vec3 SelectQuestTargetPos{0};
    uint32_t TeleportPointTid = 0;
    eQuestNextStateType SelectQuestTargetType() const { return questTargetType_; }
    // One to walk to: during a quest's teleport there is none yet.
    bool hasGoalAhead() const { return questTargetType_ != eQuestNextStateType::None && !QuestTeleport; }

protected:
    eQuestNextStateType questTargetType_ = eQuestNextStateType::None;
};

class NetData : public Immortal<NetData>, public NetDataLoginInfo {
public:
    NetData();
    void AddNewLoginDataInfo(const NetDataLoginInfo& info) { NetDataLoginInfo::operator=(info); }

    // The account
    Rec<AccountInfo> m_AccountInfo;
    Rec<AccountSlotInfo> m_AccountSlotInfo;
    std::vector<Rec<AccountUnitInfo>> AccountUnitInfos;  // its characters on all servers
    std::vector<Rec<UserInfo>> UserInfos;                // those on this one
    std::vector<std::string> UserInfosGuildName;

    // The connection
    std::vector<Rec<SServerInfo>> sServerInfoList;
    EServerType eCurrentConnectedServerType;
    uint16_t ushCurrentConnectedChannelID = 0, ushCurrentConnectedExternalPort = 0;
    std::string strCurrentConnectedExternalHostname;
    uint32_t ServerChannelId = 0;
    eGameClientLoginType GameClientLoginType = eGameClientLoginType::None;
    bool SetTargetNewVer = false, ServerGridCheck = false;  // forms of the protocol
    uint32_t ContentsOpenFlag = 0;

    // The main character. The records are always there; Cuid is 0 until one has logged in.
    Rec<UserInfo> MainUserInfo;
    Rec<UnitInfo> MyUnitInfo;
    bool IsLodingComplete = false;  // the server lets it move

    using StatusDic = std::map<uint32_t, float>;  // by the id of a stat
    StatusDic PlayerStatusDic, ItemCollectionStatusDic;
    StatusDic PolymorphCollectionStatusDic, PolymorphPointStatusDic, PolymorphSoulStatusDic;
    StatusDic PetCollectionStatusDic, PetPointStatusDic, PetSoulStatusDic;
    std::array<int32_t, 5> PrevStatArr{};  // stat points that are assigned but not confirmed
    int32_t GetPrevStatCnt() const;

    // For when this one becomes the main character, as another was not let into the world.
    void ForgetOthers(uint64_t Cuid);

    // It fights by itself, around the place where that was switched on. The three setters are done in
    // client/world/units/MainPlayer.cpp.
    bool AutoGameMode() const { return autoGameMode_; }
    void SetAutoGameMode(bool value);
    Vec3 AutoStartCenterPos() const { return autoStartCenterPos_; }
    void SetAutoStartCenterPos(Vec3 position);

    void SetSelectQuestTargetType(eQuestNextStateType value);  // a talk ends the automatic play
    uint32_t SelectQuestTargetSubValue = 0;                    // the NPC to talk to on arrival

    // A lock on taps into the world ends by itself after ten seconds.
    void SetTouchLockTime(bool inFlag);
    bool IsTouchLockTime() const;  // true if there is NO lock

    // Forgets which units' states it has asked for.
    void ClearSyncData();

    TimeSpan DiffTimeSpan;  // from the clock of this device to that of the server
    DateTime ServerTime() const { return DateTime::steadyNow() + DiffTimeSpan; }
    void SetServerTime(DateTime value) { DiffTimeSpan = value - DateTime::steadyNow(); }
    DateTime InitServerTime;  // of the character's login

private:
    friend std::shared_ptr<void> detail::findStore(detail::MakeStore);

    std::unordered_map<detail::MakeStore, std::shared_ptr<void>> stores_;
    bool autoGameMode_ = false;
    Vec3 autoStartCenterPos_{0};
    double TouchLockTime = 0;
};

}  // namespace halvard
