#pragma once

// The character: what it wears, its runes and its stats, with a side panel for lists. Opened at its
// stats it shows the page for spending points, too.

#include <optional>

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class CharacterInfoGroup;
class UICharacterInfoStatPanel;
class UIToggleTab;
enum class eStatPage;

class CharacterInfoPanel : public UIBasePanel {
public:
    enum class eTab { Equip, Rune, Stat };
    struct Arguments {
        std::optional<eTab> tab = {};  // without one an open screen stays as it is
    };

    Ref<UIToggleTab> Tabs;
    std::vector<Ref<CharacterInfoGroup>> Groups;  // by eTab
    Ref<UICharacterInfoStatPanel> CharacterInfoStatPanel;
    Ref<SceneObject> CloseButton, TweenPositionObj_Groups;
    FIELDS(CharacterInfoPanel, Tabs, Groups, CharacterInfoStatPanel, CloseButton, TweenPositionObj_Groups)

    static void OpenAt(eTab tab);  // or turns to it, if it is open
    void OnClickTab(eTab tab);
    void OnEventStatPanelOpen(eStatPage page);

    void Init() override;
    void Opened(const Arguments& asked);
    void Hide() override;
    void DelayedHide() override;
    void onDisable() override;

private:
    void ShowTab(eTab tab);

    eTab tab_ = eTab::Equip;
    bool isIn_ = false;  // and not on its way out
};

}  // namespace halvard
