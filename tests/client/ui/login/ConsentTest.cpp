/*
 * Takes a player through the consent steps before play: the terms, the intro film and the
 * certification through a messenger. Results of the terms and the film are appended to one string,
 * so a callback that comes twice or in the wrong order shows up in the comparison. The
 * certification tests fill in the form, set the web service's answers beforehand and then read the
 * refusal or question that follows. Leaving for the messenger and coming back is played by telling
 * the panel that it lost and regained focus.
 */
#include "client/game/rules/settings/Settings.h"
#include "client/ui/login/StartChoices.h"
#include "client/ui/login/consent/UICertifyPanel.h"
#include "client/ui/login/consent/UITosPanel.h"
#include "engine/ui/Controls.h"
#include "tests/client/ui/login/SignInTest.h"

namespace halvard {
namespace {

struct Consent : SignInTest {
    // Returns nothing once the terms are accepted: the callback then gets its "yes" without a
    // panel.
    Ref<UITosPanel> askForTerms() {
        UILogic::OnCheckAndShowUITosPanel([this](bool isAccepted) { called += isAccepted ? "yes " : "no "; });
        frames(1);
        return findOne<UITosPanel>();
    }
    // The clause has a panel of its own, which is confirmed here so that the form alone decides
    // what happens next.
    Ref<UICertifyPanel> openCertification() {
        const auto panel = open<UICertifyPanel>({open<UIAccountLoginPanel>()});
        tap(panel->ClauseButton);
        tap(findOne<UICertifyClausePanel>()->ConfirmButton);
        return panel;
    }
    // The defaults make a valid entry; tests replace just the values they want to be wrong.
    void certify(const Ref<UICertifyPanel>& panel, const char* name = "Ann", const char* birth = "19991231",
                 const char* phone = "0101234567") {
        panel->NameInput->setValue(name);
        panel->BirthInput->setValue(birth);
        panel->PhoneInput->setValue(phone);
        tap(panel->ConfirmButton);
    }
};

TEST_F(Consent, TermsAreAskedUntilAccepted) {
    // Closing the panel counts as "no", and the terms are asked again next time.
    askForTerms()->Close();
    set(Setting::ConnectNotice4, 1);
    set(Setting::ConnectNotice5, 1);
    const auto panel = askForTerms();
    // CheckBox2 is left out, and confirming is refused until it is ticked. CheckBox4 keeps
    // ConnectNotice4 at 1, while ConnectNotice5, set to 1 before, falls to 0 because its box stays
    // empty.
    for (const auto& button : {panel->CheckBox1, panel->CheckBox4, panel->ConfirmButton}) tap(button);
    EXPECT_EQ(takeRefusal(), text(10001902));
    for (const auto& button : {panel->CheckBox2, panel->ConfirmButton}) tap(button);
    EXPECT_EQ(get(Setting::ConnectNotice4), 1);
    EXPECT_EQ(get(Setting::ConnectNotice5), 0);
    EXPECT_FALSE(askForTerms());
    EXPECT_EQ(called, "no yes yes ");
}

TEST_F(Consent, AgreeingToAllCannotBeUndoneMeanwhile) {
    const auto panel = askForTerms();
    tap(panel->AllConfirmButton);
    // This tap falls between the agreement and its callback. It must neither withdraw the consent
    // nor cause a second call, so exactly one "yes " is expected.
    tap(panel->CheckBox1);
    pass(0.5f);
    EXPECT_EQ(called, "yes ");
}

TEST_F(Consent, AMissingIntroFilmHoldsNobodyUp) {
    UILogic::OnShowIntroStageVideo([this] { called += "first "; });
    frames(3);
    // No frame follows this second call, so its callback has to come at once; the first is given
    // three frames.
    UILogic::OnShowIntroStageVideo([this] { called += "again"; });
    EXPECT_EQ(called, "first again");
}

TEST_F(Consent, WrongEntriesAreNotSent) {
    const auto panel = openCertification();
    // Fields are checked in the order name, birth, phone, and the first fault is told: "Ann B"
    // with an empty birth date hears only of the blank. 1999123 has seven digits; 39991231 has
    // eight but is refused as a date.
    const struct {
        const char *name, *birth, *phone, *told;
    } cases[] = {{"Ann B", "", "", "Name - Blanks are not allowed."},
                 {"가", "", "", "The name needs at least 2 letters."},
                 {"Ann1", "", "", "The name may only hold letters."},
                 {"Ann", "1999123", "", "The birth date needs 8 digits."},
                 {"Ann", "39991231", "", "There is no such date."},
                 {"Ann", "19991231", "x0101234567", "There is no such mobile number."}};
    for (const auto& test : cases) {
        certify(panel, test.name, test.birth, test.phone);
        EXPECT_EQ(takeRefusal(), test.told);
    }
    EXPECT_TRUE(calls.empty());
}

TEST_F(Consent, CertificationOpensNoFiles) {
    const auto panel = openCertification();
    // Each of these must end in the same question as a link that cannot be used. "FILE:" shows
    // that the case of the letters makes no difference, and "a/b:c" has its colon only after a
    // slash, so it names no scheme.
    for (const std::string link :
         {"file:///etc/passwd", "FILE:/etc/passwd", "/etc/passwd", "a/b:c", "--help", ":", ""}) {
        answers["/kakaosignprepare"] =
            says(R"({"error_code": 0, "result": {"tx_id": "t", "scheme": ")" + link + "\"}}");
        certify(panel);
        settle();
        EXPECT_EQ(takeQuestion(), text(10001922)) << link;
    }
}

TEST_F(Consent, CertificationGoesThroughTheMessenger) {
    expectLog("/kakaosigntry has failed");
    const auto panel = openCertification();
    remember("Aldric");
    answers["/kakaosignprepare"] =
        says(R"({"error_code": 0, "result": {"tx_id": "t", "scheme": "messenger://sign"}})");
    // The answer to /kakaosigntry is set first, because coming back into focus is what makes the
    // panel ask for the result. The five seconds stand for the time spent in the messenger.
    const auto visitMessenger = [&](WebAnswer result) {
        answers["/kakaosigntry"] = result;
        certify(panel);
        panel->onFocus(false);
        pass(5);
        panel->onFocus(true);
        settle();
    };
    // Here the panel never loses focus, which is taken to mean that no messenger opened.
    certify(panel);
    settle();
    EXPECT_EQ(takeQuestion(), text(10001926));  // it never opened
    // A failed result leaves the form open, so the same panel can go through the whole round
    // again.
    visitMessenger({.status = 400, .body = "code 800024"});
    EXPECT_EQ(takeQuestion(), text(10001927));
    visitMessenger(says(R"({"error_code": 0, "result": {"sign_result": true}})"));
    confirm();
    settle();
    EXPECT_FALSE(panel);
    EXPECT_TRUE(findOne<UILoginPanel>());
}

}  // namespace
}  // namespace halvard
