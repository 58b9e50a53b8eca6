/*
 * Keeps the listed screens in one vector, front first, and opens, places and leaves them by it.
 * Open finds or makes a screen and calls its Show, which comes back through OnShowPanel to enter
 * it in the list; at its first start AddUI gives it a parent and either shows it or lets it wait
 * in uiPanelDic. Prev and SetPrev take the front page, look up the one behind it and then leave.
 * Destroying a screen ends in RemoveUI, which changes the vector and may bring up a waiting
 * screen, so loops that close or destroy run over copies.
 */
#include "client/widgets/frame/UIMgr.h"

#include <algorithm>
#include <map>

#include "client/assets/ObjectPoolManager.h"
#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/base/Singletons.h"
#include "client/data/Locale.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/services/Hud.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/widgets/frame/CameraResolutionBox.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/frame/Opening.h"
#include "engine/content/Assets.h"
#include "engine/text/LowerCase.h"
#include "engine/ui/UiRoot.h"

namespace halvard {
namespace {

using UIMgr::ShowOption;
using UIMgr::UIType;
using Screens = std::vector<Ref<UIBasePanel>>;

constexpr std::string_view strEndPanelName = "InGameHudPanel";

struct UIMgrState : Immortal<UIMgrState> {
    Screens ShowingPanels;                 // the front first
    std::map<UIType, Screens> uiPanelDic;  // those that have to wait for their turn
    Ref<UiRoot> root;
    std::map<UIType, Ref<SceneObject>> roots;
    Vec2 currentScreenSize{0};

    void onFrame() override {
        if (!UIMgr::IgnoreLetterBox) return;
        const Vec2 size(engine().screenWidth, engine().screenHeight);
        if (std::exchange(currentScreenSize, size) != size) UIMgr::RefreshUIRoot();
    }

