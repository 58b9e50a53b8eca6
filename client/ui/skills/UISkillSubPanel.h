#pragma once

// All about the skill that is selected on the skill screen, and the ways to its book.

#include "client/data/tables/Forward.h"
#include "engine/objects/Component.h"

namespace halvard {

class ItemPicture;
class Label;
class ScrollView;
class SourceButtons;
class Table;

class UISkillSubPanel : public Component {
public:
    Ref<SceneObject> InfoGroupObject, SkillLockObject, CloseButton;
    Ref<ItemPicture> Icon;
    Ref<Label> TitleLabel, TypeLabel, SkillEffectValue;
    // A line without a value is hidden.
    Ref<Label> WeaponValue, CastingValue, NeedHpValue, NeedMpValue, NeedItemValue, CoolTimeValue,
        DurationValue, TargetValue;
    Ref<ScrollView> View;
    Ref<Table> TableGrid;
    Ref<SourceButtons> GetListGroup;
    FIELDS(UISkillSubPanel, InfoGroupObject, SkillLockObject, CloseButton, Icon, TitleLabel, TypeLabel,
           SkillEffectValue, WeaponValue, CastingValue, NeedHpValue, NeedMpValue, NeedItemValue,
           CoolTimeValue, DurationValue, TargetValue, View, TableGrid, GetListGroup)

    void SetActiveGroup(bool isShown);
    bool IsActiveGroup() const;
    void Show(uint32_t skillTid);

private:
    void UpdateInfo(const SkillLowData::SkillInfoInfo& skill);

    uint32_t SkillTid = 0;
};

}  // namespace halvard
