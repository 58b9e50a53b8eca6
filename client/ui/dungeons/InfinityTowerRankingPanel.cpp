/*
 * Lists the best places of the tower ranking and, below them, the player's own. The data comes
 * from RankingStore as it stands when LateInit runs; nothing is requested here, so whoever opens
 * the panel fetches it first. Init and InitMine differ in where the name and guild come from, and
 * both end in Show, which adds the rank, the floor and the date of the clear.
 */
#include "client/ui/dungeons/InfinityTowerRankingPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/rankings/RankingLists.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/ui/guild/GuildSign.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t rankingTitle = 91320032, emptyText = 91320061;

COMPONENT(InfinityTowerRankingItem)
HINTS(InfinityTowerRankingItem,
      rankingRow({rankChange(), guildOfRow(),
                  column({label("Count_Label").right(), note("ClearTime_Label").right()}).gap(0).width(210)})
          .width(900))

SCREEN(InfinityTowerRankingPanel, "Popup/Ranking/InfinityTowerRankingPanel")
HINTS(InfinityTowerRankingPanel,
      popup({960, 620},
            {header(title(rankingTitle), "CloseButton1"),
             stack({scroll("View", {list<InfinityTowerRankingItem>("RankingList")}),
                    heading("EmptyLabel", emptyText).centered().tint(theme::dim)})
                 .fill(),
             part("MyRankingItem")},
            "CloseButton2"))

std::string clearDateText(uint32_t text, std::string_view date) {
    // The text receives six numbers, from the year down to the second, so a translation can put
    // them in its own order.
    const DateTime at = UILogic::GetDate(date);
    return GetLocale(text, at.year(), at.month(), at.day(), at.hour(), at.minute(), at.second());
}

// Reads the record at once, so it must not be empty, unlike the one given to InitMine.
void InfinityTowerRankingItem::Init(const Rec<InfinityRankingInfo>& place) {
    Show(place,
         {.NickName = place->nick_name,
          .CharacterClassID = place->cid,
          .GuildIconTID = place->guild_icon_id,
          .GuildIconBgTID = place->guild_back_id,
          .GuildName = place->guild_name},
         false);
}

void InfinityTowerRankingItem::InitMine(const Rec<InfinityRankingInfo>& place) {
    // The name and guild come from myPlace, so the player's row can be shown without a record.
    Show(place, myPlace(), true);
}

// The place is taken by value and completed here. Without a record it keeps what it came with, and
// the floor and date become dashes.
void InfinityTowerRankingItem::Show(const Rec<InfinityRankingInfo>& record, GrowthRankingInfo place,
                                    bool isMine) {
    constexpr uint32_t floorText = 10005167, dateText = 10005181, newText = 10005175, isNew = 1;
    constexpr int64_t leap = 10;
    if (record) {
        place.Ranking = record->ranking;
        // The sign is turned round: a change of -3 becomes a gap of 3. Widening comes before the
        // minus, so the result can be negative whatever the type of the field.
        place.RankingGap = -int64_t(*record->ranking_change_value);
        place.isNew = record->status_type == isNew;
    }
    ShowPlace(place, isMine);
    ShowChange(place, newText, leap);
    Count_Label->setText(record ? GetLocale(floorText, record->floor_num) : "-");
    ClearTime_Label->setText(record ? clearDateText(dateText, record->clear_dt) : "-");
}

void InfinityTowerRankingPanel::Init() {
    for (const auto& button : {CloseButton1, CloseButton2})
        onClick(button, eUISoundCommon::Confirm, bind<&InfinityTowerRankingPanel::Close>(this));
}

void InfinityTowerRankingPanel::LateInit() {
    UIBasePanel::LateInit();
    const auto store = RankingStore::instance();
    // A copy, so that sorting and cutting leave the stored list as it was.
    auto best = store->listInfinityRankingInfo;
    std::ranges::sort(best, {}, [](const auto& place) { return *place->ranking; });
    // Cuts by rank and not by count: two players who share rank 10 both stay.
    std::erase_if(best, [](const auto& place) {
        constexpr uint32_t lastShown = 10;
        return place->ranking > lastShown;
    });
    RankingList->Show(best, &InfinityTowerRankingItem::Init);
    EmptyLabel->setActive(best.empty());
    // Not subject to the cut, so a player at rank 500 still sees a row.
    MyRankingItem->InitMine(store->MyInfinityRankingInfo);
}

}  // namespace halvard
