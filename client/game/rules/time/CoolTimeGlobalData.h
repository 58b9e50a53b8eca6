#pragma once

// How long skills, items and some buttons cannot be used again. Times are seconds on the game's clock.
//
//     auto used = GlobalData::instance().CoolTimeData.GetSkillCooltimeData(skill);
//     if (used && used->CoolTimeActive()) ...

#include <cstdint>
#include <map>

#include "client/net/protocol/forward/items.h"

namespace halvard {

enum class eCoolTimeType : uint32_t {
    None,
    FriendPartyAttackTeleport,
    PartySetting,
    PresetChange,
    ChattingMacro,
    Max
};

struct CoolTimeData {
    double StartTime = 0, EndTime = 0, Duration = 0;
    double SkillGlobalCoolExceptEndTime = 0;  // without the pause that follows the use of any skill

    bool CoolTimeActive() const { return GetRemainTime() > 0; }
    double GetRemainTime() const;  // never below 0
};

class CoolTimeGlobalData {
public:
    // At stage entry: lists the skills of the character's class. What is running goes on.
    void Reset();

    // They begin now. That of a skill also blocks all free skills for a moment, and then fires
    // "SkillCoolTimeUpdateEvent".
    void AddSkillCoolTime(uint32_t inSkillTid, double inDurationTime);
    void SimpleAddItemCoolTime(uint32_t inItemKey, double inDurationTime);
    void AddEtcCoolTime(eCoolTimeType inType, double inDurationTime);
    // What the server says; one that has already passed changes nothing.
    void AddItemCoolTime(const ItemCoolTimeInfo& record);

    // Nothing for what was never used. Items are known by the id of their cool time.
    const CoolTimeData* GetSkillCooltimeData(uint32_t inKey);
    const CoolTimeData* GetItemCooltimeData(uint32_t inKey);
    const CoolTimeData* GetEtcCooltimeData(eCoolTimeType inType);

private:
    using CoolTimes = std::map<uint32_t, CoolTimeData>;
    struct Lists {
        uint64_t character = 0;
        CoolTimes skills, items, others;
    };
    Lists& lists();  // those of the character that was logged in last

    Lists lists_;
};

}  // namespace halvard
