/*
 * Links a rune to the skill that its main option changes, and tells whether that skill still cools
 * down. The rune is found by its gsn among the player's own, then its main option leads to the
 * skill; a gap on the way gives 0.
 */
#include "client/game/rules/runes/RuneSkills.h"

#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/items.h"
#include "client/services/Toasts.h"
#include "engine/objects/Time.h"
#include "engine/text/Format.h"

namespace halvard {

uint32_t UIFormula::GetRuneSkillIndex(uint64_t runeGsn) {
    const auto rune = InventoryStore::instance()->GetRune(runeGsn);
    const auto option = rune ? LowDataMgr::GetSoulMainOptionGroupInfo(rune->MainOptionId) : nullptr;
    return option ? option->SoulMainOptionTargetSkill : 0;
}

bool UIFormula::isRuneSkillCoolTimeCheck(uint32_t skillTid, bool ShowMsg) {
    constexpr uint32_t stillCooling = 19000444;
    const auto* coolTime = GlobalData::instance().CoolTimeData.GetSkillCooltimeData(skillTid);
    // A skill without an entry is not cooling, and one whose end time is exactly now is done.
    if (!coolTime || coolTime->SkillGlobalCoolExceptEndTime <= Time::now()) return false;
    if (!ShowMsg) return true;
    const auto skill = LowDataMgr::GetSkillInfoInfo(skillTid);
    // The message does not alter the answer; a skill without a row is named by its number.
    UIMgr::ShowToastErrorMessagePanel(skill ? GetLocale(stillCooling, GetLocale(skill->SkillName))
                                            : formatText("Not Find Skill : {0}", skillTid));
    return true;
}

}  // namespace halvard
