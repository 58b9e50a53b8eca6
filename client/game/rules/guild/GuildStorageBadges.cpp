// The badges of the guild's storage: new goods and offers until they are looked at, and what waits for a
// leader.

#include <set>

#include "client/game/rules/guild/GuildStorage.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/guild_storage.h"

namespace halvard {
namespace {

// The values are passed on as tab numbers in Init, so changing their order would move the badges
// to other tabs.
enum class StorageTab : uint64_t { Stock, Offers, Sales, Loot };

// Ties a badge to the chain of menu points that leads to one tab of the storage. The derived
// classes decide in UpdateAction whether that chain is lit.
class StorageBadges : public RedDotEventBase {
public:
    explicit StorageBadges(StorageTab tab) : tab_(tab) {}

    void Init() override {
        constexpr uint64_t storage = 3;
        BindingList = {{HUD_MENU},
                       {HUD_MENU_GUILD},
                       {HUD_MENU_GUILD_TAB, storage},
                       {HUD_MENU_GUILD_STORAGE_TAB, uint64_t(tab_)}};
        // The sales tab also lights the button on it, which the other tabs do not have in their
        // chain.
        if (tab_ == StorageTab::Sales) BindingList.push_back({HUD_MENU_GUILD_STORAGE_CALCULATE_BUTTON});
    }
    // Works out the first state from the stores. The arguments are placeholders, as no
    // UpdateAction here reads them.
    void InitAction() override { UpdateAction(NONE, 0); }

protected:
    static bool isGuildOpen() { return UILogic::IsContentsOpenLevelCheck(eHudButton::GuildButton); }

private:
    const StorageTab tab_;
};

// Things with badges of their own, which they keep while they are there and nobody has tapped them.
class NewInStorage : public StorageBadges {
public:
    using StorageBadges::StorageBadges;

    // The insertion comes last in the condition, so a thing is remembered only if the guild is
    // open and the thing exists. Adding it a second time changes nothing and shows nothing.
    void AddAction(ERedDotPoints point, uint64_t id) override {
        if (isGuildOpen() && isThere(point, id) && new_.emplace(point, id).second) show(point, id, true);
    }
    // Does nothing for a thing that had no badge, so it can be called for whatever was tapped.
    void RemoveAction(ERedDotPoints point, uint64_t id) override {
        if (new_.erase({point, id})) show(point, id, false);
    }
    // Drops the badges of things that have gone meanwhile. It walks over a copy, because
    // RemoveAction erases from new_ and would invalidate the iterator of the running loop. The
    // chain is updated at the end even if nothing was dropped.
    void UpdateAction(ERedDotPoints, uint64_t) override {
        for (const auto& [point, id] : std::set(new_))
            if (!isThere(point, id)) RemoveAction(point, id);
        UpdateBindingList(!new_.empty());
    }

private:
    // Asked before a badge is added and again on each update; it has to answer from the current
    // state of the store.
    virtual bool isThere(ERedDotPoints point, uint64_t id) const = 0;

    // Sets the thing's own point and then the chain above it. new_ must already be changed by
    // then, since the chain stays lit as long as anything is left in it.
    void show(ERedDotPoints point, uint64_t id, bool isShown) const {
        RedDotManager::UpdateRedDotPoint(EventType, point, id, isShown);
        UpdateBindingList(!new_.empty());
    }

