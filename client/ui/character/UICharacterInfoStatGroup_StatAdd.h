#pragma once

// The page where stat points are tried out and spent. Each base stat shows what it is worth.

#include "client/ui/character/CharacterInfoGroup.h"

namespace halvard {

class Label;
class SceneObject;
class Table;
class UISimpleList;
enum class eCharacterStat;

class UICharacterInfoStatGroup_StatAdd_Group : public Component {
public:
    Ref<Label> TypeLabel, ValueLabel;
    Ref<SceneObject> PlusButton, MinusButton;
    Ref<UISimpleList> SimpleList;
    FIELDS(UICharacterInfoStatGroup_StatAdd_Group, TypeLabel, ValueLabel, PlusButton, MinusButton, SimpleList)

    void Init(eCharacterStat stat);
    void Refresh();

private:
    eCharacterStat CurrentType{};
};

class UICharacterInfoStatGroup_StatAdd : public CharacterInfoGroup {
public:
    std::vector<Ref<UICharacterInfoStatGroup_StatAdd_Group>> Items;
    Ref<halvard::Table> Table;
    Ref<SceneObject> ResetPointButton, StatPointConfirmButton;
    FIELDS(UICharacterInfoStatGroup_StatAdd, Items, Table, ResetPointButton, StatPointConfirmButton)

    void Refresh() override;
    void onWake() override;
};

}  // namespace halvard