    void makeRoot() {
        if (root) destroyNow(root->object());
        root = UiRoot::create("UIRoot");
        root->object()->surviveSceneLoads();
        // A size of zero differs from any real one, so the next frame with IgnoreLetterBox set
        // fits the new root.
        currentScreenSize = Vec2(0);
        auto camera = root->camera()->object();
        camera->add<CameraResolutionBox>();
        roots = {{UIType::Free, camera}};
        // A smaller z is nearer the player. The two lie 4000 units apart, so at a thickness of 10
        // it takes 400 steps forward for a Default screen to reach the System ones.
        for (auto [type, name, z] :
             {std::tuple(UIType::System, "System", -2000), {UIType::Default, "Default", 2000}}) {
            roots[type] = SceneObject::create(name, camera);
            roots[type]->setLocalPosition({0, 0, z});
        }
    }

protected:
    void Init() override {
        Immortal::Init();
        if (!root) makeRoot();
    }
};

UIMgrState& state() {
    return *UIMgrState::instance();
}

bool active(const Ref<UIBasePanel>& screen) {
    return screen && screen->object()->activeInHierarchy();
}

void remove(Screens& list, const UIBasePanel& screen) {
    std::erase_if(list, [&](const auto& entry) { return entry == &screen || entry.gone(); });
}

// Screens that the player can go back from or to.
bool isPage(const Ref<UIBasePanel>& screen) {
    return screen && !screen->Popup && screen->ShowOption != ShowOption::Ignore;
}

void toFront(UIBasePanel& screen) {
    remove(state().ShowingPanels, screen);
    state().ShowingPanels.insert(state().ShowingPanels.begin(), &screen);
}

// Just in front of the nearest screen of its kind.
void AdjustShowPosition(UIBasePanel& screen) {
    // Looks for the smallest z, from 0 down, among shown screens of the same UIType and
    // ShowOption. One at -20 with ZThickness 10 sends a screen with Depth 5 to -20 - 10 - 5 = -35.
    // With none there, it lands at -Depth.
    float z = 0;
    const UIBasePanel* below = nullptr;
    for (const auto& other : state().ShowingPanels) {
        if (other == &screen || !active(other)) continue;
        if (other->UIType != screen.UIType || other->ShowOption != screen.ShowOption) continue;
        float place = other->object()->localPosition().z;
        if (place > z) continue;
        below = other.get();
        z = place;
    }
    if (below) z -= float(below->ZThickness);
    Vec3 position = screen.object()->localPosition();
    screen.object()->setLocalPosition({position.x, position.y, z - float(screen.Depth)});
}

void AddShowingList(UIBasePanel& screen) {
    screen.object()->setActive(true);
    auto& showing = state().ShowingPanels;
    if (std::find(showing.begin(), showing.end(), &screen) == showing.end())
        showing.insert(showing.begin(), &screen);
    AdjustShowPosition(screen);
}

// Brings up waiting screens: those of the system before all others, one at a time if they ask for that.
void UpdateShowList() {
    for (UIType type : {UIType::System, UIType::Default}) {
        bool shown = false;
        for (const auto& screen : Screens(state().uiPanelDic[type])) {
            if (!screen || (active(screen) && !state().ShowingPanels.empty())) continue;
            AddShowingList(*screen);
            if (screen->ShowOption == ShowOption::Next) return;
            shown = true;
        }
        // Default screens have to wait when a system screen has just come up; RemoveUI calls this
        // again when a screen is destroyed.
        if (shown) return;
    }
}

bool systemScreenShows(const UIBasePanel& newcomer) {
    const auto& showing = state().ShowingPanels;
    return std::any_of(showing.begin(), showing.end(), [&](const auto& screen) {
        return screen && screen != &newcomer && screen->UIType == UIType::System;
    });
}

// None, with a line in the log, if there is no such template or if it is no screen.
Ref<UIBasePanel> makeScreen(std::string_view path, const std::string& key) {
    auto object = UIMgr::MakeObject(path);
    if (auto screen = object ? object->get<UIBasePanel>() : nullptr) {
        // GetUI compares object names with this key, so the next Open finds the screen by it.
        object->setName(key);
        object->surviveSceneLoads();  // it joins the root only at its start
        return screen;
    }
    Logger::Error((object ? "UIBasePanel이 존재하지 않는 UI객체입니다: " : "UIPrefab 로딩 실패: ") + key);
    UIMgr::DestroyObject(object);
    return nullptr;
}

Action<> showPageBehind(const Ref<UIBasePanel>& screen) {
    const auto& showing = state().ShowingPanels;
    // The screen has to be in the list, as the search starts one place behind it. The action keeps
    // the page itself and not its place, so the list may change before it is called.
    auto next = std::find_if(std::ranges::find(showing, screen) + 1, showing.end(), isPage);
    if (next == showing.end()) return {};
    return [next = *next] {
        if (next) next->Show(PrevReturnType::None, {});
    };
}

void leave(const Ref<UIBasePanel>& screen, PrevReturnType way, const Action<>& showNext) {
    switch (way) {
        case PrevReturnType::None:
            // The next page is shown before this one hides, so there is no moment without a page.
            showNext();
            [[fallthrough]];
        case PrevReturnType::Hide:
        case PrevReturnType::HideAndLastDepth:
            screen->Hide();
            return UIMgr::SetLastDepth(*screen);
        case PrevReturnType::HideEnvetReady:  // the next one comes when this one has faded away
            // Has to be set before Hide, which calls it as its last step.
            screen->HideSuccessCB = showNext;
            screen->Hide();
            return UIMgr::SetLastDepth(*screen);
        case PrevReturnType::Close:
            screen->Close();
            return showNext();
        case PrevReturnType::PrevOpenPanel:
            screen->OnShowPrevPanel();
            [[fallthrough]];
        case PrevReturnType::SimpleClose:
            // OnShowPrevPanel may already have closed it.
            if (screen) screen->Close();
            return;
        case PrevReturnType::Not:
        case PrevReturnType::HideAndNotShow:
            return;
    }
}

void askToQuit() {
    auto quit = [] {
        if (!UILogic::OnCharacterBattleCheck(true)) UIMgr::OnReleaseAndGameQuit();
    };
    askPlayer(GetLocale(99990154), quit);
}

}  // namespace

std::string UIMgr::NameOf(std::string_view path) {
    // "Shop/UIShopPanel" gives "uishoppanel". Without a slash rfind returns npos, and npos + 1
    // wraps to 0, so the whole text is taken.
    return lowerCase(path.substr(path.rfind('/') + 1));
}

Ref<SceneObject> UIMgr::FindElement(const Ref<SceneObject>& root, std::string_view name) {
    const std::string ending = "/" + std::string(name);
    Ref<SceneObject> found;
    root->eachInTree([&](SceneObject& object) {
        // The cheap test on the name comes first, since the path is needed only if it passes. The
        // slash in front makes "Top/Label" match "A/Top/Label" but not "A/DeskTop/Label".
        if (!found && name.ends_with(object.name()) && ("/" + object.path()).ends_with(ending))
            found = &object;
    });
    return found;
}

const Screens& UIMgr::ShowingPanels() {
    return state().ShowingPanels;
}
Ref<UiRoot> UIMgr::Root() {
    return state().root;
}
Ref<UiCamera> UIMgr::UICamera() {
    return Root()->camera();
}
void UIMgr::OnCamera(bool enable) {
    UICamera()->setEnabled(enable);
}
Ref<SceneObject> UIMgr::RootOf(UIType type) {
    return state().roots[type];
}

void UIMgr::RefreshUIRoot() {
    if (!IgnoreLetterBox) return;
    // Compares the two aspect ratios by cross multiplication, without a division. With a root of
    // 1280 x 720, a 1024 x 768 screen gives 737280 < 983040 and fits the width.
    for (const auto& root : findAll<UiRoot>())
        root->fitWidth = engine().screenWidth * root->height < root->width * engine().screenHeight;
}

Ref<UIBasePanel> UIMgr::GetUI(std::string_view name) {
    for (const auto& screen : ShowingPanels())
        if (screen && screen->object()->name() == name) return screen;
    return nullptr;
}

Ref<SceneObject> UIMgr::MakeObject(std::string_view path, Ref<SceneObject> parent) {
    // A packaged template wins over one in the bundle. It is looked up by its whole path, the
    // bundle by the bare key.
    if (auto packaged = resource<Template>("UI/" + std::string(path))) return clone(packaged->root(), parent);
    const std::string key = NameOf(path);
    if (!UniversalAssetManager::Instance().HasAsset(UIPrefabName, key)) return nullptr;
    auto object = ObjectPoolManager::Instance().Allocate(UIPrefabName, key);
    if (object && parent) object->setParent(parent, false);
    return object;
}

void UIMgr::DestroyObject(const Ref<SceneObject>& object) {
    auto& pools = ObjectPoolManager::Instance();
    if (object && pools.IsPooling(object))
        pools.Destroy(object);
    else
        destroyNow(object);
}

Ref<UIBasePanel> UIMgr::Open(std::string_view path, PrevReturnType prevState, Args args) {
    std::string key = NameOf(path);
    if (key.empty()) return nullptr;
    auto screen = GetUI(key);
    // A NotReused screen is made anew even if one is listed, so several of one name can be there;
    // GetUI then returns the one nearest the front.
    if (!screen || screen->NotReused) screen = makeScreen(path, key);
    if (screen) screen->Show(prevState, std::move(args));
    return screen;
}

void UIMgr::AddUI(UIBasePanel& screen) {
    SceneObject& object = *screen.object();
    object.setParent(RootOf(screen.UIType), false);
    object.setLocalPosition(Vec3(0));
    object.setLocalScale(Vec3(1));
    // Show has already listed the screen through OnShowPanel, so an unmanaged one is taken out
    // again here.
    if (!screen.Managed) return remove(state().ShowingPanels, screen);

    bool waits = screen.ShowOption == ShowOption::Next;
    // Another system screen in the list, even a hidden one, holds back a newcomer of any kind: it
    // is switched off and left for UpdateShowList to bring up.
    if (!waits && !systemScreenShows(screen)) return AddShowingList(screen);
    if (!waits) object.setActive(false);
    state().uiPanelDic[screen.UIType].push_back(&screen);
    if (waits) UpdateShowList();
}

void UIMgr::RemoveUI(UIBasePanel& screen) {
    // At quit the lists are left alone, or UpdateShowList could switch on waiting screens while
    // everything is being torn down.
    if (engine().quitting()) return;
    remove(state().ShowingPanels, screen);
    remove(state().uiPanelDic[screen.UIType], screen);
    UpdateShowList();
}

void UIMgr::OnShowPanel(UIBasePanel& screen) {
    if (screen.ShowOption == ShowOption::Ignore) {
        auto& showing = state().ShowingPanels;  // so that the next opening finds it
        if (std::find(showing.begin(), showing.end(), &screen) == showing.end()) showing.push_back(&screen);
    } else {
        toFront(screen);
    }
    // A fresh screen has no parent yet; AddUI places it at its start.
    if (screen.object()->parent()) AdjustShowPosition(screen);
}

Ref<UIBasePanel> UIMgr::GetFirstUI(const UIBasePanel* other) {
    for (const auto& screen : ShowingPanels())
        if (screen != other && isPage(screen) && active(screen)) return screen;
    return nullptr;
}

bool UIMgr::isShowingEndpanel() {
    auto first = GetFirstUI();
    return first && first == GetUI(NameOf(strEndPanelName));
}

bool UIMgr::IsNotOpenSleepPanel() {
    return std::ranges::any_of(ShowingPanels(),
                               [](auto& screen) { return active(screen) && screen->IsNotOpenSleepPanel; });
}

void UIMgr::SetLastDepth(UIBasePanel& screen) {
    auto& showing = state().ShowingPanels;
    auto place = std::find(showing.begin(), showing.end(), &screen);
    // [A, B, C] with A leaving becomes [B, C, A]; the others keep their order.
    if (place != showing.end()) std::rotate(place, place + 1, showing.end());
}

void UIMgr::ChangeDepth(std::string_view owner, std::string_view target) {
    auto& showing = state().ShowingPanels;
    auto one = GetUI(owner), other = GetUI(target);
    if (one && other) std::iter_swap(std::ranges::find(showing, one), std::ranges::find(showing, other));
}

void UIMgr::Prev(int depth) {
    // Muted screens do not count, so with only those showing the player is asked whether to quit.
    // A popup does count, yet GetFirstUI passes over it, so with a popup alone nothing happens.
    if (std::ranges::none_of(ShowingPanels(),
                             [](auto& screen) { return active(screen) && !screen->IsMutePrev; }))
        return askToQuit();
    for (; depth > 0; --depth) {
        auto screen = GetFirstUI();
        if (!screen) return;
        const auto showNext = showPageBehind(screen);  // before the screen's own Prev changes the list
        leave(screen, screen->Prev(), showNext);
    }
}

void UIMgr::SetPrev() {
    auto screen = GetFirstUI();
    // Empty if no page lies behind; the front screen then stays, as hiding it would leave the
    // player without a page.
    const auto showNext = screen ? showPageBehind(screen) : nullptr;
    if (!showNext) return logWarning("이전 UI로 가기위해 숨겨진 UI가 없습니다.");
    leave(screen, PrevReturnType::None, showNext);
}

void UIMgr::OnBackKey() {
    if (!IsEscape || IsShowIndicator()) return;
    if (GlobalGachaEventManager::EventActive() || MonsterBattleMgr::MonsterBattleActive()) return;
    UIHideHelper::isPlayingUIHide ? UIHideHelper::EndHideUI() : Prev();
}

void UIMgr::OnCloseAllPanel(bool (*stays)(const Ref<UIBasePanel>&)) {
    // Goes from back to front. A screen may be gone by its turn if the closing of another took it
    // along, hence the test.
    for (const auto& screen : Screens(ShowingPanels().rbegin(), ShowingPanels().rend()))
        if (screen && !screen->IsPartOfHud && !(stays && stays(screen))) screen->Close();
    fire(HUD_UIChangeEnd);
}

void UIMgr::Clear(int types) {
    for (const auto& screen : Screens(ShowingPanels())) {
        if (!screen || !(int(screen->UIType) & types) || screen->IsLoadingScreen) continue;
        if (!screen->NotClear)
            DestroyObject(screen->object());
        else if (active(screen))
            screen->Hide();
    }
}

void UIMgr::ReconnectUIReset() {
    // The mask is 2 | 1 = 3, so Free screens, whose bit is 4, stay.
    Clear(int(UIType::Default) | int(UIType::System));
    SoundMgr::SetLayer(eSoundLayer::InGame, true, false);  // as closing screens do
    ResetPanelQueue();
    NextShowReadyUI();
    ClearToastQueue();
    OnClearShowToastInfoMessages();
    fire(ScreensReset);
}

void UIMgr::TotalReset() {
    ReconnectUIReset();
    ResetReadyUI();
    // Takes what Clear spared: Free screens, the loading screen and those with NotClear. Only then
    // is the root made anew, as makeRoot destroys the old one with all that lies below it.
    for (const auto& screen : Screens(ShowingPanels()))
        if (screen) DestroyObject(screen->object());
    state().makeRoot();
}

void UIMgr::UIShutDown() {
    // Popups are closed, as the player cannot go back to them; pages are only hidden and stay
    // listed.
    for (const auto& screen : Screens(ShowingPanels()))
        if (screen && screen->ShowOption != ShowOption::Ignore)
            screen->Popup ? screen->Close() : screen->Hide();
    if (auto hud = GetUI(NameOf(strEndPanelName))) OnShowPanel(*hud);
}

}  // namespace halvard
