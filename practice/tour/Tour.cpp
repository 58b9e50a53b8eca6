/*
 * Leads the client from an empty data folder through download, sign-in and character creation, and
 * then from stop to stop through the game. onWake starts Play, which awaits the stops one after
 * another, so each must leave the client where the next one can begin. They are built from a few
 * steps: Until asks a condition once a frame, WaitFor and See look for text on the screen, and Tap
 * waits for a quiet client before it clicks. A wait that lasts too long throws, which ends Play
 * before success is noted. Meanwhile the log listener counts faults.
 */
#include "practice/tour/Tour.h"

#include <chrono>
#include <cstdio>
#include <filesystem>

#include "client/data/ConfigLookups.h"
#include "client/services/Waiting.h"
#include "client/ui/login/UIAccountLoginPanel.h"
#include "client/ui/login/characters/NicknameInputPanel.h"
#include "client/ui/login/characters/UIPopupCharacterCreate.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Theme.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "engine/content/BundleCache.h"
#include "engine/platform/Folders.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Finger.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/VideoPlayer.h"

namespace halvard {
namespace {

using Clock = std::chrono::steady_clock;  // the game's own runs faster on a tour
// Each call of Until gets this time anew; it is no limit for the whole tour.
constexpr std::chrono::seconds patience(60);

// Nothing is downloaded yet, and no region is chosen.
bool isNewDevice() {
    return bundleCache().empty() && UILogic::GetLastRegionType() == 0;
}

bool isIdle() {
    return !UIMgr::IsShowIndicator() && !UIMgr::IsShowLoading();
}

// Judged by size alone: a smaller window in front does not hide the labels behind it.
bool isCover(const Widget& widget) {
    return widget.width() >= 1280 && widget.height() >= 720;
}

// The labels with this text that nothing lies over.
std::vector<const Label*> labels(std::string_view text) {
    std::vector<const Label*> found;
    // The order matters: what comes later lies in front. A cover therefore drops the labels found
    // so far, and those after it are kept.
    for (const Shown& entry : shown(*UIMgr::Root())) {
        // Stands before the test for covers, so that one which has mostly faded out hides nothing.
        if (entry.alpha < 0.5f) continue;
        auto* label = dynamic_cast<const Label*>(entry.widget);
        // A part of the text is enough, so "MB" also finds a label that reads "120 MB".
        if (label && label->visibleText().find(text) != text.npos) found.push_back(label);
        if (!label && isCover(*entry.widget)) found.clear();
    }
    return found;
}

// Climbs from the widget through its parents to the nearest object that takes clicks; null if
// there is none.
Ref<SceneObject> buttonAround(const Widget& widget) {
    for (Ref<SceneObject> object = widget.object(); object; object = object->parent())
        if (takesClicks(*object)) return object;
    return nullptr;
}

Ref<SceneObject> buttonWith(std::string_view text) {
    // Labels outside of buttons are passed over, so a heading with the same word does not get in
    // the way.
    for (const Label* label : labels(text))
        if (const auto button = buttonAround(*label)) return button;
    return nullptr;
}

// The cross of the screen in front.
Ref<SceneObject> closeButton() {
    Ref<SceneObject> last;
    for (const Shown& entry : shown(*UIMgr::Root())) {
        const auto sprite = dynamic_cast<const Sprite*>(entry.widget);
        if (!sprite || sprite->spriteName != theme::cross) continue;
        const auto button = buttonAround(*sprite);
        // No return here: a later cross lies further in front and replaces the earlier one.
        if (button && button->name().find("Close") != std::string::npos) last = button;
    }
    return last;
}

}  // namespace

COMPONENT(Tour)

Routine Tour::Play() {
    // On a used folder the first steps would wait in vain for the download and the choice of a
    // region.
    if (!isNewDevice())
        throw std::runtime_error("The tour plays a new player and needs a fresh data folder, but " +
                                 dataFolder() + " is that of an earlier run.");
    co_await See("new content", "MB");
    click(buttonWith("Confirm"));
    co_await See("download", "Downloading content");
    co_await PlayWhileItLoads();
    co_await See("loading game data", "Loading game data");
    co_await See("regions", "Choose a region");
    click(buttonWith("Select"));
    inRealTime_ = true;
    co_await SignIn();
    co_await CreateCharacter();

    co_await Arrive("Village");
    co_await MeetTheElder();
    co_await LookIntoTheBag();
    co_await EnchantTheSword();
    co_await UnpackTheGifts();
    co_await AwakenAPiece();
    co_await EnchantARune();
    co_await SalvageOldGear();
    co_await CraftPotions();
    co_await FillACollection();
    co_await SetAJewel();
    co_await ComposeCards();
    co_await LookAtTheEvents();
    co_await TakeTheAttendance();
    co_await StoreSomething();
    co_await LookAtTheCharacter();
    co_await LookAtTheSkills();
    // The party made here lasts until ClimbTheTower leaves it, so that stop has to come later.
    co_await InviteMira();
    co_await WriteToMira();
    co_await TakeTheMail();
    co_await BuyFromAMerchant();
    co_await BuyPotions();
    co_await BuyOnTheMarket();
    co_await FoundAGuild();
    co_await SeeTheRelics();
    co_await LookAtTheSettings();
    co_await ReadTheMemoirs();

    co_await FollowTheWolves();
    co_await Hunt();
    co_await LookAtTheMap();
    co_await SleepAWhile();
    co_await TravelToTheCave();
    co_await Die();
    co_await BuyBackTheLoss();
    co_await LoseTheConnection();

    co_await EnterADungeon();
    co_await DefeatABoss();
    co_await TrainABullet();
    co_await ClimbTheTower();
    co_await LookAtTheRankings();
    co_await OpenTheDragonsBox();
    co_await VisitTheArena();
    co_await VisitThePrison();
}

Routine Tour::PlayWhileItLoads() {
    constexpr float untilCardsOpen = 2.5f;
    co_await Tap("Summon");
    co_await seconds(untilCardsOpen);
    co_await Picture("mini game");
    co_await Tap("Start the game");
}

Routine Tour::SignIn() {
    co_await See("sign-in", "Play as a guest");
    co_await Tap("Play as a guest");
    // findOne looks just once and the panel is used right away, so it must have opened by now.
    co_await Ready();
    const auto account = findOne<UIAccountLoginPanel>();
    halvard::type(account->IDInput->object(), "tour");
    co_await Tap(account->AccountIDConfirmButton);

    co_await See("login", "Practice 1");
    co_await Tap("Practice 1");
    co_await WaitFor("Last played on");
    co_await Tap("Practice 1");
    co_await See("servers", "Recommended");
    co_await Tap("Connect");
}

Routine Tour::CreateCharacter() {
    co_await See("characters", "Who will set out from here?");
    co_await Tap("Create a character");
    co_await WatchTheFilm();
    co_await See("new character", "Breaker of lines");
    co_await Tap("Next");
    co_await seconds(2);  // the camera flies to the face
    co_await See("looks", "Choose your look");
    co_await Tap("Create");
    co_await Ready();
    const auto name = findOne<NicknameInputPanel>();
    halvard::type(name->NickNameInputField->object(), "Aldric");
    co_await Tap(name->ConfirmButton);
}

// That of the warriors.
Routine Tour::WatchTheFilm() {
    co_await Until([] { return std::filesystem::exists(dataFolder() + "/Intro_Lykan.mp4"); },
                   "The film is not downloaded");
    co_await Tap("Warrior");
    // The beginning has to be seen first. Before it the film is not playing either, and the wait
    // for its end would be over at once.
    auto isPlaying = [] { return findOne<UIPopupCharacterCreate>()->IntroVideoPlayer->isPlaying(); };
    co_await Until(isPlaying, "The film does not begin");
    co_await seconds(1);
    co_await Picture("film");
    co_await Until([] { return !findOne<UIPopupCharacterCreate>()->IntroVideoPlayer->isPlaying(); },
                   "The film does not end");
    co_await seconds(0.5f);
}

void Tour::onWake() {
    // The tour passes through several scenes and would otherwise go with the first.
    object()->surviveSceneLoads();
    // The listener holds its own share of the counter, not the tour, so a late message from
    // another thread still finds it. The one before is kept for onDestroy to put back.
    listenerBefore_ = setLogListener([faults = faults_](LogLevel level, std::string_view text) {
        const bool isFault = level != LogLevel::Message;
        *faults += isFault;
        // The text is a view that need not end in a zero, hence the explicit length.
        std::fprintf(isFault ? stderr : stdout, "%s%.*s\n", isFault ? "FAULT: " : "", int(text.size()),
                     text.data());
    });
    // The tour is a parameter and not a capture: parameters live on in the routine, while captures
    // would go with this temporary lambda at the first pause.
    way_ = start([](Tour& tour) -> Routine {
        co_await tour.Play();
        tour.succeeded_ = true;
    }(*this));
}

Routine Tour::Until(std::function<bool()> condition, std::string failure) {
    const auto latest = Clock::now() + patience;
    // A condition that already holds costs no frame, and it is asked before the clock is.
    while (!condition()) {
        if (Clock::now() > latest) {
            // Before the throw, while the screen still shows what went wrong.
            takePicture("failure");
            throw std::runtime_error(failure + ":\n" + dump(*UIMgr::Root()->object()));
        }
        co_await nextFrame();
    }
}

// Not a routine itself, so its parameter is gone once it returns; the lambda needs a copy of the
// text.
Routine Tour::WaitFor(std::string text) {
    return Until([text] { return !labels(text).empty(); }, "\"" + text + "\" does not appear");
}

Routine Tour::See(std::string name, std::string text) {
    co_await WaitFor(text);
    co_await Picture(name);
}

Routine Tour::Picture(std::string name) {
    co_await Until([] { return !findOne<ToastPanel>(); }, "A word does not fade");
    takePicture(name);
    // Lets the frame be drawn before the next step changes it.
    co_await endOfFrame();
}

Routine Tour::Ready() {
    // The pause comes first, so that an indicator which the last touch brings up during it is
    // waited for too.
    co_await seconds(2 * clickLock);
    co_await Until(isIdle, "The client stays busy");
}

Routine Tour::Tap(Ref<SceneObject> button) {
    co_await Ready();
    click(button);
}

Routine Tour::Leave() {
    co_await Until([] { return bool(closeButton()); }, "There is nothing to leave");
    co_await Tap(closeButton());
    co_await seconds(sliding);
}

Routine Tour::Dismiss(Ref<SceneObject> cover) {
    // An empty cover ends this at once. Otherwise it is touched again until it is no longer
    // active.
    while (cover && cover->activeInHierarchy()) {
        co_await Tap(cover);
        co_await seconds(sliding);
    }
}

Routine Tour::Swipe(Ref<SceneObject> object, Vec2 by) {
    constexpr int steps = 5;
    const Vec2 place = UIMgr::UICamera()->toScreen(object->position());
    touchDown(0, place);
    // With a way of 100 the finger stops at 20, 40, 60, 80 and 100, one frame apart, so the client
    // sees a movement and not a jump.
    for (int i = 1; i <= steps; ++i) {
        co_await nextFrame();
        touchMove(0, place + by * (float(i) / steps));
    }
    touchUp(0, place + by);
    co_await seconds(sliding);
}

Routine Tour::WaitForButton(std::string text) {
    return Until([text] { return bool(buttonWith(text)); }, "There is no button \"" + text + "\"");
}

Routine Tour::Tap(std::string text) {
    co_await WaitForButton(text);
    co_await Ready();
    // Looked up again, because the button found before Ready may have been replaced or covered
    // since.
    click(buttonWith(text));
}

}  // namespace halvard
