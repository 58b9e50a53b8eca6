/*
 * Shows one ranking with its category buttons, filters, a paged list of places and the player's
 * own place. Show sets the type and what follows from it, then Refresh reads that state and
 * redraws everything. Clicks change only category_ or the choice of the current type and then call
 * Refresh again, so the widgets never hold state of their own that matters. ShowRow fills the rows
 * as the paged list asks for them, and may add a teleport to a city's row.
 */
#include "client/ui/rankings/RankingGroupList.h"

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/RankingLowData.h"
#include "client/game/rules/rankings/RankingCalls.h"
#include "client/game/rules/rankings/RankingRewards.h"
#include "client/game/rules/rankings/RankingWeek.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/ui/guild/GuildSign.h"
#include "client/ui/rankings/ChaseTeleport.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIObjects.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using namespace UIRankingHelper;

COMPONENT(RankingItem)
HINTS(RankingItem, stack({tabButton("ClickButton", byCode("RankingLabel"), "SelectItemObj")}))

void RankingItem::InitRankingItem(const std::string& name, bool isChosen, Action<> choose) {
    RankingLabel->setText(name);
    SelectItemObj->setActive(isChosen);
    // The click is left to the caller, since the same button serves categories here and whole
    // rankings in RankingGroupReward.
    onClick(ClickButton, eUISoundCommon::Tab, std::move(choose));
}

SCREEN(RankingInfoItem, "Popup/Ranking/RankingInfoItem")
HINTS(RankingInfoItem,
      rankingRow({guildOfRow(), note("BuffListLabel").width(230),
                  stack({row("RankingGapScoreObj", {rankChange()}), label("CharacterScoreLabel").right()})
                      .width(100),
                  stack({iconButton("TeleportButton", "party_teleport")}).size(theme::iconButtonSize)}))

void RankingInfoItem::InitRankingInfo(const GrowthRankingInfo& place, eRankingType ranking, bool isMine) {
    constexpr uint32_t newText = 10000007;
    constexpr int64_t leap = 500;
    const bool isGrowth = ranking == eRankingType::Growth;
    ShowPlace(place, isMine);
    ShowChange(place, newText, leap);
    // Score and change of rank share one spot in the layout. For growth the score is emptied, for
    // a city the change is hidden, although ShowChange has filled it.
    RankingGapScoreObj->setActive(isGrowth);
    CharacterScoreLabel->setText(isGrowth ? "" : UILogic::GetCommaCount(place.RankingScore));
    BuffListLabel->setText(rankBuffText(GetTableRankingType(ranking), place.Ranking));
    // A row may have shown another place before, so its teleport is withdrawn first. Whoever wants
    // one must call OfferTeleport after this method, not before.
    OfferTeleport({});
}

void RankingInfoItem::OfferTeleport(Action<> go) {
    TeleportButton->setActive(bool(go));
    // go is tested before it is moved from; a hidden button keeps its former action but cannot be
    // clicked.
    if (go) onClick(TeleportButton, eUISoundCommon::Confirm, std::move(go));
}

static UiBox rankingList() {
    using namespace hint;
    constexpr uint32_t allText = 91520010, friendsText = 91520011, guildText = 91520012,
                       lastWeekText = 91520013, claimText = 91520014, emptyText = 91520015;
    const UiBox filters = row({checkBox("CheckBox_All", allText).width(110),
                               checkBox("CheckBox_Friend", friendsText).width(140),
                               checkBox("CheckBox_Guild", guildText).width(130), space(),
                               checkBox("CheckBox_PrevRanking", lastWeekText).width(170),
                               mainButton("RewardBtn", claimText).height(44)})
                              .height(46);
    // The empty text lies over the list, and Refresh shows it only when no place is left.
    const UiBox places = stack({well({paging<RankingInfoItem>("ScrollView", "Grid")}),
                                label("EmptyText", emptyText).centered().tint(theme::dim)});
    return row({column({list<RankingItem>("Categories", 1, Pivot::TopLeft, 8)}).width(theme::tabSize.x),
                column({filters, places.fill(), row({part("MyRankingInfoItem")}).pad(10, 0)}).fill()})
        .gap(theme::wideGap);
}

COMPONENT(RankingGroupList)
HINTS(RankingGroupList, rankingList())

