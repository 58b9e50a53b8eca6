/*
 * Declares the row for one offer and the list of all offers, which only has to name its tab and
 * supply its entries.
 */
#pragma once

// What the guild's master offers to the members.

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/guild_storage.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Base.h"

namespace halvard {

class Label;
class RedDotObject_Paging;
class UIItemIcon;
class UIMoneyIcon;

class UIGuildStorageGroup_SellItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemNameLabel;
    Ref<UIMoneyIcon> PerPrice, SellPrice;  // of one, and of all
    Ref<RedDotObject_Paging> RedDotObjectPaging;
    FIELDS(UIGuildStorageGroup_SellItem, ItemIcon, ItemNameLabel, PerPrice, SellPrice, RedDotObjectPaging)

    void SetData(const Rec<GuildStorageSellInfo>& sale);
};

// Creating the paging, showing the empty label and filling the rows come from GuildStorageList,
// which calls SetData on a row for each entry.
class UIGuildStorageGroup_Sell
    : public GuildStorageList<UIGuildStorageGroup_SellItem, Rec<GuildStorageSellInfo>> {
public:
    std::string TabName() const override;

private:
    Records<GuildStorageSellInfo> Entries() const override;
};

}  // namespace halvard
