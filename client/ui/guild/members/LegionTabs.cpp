/*
 * Turns the open legions into a row of tabs and remembers which legion is shown. shownLegions
 * gives the order that links a tab number to a legion, and both the click handler and Refresh go
 * through it. A click stores the legion before it reports the change, so that the listener can
 * read members() at once.
 */
#include "client/ui/guild/members/LegionTabs.h"

#include "client/data/Locale.h"
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Grid.h"

namespace halvard {

using enum eGuildLegion;

COMPONENT(LegionTabs)

UiBox LegionTabs::box(std::string_view field) {
    // All members, five legions and the reserve: 1 + 5 + 1.
    constexpr size_t mostTabs = 7;
    return hint::tabs(field, std::vector<hint::Caption>(mostTabs)).with<Grid>().scaled(0.8f);
}

// In the order of the tabs; None stands for all members.
static std::vector<eGuildLegion> shownLegions() {
    std::vector<eGuildLegion> legions = {None};
    for (const auto legion : {Legion1, Legion2, Legion3, Legion4, Legion5})
        if (UIGuildHelper::isLegionOpen(legion)) legions.push_back(legion);
    legions.push_back(Reserve);
    return legions;
}

void LegionTabs::Init(Action<> changed) {
    UIToggleTab::Init(0, bind(this, [this, changed](int32_t tab) {
                          const auto legion = shownLegions()[size_t(tab)];
                          // A click on the tab already shown is not reported.
                          if (std::exchange(shown_, legion) != legion) changed();
                      }));
}

void LegionTabs::Refresh() {
    constexpr uint32_t allText = 10004828, reserveText = 10004829, legionText = 10004830;
    const auto legions = shownLegions();
    const auto sizes = UIGuildHelper::legionSizes();
    // A legion that is no longer open has no tab, so the choice falls back to all members. Callers
    // need this done before they read members().
    if (std::ranges::find(legions, shown_) == legions.end()) shown_ = None;
    SetButtonActive(int32_t(legions.size()));
    for (int32_t tab = 0; const auto legion : legions) {
        const size_t most = UIGuildHelper::placesIn(legion == None ? Reserve : legion);
        const size_t count =
            legion == None ? GuildStore::instance()->GuildMemberInfos.size() : sizes[size_t(legion)];
        // The tab number doubles as the legion's number in its text; tab 0 is taken by all
        // members, so the first open legion gets 1.
        SetName(tab, legion == None      ? GetLocale(allText, count, most)
                     : legion == Reserve ? GetLocale(reserveText, count, most)
                                         : GetLocale(legionText, tab, count, most));
        if (legion == shown_) VisualSet(tab);
        ++tab;
    }
}

Records<GuildMemberInfo> LegionTabs::members() const {
    return shown_ == None ? GuildStore::instance()->GuildMemberInfos : UIGuildHelper::membersOf(shown_);
}

}  // namespace halvard
