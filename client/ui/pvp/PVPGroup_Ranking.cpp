/*
 * Fills the ranking tab and the reward tab of the PVP panel. The ranking tab draws the list and
 * the player's own row from the stores, asks for fresh ranks and draws again through the same
 * Refresh. Own and foreign rows take their data from different records, but both end in SetData,
 * which holds the display rules. The reward tab needs no request: it lists bands of ranks with the
 * buffs they earn.
 */
#include "client/ui/pvp/PVPGroup_Ranking.h"

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/RankingLowData.h"
#include "client/game/rules/rankings/RankingCalls.h"
#include "client/game/rules/rankings/RankingLists.h"
#include "client/game/rules/stats/EffectTexts.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/PvpStore.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/pvp.h"
#include "client/ui/guild/GuildSign.h"
#include "client/ui/rankings/RankIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(PVPRankingItem, "Popup/PVP/PVPRankingItem")
HINTS(PVPRankingItem, absent({"Guild", "RankinGapScoreSprite", "RankGapScoreLabel"}),
      rankingRow({label("ScoreLabel").right().width(90), note("RecordWinCountLabel").right().width(90),
                  note("RecordAssistCountLabel").right().width(90),
                  note("RecordLoseCountLabel").right().width(90), blank().width(10),
                  note("BuffListLabel").width(330)}))

void PVPRankingItem::InitMyRank() {
    const auto totals = PvpStore::instance()->m_PvpInfo;
    auto place = myPlace();
    // The place from myPlace gets the PVP rank before it is shown, while the totals come from
    // PvpStore.
    place.Ranking = RankingStore::instance()->MyPvpRanking;
    SetData(place, {*totals->pvp_point, *totals->win_cnt, *totals->assist_cnt, *totals->death_cnt}, true);
}

void PVPRankingItem::InitRankerRanking(const Rec<PvpRankingInfo>& place) {
    SetData({.Ranking = place->Ranking, .NickName = place->NickName, .CharacterClassID = place->Cid},
            {int32_t(*place->PvpPoint), *place->WinCnt, *place->AssistCnt, *place->DeathCnt}, false);
}

// Gives the buff text that a rank earns. A rank without a reward row and a reward with an empty
// text both end in the "none" text, so the label is not left blank.
static std::string fighterBuffs(uint32_t rank) {
    const auto reward = LowDataMgr::GetRankingReward(UIPVPHelper::RankingType, rank);
    const std::string buffs =
        reward ? UIFormula::GetSkillContinuanceTextValueColor(
                     UIFormula::SkillContinuanceIDProcess(reward->SkillContinuanceID),
                     eSkillContinuanceTextType::Slash, eGetSkillContinuanceType::PVPRanking)
               : "";
    return buffs.empty() ? GetLocale(texts::none) : buffs;
}

void PVPRankingItem::SetData(const GrowthRankingInfo& place, const Totals& totals, bool isMine) {
    constexpr uint32_t lastRank = 9998, winsText = 10004622, assistsText = 10004623, lossesText = 10004624;
    // Only the player's own row can count as not having fought, and only with no wins, assists or
    // losses. One assist is enough to show a rank and points.
    const bool hasFought = !isMine || totals.wins || totals.assists || totals.losses;
    GrowthRankingInfo shown = place;
    // Rank 0 stands for no place here. Rank 9998 is still shown, while 9999 becomes 0, as does the
    // rank of a player who has not fought.
    if (!hasFought || place.Ranking > lastRank) shown.Ranking = 0;
    ShowPlace(shown, isMine);
    ScoreLabel->setText(hasFought ? UILogic::GetMoneyCountToString(totals.points) : "-");
    RecordWinCountLabel->setText(GetLocale(winsText, totals.wins));
    RecordAssistCountLabel->setText(GetLocale(assistsText, totals.assists));
    RecordLoseCountLabel->setText(GetLocale(lossesText, totals.losses));
    // Takes the rank as it was passed in, not the one that may have been set to 0 for display.
    BuffListLabel->setText(fighterBuffs(place.Ranking));
}

// The names in this layout match the fields of PVPGroup_Ranking, so a renamed field needs the same
// change here.
static UiBox fighterRanking() {
    using namespace hint;
    constexpr uint32_t helpText = 10004604, emptyText = 91520015;
    return column({note("RankingHelpLabel", helpText),
                   stack({well({paging<PVPRankingItem>("ScrollView", "Grid")}),
                          label("NoneContentsText", emptyText).centered().tint(theme::dim)})
                       .fill(),
                   row({part("MyRaningItem")}).pad(10, 0)});
}

COMPONENT(PVPGroup_Ranking)
HINTS(PVPGroup_Ranking, fighterRanking())

void PVPGroup_Ranking::onWake() {
    // Refresh uses list_ without a check, so it has to exist before Init runs.
    list_ = UIPaging::Create<PVPRankingItem>(ScrollView, Grid);
}

void PVPGroup_Ranking::Init() {
    // Draws what the stores already hold, so the tab has content while the request is under way.
    // The second Refresh follows when the request calls back.
    Refresh();
    UILogic::refreshPvpRanking(bind<&PVPGroup_Ranking::Refresh>(this));
}

void PVPGroup_Ranking::Refresh() {
    MyRaningItem->InitMyRank();
    const auto& places = RankingStore::instance()->PvpRankingInfos;
    list_->ShowFromStart(places, &PVPRankingItem::InitRankerRanking);
    // The hint depends on the list alone; the player's own row is shown either way.
    NoneContentsText->setActive(places.empty());
}

COMPONENT(PVPRankingRewardItem)
HINTS(PVPRankingRewardItem,
      row({stack({picture("RankingSprite", 44).mayBeEmpty(), label("RankingLabel").centered().outlined()})
               .size(130, 48),
           label("BuffLabel")})
          .pad(16, 6)
          .gap(12)
          .look(theme::raised))

void PVPRankingRewardItem::InitRankingReward(const UIPVPHelper::RankingBuffInfo& band) {
    // A band of one rank, such as 1 to 1, passes that rank to the sprite and reads "1". A band
    // from 4 to 10 passes 0 and reads "4~10".
    const bool isOneRank = band.RankMin == band.RankMax;
    UILogic::SetPvPRanker(isOneRank ? band.RankMin : 0, RankingSprite, false);
    RankingLabel->setText(isOneRank ? std::to_string(band.RankMin)
                                    : formatText("{0:N0}~{1:N0}", band.RankMin, band.RankMax));
    BuffLabel->setText(band.BuffText);
}

COMPONENT(PVPGroup_RankingReward)
HINTS(PVPGroup_RankingReward, well({scroll("View", {list<PVPRankingRewardItem>("Bands")})}))

void PVPGroup_RankingReward::Init() {
    Bands->Show(UIPVPHelper::GetPVPRankingBuffInfoList(), &PVPRankingRewardItem::InitRankingReward);
}

}  // namespace halvard
