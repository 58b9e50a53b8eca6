#pragma once

// All about the skill that is selected on the skill screen, and the ways to its book.

#include "client/game/rules/skills/SkillList.h"
#include "engine/core/Component.h"

namespace halvard {

class Grid;
class ItemPicture;
class Label;
class ScrollView;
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
    Ref<SceneObject> GetListGroup, MonsterDropBtn, MakeItemBtn, BuyShopBtn;
    Ref<Grid> SourceGrid;
    Ref<Label> GetInfoLocale;
    FIELDS(UISkillSubPanel, InfoGroupObject, SkillLockObject, CloseButton, Icon, TitleLabel, TypeLabel,
           SkillEffectValue, WeaponValue, CastingValue, NeedHpValue, NeedMpValue, NeedItemValue,
           CoolTimeValue, DurationValue, TargetValue, View, TableGrid, GetListGroup, MonsterDropBtn,
           MakeItemBtn, BuyShopBtn, SourceGrid, GetInfoLocale)

    void SetActiveGroup(bool isShown);
    bool IsActiveGroup() const;
    void Show(uint32_t skillTid);

    void onWake() override;

private:
    void UpdateInfo(const SkillLowData::SkillInfoInfo& skill);
    void RefreshSkillBookDropList();
    void OnClickMonsterDrop();
    void OnClickBuyShop();

    uint32_t SkillTid = 0;
    SkillBookSources sources_;
};

}  // namespace halvard
