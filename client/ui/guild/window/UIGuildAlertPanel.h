/*
 * A panel with two tabs and the row that its list repeats are declared here. The row extends
 * GuildCard with two buttons, of which Init shows one. The panel remembers the open tab and the
 * last search between refreshes.
 */
#pragma once

// Where the master names hostile guilds: one tab finds guilds, the other lists those that are named.

#include "client/game/rules/guild/GuildEntry.h"
#include "client/ui/guild/GuildCard.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class GuildSearchBox;
class ScrollView;
class UIPaging;
class UIToggleTab;

class UIGuildAlertItem : public GuildCard {
public:
    Ref<SceneObject> AddButton, DeleteButton;
    FIELDS(UIGuildAlertItem, AddButton, DeleteButton)

    void Init(const GuildEntry& guild, bool isNamed);
};

class UIGuildAlertPanel : public UIBasePanel {
public:
    // The values serve as numbers of the tabs, so their order must follow the captions given to
    // TabToggle.
    enum class ePanelType { AddAlert, DeletAlert };

    Ref<SceneObject> CloseButton;
    Ref<UIToggleTab> TabToggle;
    Ref<GuildSearchBox> Search;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> EmptyLabel;
    FIELDS(UIGuildAlertPanel, CloseButton, TabToggle, Search, ScrollView, Grid, EmptyLabel)

    void Init() override;
    void LateInit() override;

private:
    void Refresh();

    ePanelType CurrentPanelType = ePanelType::AddAlert;
    // Kept because a refresh cannot get it back without a new search; the alerts in force are read
    // anew instead.
    std::vector<GuildEntry> SearchList;
    Ref<UIPaging> list_;
};

}  // namespace halvard
