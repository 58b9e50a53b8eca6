/*
 * Declares a panel for choosing a guild's mark and the component for one entry in its list. The
 * arguments given to Opened say whether a guild is being founded or an existing one changes its
 * mark, and the action buttons are split the same way. A choice is held for two mark types side by
 * side, with CurrentMarkTab naming one of them.
 */
#pragma once

// Where a guild gets its mark: when the player founds it, with name and introduction, and later. Closed marks
// can be looked at.

#include "client/game/rules/guild/GuildMarks.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class InputField;
class Label;
class ScrollView;
class Sprite;
class UIMoneyIcon;
class UIPaging;
class UIToggleTab;

class UIGuildMarkItem : public Component {
public:
    Ref<SceneObject> SelectObject, LockObject;
    Ref<Sprite> IconSprite;
    Ref<Label> OpenLvLabel;
    FIELDS(UIGuildMarkItem, SelectObject, LockObject, IconSprite, OpenLvLabel)

    void Init(const GuildLowData::GuildMarkInfo& mark, bool isChosen);
};

class UIGuildMarkPanel : public UIBasePanel {
public:
    enum class ePanelType { Create, Change };
    struct Arguments {
        ePanelType type = ePanelType::Create;
    };

    Ref<Label> TitleLabel, NoticeLabel;
    Ref<Sprite> FrontIconSprite, BackgroundIconSprite;
    Ref<UIToggleTab> MarkTab, JoinMethodToggle;
    // The qualified name is needed here and for Grid below: the field has the name of its class,
    // so inside the panel the bare name means the field.
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> FoundingGroup;  // what only a new guild needs
    Ref<InputField> GuildNameInput, GuildDescInput;
    Ref<UIMoneyIcon> CostIcon;
    Ref<SceneObject> CreateGuildButton, ChangeMarkButton, CloseButton;
    FIELDS(UIGuildMarkPanel, TitleLabel, NoticeLabel, FrontIconSprite, BackgroundIconSprite, MarkTab,
           JoinMethodToggle, ScrollView, Grid, FoundingGroup, GuildNameInput, GuildDescInput, CostIcon,
           CreateGuildButton, ChangeMarkButton, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    using Mark = Row<GuildLowData::GuildMarkInfo>;

    void SetDefaultData();
    void Refresh();
    void CreateItems();
    void ShowMark(UIGuildMarkItem& row, const Mark& mark);
    void GuildMarkUpdate();
    void OnEventCreateGuild();
    void OnEventChangeMarkButton();
    // The type's value is the index into chosen_ and is not checked, so it has to be 0 or 1; a
    // third mark type would need a longer array.
    Mark& chosen(UIGuildHelper::GuildMarkType type) { return chosen_[size_t(type)]; }
    bool isOpen() const;  // what is chosen

    ePanelType CurrentPanelType = ePanelType::Create;
    UIGuildHelper::GuildMarkType CurrentMarkTab{};
    int32_t CurrentJoinMethod = 0;
    Mark chosen_[2];  // by type
    Ref<UIPaging> list_;
};

}  // namespace halvard
