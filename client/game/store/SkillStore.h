#pragma once

// The character's skills and quick slots.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/presets.h"
#include "client/net/protocol/forward/skills.h"

namespace halvard {

class SkillStore : public Store<SkillStore> {
public:
    Records<CharacterSkillInfo> CharacterSkillInfos;  // granted by the server
    Records<QuickSlotInfo> QuickSlotInfos;
    Records<SkillUseReadyInfo> SkillUseReadyInfos;
    uint32_t LastUseSkillTid = 0;  // selected last on the skill screen

    bool isGranted(uint32_t SkillTid) const;
    // Granted, or one that comes with a level that the character has. InSkillTid is 0 otherwise.
    bool IsSkillLearn(uint32_t InfoTid, uint32_t& InSkillTid) const;
    bool GetSkillReadyCheck(uint32_t SkillTid) const;

    void AddCharacterSkillInfo(const Rec<CharacterSkillInfo>& skill);
    void AddQuickSlotData(const Rec<QuickSlotInfo>& info);
};

}  // namespace halvard
