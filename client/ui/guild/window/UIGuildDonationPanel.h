/*
 * The donation panel and the card it repeats are declared here. A card gets its table row and an
 * active flag through Init and passes the same two on to its click handler, so neither is stored
 * as a field. A change of the guild reaches the cards through the panel's Refresh.
 */
#pragma once

// What a member can give to the guild, and what it gets for it.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class Label;
class Sprite;
class UIItemIcon;
class UIMoneyIcon;
class UISimpleList;
class RedDotObject_Code;

class UIGuildDonationItem : public Component {
public:
    // The widgets of one reward line, filled together by Init.
    struct RewardData {
        Ref<UIItemIcon> Item;
        Ref<Label> Name, Count;
        FIELDS(RewardData, Item, Name, Count)
    };
    // Its size decides how many rewards a card can show.
    std::vector<RewardData> Items;
    Ref<Label> NameLabel;
    Ref<Sprite> ItemSprite;
    Ref<SceneObject> DonationButton;
    Ref<UIMoneyIcon> MoneyIcon;
    Ref<RedDotObject_Code> RedDotIcon;
    FIELDS(UIGuildDonationItem, Items, NameLabel, ItemSprite, DonationButton, MoneyIcon, RedDotIcon)

    void Init(Row<GuildLowData::GuildDonationInfo> row, bool isActive);

private:
    void OnEventDonationButton(Row<GuildLowData::GuildDonationInfo> row, bool isActive);
};

class UIGuildDonationPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;
    Ref<Label> DonationCntLabel;
    Ref<UISimpleList> Donations;
    FIELDS(UIGuildDonationPanel, CloseButton, DonationCntLabel, Donations)

    void Init() override;
    void LateInit() override;
    void Refresh();
};

}  // namespace halvard
