#pragma once

// What the player is told of a monster. A code that the client does not know shows as such.

#include <cstdint>
#include <string>

#include "client/data/Codes.h"
#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard::UILogic {

// Of the field, of a dungeon or of a guild raid.
constexpr bool isBossGrade(uint8_t grade) {
    return grade >= uint8_t(eMonsterGrade::FieldBoss) && grade <= uint8_t(eMonsterGrade::GuildRaidBoss);
}

std::string GetMonsterTypeStr(eUnitKind kind);
std::string GetMonsterGradeStr(uint8_t grade);
std::string GetMonsterCognitionStr(uint32_t cognitionType);  // whether it attacks first
std::string GetMonsterWeakAttributeSt(Row<MonsterLowData::MonsterInfo> monster);

// "[Boss] Troll", the grade in its colour; empty without a row.
std::string GetMonsterGradeName(uint32_t monsterTid);
std::string GetHolythingGradeName(uint32_t monsterTid);

}  // namespace halvard::UILogic