    // Holds the point together with the id, because ids of different kinds of goods may be the
    // same number.
    std::set<std::pair<ERedDotPoints, uint64_t>> new_;
};

// Badges for goods in stock. The point tells which of the four lists the id belongs to.
class RedDotEvent_GuildStorageNewitem : public NewInStorage {
public:
    RedDotEvent_GuildStorageNewitem() : NewInStorage(StorageTab::Stock) {}

private:
    bool isThere(ERedDotPoints point, uint64_t id) const override {
        const auto stock = GuildStorageStore::instance();
        // A record alone is not enough: it must also count as in stock, or the badge would outlast
        // the good.
        const auto holds = [id](const auto& list, auto key) {
            const auto good = findBy(list, key, id);
            return good && isInStock(*good);
        };
        switch (point) {
            case HUD_MENU_GUILD_STORAGE_INVENSLOT_EQUIP:
                return holds(stock->listGuildStorageEquipmentInfo, &GuildStorageEquipmentInfo::equipment_gsn);
            // For stacks the id is the item id and not a gsn, just as in their slot key.
            case HUD_MENU_GUILD_STORAGE_INVENSLOT_ITEM:
                return holds(stock->listGuildStorageItemInfo, &GuildStorageItemInfo::item_id);
            case HUD_MENU_GUILD_STORAGE_INVENSLOT_RUNE:
                return holds(stock->listGuildStorageRuneInfo, &GuildStorageRuneInfo::rune_gsn);
            case HUD_MENU_GUILD_STORAGE_INVENSLOT_JEWEL:
                return holds(stock->listGuildStorageGemInfo, &GuildStorageGemInfo::gem_gsn);
            default:
                return false;
        }
    }
};

// Badges for offers. The id is the gsn of the sale whatever the point is, and a badge whose offer
// has run out goes with the next update.
class RedDotEvent_GuildStorageSellitem : public NewInStorage {
public:
    RedDotEvent_GuildStorageSellitem() : NewInStorage(StorageTab::Offers) {}

private:
    bool isThere(ERedDotPoints, uint64_t id) const override {
        const auto sale = findBy(GuildStorageStore::instance()->listGuildStorageSellInfo,
                                 &GuildStorageSellInfo::guild_storage_sell_gsn, id);
        return sale && UIGuildHelper::isOnOffer(*sale);
    }
};

// Badges without a memory of their own: they are lit for as long as something waits, and tapping
// does not put them out.
class ForLeaders : public StorageBadges {
public:
    using StorageBadges::StorageBadges;

    void UpdateAction(ERedDotPoints, uint64_t) override {
        // While the guild is not open the points are left as they are, not switched off. The rank
        // is checked first, which spares other members the search through the store.
        if (isGuildOpen()) UpdateBindingList(UIGuildHelper::IsGuildLeader() && isAnythingWaiting());
    }

private:
    virtual bool isAnythingWaiting() const = 0;
};

// Uses the same selection as the list of loot, so badge and list agree on what is waiting.
class RedDotEvent_GuildStorageRecieve : public ForLeaders {
public:
    RedDotEvent_GuildStorageRecieve() : ForLeaders(StorageTab::Loot) {}

private:
    bool isAnythingWaiting() const override { return !UIGuildHelper::lootToReceive().empty(); }
};

// Not for sales that were left alone for too long
class RedDotEvent_GuildStorageCalculate : public ForLeaders {
public:
    RedDotEvent_GuildStorageCalculate() : ForLeaders(StorageTab::Sales) {}

private:
    // The time limit runs from the purchase, so a sale whose purchase is not known lights nothing.
    bool isAnythingWaiting() const override {
        return std::ranges::any_of(UIGuildHelper::salesToSettle(), [](const GuildSale& sold) {
            return sold.purchase &&
                   UILogic::IsVaildDate(*sold.purchase->list_reg_dt, UIGuildHelper::timeToSettle());
        });
    }
};

// The classes are local to this file; these lines connect each of them to its event.
RED_DOT_RULE(RedDotEvent_GuildStorageNewitem, GUILD_STORAGE_NEWITEM)
RED_DOT_RULE(RedDotEvent_GuildStorageSellitem, GUILD_STORAGE_SELLITEM)
RED_DOT_RULE(RedDotEvent_GuildStorageRecieve, GUILD_STORAGE_RECIEVE)
RED_DOT_RULE(RedDotEvent_GuildStorageCalculate, GUILD_STORAGE_CALCULATE)

}  // namespace
}  // namespace halvard
