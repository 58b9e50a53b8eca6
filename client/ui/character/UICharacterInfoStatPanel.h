#pragma once

// Beside the character's screen: all its stats, the page where stat points are spent, or what its runes
// grant.

#include "client/base/Event.h"
#include "client/ui/character/CharacterInfoGroup.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class UIToggleTab;

enum class eStatPage { StatDetail, StatAdd, RuneDetail, None };

EVENT(StatPanelUpdateEvent, eStatPage /*that shows now*/)

class UICharacterInfoStatPanel : public Component {
public:
    Ref<UIToggleTab> PageTabs;  // between the pages of stats
    Ref<SceneObject> RuneTitle, CloseButton;
    std::vector<Ref<CharacterInfoGroup>> Groups;  // by eStatPage
    FIELDS(UICharacterInfoStatPanel, PageTabs, RuneTitle, CloseButton, Groups)

    void Open(eStatPage page);
    void Close();

    void onWake() override;
    void onDisable() override;  // points that were not confirmed are given back

private:
    bool isOpen_ = false;
};

}  // namespace halvard
