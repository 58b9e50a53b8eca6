#pragma once

// A skill on the skill screen. A tap on its picture uses it.

#include "client/game/rules/skills/SkillList.h"
#include "engine/objects/Component.h"

namespace halvard {

class CoolTimeSweep;
class ItemPicture;
class Label;
class RedDotObject_Paging;

class UISkillItem : public Component {
public:
    Ref<ItemPicture> Icon;
    Ref<Label> TitleLabel, TypeLabel, CoolTimeLabel;
    Ref<CoolTimeSweep> CoolTimeSprite;
    Ref<SceneObject> SkillLock, SelectSprite, SelectEffect;
    Ref<RedDotObject_Paging> RedDotIcon;
    FIELDS(UISkillItem, Icon, TitleLabel, TypeLabel, CoolTimeLabel, CoolTimeSprite, SkillLock, SelectSprite,
           SelectEffect, RedDotIcon)

    void Init(const SkillData& skill);
    void SetSelect(bool isSelected);
    uint32_t GetSkillTid() const;
    bool IsQuickSlotUse() const;  // it may go into a quick slot

    void onWake() override;
    void onLateFrame() override;

private:
    void UseSkill();

    SkillData skill_;
};

}  // namespace halvard