void RankingGroupList::Init() {
    using enum eRankingSortType;
    list_ = UIPaging::Create<RankingInfoItem>(ScrollView, Grid);
    // The three boxes act as one choice: each writes its own value over whose, and Refresh then
    // moves the check mark.
    for (const auto& [box, whose] :
         {std::pair(CheckBox_All, All), std::pair(CheckBox_Friend, Friend), std::pair(CheckBox_Guild, Guild)})
        onClick(box, eUISoundCommon::CheckBox, bind(this, [this, whose] {
                    choice().whose = whose;
                    Refresh();
                }));
    onClick(CheckBox_PrevRanking, eUISoundCommon::CheckBox, bind(this, [this] {
                choice().isLastWeek = !choice().isLastWeek;
                Refresh();
            }));
    onClick(RewardBtn, eUISoundCommon::Confirm, bind<&RankingGroupList::OnClickReward>(this));
}

// choices_ has five slots and is indexed by the type, so type must have a value from 0 to 4.
void RankingGroupList::Show(eRankingType type) {
    // Must come first, because isCity() and choice() below both read type_.
    type_ = type;
    ranking_ = GetTableRankingType(type);
    const auto row = LowDataMgr::GetRankingInfoInfo(GetTID(type));
    // Stays 0 for growth or a missing table row, and then no rank from 1 up passes the test in
    // ShowRow.
    lastChased_ = row && isCity() ? row->ChaseTeleportRankingMax : 0;
    categories_ = categoriesOf(ranking_);
    category_ = 0;
    // Growth starts without filters at each Show, while a city keeps what was chosen for it
    // before.
    if (!isCity()) choice() = {};
    CheckBox_PrevRanking->setActive(isCity());
    RewardBtn->setActive(isCity());
    Refresh();
}

void RankingGroupList::Refresh() {
    RefreshCategories();
    RefreshReward();
    const auto [whose, isLastWeek] = choice();
    // The index is compared with the value of whose, so this order must be that of
    // eRankingSortType.
    const Ref<SceneObject> filters[] = {CheckBox_All, CheckBox_Friend, CheckBox_Guild};
    for (size_t i = 0; i < std::size(filters); ++i)
        filters[i]->child("CheckSprite")->setActive(i == size_t(whose));
    CheckBox_PrevRanking->child("CheckSprite")->setActive(isLastWeek);

    places_ = isCity() ? cityRanking(ranking_, isLastWeek) : growthRanking();
    // A ranking without categories leaves category_ at 0 with a size of 0; the test avoids reading
    // past the end and gives an empty list.
    const auto shown = category_ < categories_.size() ? placesIn(places_.all, categories_[category_], whose)
                                                      : std::vector<GrowthRankingInfo>();
    list_->ShowFromStart(shown, bind<&RankingGroupList::ShowRow>(this));
    EmptyText->setActive(shown.empty());
    // The own place ignores category and filter, so it shows even when the list above is empty.
    MyRankingInfoItem->InitRankingInfo(places_.mine, type_, true);
}

void RankingGroupList::RefreshCategories() {
    const auto buttons = Categories->Refresh<RankingItem>(categories_.size());
    for (size_t i = 0; i < buttons.size(); ++i)
        buttons[i]->InitRankingItem(categories_[i].CategoryName, i == category_,
                                    bind(this, [this, i] { OnClickRankingButton(i); }));
}

void RankingGroupList::OnClickRankingButton(size_t category) {
    // std::exchange stores the new category and returns the old one, so a click on the category
    // already shown does not reload the list or scroll it back.
    if (std::exchange(category_, category) != category) Refresh();
}

void RankingGroupList::ShowRow(RankingInfoItem& item, const GrowthRankingInfo& place) {
    // Fills the row first, which also withdraws an earlier teleport; the offer below would be lost
    // in the other order.
    item.InitRankingInfo(place, type_, false);
    // Only places of the current week can be travelled to, and not the player's own. With
    // lastChased_ 10 and an own rank of 4, the ranks 1 to 3 and 5 to 10 get the button.
    if (!choice().isLastWeek && place.Ranking <= lastChased_ && place.Ranking != places_.mine.Ranking)
        item.OfferTeleport([rank = place.Ranking, name = place.NickName, ranking = ranking_] {
            UILogic::offerChase(ranking, rank, name);
        });
}

void RankingGroupList::RefreshReward() {
    constexpr float faint = 0.4f;
    // A claimable rank of 0 means there is nothing to claim. The button then stays visible but
    // faint, and takes no touches.
    const bool canClaim = isCity() && claimableRank(ranking_) != 0;
    UILogic::SetAlpha(RewardBtn, canClaim ? 1 : faint);
    RewardBtn->get<TouchArea>()->setEnabled(canClaim);
}

void RankingGroupList::OnClickReward() {
    // The rank is asked for anew at the click. Whatever the reply says, the button is brought up
    // to date from claimableRank.
    UILogic::ServerCityRankReward(ranking_, claimableRank(ranking_),
                                  bind(this, [this](bool) { RefreshReward(); }));
}

}  // namespace halvard
