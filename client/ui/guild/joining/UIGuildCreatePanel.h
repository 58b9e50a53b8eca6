#pragma once

// For players without a guild: guilds to join, and the way to found one.

#include "client/game/rules/guild/GuildEntry.h"
#include "client/ui/guild/GuildCard.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class GuildSearchBox;
class ScrollView;
class UIPaging;
class UIToggleTab;

class UIGuildCreateItem : public GuildCard {
public:
    // What the player can do about this guild. The first two are a guild's own rules for joining.
    enum class eItemType { Imeediate, JoinSend, Standby, Invitation };
    struct Data {
        GuildEntry guild;
        eItemType action;
    };

    std::vector<Ref<SceneObject>> Buttons;  // by eItemType
    Ref<SceneObject> InvitatioNoButton, InvitationYesButton;
    FIELDS(UIGuildCreateItem, Buttons, InvitatioNoButton, InvitationYesButton)

    void Init(const Data& data);
};

class UIGuildCreatePanel : public UIBasePanel {
public:
    enum class eTabType { RecommendGuild, JoinManagement, GuildRank };

    Ref<SceneObject> CloseButton, CreateButton, BenefitButton, RefreshButton;
    Ref<UIToggleTab> ToggleTab;
    Ref<GuildSearchBox> Search;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> EmptyLabel;
    FIELDS(UIGuildCreatePanel, CloseButton, CreateButton, BenefitButton, RefreshButton, ToggleTab, Search,
           ScrollView, Grid, EmptyLabel)

    void Init() override;
    void LateInit() override;
    void Close() override;
    void Refresh();  // asks for the list of the tab anew

private:
    using eItemType = UIGuildCreateItem::eItemType;

    void OnEventToggleTab(int32_t tab);
    void onGuildChanged();
    void ShowJoinManagement();
    void Show(const std::vector<GuildEntry>& guilds);
    Action<const std::vector<Rec<GuildRankingInfo>>&> showRanking();

    eTabType CurrentTabType = eTabType::RecommendGuild;
    int asked_ = 0;  // only the last list that was asked for is shown
    Ref<UIPaging> list_;
};

}  // namespace halvard
