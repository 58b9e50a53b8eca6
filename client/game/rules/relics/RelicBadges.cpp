// The badges of relics that have changed hands, and of those that have become the guild's, until the player
// has looked at their list.

#include "client/data/tables/HolyThingLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/reddot/MarkingRule.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild_records.h"

namespace halvard {
namespace {

// The set of relic ids is the whole state. The actions change it or leave it alone and then call
// Refresh(), which builds all marks anew, so marks and set cannot drift apart. A subclass picks
// the two points and fills the set in Init().
class RelicBadges : public MarkingRule {
public:
    RelicBadges(ERedDotPoints tab, ERedDotPoints item) : tab_(tab), item_(item) {}

    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_WARPOSSESSION}}; }
    // The arguments don't matter: the set stays as it is, but the content may have opened or the
    // guild's level changed since the last look.
    void UpdateAction(ERedDotPoints, uint64_t) override { Refresh(); }
    void AddAction(ERedDotPoints, uint64_t id) override {
        // An id of 0 adds nothing yet still refreshes, and an id that is already there is kept
        // once.
        if (id) relics_.insert(id);
        Refresh();
    }
    void DisableRedDotPoint() override {
        relics_.clear();
        Refresh();
    }

protected:
    // Keys of the relic table, open to the subclasses because their Init() fills it.
    std::set<uint64_t> relics_;

private:
    // The menu leads there only while the guild may take part.
    void Refresh() {
        Marks marks;
        // The tab gets a single mark with id 0 however many relics there are: relics 7 and 9 give
        // the tab one mark and the items two.
        if (!relics_.empty()) marks.insert({tab_, 0});
        for (const uint64_t id : relics_) marks.insert({item_, id});
        show(std::move(marks), WarPossessionHelper::isContentsOpen() &&
                                   WarPossessionHelper::isPossibleWarPossessionGuildLevel());
    }

    const ERedDotPoints tab_, item_;
};

// At first every relic is news.
struct RedDotEvent_WarpossessionRelic : RelicBadges {
    RedDotEvent_WarpossessionRelic()
        : RelicBadges(HUD_MENU_WARPOSSESSION_RELIC_TAB, HUD_MENU_WARPOSSESSION_RELIC_TAB_ITEM) {}

    void Init() override {
        // Sets the bindings; the loop after it fills the set without drawing, which is left to the
        // next action.
        RelicBadges::Init();
        for (const auto relic : HolyThingLowData::HolyThingInfoInfoList) relics_.insert(relic->TID);
    }
};

struct RedDotEvent_WarpossessionOccupation : RelicBadges {
    RedDotEvent_WarpossessionOccupation()
        : RelicBadges(HUD_MENU_WARPOSSESSION_OCCUPATION_TAB, HUD_MENU_WARPOSSESSION_OCCUPATION_TAB_ITEM) {}

    void Init() override {
        if (!WarPossessionHelper::isContentsOpen()) return;
        RelicBadges::Init();
        // What the guild holds already at this point counts as news too.
        for (const auto& relic : RelicStore::instance()->listHolyThingInfo)
            if (UIGuildHelper::IsMyGuildGSN(relic->guild_gsn)) relics_.insert(*relic->hallows_id);
    }
};

// RedDotWatch updates both events whenever guild data changes, which is how a new guild level
// reaches Refresh().
RED_DOT_RULE(RedDotEvent_WarpossessionRelic, WARPOSSESSION_RELIC)
RED_DOT_RULE(RedDotEvent_WarpossessionOccupation, WARPOSSESSION_OCCUPATION)

}  // namespace
}  // namespace halvard
