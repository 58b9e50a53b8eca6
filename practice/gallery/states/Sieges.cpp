// The castles and their sieges, which only the gallery shows yet.

#include "client/data/TextSheet.h"
#include "client/data/tables/CastleLowData.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/siege.h"
#include "client/spare/ui/siege/CastleManagementPanel.h"
#include "client/spare/ui/siege/SiegeResults.h"
#include "client/spare/ui/siege/SiegeWarfareStartPanel.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

using practice::loggedIn;

// One emblem and background serve all guilds shown here.
constexpr uint32_t emblem = 40003, back = 40101;

// Nobody loads the table of castles. This one is always a day before its siege, and getting ready for it.
void showCastles() {
    // The table has to be filled before the panel opens, as the panel finds no castle otherwise.
    // The text is read against the table's own layout, so its keys must match the columns. The
    // ready time of 604799 is one second short of a week (7 * 86400 = 604800), so getting ready
    // spans practically the whole week, and the siege itself takes 3600 seconds, an hour.
    auto& castles = CastleLowData::CastleInfoInfoList;
    castles.load(
        readTextSheet(castles.layout(),
                      R"([{"TID_ui": 1, "CastleType_b": 2, "CastleName_ui": 91490011, "SiegeDay_b": 7,
                                    "SiegeReadyTime_ui": 604799, "SiegeTime_ui": 3600}])"));
    open<SiegeWarfareStartPanel>();
}

// Needs a short pause between opening and clicking, so that the tab list is ready. The two
// routines below wrap it because a state takes a function without parameters.
Routine showTab(int32_t tab) {
    const auto panel = open<CastleManagementPanel>();
    co_await seconds(0.1f);
    panel->MainTabList->OnEventClick(tab);
}
Routine showRecords() {
    co_await showTab(2);
}
Routine showRanking() {
    // Listed from most kills to fewest, because the rank is taken from the position and not worked
    // out from the kills. Osric has an empty guild name, to show a fighter without a guild.
    constexpr struct {
        const char *name, *guild;
        uint32_t classTid, kills;
    } fighters[] = {{"Hadric", "Ironvale", eCharacterClassType::WARRIOR, 1204},
                    {"Ylva", "Stormsong", eCharacterClassType::ARCHER, 873},
                    {"Sigrun", "Nightfang", eCharacterClassType::ARCHER, 420},
                    {"Osric", "", eCharacterClassType::PALADIN, 77}};
    const auto store = RankingStore::instance();
    // Emptied first, so that showing the state again does not add the same fighters twice.
    store->SiegeRankingUserList.clear();
    // The rank starts at 0 and is raised before use: Hadric with 1204 kills gets 1 and Osric with
    // 77 gets 4.
    for (uint32_t rank = 0; const auto& [name, guild, classTid, kills] : fighters)
        store->SiegeRankingUserList.push_back(
            makeRec<SSiegeRankingUser>(SSiegeRankingUser{.uiRanking = ++rank,
                                                         .strNickName = name,
                                                         .ullExp = 1000,
                                                         .uiCid = classTid,
                                                         .strGuildName = guild,
                                                         .uiGuildLevel = 3,
                                                         .uiGuildMarkIconID = emblem,
                                                         .uiGuildMarkBackgroundID = back,
                                                         .uiKillCount = kills}));
    // The store is filled by now, so the panel opens on the finished list. The ranking has tabs of
    // its own, which can be found only once the panel is open.
    co_await showTab(3);
    findOne<CastleManagementPanel>()->RankingTabs->OnEventClick(1);
    co_await seconds(0.3f);
    co_await toastsGone();
}

}  // namespace

// The result panels get their guilds through a call right after opening, so these states need no
// siege to have taken place.
GALLERY(Sieges, state<SiegeWarfareStartPanel>("", showCastles).in(loggedIn),
        state<SiegeWarfareDukeCastleMatchingPanel>("").in(loggedIn),
        state<SiegeWarfareWinPanel>("",
                                    [] { open<SiegeWarfareWinPanel>()->OnInit(emblem, back, "Oakheart", 1); })
            .in(loggedIn),
        state<SiegeWarfareWindResultPanel>("",
                                           [] {
                                               open<SiegeWarfareWindResultPanel>()->OnGuildInfoSetting(
                                                   "Ironvale", "Oakheart", emblem, back);
                                           })
            .in(loggedIn),
        state<SiegeWarfareCastleTeleportPanel>("").in(loggedIn),
        state<CastleManagementPanel>("").in(loggedIn),
        state<CastleManagementPanel>("records", showRecords).in(loggedIn),
        state<CastleManagementPanel>("ranking", showRanking).in(loggedIn))

}  // namespace halvard::gallery
