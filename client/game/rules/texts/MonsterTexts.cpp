/*
 * Turns monster codes and table rows into text for the player. Grade texts and colours come from
 * monsterRankOf, which GetMonsterGradeStr and GetMonsterGradeName share; holy things are named by
 * the grade of their own row instead. Kinds and cognition types outside the known range give a
 * text with the number in it, while an unknown grade gives no grade text.
 */
#include "client/game/rules/texts/MonsterTexts.h"

#include <bit>

#include "client/base/Join.h"
#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/stats/Elements.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

struct MonsterRank {
    uint32_t text;
    std::string_view color;
};

// None for an unknown grade; all bosses have one rank.
const MonsterRank* monsterRankOf(uint8_t grade) {
    static constexpr MonsterRank ranks[] = {{4101, "ffffff"}, {4102, "FF5E00"}, {4103, "FF0000"}};
    if (eMonsterGrade(grade) > eMonsterGrade::GuildRaidBoss) return nullptr;
    // The grade is the index, so FieldBoss must have the number of the last rank, 2, and the other
    // bosses must follow it in the enum.
    return &ranks[size_t(std::min(eMonsterGrade(grade), eMonsterGrade::FieldBoss))];
}

}  // namespace

std::string UILogic::GetMonsterTypeStr(eUnitKind kind) {
    constexpr uint32_t humanText = 4201;
    if (kind == eUnitKind::None) return "Not Found";
    if (kind > eUnitKind::Construction) return formatText("Error UnitKind = {0}", uint32_t(kind));
    // The texts lie in the order of the enum: Human has 4201, the kind after it 4202. A new kind
    // needs its text at the matching id.
    return GetLocale(humanText + uint32_t(kind) - uint32_t(eUnitKind::Human));
}

std::string UILogic::GetMonsterGradeStr(uint8_t grade) {
    const auto* rank = monsterRankOf(grade);
    return rank ? GetLocale(rank->text) : "";
}

std::string UILogic::GetMonsterCognitionStr(uint32_t cognitionType) {
    constexpr uint32_t aggressiveText = 4301, peacefulText = 4302, peaceful = 1, lastType = 64;
    // Valid types are single bits from 1 to 64. Both 0, which has no bit, and a mix such as 3 end
    // up in the error text.
    if (!std::has_single_bit(cognitionType) || cognitionType > lastType)
        return formatText("TableError - CognitionType = {0}", cognitionType);
    // Only 1 is peaceful; the other six bits, 2 to 64, share the aggressive text.
    return GetLocale(cognitionType == peaceful ? peacefulText : aggressiveText);
}

std::string UILogic::GetMonsterWeakAttributeSt(Row<MonsterLowData::MonsterInfo> monster) {
    if (!monster) return {};
    // A monster without weaknesses gets the text for none, whereas a missing row gives an empty
    // string.
    const auto weaknesses = monster->WeakAttributeType.ids();
    return weaknesses.empty() ? GetLocale(texts::none) : join(weaknesses, " , ", GetAttributeStr);
}

std::string UILogic::GetMonsterGradeName(uint32_t monsterTid) {
    const auto monster = LowDataMgr::GetEnemyInfo(monsterTid);
    if (!monster) return {};
    // With an unknown grade the name stands alone, without brackets or colour.
    const auto* rank = monsterRankOf(monster->MonsterGrade);
    return (rank ? formatText("[{0}][{1}][-] ", rank->color, GetLocale(rank->text)) : "") +
           GetLocale(monster->Name);
}

std::string UILogic::GetHolythingGradeName(uint32_t monsterTid) {
    const auto holyThing = LowDataMgr::GetHolyThingInfoInfoByMonsterCid(monsterTid);
    const auto monster = LowDataMgr::GetEnemyInfo(monsterTid);
    // Both rows are needed: one gives the grade, the other the name.
    if (!holyThing || !monster) return {};
    const auto grade = int32_t(holyThing->Grade);
    return GetGradeName(grade, "[" + GetGradeName(grade, false) + "] ") + GetLocale(monster->Name);
}

}  // namespace halvard
