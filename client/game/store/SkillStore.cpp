/*
 * Answers which skills the character has, from the server's grants and from its level, and keeps
 * the quick slots, one record for each Slot.
 */
#include "client/game/store/SkillStore.h"

#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/store/MyCharacter.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/skills.h"
#include "client/services/RedDotManager.h"

namespace halvard {

bool SkillStore::isGranted(uint32_t SkillTid) const {
    return bool(findBy(CharacterSkillInfos, &CharacterSkillInfo::SkillTid, SkillTid));
}

bool SkillStore::IsSkillLearn(uint32_t InfoTid, uint32_t& InSkillTid) const {
    if (isGranted(InfoTid)) {
        InSkillTid = InfoTid;
        return true;
    }
    const auto row = LowDataMgr::GetSkillLearnInfo(InfoTid);
    // A row with CharacterLevel 30 and GetSkillType 0 is refused at level 29 and accepted at level
    // 30. Rows of another GetSkillType count only once the skill is granted.
    const bool isDue = row && row->GetSkillType == 0 && UILogic::CharacterLv() >= row->CharacterLevel;
    // By level the result is the SkillID of the row, which may differ from InfoTid; a granted
    // skill gives InfoTid itself.
    InSkillTid = isDue ? row->SkillID : 0;
    return isDue;
}

bool SkillStore::GetSkillReadyCheck(uint32_t SkillTid) const {
    return bool(findBy(SkillUseReadyInfos, &SkillUseReadyInfo::SkillTid, SkillTid));
}

void SkillStore::AddCharacterSkillInfo(const Rec<CharacterSkillInfo>& skill) {
    // A skill that is already listed is left as it is, so a repeated grant raises no second badge.
    if (!skill || isGranted(skill->SkillTid)) return;
    CharacterSkillInfos.push_back(skill);
    RedDotManager::AddEventAction(ERedDotEvents::NEW_SKILL_LEARN, ERedDotPoints::HUD_SKILL_ITEM,
                                  skill->SkillTid);
}

void SkillStore::AddQuickSlotData(const Rec<QuickSlotInfo>& info) {
    merge(QuickSlotInfos, info, &QuickSlotInfo::Slot);
}

}  // namespace halvard
