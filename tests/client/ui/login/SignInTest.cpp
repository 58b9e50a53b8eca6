/*
 * Plays the account panel and the login panel behind it against the practice server, from the
 * first tap of a guest to the season banner. A test may put an answer under a path in answers,
 * which then replaces the server's own, and calls keeps the queries of each path, so that retries
 * can be counted. signIn() remembers a guest, opens the panel and settles. settle() also moves the
 * clock on by 30 seconds, so a test that depends on the time sets it again before each case.
 */
#include "tests/client/ui/login/SignInTest.h"

#include "client/base/EventListner.h"
#include "client/data/tables/SeasonLowData.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/net/protocol/account.h"
#include "client/platform/GamePotHelper.h"
#include "client/ui/start/UILoginLocalPanel.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/popups/ServerPopupPanel.h"
#include "engine/ui/Controls.h"
#include "tests/client/data/TestRows.h"

namespace halvard {

TEST_F(SignInTest, GuestTypesAnIdAndNeedsNoTouchTheNextTime) {
    const auto panel = open<UIAccountLoginPanel>();
    tap(panel->GuestLoginButton);
    tap(panel->AccountIDConfirmButton);
    EXPECT_EQ(takeRefusal(), "Account ID is Empty!");
    tap(panel->GuestLoginButton);
    type(panel->IDInput->object(), "Aldric");
    tap(panel->AccountIDConfirmButton);
    settle();
    // The reference turns false once its panel has closed, which here means that the sign-in went
    // through.
    EXPECT_FALSE(panel);
    EXPECT_EQ(*NetData::instance()->AccountUnitInfos.at(0)->ullCuid, me.cuid());
    EXPECT_EQ(findOne<UILoginPanel>()->ServerNameLabel->text(), "Practice - Practice 1");

    findOne<UILoginPanel>()->Close();
    // Nothing is tapped this time: the id remembered from the first sign-in has to be enough, and
    // the second call to the path shows that it was used.
    open<UIAccountLoginPanel>();
    settle();
    EXPECT_TRUE(findOne<UILoginPanel>());
    EXPECT_EQ(calls["/loginguest"].size(), 2);
}

TEST_F(SignInTest, PublishersAccountSignsInAgainAndOut) {
    tap(open<UIAccountLoginPanel>()->FacebookLoginButton);
    settle();
    findOne<UILoginPanel>()->Close();
    open<UIAccountLoginPanel>();
    settle();
    EXPECT_EQ(calls["/loginwallet"].size(), 2);

    // The failure is raised by hand, as if the player had left the publisher's dialog. It must
    // only end in a toast, since the login panel is still needed for the logout below.
    fire(GamepotLoginFailCallBack, {eGamepotLoginFailedType::LoginExit, ""});
    frames(1);
    EXPECT_EQ(takeRefusal(), text(19000240) + "(Cancel)");

    tap(findOne<UILoginPanel>()->LogoutButton);
    EXPECT_FALSE(findOne<UILoginPanel>());
    EXPECT_TRUE(findOne<UILoginLocalPanel>());
    EXPECT_EQ(UILogic::GetPlatformID(), "");
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(SignInTest, OnlyAMissingAnswerIsTriedAgain) {
    expectLog("/loginguest has failed");
    const std::string silence = "No Response Account Login Server!";
    // An answer that can't be read counts as none: a lost connection, a 503, broken JSON, a
    // missing error_code or a number given as text are each tried five times. A readable error
    // code is final after one call, whatever its result holds.
    const struct {
        WebAnswer answer;
        size_t tries;
        bool isRemembered;
        std::string told;
    } cases[] = {{gone, 5, true, silence},
                 {{.status = 503}, 5, true, silence},
                 {says("<html>"), 5, true, silence},
                 {says("{}"), 5, true, silence},
                 {says(R"({"error_code": 0, "result": {"account_gsn": "one"}})"), 5, true, silence},
                 {says(R"({"result": {"account_gsn": 1}})"), 5, true, silence},
                 {says(R"({"error_code": 100101})"), 1, false, text(19000006)},
                 {says(R"({"error_code": 7, "result": null})"), 1, true, text(19000488) + "(7)"},
                 {says(R"({"error_code": 200001})"), 1, true, text(19000249)},
                 {says(R"({"error_code": 200003})"), 1, true, text(19000249)}};
    for (const auto& test : cases) {
        SCOPED_TRACE(test.answer.body);
        // The counts must begin at nothing for each case, or the tries of the one before would be
        // added.
        calls.clear();
        answers["/loginguest"] = test.answer;
        EXPECT_FALSE(signIn());
        EXPECT_EQ(calls["/loginguest"].size(), test.tries);
        // Of these answers only code 100101 makes the client forget the guest. After the others
        // the id is still there for another attempt.
        EXPECT_EQ(UILogic::GetPlatformID() == "Aldric", test.isRemembered);
        // The message may come as a toast or as a question. Joining both texts finds it in either
        // place, fails if both appear, and clears the screen for the next case.
        EXPECT_EQ(takeRefusal() + takeQuestion(), test.told);
    }
    // Without a prepared answer the practice server speaks for itself again, and the failures
    // before must not keep its guest out.
    answers.clear();
    EXPECT_TRUE(signIn());
}

TEST_F(SignInTest, BlockTellsHowLongItLasts) {
    // Counted from midnight of January 1, the first end is 2 days, 3 hours, 4 minutes and 5
    // seconds away. The start of 1970 and an unreadable date give no time left, so only the text
    // of the block is shown.
    const std::pair<std::string, std::string> cases[] = {
        {"2030-01-03T03:04:05.000Z", "This account is blocked.\nTime left: 2d 3h 4m 5s"},
        {"1970-01-01T00:00:00.000Z", text(91180001)},
        {"soon", text(91180001)}};
    for (const auto& [end, told] : cases) {
        setUtcNow(DateTime(2030, 1, 1));
        // The popup of the last case would otherwise still be there to be found in place of the
        // new one.
        UIPanelCloser::Close<ServerPopupPanel>();
        answers["/loginguest"] = says(
            R"({"error_code": 9, "result": {"block_id": 1, "locale_id": 91180001, "block_expire_dt": ")" +
            end + "\"}}");
        signIn();
        EXPECT_EQ(findOne<ServerPopupPanel>()->InfoLabel->text(), told);
    }
    // One call for each of the three cases: a block is an answer and is not tried again.
    EXPECT_EQ(calls["/loginguest"].size(), 3);
    tap(findOne<ServerPopupPanel>()->ConfirmButton);
    EXPECT_TRUE(engine.quitting());
}

TEST_F(SignInTest, IdsKeepAllTheirBits) {
    // Both ids are larger than 4294967295, the most that 32 bits hold, so a narrower type anywhere
    // on their way would change them.
    answers["/loginguest"] =
        says(R"({"error_code": 0, "result": {"platform_id": "p", "account_gsn": 5000000000,
        "account_unit_list": [{"unit_gsn": 6000000000}], "server_list": [{"channel_id": 1, "warning": true}]}})");
    signIn();
    EXPECT_EQ(*NetData::instance()->AccountUnitInfos.at(0)->ullCuid, 6000000000);
    EXPECT_EQ(calls["/serverlist"].at(0).body, R"({"account_gsn":5000000000,"certification_key":""})");
    // The service has refused that key: the list of the sign-in stays.
    EXPECT_TRUE(*NetData::instance()->sServerInfoList.at(0)->bIsWarning);
}

