#include "practice/tour/Tour.h"

#include <chrono>
#include <cstdio>

#include "client/ui/frame/UIMgr.h"
#include "client/ui/logic/UILogic.h"
#include "client/ui/login/CharacterScreens.h"
#include "client/ui/login/UIAccountLoginPanel.h"
#include "client/ui/login/UILoginPanel.h"
#include "client/ui/login/UIPopupServerSelect.h"
#include "client/ui/login/characters/NicknameInputPanel.h"
#include "client/ui/login/characters/UIPopupCharacterCreate.h"
#include "client/ui/start/LoadingDownloadPanel.h"
#include "client/ui/start/UILoginLocalPanel.h"
#include "client/ui/waiting/Waiting.h"
#include "client/ui/widgets/UISimpleList.h"
#include "engine/data/BundleCache.h"
#include "engine/platform/Folders.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Finger.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

namespace halvard {
namespace {

using Clock = std::chrono::steady_clock;  // the game's own runs faster on a tour
constexpr std::chrono::seconds patience(60);

// Nothing is downloaded yet, and no region is chosen.
bool isNewDevice() {
    return bundleCache().empty() && UILogic::GetLastRegionType() == 0;
}

bool isIdle() {
    return !UIMgr::IsShowIndicator() && !UIMgr::IsShowLoading();
}

bool isCover(const Widget& widget) {
    return widget.width() >= 1280 && widget.height() >= 720;
}

// Also that nothing lies over it.
bool sees(std::string_view text) {
    bool seen = false;
    for (const Shown& entry : shown(*UIMgr::Root())) {
        if (entry.alpha < 0.5f) continue;
        auto* label = dynamic_cast<const Label*>(entry.widget);
        if (label && label->visibleText().find(text) != text.npos) seen = true;
        if (!label && isCover(*entry.widget)) seen = false;
    }
    return seen;
}

}  // namespace

COMPONENT(Tour)

Routine Tour::Play() {
    if (!isNewDevice())
        throw std::runtime_error("The tour plays a new player and needs a fresh data folder, but " +
                                 dataFolder() + " is that of an earlier run.");
    co_await seconds(4);  // the title fades in
    co_await See("intro", "HALVARD");
    co_await See("new content", "MB");
    click(UIMgr::GetUI<LoadingDownloadPanel>()->ConfirmButton);
    co_await See("download", "Downloading content");
    co_await See("loading game data", "Loading game data");
    co_await See("regions", "Choose a region");
    click(UIMgr::GetUI<UILoginLocalPanel>()->regionList->GetItemList<UILoginLocalItem>().at(0)->selectBtn);
    inRealTime_ = true;
    co_await SignIn();
    co_await CreateCharacter();
    co_await Arrive("Village", "village");
    co_await MeetTheElder();
    co_await LookIntoTheBag();
    co_await TakeTheMail();
    co_await FollowTheWolves();
    co_await Arrive("Meadow", "meadow");
    co_await Hunt();
}

Routine Tour::SignIn() {
    co_await See("sign-in", "Play as a guest");
    const auto account = findOne<UIAccountLoginPanel>();
    co_await Tap(account->GuestLoginButton);
    co_await Ready();
    halvard::type(account->IDInput->object(), "tour");
    co_await Tap(account->AccountIDConfirmButton);

    co_await See("login", "Practice 1");
    co_await Tap(findOne<UILoginPanel>()->ServerFindButton);
    co_await WaitFor("Last played on");
    const auto servers = findOne<UIPopupServerSelect>();
    co_await Tap(servers->ServerGrid->GetItemList<UILoginServerItem>().at(0)->SelectButton);
    co_await See("servers", "Recommended");
    co_await Tap(servers->ConnectButton);
}

Routine Tour::CreateCharacter() {
    co_await See("characters", "Create a character");
    co_await Tap(findOne<UIPopupCharacterSelect>()->CreateButton);
    co_await WaitFor("Choose a class");
    const auto classes = findOne<UIPopupCharacterCreate>();
    co_await Tap(classes->ClassSlots.at(1).ClassToggle);
    co_await seconds(1);  // its abilities fill up
    co_await See("new character", "Warrior");
    co_await Tap(classes->CustomizingButton);

    co_await seconds(2);  // the camera flies to the face
    co_await See("looks", "Choose your looks");
    co_await Tap(findOne<UICharacterCustomizingPanel>()->ConfirmButton);
    co_await Ready();
    const auto name = findOne<NicknameInputPanel>();
    halvard::type(name->NickNameInputField->object(), "Aldric");
    co_await Tap(name->ConfirmButton);
}

void Tour::onWake() {
    object()->surviveSceneLoads();
    listenerBefore_ = setLogListener([faults = faults_](LogLevel level, std::string_view text) {
        const bool isFault = level != LogLevel::Message;
        *faults += isFault;
        std::fprintf(isFault ? stderr : stdout, "%s%.*s\n", isFault ? "FAULT: " : "", int(text.size()),
                     text.data());
    });
    way_ = start([](Tour& tour) -> Routine {
        co_await tour.Play();
        tour.succeeded_ = true;
    }(*this));
}

Routine Tour::Until(std::function<bool()> condition, std::string failure) {
    const auto latest = Clock::now() + patience;
    while (!condition()) {
        if (Clock::now() > latest) throw std::runtime_error(failure + ":\n" + dump(*UIMgr::Root()->object()));
        co_await nextFrame();
    }
}

Routine Tour::WaitFor(std::string text) {
    return Until([text] { return sees(text); }, "\"" + text + "\" does not appear");
}

Routine Tour::See(std::string name, std::string text) {
    co_await WaitFor(text);
    co_await Picture(name);
}

Routine Tour::Picture(std::string name) {
    takePicture(name);
    co_await endOfFrame();
}

Routine Tour::Ready() {
    co_await seconds(2 * clickLock);
    co_await Until(isIdle, "The client stays busy");
}

Routine Tour::Tap(Ref<SceneObject> button) {
    co_await Ready();
    click(button);
}

}  // namespace halvard
