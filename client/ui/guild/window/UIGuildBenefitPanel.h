/*
 * A panel with a scrolling grid and the row it repeats for each guild level are declared here.
 * Apart from its widgets the panel holds no state.
 */
#pragma once

// What each level brings to a guild.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;

class UIGuildBenefitItem : public Component {
public:
    Ref<Label> LvLabel, CountLabel, GuildContensLabel, StoreLabel, EffectNameLabel;
    FIELDS(UIGuildBenefitItem, LvLabel, CountLabel, GuildContensLabel, StoreLabel, EffectNameLabel)

    void Init(Row<GuildLowData::GuildLevelInfo> level);
};

class UIGuildBenefitPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;
    // Written with the namespace because the member has the same name as its class.
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(UIGuildBenefitPanel, CloseButton, ScrollView, Grid)

    void Init() override;
};

}  // namespace halvard
