#pragma once

// The stat tab: the five base stats with the points being tried out, and below them a radar or, for one of
// them, where it comes from.

#include "client/ui/character/CharacterInfoGroup.h"
#include "engine/objects/Action.h"

namespace halvard {

class CharacterInfoStatPolygon;
class Label;
class SceneObject;
class UISimpleList;
enum class eCharacterStat;
enum class eStatPage;

class CharacterInfoGroup_StatValue : public Component {
public:
    Ref<Label> NameLabel, ValueLabel;
    Ref<SceneObject> SelectObject;
    FIELDS(CharacterInfoGroup_StatValue, NameLabel, ValueLabel, SelectObject)

    void SetData(eCharacterStat stat, bool isSelected);
};

class CharacterInfoGroup_Stat : public CharacterInfoGroup {
public:
    std::vector<Ref<CharacterInfoGroup_StatValue>> StatValueItems;
    Ref<Label> RemainPointLabel;
    Ref<SceneObject> GetInfoButton, GetInfoSelectObject, DetailButton, DetailButtonSelect;
    Ref<SceneObject> StatSettingButton, StatSettingButtonSelect, GetInfoGroup;
    Ref<CharacterInfoStatPolygon> PolygonInfo;
    Ref<UISimpleList> SimpleList;
    FIELDS(CharacterInfoGroup_Stat, StatValueItems, RemainPointLabel, GetInfoButton, GetInfoSelectObject,
           DetailButton, DetailButtonSelect, StatSettingButton, StatSettingButtonSelect, GetInfoGroup,
           PolygonInfo, SimpleList)

    void Refresh() override;
    void onWake() override;
    void onEnable() override;

private:
    void OnEventStatItemClick(eCharacterStat stat);
    void OnEventGetInfoButton();
    void SetButtonSelect(eStatPage page);
    void GetInfoUpdate();

    eCharacterStat SelectStat{};  // whose sources are listed; without one the radar shows
};

}  // namespace halvard
