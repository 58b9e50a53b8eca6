#pragma once

// The equipment tab: the character itself, and what the preset dresses it in, on four pages.

#include "client/ui/character/CharacterInfoGroup.h"
#include "engine/core/Math.h"

namespace halvard {

class Picture;
class SceneObject;
class UIToggleTab;

class CharacterInfoGroup_Equip : public CharacterInfoGroup {
public:
    enum class eSubTab { Equip, Accessory, Relics, Pet };

    Ref<UIToggleTab> SubTabs;
    std::vector<Ref<CharacterInfoGroup>> SubGroups;  // by eSubTab
    Ref<Picture> CharacterTexture;
    Ref<SceneObject> DragObject;
    FIELDS(CharacterInfoGroup_Equip, SubTabs, SubGroups, CharacterTexture, DragObject)

    void Refresh() override;
    void onWake() override;

private:
    void ShowSubTab(eSubTab tab);
    void OnEventTabChaing(int step);
    void OnDragEnd();

    eSubTab tab_ = eSubTab::Equip;
    Vec2 DragVec2{0};  // the last movement of the finger
};

}  // namespace halvard
