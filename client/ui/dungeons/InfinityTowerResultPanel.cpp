/*
 * Shows how a game in the infinity tower went and lets the player go on, try again or return home.
 * One layout holds a won and a lost half on top of each other, and Opened switches one of them on
 * after looking up the floor just played and the one above. After a win the reward has to be taken
 * first: TakeReward asks the server, the reward popup opens on its reply, and the callback given
 * to that popup brings up the button for the next floor. Both ways into a floor pass through
 * Enter, and both home buttons through AskToReturnHome.
 */
#include "client/ui/dungeons/InfinityTowerResultPanel.h"

#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/requests/DungeonRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/dungeons/InfinityTower.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/net/protocol/stage.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/InfinityTowerHudPanel.h"
#include "client/ui/dungeons/InfinityTowerRankingPanel.h"
#include "client/ui/dungeons/InfinityTowerRewardPopup.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/ui/dungeons/TowerFloor.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"

namespace halvard {

constexpr uint32_t wonText = 91320051, lostText = 91320052, homeText = 91320053, nextText = 91320054,
                   againText = 91320055, rankText = 91320031, adviceText = 91320056;

static UiBox result() {
    using namespace hint;
    const auto price = [](uint32_t text, std::string_view cost) {
        return stack("Price", {row({note("Caption", text).noField().width(110), part(cost)})})
            .pad(10, 8)
            .look(theme::sunken);
    };
    // The arrow is a child of the label, so ShowRanking hides both by switching off the label's
    // object.
    const auto change = [](std::string_view name, std::string_view arrow, Color colour) {
        return label(name).right().tint(colour).holding(
            {icon("Arrow", arrow, 18).noField().at(Pivot::Right, 40)});
    };
    // The three labels share one spot: ShowRanking leaves exactly one of them on.
    const UiBox ranking = row({note("Caption", rankText).noField().width(110),
                               label("WinRankingLabel").tint(theme::gold).font(theme::largeFont),
                               stack({change("WinUpLabel", "ranking_up", theme::good),
                                      change("WinDownLabel", "ranking_down", theme::bad),
                                      label("WinNewLabel").right().tint(theme::gold)})
                                   .width(90)});
    // The reward and next-floor buttons overlap in the footer, as they are never offered together.
    const UiBox won = column("Win", {title("Won", wonText).noField(), divider(),
                                     heading("WinTitleLabel").centered(), note("WinTimeLabel").centered(),
                                     well({ranking}), price(nextText, "WinCostInfo").as("NextFloor"), space(),
                                     footer({button("WinReturnHomeButton", homeText),
                                             stack({mainButton("WinRewardGetButton", takeText),
                                                    mainButton("WinNextLevelStartButton", nextText)})})})
                          .as("WinObjs");
    const UiBox lost =
        column(
            "Lose",
            {title("Lost", lostText).noField().tint(theme::bad), divider(),
             heading("LoseTitleLabel").centered(), paragraph("Advice", adviceText).noField(),
             price(feeText, "LoseCostInfo"), space(),
             footer({button("LoseReturnHomeButton", homeText), mainButton("LoseReStartButton", againText)})})
            .as("LoseObjs");
    return stack({won, lost});
}

SCREEN(InfinityTowerResultPanel, "Popup/Dungeon/InfinityTowerResultPanel")
HINTS(InfinityTowerResultPanel, popup({640, 420}, {result().fill()}))

void InfinityTowerResultPanel::Init() {
    using enum eUISoundCommon;
    IsMutePrev = IsNotOpenSleepPanel = IsPartOfHud = true;
    for (const auto& button : {WinReturnHomeButton, LoseReturnHomeButton})
        onClick(button, Confirm, bind<&InfinityTowerResultPanel::AskToReturnHome>(this));
    onClick(WinRewardGetButton, Confirm, bind<&InfinityTowerResultPanel::TakeReward>(this));
    // next_ is dereferenced without a test because this button is only switched on when there is a
    // next floor.
    onClick(WinNextLevelStartButton, Confirm, bind(this, [this] {
                if (canPayFor(*next_) && hasLevelFor(*next_)) Enter(next_);
            }));
    onClick(LoseReStartButton, Confirm, bind(this, [this] {
                if (canPayFor(*floor_)) Enter(floor_);
            }));
}

void InfinityTowerResultPanel::Opened(const Arguments& asked) {
    constexpr float untilTheWayHome = 1.5f;
    // Set before the early returns; until it has run down, AskToReturnHome ignores taps.
    CloseTime = untilTheWayHome;
    if (!asked.result) return Close();
    floor_ = LowDataMgr::GetStageInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
    // With no row for that stage there is nothing to show, so the player is sent home without
    // being asked.
    if (!floor_) {
        Close();
        return MClient::ReturnHome({});
    }
    // After step 12 this looks up step 13; above the top floor it stays empty, which hides the
    // cost box and later the next button.
    next_ = towerFloor(floor_->StageFloorStep + 1);
    const bool isWon = asked.result->Success;
    for (const auto& part : WinObjs) part->setActive(isWon);
    for (const auto& part : LoseObjs) part->setActive(!isWon);
    // Restores the start state, since offerNext swaps these two buttons after the reward.
    WinRewardGetButton->setActive(true);
    WinNextLevelStartButton->setActive(false);
    WinTitleLabel->setText(GetLocale(floor_->Name));
    LoseTitleLabel->setText(GetLocale(floor_->Name));
    LoseCostInfo->SetCostInfo(*floor_);
    NextFloor->setActive(bool(next_));
    if (next_) WinCostInfo->SetCostInfo(*next_);
    ShowRanking(asked.result->AddInfinityRankingInfo);
}

// Fills the ranking line of the won half. A missing record, rank 0 or a rank beyond 500 counts as
// unranked and shows a dash. Otherwise the change decides the label: from place 12 to 9 the change
// is -3, so rise is 3 and the up label appears.
void InfinityTowerResultPanel::ShowRanking(const Rec<InfinityRankingInfo>& ranking) {
    constexpr uint32_t clearedAtText = 10005198, rankNumberText = 10005188, lastRank = 500, isNew = 1;
    const uint32_t rank = ranking ? *ranking->ranking : 0;
    const bool isRanked = rank >= 1 && rank <= lastRank;
    // The server tells how much the number has grown.
    const int64_t rise = isRanked ? -int64_t(*ranking->ranking_change_value) : 0;
    const bool isNewcomer = isRanked && ranking->status_type == isNew;
    // A change of more than 500 places is not shown as a move; the label then falls back to the
    // dash.
    const bool hasMoved = !isNewcomer && rise != 0 && std::abs(rise) <= lastRank;
    WinTimeLabel->setText(ranking ? clearDateText(clearedAtText, ranking->clear_dt) : "");
    WinRankingLabel->setText(isRanked ? GetLocale(rankNumberText, rank) : "-");
    WinUpLabel->object()->setActive(hasMoved && rise > 0);
    WinDownLabel->object()->setActive(hasMoved && rise < 0);
    for (const auto& label : {WinUpLabel, WinDownLabel}) label->setText(std::to_string(rise));
    WinNewLabel->object()->setActive(!hasMoved);
    WinNewLabel->setText(isNewcomer ? "NEW" : "-");
}

void InfinityTowerResultPanel::onFrame() {
    CloseTime -= Time::frame();
}

void InfinityTowerResultPanel::TakeReward() {
    // Without a record of this floor no request is sent, and the reward button stays for another
    // try.
    if (!towerRecord(floor_->StageFloorStep))
        return UIMgr::ShowToastErrorMessagePanel("Reward Info Data Error");
    // Handed to the reward popup to run when that closes. On the top floor next_ is empty, so both
    // buttons are gone and only the way home is left.
    const Action<> offerNext = bind(this, [this] {
        WinRewardGetButton->setActive(false);
        WinNextLevelStartButton->setActive(bool(next_));
    });
    MClient::GetInfinityTowerReward(floor_->StageFloorStep,
                                    UILogic::replyTo([stage = floor_->TID, offerNext] {
                                        UIMgr::Open<InfinityTowerRewardPopup>({stage, offerNext});
                                    }));
}

// Until the server agrees, the player can still choose otherwise.
void InfinityTowerResultPanel::Enter(Row<StageLowData::StageInfoInfo> floor) {
    if (!climbsAlone()) return;  // he may have joined a party since
    enterTowerFloor(*floor, [](bool success) {
        if (success) UIPanelCloser::Close<InfinityTowerHudPanel, InfinityTowerResultPanel>();
    });
}

void InfinityTowerResultPanel::AskToReturnHome() {
    constexpr uint32_t question = 10005218;
    // Swallows taps in the first 1.5 seconds, so one made as the panel appears does not open the
    // question.
    if (CloseTime > 0) return;
    // The panel closes with the reply to ReturnHome, not with the player's answer.
    const Action<> close = bind<&InfinityTowerResultPanel::Close>(this);
    askPlayer(GetLocale(question), [close] { MClient::ReturnHome(UILogic::replyTo(close)); });
}

}  // namespace halvard
