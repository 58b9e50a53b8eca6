// Rankings and cities.

#include "client/net/protocol/rankings.h"
#include "client/ui/rankings/CitizenShipPanel.h"
#include "client/ui/rankings/RankingGroupList.h"
#include "client/ui/rankings/RankingPanel.h"
#include "client/ui/rankings/RankingRewardPopup.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Finger.h"
#include "practice/gallery/Gallery.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

// Hands the registration to the practice server's side of the connection as if the client had sent
// it. It does not wait for the answer, so both callers pause for 0.3 seconds before they open a
// panel.
void becomeCitizen() {
    constexpr uint32_t raden = 3;
    practice::Play::instance()->me().client->receive(ReqCityRegistration{.CityId = raden});
}

// The tab is a template argument so that each instance is a function without parameters, which can
// be given to state directly.
template <int32_t tab>
Routine showRankingTab() {
    becomeCitizen();
    co_await seconds(0.3f);
    open<RankingPanel>({tab});
    co_await seconds(0.5f);
}

// The group list must exist before its check box can be clicked; the half second at the end of
// showRankingTab provides for that.
Routine showLastWeek() {
    co_await showRankingTab<2>();
    click(findOne<RankingGroupList>()->CheckBox_PrevRanking);
}

// Picks the second city of the list, index 1, so the list must hold at least two entries by the
// end of the second pause.
Routine chooseCity() {
    becomeCitizen();
    co_await seconds(0.3f);
    const auto panel = open<CitizenShipPanel>();
    co_await seconds(0.5f);
    click(panel->CitizenShipItemList->GetItemList<CitizenShipItem>()[1]->object());
}

GALLERY(Rankings, state<RankingPanel>("growth", showRankingTab<0>).in(practice::loggedIn),
        state<RankingPanel>("own city", showRankingTab<2>).in(practice::loggedIn),
        state<RankingPanel>("last week", showLastWeek).in(practice::loggedIn),
        state<RankingPanel>("rewards", showRankingTab<5>).in(practice::loggedIn),
        state<RankingRewardPopup>("",
                                  [] {
                                      // The rewards are passed in directly, so this state needs no
                                      // login.
                                      open<RankingRewardPopup>({7u,
                                                                {{.Tid = 101010001, .Count = 6000},
                                                                 {.Tid = 303110011, .Count = 3}}});
                                  }),
        state<CitizenShipPanel>("").in(practice::loggedIn),
        state<CitizenShipPanel>("city", chooseCity).in(practice::loggedIn))

}  // namespace
}  // namespace halvard::gallery
