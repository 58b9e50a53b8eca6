/*
 * Runs one attendance board: the reward of the round, a strip of days, the final reward and the
 * button that fits the state. InitItem takes a board and RefreshItem reads its record, from which
 * state() and claimedDays() derive what is drawn. Claiming and buying go to the server and come
 * back through refreshAfter into RefreshItem; after a claim, the PresentClaim routine plays the
 * stamp before the board settles. The last day is not in the strip but in FinalRewardItem.
 */
#include "client/ui/events/attendance/AttendanceBaseGridItem.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/game/rules/events/AttendanceBoards.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/web/OutsidePages.h"
#include "client/net/protocol/events.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/events/attendance/AttendanceInfomationPanel.h"
#include "client/ui/events/attendance/AttendanceItem.h"
#include "client/ui/events/attendance/AttendancePanel.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/popups/BuyQuestions.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox attendanceBoard() {
    using namespace hint;
    constexpr uint32_t allDaysText = 91460001, detailsText = 91340008, claimText = 91460002,
                       buyText = 91460003, doneText = 91460004, howItWorksText = 10003303;
    constexpr float width = 594, stripWidth = 552, rewardScale = 1.6f;
    const UiBox top = row({heading("AttendanceTextLabel"), smallButton("DetailButton", detailsText),
                           smallButton("RewardInformationButton", allDaysText)});
    const UiBox rewards =
        row({part("RoundRewardItem").scaled(rewardScale), part("FinalRewardItem").scaled(rewardScale)})
            .gap(50)
            .centered();
    const UiBox strip =
        paging<AttendanceItem>("ScrollViewPanel", "DailyItemGrid").sideways().size(stripWidth, 120);
    const UiBox claim = mainButton("RewardGetButton", claimText).holding({badge("RedDotPaging")});
    const UiBox buy = row("BuyRewardButton", {row({part("UIMoneyIcon")}).pad(10, 4).look(theme::sunken),
                                              caption(buyText).centered()})
                          .pad(8, 6)
                          .look(theme::mainFace)
                          .touchable();
    const UiBox done = stack("CompleteButton", {caption(doneText).tint(theme::dim).centered()});
    return card({top, note("RemainLabel"), space(), rewards, space(),
                 note("InfomationLabel", howItWorksText).centered(), row({strip}).centered(),
                 stack({row({stack({claim.width(0), buy, done}).size(300, theme::buttonSize.y)}).centered(),
                        iconButton("ShopButton", "hud_shop").at(Pivot::Right, 9)})})
        .width(width);
}

SCREEN(AttendanceBaseGridItem, "Popup/Attendance/AttendanceBaseGridItem")
HINTS(AttendanceBaseGridItem, attendanceBoard())

void AttendanceBaseGridItem::onWake() {
    constexpr size_t visibleDays = 6;
    constexpr auto sound = eUISoundCommon::Confirm;
    onClick(RewardGetButton, sound, bind<&AttendanceBaseGridItem::Claim>(this));
    onClick(BuyRewardButton, sound, bind<&AttendanceBaseGridItem::AskToBuy>(this));
    onClick(ShopButton, sound, bind<&AttendanceBaseGridItem::EnterShopPanel>(this));
    onClick(RewardInformationButton, sound, bind<&AttendanceBaseGridItem::ShowAllDays>(this));
    onClick(DetailButton, sound, bind<&AttendanceBaseGridItem::ShowDetails>(this));
    onEvent<&AttendanceBaseGridItem::OnHour>(this, UpdateTimeEvent);
    // The cells number eight, two more than the visible days, however long the board is; ShowDay
    // fills a cell for the day it is given.
    strip_ = UIPaging::CreatePaging(ScrollViewPanel, DailyItemGrid, "AttendanceItem",
                                    {.CreateObjCnt = visibleDays + 2},
                                    bind<&AttendanceBaseGridItem::ShowDay>(this));
}

