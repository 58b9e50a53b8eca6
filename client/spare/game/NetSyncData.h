#pragma once

// The state of a unit as flat records: who it is, how it looks, where it goes, and how it fares.

#include <cstdint>
#include <string>

#include "engine/text/Format.h"

namespace halvard {

struct NetSyncData1 {
    uint32_t Suid = 0;
    std::string NickName, GuildName;
    uint32_t UnitType = 0, Level = 0, TeamId = 0;

    std::string text() const {
        return formatText("Suid {0}, NickName {1}, GuildName {2}, UnitType {3}, Level {4}, TeamId {5}", Suid,
                          NickName, GuildName, UnitType, Level, TeamId);
    }
};

struct NetSyncData2 {
    uint32_t Suid = 0, Cid = 0, EquipId = 0;
};

struct NetSyncData3 {
    uint32_t Suid = 0, State = 0, Combo = 0;
    float MyPosX = 0, MyPosY = 0, MyPosZ = 0, TargetPosX = 0, TargetPosY = 0, TargetPosZ = 0;
};

struct NetSyncData4 {
    uint32_t Suid = 0, Hp = 0, MaxHp = 0, WalkSpeed = 0, RunSpeed = 0, AttackSpeed = 0;
};

}  // namespace halvard
