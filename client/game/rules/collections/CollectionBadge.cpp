// The badges of the item collections: what the character carries would fill a free slot.

#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/rules/collections/CollectionRules.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/MarkingRule.h"
#include "client/game/store/InventoryStore.h"

namespace halvard {
namespace {

// UpdateAction goes through the whole inventory and marks the tab of each category in which
// something can be registered. AddAction and RemoveAction handle one thing gained or lost and
// avoid that work where they can.
struct RedDotEvent_ItemCollectionComplete : MarkingRule {
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_ITEMCOLLECTION}}; }

    void UpdateAction(ERedDotPoints, uint64_t) override {
        // Below the required level this returns without a change, so it does not clear marks
        // either.
        if (!isOpen()) return;
        Marks tabs;
        for (uint32_t id : UILogic::GetCollectionCanRegisteList())
            if (const auto collection = LowDataMgr::GetItemCollectionInfo(id);
                ItemCollections::isRunning(collection))
                tabs.emplace(HUD_MENU_ITEMCOLLECTION_TAB, collection->CategoryNum);
        show(std::move(tabs));
    }
    // The tabs follow when the screen opens.
    void AddAction(ERedDotPoints point, uint64_t id) override {
        const auto isThingWanted = [](const auto& thing) {
            return thing && ItemCollections::isWanted(*thing);
        };
        const auto owned = InventoryStore::instance();
        // The point decides how the id is read: as that of a stack for ITEMCHECK, otherwise as
        // that of a piece of equipment.
        const bool isStack = point == HUD_MENU_ITEMCOLLECTION_ITEMCHECK;
        // Once the menu's badge is lit, another wanted thing would change nothing, so it is not
        // looked up.
        if (!isOpen() || RedDotManager::IsShowRedDot(HUD_MENU_ITEMCOLLECTION, 0)) return;
        if (isStack ? isThingWanted(owned->GetItem(id)) : isThingWanted(owned->GetEquipment(id)))
            UpdateBindingList(true);
    }
    void RemoveAction(ERedDotPoints point, uint64_t item) override {
        // The id is used as an item's table id here. An item that no collection asks for cannot
        // have lit a badge, so losing it needs no new search.
        if (point == HUD_MENU_ITEMCOLLECTION_ITEMCHECK &&
            !LowDataMgr::ItemCollectionDic(uint32_t(item)).empty())
            UpdateAction(NONE, 0);
    }

    static bool isOpen() { return UILogic::IsContentsOpenLevelCheck(eHudButton::CollectionButton); }
};
RED_DOT_RULE(RedDotEvent_ItemCollectionComplete, ITEMCOLLECTION_COMPLETE)

}  // namespace
}  // namespace halvard