// The texts that come with the client are known by the same ids as those of the tables.
TEST_F(SignInTest, GameKeepsItsNameOnceTheTablesAreLoaded) {
    EXPECT_TRUE(shows(open<UILoginPanel>(), "HALVARD"));
}

TEST_F(SignInTest, BannerCountsDownToTheEndOfTheSeason) {
    // The season ends on February 1 at 6:00, and the banner appears from 50 hours before. 51 hours
    // are too early; 50 hours are two days and two hours, shown as 2d; at 24 the text already
    // counts in hours.
    const TestRows seasons(SeasonLowData::SeasonInfoList, R"([{"TID_ui": 1, "StartDate_j": [2030, 1, 1],
        "EndDate_j": [2030, 2, 1], "EndTime_ui": 6, "EndTimeOutputDHour_ui": 50}])");
    const std::pair<double, const char*> cases[] = {{51, ""},
                                                    {50, "2d left"},
                                                    {24, "24h left"},
                                                    {0.5, "Less than an hour left"},
                                                    {0, "The season has ended"}};
    for (const auto& [hoursLeft, told] : cases) {
        setUtcNow(DateTime(2030, 1, 1));
        NetData::instance()->SetServerTime(DateTime(2030, 2, 1, 6) - TimeSpan::fromSeconds(hoursLeft * 3600));
        const auto panel = open<UILoginPanel>();
        // An empty text stands for a banner that is hidden altogether.
        EXPECT_TRUE(*told ? shows(panel, told) : !panel->SeasonObj->activeSelf()) << hoursLeft;
        panel->Close();
    }
}

TEST_F(SignInTest, CoolTimeOutlastsNeitherItsPeriodNorAChangeOfTheClock) {
    // The order matters, as a press that counts starts a new period of two seconds. The one at 1.5
    // is refused and the one at 2 counts. At -7200 the clock has gone back two hours, which must
    // not block the button until it catches up; -7199 is one second into the period begun there.
    const std::pair<double, bool> presses[] = {
        {0, true}, {1.5, false}, {2, true}, {-7200, true}, {-7199, false}};
    for (const auto& [second, counts] : presses) {
        setUtcNow(DateTime(2030, 1, 1) + TimeSpan::fromSeconds(second));
        EXPECT_EQ(UILogic::GetRefreshTime(2, "Button").isFlag, counts) << second;
    }
}

}  // namespace halvard
