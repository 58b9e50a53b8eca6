#pragma once

// The list of the targets nearby, below the tabs beside the list of quests. Each has its number on its name
// plate too, until it dies or leaves.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;
class Unit;

class UITargetSearchItem : public Component {
public:
    Ref<Label> NumLabel, NameLabel;
    Ref<Sprite> IconSprite;
    Ref<SceneObject> SelectSprite, Warning_User, Warning_Guild;
    FIELDS(UITargetSearchItem, NumLabel, NameLabel, IconSprite, SelectSprite, Warning_User, Warning_Guild)

    void OnInitItem(int32_t number, const Ref<Unit>& unit);
    void DeleteItem();  // hides it
    void Refresh();

    void onWake() override;

private:
    Ref<Unit> target() const;  // none when it has gone
    void showMonster(const Unit& monster);
    void showPlayer(const Unit& player);
    void OnClickButton();

    uint32_t suid_ = 0;
    int32_t tendency_ = 0;  // of the player, as it shows
};

class UITargetSearchPanel : public UIBasePanel {
public:
    Ref<SceneObject> SearchTarget, NoneSearchTarget, SearchButton, SettingButton, DeleteButton;
    std::vector<Ref<UITargetSearchItem>> TargetSearchItems;
    FIELDS(UITargetSearchPanel, SearchTarget, NoneSearchTarget, SearchButton, SettingButton, DeleteButton,
           TargetSearchItems)

    void OnClickButtonTargetSearch();
    void AllDisableItem();

    void Init() override;
    void onEnable() override;

private:
    void OnSearchTarget();
    void OnClickButtonClearSearchTarget();
    void Refresh();
};

}  // namespace halvard
