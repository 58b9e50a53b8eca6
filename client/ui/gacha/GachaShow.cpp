// What runs the show: see client/game/rules/gacha/GlobalGachaEventManager.h.

#include "client/base/EventListner.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GachaGames.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/local/MessageGlobalData.h"
#include "client/services/SoundMgr.h"
#include "client/services/Waiting.h"
#include "client/ui/gacha/GachCardDefaultEventMgr.h"
#include "client/ui/gacha/GachaDoorSceneMgr.h"
#include "client/ui/gacha/GachaEventMgr.h"
#include "client/ui/gacha/GachaPopupBasePanel.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/frame/CameraResolutionBox.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/WorldEvents.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Camera.h"

namespace halvard {
namespace {

// On a UI root of its own, which goes with the show.
struct GachaShow : Component {
    Ref<Camera> field;                   // switched off meanwhile, unless it was before
    Ref<GachCardDefaultEventMgr> cards;  // none if it is only a game
    Ref<GachaDoorSceneMgr> game;
    Action<> EndCB;
    bool OneEvent = false, isCardEventActive = true;

    // Panels hang below the camera of the show's own root, so they go when CloseEvent destroys
    // that root.
    Ref<SceneObject> Make(std::string_view panel) {
        return UIMgr::MakeObject(panel, object()->get<UiRoot>()->camera()->object());
    }
    Routine Begin(bool isGame);
    void OpenPanel(const GlobalGachaPopupPanelData& wanted) {
        if (const auto panel = Make(wanted.PanelName)) wanted.CB(panel);
    }

    void onWake() override { onEvent<&GachaShow::OpenPanel>(this, GlobalGachaOpenPopupPanel); }
};

// The one show there can be, null while there is none. The functions below check it first, since
// they may be called without a show.
Ref<GachaShow> running;

Routine GachaShow::Begin(bool isGame) {
    fire(SetNaturalEventOption, false);
    {
        // Lives only in this block, so the indicator is held over the wait of one frame and
        // released before the cameras change.
        const UIMgr::ShownIndicator isBusy;
        co_await nextFrame();
    }
    field = mainCamera();
    if (field) field->setEnabled(false);
    UIMgr::OnCamera(false);
    if (isGame) {
        // Here cards stays null, and that is how StartEvent and CloseEventScene later tell a mere
        // game from a show with cards.
        GlobalGachaEventManager::StartGame();
        co_return;
    }
    if (const auto panel = Make("GachCardDefaultEventMgr")) cards = panel->get<GachCardDefaultEventMgr>();
    if (!cards) {
        // This destroys the very show that the routine belongs to, so it must return at once and
        // touch no member afterwards.
        GlobalGachaEventManager::CloseEvent();
        co_return;
    }
    GachaEventMgr::LoadModels();
    const Ref<SceneObject> veil = cards->RandomBox_Transition;
    co_await GachaEventMgr::StartEvent(veil);
    cards->ResetData();
}

}  // namespace

void GlobalGachaEventManager::StartEvent(bool isBonusScene, Action<> onEnd, bool isOneEvent) {
    if (InGameEditor::instance()->NotGachaMode) return onEnd();
    if (running) {
        // A game cannot start over a running show, nor cards over a mere game; such a call is
        // dropped together with its onEnd. Otherwise the cards start again in the same show, which
        // keeps its OneEvent, and its old EndCB if the new one is empty.
        if (isBonusScene || !running->cards) return;
        if (onEnd) running->EndCB = onEnd;
        running->isCardEventActive = true;
        return running->cards->EventStart();
    }
    MonsterBattleMgr::LeaveMonsterBattle();  // each would bring the field back over the other
    GachaCardWappenEventMgr::SelectGroupIdx = -1;
    SoundMgr::SetLayer(eSoundLayer::Direction, false, true);
    const auto root = UiRoot::create("GachaUIRoot");
    root->object()->surviveSceneLoads();
    root->camera()->object()->add<CameraResolutionBox>();
    UIMgr::RefreshUIRoot();
    running = root->object()->add<GachaShow>();
    running->EndCB = std::move(onEnd);
    running->OneEvent = isOneEvent;
    // The pointer, the callback and OneEvent have to be set before this, because Begin can reach
    // StartGame or CloseEvent, which work on them.
    running->start(running->Begin(isBonusScene));
}

void GlobalGachaEventManager::CloseEvent() {
    // Emptied before anything else, so a nested call returns at once, and a callback that starts
    // the next show gets a new one instead of the one being torn down.
    const Ref<GachaShow> show = std::exchange(running, nullptr);
    if (!show) return;
    // Copied out because it is called only after the show has been given up for destruction.
    const Action<> ended = show->EndCB;
    if (show->OneEvent) LastUseItemTid = 0;
    GachaEventMgr::CloseEvent();
    if (show->field) show->field->setEnabled(true);
    UIMgr::OnCamera(true);
    // A destroyed object is still there for the rest of the frame; switching it off makes it
    // vanish now.
    show->object()->setActive(false);
    destroy(show->object());
    UIMgr::ShowIndicatorPanel(false);
    SoundMgr::SetLayer(eSoundLayer::Direction, false, true);  // a shop that closed behind it has left that
    SoundMgr::StopBGM();
    SoundMgr::StopAMB();

    fire(SetNaturalEventOption, true);
    fire(GlobalMessageUpdate, eGlobalMessageEventType::CashSpawnClose);
    fire(ShopDataUpdateEvent);
    ended();
    SoundMgr::SetPrevLayer(true, false);
}

bool GlobalGachaEventManager::EventActive() {
    return bool(running);
}

bool GlobalGachaEventManager::isCardEventActive() {
    return running && running->isCardEventActive;
}

bool GlobalGachaEventManager::isGameActive() {
    return running && running->game;
}

void GlobalGachaEventManager::EndOfCards() {
    if (running) running->isCardEventActive = false;
}

void GlobalGachaEventManager::StartGame() {
    if (!running) return;
    const auto panel = running->Make("GachaDoorSceneMgr");
    // Without its panel the whole show closes, even if there are cards behind the game.
    if (!panel) return CloseEvent();
    running->game = panel->get<GachaDoorSceneMgr>();
    running->game->StartEvent();
}

void GlobalGachaEventManager::HideCards() {
    // Only hidden, not destroyed: CloseEventScene brings the stage and the cards back after the
    // game.
    GachaEventMgr::Show(false);
    if (running && running->cards) running->cards->object()->setActive(false);
}

void GlobalGachaEventManager::CloseEventScene() {
    if (!running) return;
    if (!running->cards) {
        // Has to be read before CloseEvent, which empties running. The shop opens after it, when
        // the field's camera is back and the end callback has run.
        const bool leadsToShop =
            running->OneEvent && UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop);
        CloseEvent();
        if (leadsToShop) UIShopPanel::OnSpawnTabShotCut();
        return;
    }
    // Over cards only the game ends. Its sounds must stop before Show(true), which starts the
    // ambience of the stage again and would otherwise be silenced too.
    SoundMgr::StopBGM();
    SoundMgr::StopAMB();
    running->game->object()->setActive(false);
    destroy(running->game->object());
    GachaEventMgr::Show(true);
    running->cards->object()->setActive(true);
    running->cards->ShowButtons();
    EndOfCards();
}

Ref<SceneObject> GlobalGachaEventManager::OpenPopup(std::string_view panel) {
    return running ? running->Make(panel) : nullptr;
}

}  // namespace halvard
