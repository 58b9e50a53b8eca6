/*
 * Claims days on attendance boards, buys boards and checks the buttons, the marks on the days and
 * the badges in the menu. Most tests prepare the account with practice::openBoard first; begin
 * then logs in, rebuilds the badges, opens the panel at a tab and keeps its first board for the
 * test. That order matters, since the login brings over what the server holds. A claim marks its
 * day after a short presentation, so tests pass some time before they look.
 */
#include "client/base/EventListner.h"
#include "client/data/EventLookups.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/net/protocol/events.h"
#include "client/services/RedDotManager.h"
#include "client/ui/events/attendance/AttendanceBaseGridItem.h"
#include "client/ui/events/attendance/AttendanceInfomationPanel.h"
#include "client/ui/events/attendance/AttendanceItem.h"
#include "client/ui/events/attendance/AttendancePanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/popups/BuyQuestions.h"
#include "practice/server/features/Attendance.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

using enum ERedDotPoints;

struct Attendance : PlayTest {
    static constexpr uint32_t month = 1000, blessing = 4000;
    static constexpr uint32_t gold = 101010001, moonstone = 903400010;
    static constexpr double day = 24 * 3600;

    // Badges are kept behind static calls and would otherwise carry over into the next test.
    ~Attendance() override { RedDotManager::Clear(); }

    void begin(int32_t tab = 0) {
        logIn();
        RedDotManager::Clear();
        RedDotManager::Init();
        panel = open<AttendancePanel>();
        panel->ToggleTabs->OnEventClick(tab);
        frames(2);
        board = panel->Boards.front();
    }
    static bool isShown(const Ref<SceneObject>& part) { return part->activeInHierarchy(); }
    // Days count from 1 and cells from 0. A day without a cell counts as unmarked, so a board with
    // no days can be asked too.
    bool isMarked(size_t number) const {
        const auto cell = board->ScrollViewPanel->object()->get<UIPaging>()->GetObject(number - 1);
        return cell && isShown(cell->get<AttendanceItem>()->GetRewardCompleteObj);
    }
    void buy() {
        tap(board->BuyRewardButton);
        tap(findOne<BuyPopupPanel2>()->ConfirmButton);
        frames(4);
    }

    Ref<AttendancePanel> panel;
    Ref<AttendanceBaseGridItem> board;
};

TEST_F(Attendance, ClaimedDayIsMarkedAndItsBadgesGo) {
    // Eleven days are claimed and a day has passed since, so the twelfth is due now.
    practice::openBoard(me, month, 11, day);
    begin();
    EXPECT_TRUE(RedDotManager::IsShowRedDot(HUD_MENU_ATTENDANCE, 0));
    EXPECT_TRUE(isMarked(11));
    EXPECT_FALSE(isMarked(12));
    tap(board->RewardGetButton);
    EXPECT_EQ(toast(), "Done");
    EXPECT_EQ(me.count(gold), 4500u) << "of the day and of the claim";
    EXPECT_FALSE(RedDotManager::IsShowRedDot(HUD_MENU_ATTENDANCE, 0));
    EXPECT_TRUE(isShown(board->CompleteButton));
    pass(2.2f);
    EXPECT_TRUE(isMarked(12));
}

TEST_F(Attendance, BadgesGoAlsoIfTheScreenHasClosed) {
    practice::openBoard(me, month, 11, day);
    begin();
    // The answer comes after the panel has closed, so the badge must go out without help from the
    // screen.
    delay<ReqAccountAttendacne>(0.5);
    tap(board->RewardGetButton);
    panel->Close();
    pass(1);
    EXPECT_FALSE(RedDotManager::IsShowRedDot(HUD_MENU_ATTENDANCE, 0));
}

TEST_F(Attendance, AnotherTabEndsThePresentationOfAClaim) {
    practice::openBoard(me, month, 27, day);
    practice::openBoard(me, blessing, 3, day);
    begin();
    tap(board->RewardGetButton);
    // The same board object now shows another tab's days, 3 of them claimed. A presentation left
    // running would mark or light up something on the wrong board.
    panel->ToggleTabs->OnEventClick(2);
    pass(2);
    EXPECT_TRUE(isMarked(3));
    EXPECT_FALSE(isMarked(4));
    EXPECT_FALSE(board->FinalRewardItem->FinalEffect->activeSelf());
}