void AttendanceBaseGridItem::InitItem(Row<AttendanceLowData::AttendanceInfo> board) {
    // An id of 0 stands for no text, and the label is then emptied.
    const auto textOf = [](uint32_t id) { return id ? GetLocale(id) : ""; };
    board_ = board;
    days_ = LowDataMgr::GetAttendanceGroupList(board->AttendanceGroup);
    AttendanceTextLabel->setText(GetLocale(board->AttendanceName));
    RemainLabel->setText(textOf(board->ContentsDurationLocale));
    DetailButton->setActive(board->ProductInfo != 0);
    RedDotPaging->Init(ERedDotPoints::HUD_MENU_ATTENDANCE_TAB_BUTTON, board->TID);
    for (const auto& reward : {RoundRewardItem, FinalRewardItem}) reward->object()->setActive(!days_.empty());
    // Drops the days of the board before. RefreshItem leaves early for a board without days and
    // would not clear them.
    strip_->ResizeMaxCnt(0);
    RefreshItem(false);
}

// Gives None without a board or days, so an hour event can run the button settings even before
// InitItem.
UIAttendanceHelper::eAttendanceGetType AttendanceBaseGridItem::state() const {
    return board_ && !days_.empty() ? UIAttendanceHelper::GetAttendanceGetType(record_, *board_) : None;
}

uint32_t AttendanceBaseGridItem::claimedDays() const {
    return record_ ? uint32_t(record_->attendance_cnt) : 0;
}

void AttendanceBaseGridItem::RefreshItem(bool isShowingEffect) {
    // A running presentation would go on drawing over the new state, so it ends first.
    stop(presentation_);
    // Must precede the buttons and the days, since state() and claimedDays() read record_.
    record_ = UIAttendanceHelper::attendanceRecordOf(*board_);
    newDay_ = 0;
    AttendanceButtonSetting();
    // ShowDays takes the last element and size() - 1, so it must not be reached with no days.
    if (days_.empty()) return;
    RoundRewardItem->InitRoundRewardItem(*board_, state() == Received, isShowingEffect);
    RoundRewardItem->OnEnableNormalEffect(false);
    if (isShowingEffect) {
        presentation_ = start(PresentClaim());
        return;
    }
    ShowDays(false);
    const bool isDone = state() == Received || state() == Expiration;
    // With 5 days claimed, the strip goes to index 5, the next day, or to index 4, the latest one,
    // if the state is Received or Expiration. The test for 0 keeps the unsigned number from
    // wrapping.
    MoveToDay(claimedDays() - (isDone && claimedDays() > 0));
}

// The member UIMoneyIcon hides the type of the same name inside the class, so the alias reaches it
// through the namespace.
void AttendanceBaseGridItem::AttendanceButtonSetting() {
    using Money = halvard::UIMoneyIcon;
    RewardGetButton->setActive(state() == Active);
    BuyRewardButton->setActive(state() == Buy);
    ShopButton->setActive(state() == Buy &&
                          UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop));
    CompleteButton->setActive(state() == Received || state() == Expiration);
    if (state() == Buy)
        UIMoneyIcon->SetPrice(board_->CostItemID, board_->CostItemCount, Money::PivotType::Center,
                              Money::MoneyMark::Unit, false);
}

// The reset may have come.
void AttendanceBaseGridItem::OnHour() {
    // markedDays_ is what was last drawn, so more marks than claimed days means a reset record, as
    // from 28 to 0. A claim still being presented has fewer marks than days and is not cut short.
    if (markedDays_ > claimedDays()) return RefreshItem(false);  // a full board begins anew
    AttendanceButtonSetting();
    RoundRewardItem->ShowComplete(state() == Received);
}

// The days

void AttendanceBaseGridItem::ShowDay(size_t index, const Ref<SceneObject>& cell) {
    const auto item = cell->get<AttendanceItem>();
    item->InitNormalItem(days_[index], index < markedDays_, isStamping_);
    // newDay_ counts from 1 and 0 means none, so for a fifth day the cell at index 4 glows.
    item->OnEnableNormalEffect(index + 1 == newDay_);
}

