/*
 * Checks a player's name, birth date and phone number, has the login service start a certification
 * and sends the player to the messenger to confirm it. KakaoSign validates and sends the entries,
 * OpenMessenger opens the returned link, and onFocus notices the return and lets KakaoSignTry ask
 * for the result. The steps share transaction, which names the certification, and isCheck, which
 * is true while a return is awaited. A failure goes through Fail, which leaves the panel open for
 * another try.
 */
#include "client/ui/login/consent/UICertifyPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/rules/texts/NameRules.h"
#include "client/game/web/NetworkLogic.h"
#include "client/platform/GamePotHelper.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/login/UIAccountLoginPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/services/Device.h"
#include "engine/text/LowerCase.h"
#include "engine/ui/Controls.h"

namespace halvard {
namespace {

// Ids of texts
constexpr uint32_t certified = 10001921, certificationFailed = 10001922, noMessenger = 10001926,
                   notConfirmed = 10001927;

// The first thing that is wrong with the entries; empty if nothing is.
std::string faultOf(const KakaoSiginPrepareRequest& person) {
    using namespace UILogic;
    // A birth date must have exactly 8 characters, as this number is passed as both the lower and
    // the upper limit.
    constexpr uint32_t shortestName = 2, birthLength = 8;
    const auto blankIn = [](uint32_t entry) { return GetLocale(entry) + " - " + GetLocale(10001929); };
    // The order is the order of reporting: name, birth date, phone, and for each the coarse checks
    // before the fine one. A name of one character is reported as shorter than 2 before
    // StrNameCheck has a say.
    const std::pair<bool, std::string> rules[] = {
        {StrCheck_Empty(person.name), blankIn(10000752)},
        {person.name.empty(), GetLocale(10000210)},
        {!StrCheck_CharCnt(person.name, shortestName, UINT32_MAX), GetLocale(10001931, shortestName)},
        {!StrNameCheck(person.name), GetLocale(10001932)},
        {StrCheck_Empty(person.birthday), blankIn(10001919)},
        {!StrCheck_CharCnt(person.birthday, birthLength, birthLength), GetLocale(10001933, birthLength)},
        {!StrBirthDayCheck(person.birthday), GetLocale(10001934)},
        {StrCheck_Empty(person.phone), blankIn(10001917)},
        {person.phone.empty(), GetLocale(10001935)},
        {!StrPhoneNumCheck(person.phone), GetLocale(10001936)},
    };
    for (const auto& [isBroken, text] : rules)
        if (isBroken) return text;
    return {};
}

// Of a messenger or a web page. Without a scheme, or with that of files, it may open what lies on the device.
bool isLink(std::string_view address) {
    // In lower case, so that "FILE:" is recognised as well as "file:".
    const std::string text = lowerCase(address);
    // Finds the end of the scheme, which must be a colon. "https:" ends at 5 and passes, "/path"
    // stops at 0 on a slash and fails, and "1a:x" fails because a digit sorts before 'a'. Empty
    // text gives npos, which is tested before any character is read.
    const size_t end = text.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789+-.");
    return end != text.npos && text[end] == ':' && text[0] >= 'a' && !text.starts_with("file:");
}

}  // namespace

// ConfirmButton is given a Button because SetClause looks for one to make it usable or not.
SCREEN(UICertifyPanel, "Popup/Certify/UICertifyPanel")
HINTS(UICertifyPanel, popup(640, {header(title(91180027)), inputField("NameInput", 10001916),
                                  inputField("BirthInput", 10001918), inputField("PhoneInput", 10001920),
                                  checkBox("ClauseButton", 91180028, "ClauseCheck"),
                                  footer({button("CancelButton", texts::cancel),
                                          mainButton("ConfirmButton", 91180030).with<Button>()})}))

SCREEN(UICertifyClausePanel, "Popup/Certify/UICertifyClausePanel")
HINTS(UICertifyClausePanel,
      popup(680, {header(title(10001019)), paragraph("Clause", 91180029).lines(5), answer("ConfirmButton")},
            "objDim"))

void UICertifyPanel::Init() {
    onClick(CancelButton, eUISoundCommon::Close, bind<&UICertifyPanel::Cancel>(this));
    onClick(ConfirmButton, eUISoundCommon::Confirm, bind<&UICertifyPanel::KakaoSign>(this));
    onClick(ClauseButton, eUISoundCommon::Confirm,
            bind(this, [this] { SetClause(!ClauseCheck->activeSelf()); }));
    // A click on an entry empties it, so the player types it anew.
    for (const auto& entry : {NameInput, BirthInput, PhoneInput})
        onClick(entry->object(), [entry] { entry->setValue(""); });
}

void UICertifyPanel::LateInit() {
    UIBasePanel::LateInit();
    SetClause(false);
}

// The visible tick is itself the record of consent; there is no separate flag. Ticking also opens
// the clause to read, while unticking only disables the confirm button.
void UICertifyPanel::SetClause(bool isAgreed) {
    ClauseCheck->setActive(isAgreed);
    if (const auto button = ConfirmButton->get<Button>()) button->setUsable(isAgreed);
    if (isAgreed) UIMgr::Open<UICertifyClausePanel>();
}

// Giving up also signs the player out of the platform and drops its stored data before the panel
// closes.
void UICertifyPanel::Cancel() {
    GamePotHelper::Logout();
    UIAccountLoginPanel::isTrackingLoginCheck = false;
    UILogic::DeletePlatformAllInfo();
    Close();
}

void UICertifyPanel::KakaoSign() {
    // The values are given by position, phone first. As all three are texts, a swap would compile
    // without complaint.
    const KakaoSiginPrepareRequest person{PhoneInput->value(), NameInput->value(), BirthInput->value()};
    if (const std::string fault = faultOf(person); !fault.empty())
        return UIMgr::ShowToastErrorMessagePanel(fault);
    // Stays on through the visit to the messenger, until Fail or a successful KakaoSignTry turns
    // it off.
    UIMgr::ShowIndicatorPanel(true);
    const auto prepared = [this](std::optional<KakaoSiginPrepareResponse> response) {
        if (!response || response->error_code != 0 || !isLink(response->result.scheme))
            return Fail(certificationFailed);
        // Stored before the messenger opens, since KakaoSignTry sends it when the player returns.
        transaction = response->result.tx_id;
        OpenMessenger(response->result.scheme);
    };
    NetworkLogic::KakaoSign(person, bind(this, prepared));
}

void UICertifyPanel::OpenMessenger(const std::string& link) {
    constexpr float timeToOpen = 3;
    // The flag and the timer are set before the link is opened, so that a change of focus it
    // causes finds both in place. If none comes within 3 seconds, the messenger is taken to be
    // absent.
    isCheck = true;
    after(timeToOpen, "CheckSchemeOpen", [this] { Fail(noMessenger); });
    openAddress(link);
}

// On a desktop the game goes on behind the messenger, so losing the focus is the sign that it has opened.
void UICertifyPanel::onFocus(bool hasFocus) {
    cancel("CheckSchemeOpen");
    // Taking the flag back while reading it makes one visit ask once, even if both onPause and
    // onFocus report the return. Losing the focus leaves it set.
    if (hasFocus && std::exchange(isCheck, false)) KakaoSignTry();
}

void UICertifyPanel::KakaoSignTry() {
    // Runs when the player closes the success message, not when the answer arrives.
    const auto goOn = bind(this, [this] {
        Close();
        if (loginPanel) loginPanel->ReStartSavedLoginID();
    });
    NetworkLogic::KakaoTry(
        {UILogic::GetPlatformID(), transaction},
        bind(this, [this, goOn](std::optional<KakaoSiginTryResponse> response) {
            // The -1 stands for no answer at all; being nonzero, it also keeps the test below from
            // reading a result that is not there.
            const int32_t code = response ? response->error_code : -1;
            if (code != 0 || !response->result.sign_result)
                return Fail(code == LoginError::notCertified ? notConfirmed : certificationFailed);
            UIMgr::ShowIndicatorPanel(false);
            UIMgr::OpenPopup(GetLocale(certified), goOn);
        }));
}

void UICertifyPanel::Fail(uint32_t text) {
    // Without this, the next return of the focus would ask for the result of a failed attempt.
    isCheck = false;
    UIMgr::ShowIndicatorPanel(false);
    UIMgr::OpenPopup(GetLocale(text), [] {});
}

void UICertifyClausePanel::Init() {
    for (const auto& button : {ConfirmButton, objDim})
        onClick(button, eUISoundCommon::Confirm, bind<&UICertifyClausePanel::Close>(this));
}

}  // namespace halvard