TEST_F(Attendance, BoughtBoardIsNotOfferedAgain) {
    give(moonstone, 500);
    practice::openBoard(me, blessing)->attendance_reg_dt = "1970-01-01 09:00:01";
    begin(2);
    buy();
    // The board costs 200 of the 500 stones. Once bought it can be claimed from at once, so its
    // tab has a badge.
    EXPECT_EQ(me.count(moonstone), 300u);
    EXPECT_TRUE(isShown(board->RewardGetButton));
    EXPECT_TRUE(RedDotManager::IsShowRedDot(HUD_MENU_ATTENDANCE_TAB, 2));
    tap(board->RewardGetButton);
    EXPECT_EQ(me.saved.listRuneInfo.size(), 1u) << "what each claim brings";
}

TEST_F(Attendance, ABoardLeadsToTheShopOnlyWhileThatIsOpen) {
    practice::openBoard(me, blessing)->attendance_reg_dt = "1970-01-01 09:00:01";
    begin(2);
    EXPECT_TRUE(isShown(board->ShopButton));
    UIContentsDefineSetting::AddServerContentsOpenFlag(0);
    // The event makes the open board look at the flags again, so the buttons change without
    // reopening the panel.
    fire(UpdateTimeEvent, 0);
    EXPECT_FALSE(isShown(board->ShopButton));
    EXPECT_TRUE(isShown(board->BuyRewardButton));
}

TEST_F(Attendance, RefusedRequestsChangeNothing) {
    // Enough stones are given, so that a lack of them can't be what stops the purchase.
    give(moonstone, 500);
    practice::openBoard(me, month, 11, day);
    begin();
    refuse<ReqAccountAttendacne>();
    tap(board->RewardGetButton);
    EXPECT_TRUE(isShown(board->RewardGetButton));
    board = panel->Boards.back();
    refuse<ReqAccountAttendacneBuy>();
    buy();
    EXPECT_TRUE(isShown(board->BuyRewardButton));
}

TEST_F(Attendance, BoardWithoutDaysShowsNothingOfTheOneBefore) {
    practice::openBoard(me, month, 11, day);
    begin();
    // A copy is changed, so the shared table row stays whole. The board has just shown the monthly
    // days and must drop their button, final reward and marks.
    AttendanceLowData::AttendanceInfo empty = *LowDataMgr::GetAttendanceInfo(month);
    empty.AttendanceGroup = 0;
    board->InitItem(&empty);
    frames(2);
    EXPECT_FALSE(isShown(board->RewardGetButton));
    EXPECT_FALSE(isShown(board->FinalRewardItem->object()));
    EXPECT_FALSE(isMarked(1));
}

TEST_F(Attendance, ListsAllDays) {
    practice::openBoard(me, month, 3, day);
    begin();
    tap(board->RewardInformationButton);
    const auto list = findOne<AttendanceInfomationPanel>();
    const auto cells = list->ScrollViewPanel->object()->get<UIPaging>()->GetAllObject<AttendanceItem>();
    // This hides the fixture's isMarked, which looks at the cells of the board and not at those of
    // this list.
    const auto isMarked = [](const auto& cell) { return cell->GetRewardCompleteObj->activeInHierarchy(); };
    const auto glows = [](const auto& cell) { return cell->AuraFinalCompensationEffect->activeSelf(); };
    EXPECT_EQ(std::ranges::count_if(cells, isMarked), 3);
    EXPECT_EQ(std::ranges::count_if(cells, glows), 1) << "the last day";
    EXPECT_TRUE(shows(list, "Last day"));
}

TEST_F(Attendance, RuneOfABoardOpensItsOwnDetails) {
    begin(2);
    EXPECT_EQ(board->RoundRewardItem->ItemIcon->ItemTableType, 3);
}

}  // namespace
}  // namespace halvard