void AttendanceBaseGridItem::ShowDays(bool isShowingEffect) {
    markedDays_ = claimedDays();
    // Set only while the strip redraws, so that cells filled later by scrolling do not play the
    // stamp again.
    isStamping_ = isShowingEffect;
    strip_->ResizeInPlace(days_.size() - 1);
    isStamping_ = false;
    FinalRewardItem->InitFinalItem(days_.back(), markedDays_ >= days_.size(), isShowingEffect);
    FinalRewardItem->OnEnableFinalEffect(false);
}

// The strip shows a little more than five days.
void AttendanceBaseGridItem::MoveToDay(uint32_t day) {
    constexpr float shownDays = 5.6f;
    // 28 days leave 27 - 5.6 = 21.4 cells out of view, so day 10 gives 10 / 21.4, about 0.47 of
    // the way. With 7 days only 0.4 is hidden, and the cap at 1 puts any day above 0 at the end.
    const float hidden = std::max(float(days_.size() - 1) - shownDays, 0.0f);
    ScrollViewPanel->setDragAmount(hidden > 0 ? std::min(float(day) / hidden, 1.0f) : 0, 0);
    for (size_t i = 0; i < days_.size(); ++i) strip_->onFrame();  // all its cells follow at once
}

Routine AttendanceBaseGridItem::PresentClaim() {
    co_await endOfFrame();
    RoundRewardItem->OnEnableNormalEffect(true);
    co_await seconds(1);
    SoundMgr::PlayTableSound("UI_GotWispher", eSoundLayer::All);
    const bool isFinal = claimedDays() >= days_.size();
    // The last day gets no glow here, as it has no cell in the strip.
    newDay_ = isFinal ? 0 : claimedDays();
    // Moving before ShowDays keeps the old marks until the new day is in view, where it is then
    // stamped.
    if (newDay_ > 0) MoveToDay(uint32_t(newDay_) - 1);
    ShowDays(true);
    FinalRewardItem->OnEnableFinalEffect(isFinal);
}

// What the player does

// The badges change even if the screen has closed meanwhile; the board may show another one by then.
Action<bool> AttendanceBaseGridItem::refreshAfter(uint32_t toast, bool isShowingEffect) {
    // Only this inner action uses the item; the outer one captures no this, so toast and badges do
    // not depend on it.
    const Action<> refresh = bind(this, [this, board = board_, isShowingEffect] {
        if (board_ == board && running()) RefreshItem(isShowingEffect);
    });
    return [toast, refresh](bool isDone) {
        if (!isDone) return;
        tellPlayer(toast);
        RedDotManager::UpdateEvent(ERedDotEvents::ATTENDANCE);
        refresh();
    };
}

void AttendanceBaseGridItem::Claim() {
    constexpr uint32_t receivedText = 10000173;
    const Action<bool> refresh = refreshAfter(receivedText, true);
    UIAttendanceHelper::ServerAccountAttendacne(board_->TID, [refresh](bool isDone) {
        if (isDone) SoundMgr::PlayTableSound("UI_GotWispher", eSoundLayer::All);
        refresh(isDone);
    });
}

void AttendanceBaseGridItem::AskToBuy() {
    constexpr uint32_t question = 10000150, boughtText = 10000520;
    // The id is taken now because the board may change while the question is open. The request
    // goes out only if the dialog answers true.
    const Action<bool> buy = [tid = board_->TID, refresh = refreshAfter(boughtText, false)](bool canPay) {
        if (canPay) UIAttendanceHelper::ServerAccountAttendacneBuy(tid, refresh);
    };
    UIMgr::Open<BuyPopupPanel2>(
        {GetLocale(question), board_->CostItemID, uint64_t(board_->CostItemCount), buy});
}

void AttendanceBaseGridItem::EnterShopPanel() {
    UIPanelCloser::Close<AttendancePanel>();
    UIMgr::Open<UIShopPanel>();
}

void AttendanceBaseGridItem::ShowAllDays() {
    UIMgr::Open<AttendanceInfomationPanel>({days_, record_});
}

void AttendanceBaseGridItem::ShowDetails() {
    UILogic::ShowOpenURL(board_->ProductInfo, {});
}

}  // namespace halvard
