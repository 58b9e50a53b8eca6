// The badges of fights whose details the player has not read yet.

#include <set>

#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/RedDotEventBase.h"

namespace halvard {
namespace {

// Keeps the ids of unread records and updates a badge for each, along with the menu entries above
// them, which stay marked while at least one record is left.
struct RedDotEvent_NewPvpRecord : RedDotEventBase {
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_PVP}, {HUD_MENU_PVP_TAB}}; }
    void Clear() override {
        records_.clear();
        RedDotEventBase::Clear();
    }
    void AddAction(ERedDotPoints point, uint64_t record) override {
        // insert tells whether the record is new, so a repeated one is not marked again.
        if (counts(point) && records_.insert(record).second) mark(record, true);
    }
    void RemoveAction(ERedDotPoints point, uint64_t record) override {
        if (counts(point) && records_.erase(record)) mark(record, false);
    }

private:
    // Adding and removing both pass through here, so neither has an effect on other points or
    // while the PVP button's contents are closed.
    static bool counts(ERedDotPoints point) {
        return point == HUD_MENU_PVP_TAB_SLOT && UILogic::IsContentsOpenLevelCheck(eHudButton::PVPButton);
    }
    void mark(uint64_t record, bool isNew) const {
        RedDotManager::UpdateRedDotPoint(EventType, HUD_MENU_PVP_TAB_SLOT, record, isNew);
        // Reads the set after the change, so callers insert or erase first. Of two records,
        // removing one still passes true, and removing the second passes false.
        UpdateBindingList(!records_.empty());
    }

    std::set<uint64_t> records_;
};

RED_DOT_RULE(RedDotEvent_NewPvpRecord, NEW_PVP_RECORD)

}  // namespace
}  // namespace halvard
