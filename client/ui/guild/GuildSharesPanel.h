#pragma once

// Popups that rank the members by what they did together: for a kill, for a quest.

#include "client/game/rules/guild/GuildShares.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Label;
class Sprite;

class GuildShareRow : public Component {
public:
    Ref<Sprite> RankSprite, ClassIconSprite;
    Ref<Label> RankLabel, NinameLabel, LegionLabel, PositionLabel, RateLabel;
    FIELDS(GuildShareRow, RankSprite, ClassIconSprite, RankLabel, NinameLabel, LegionLabel, PositionLabel,
           RateLabel)

    void SetData(const GuildShare& share);
};

class GuildSharesPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, EmptyLabel;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(GuildSharesPanel, CloseButton, EmptyLabel, ScrollView, Grid)

    void Init() override;

protected:
    void Show(const std::vector<GuildShare>& shares);

private:
    Ref<UIPaging> list_;
};

// The popup, with more below the list
UiBox sharesBox(uint32_t titleText, const UiBoxes& below = {});

}  // namespace halvard
