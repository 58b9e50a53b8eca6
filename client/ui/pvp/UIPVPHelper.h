#pragma once

// The rules of fights between players: results, revenge and mockery, rewards of the ranking, and the prison.
// A missing configuration row counts as 0.

#include <string>
#include <string_view>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/game/rules/pvp/PvpSettings.h"
#include "client/net/protocol/forward/pvp.h"
#include "engine/core/Rec.h"
#include "engine/objects/Object.h"
#include "engine/text/DateTime.h"

namespace halvard {

class Unit;

enum class ePVPPointType { LastAttack, Support1, Support2, Support3, Death };
enum class ePrisionUserMsgType { Hunter, Prisoner, NickName };

namespace UIPVPHelper {

inline constexpr uint32_t RankingType = 6, PVPRankingTID = 17000000;  // in the ranking table

int64_t GetConfigValue(uint32_t configTid);
// The item that such a row names, and how many of it the player has.
Row<ItemLowData::ItemInfoInfo> GetItemInfo(uint32_t configTid);
uint64_t GetItemCount(uint32_t configTid);

std::string_view GetPVPResultSpriteName(EPvpResult);
std::string GetPVPResultText(EPvpResult);
int64_t GetPVPPoint(ePVPPointType);

// What may follow a fight, what it costs, and until when after the fight's date.
enum class RevengeType { Tease, Revenge };
Row<ItemLowData::ItemInfoInfo> GetItemInfo(RevengeType);
uint32_t GetCost(RevengeType);
bool isPaymentPossible(RevengeType);
DateTime GetRemainRevengeTime(DateTime fight);
DateTime GetRemainTeaseTime(DateTime fight);

struct RankingBuffInfo {
    uint32_t RankMin = 0, RankMax = 0;
    std::string BuffText;
};
std::vector<RankingBuffInfo> GetPVPRankingBuffInfoList();

// In prison the lawful are all called hunters, and the chaotic know each other only as prisoners.
bool isPrisonStage();
ePrisionUserMsgType GetPrisonStageTargetType(int32_t targetTendency);
std::string GetPrisonTargetNameStr(const Ref<Unit>&);  // elsewhere its nickname
std::string GetPrisonTargetNameStr(const std::string& nickname, int32_t tendency);
bool isEqualPrisonHunterText(std::string_view nickname);  // the name that records give to a hunter

}  // namespace UIPVPHelper

}  // namespace halvard
