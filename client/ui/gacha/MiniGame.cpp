/*
 * Keeps the small game's panel and its background in two variables shared by the UIMgr functions
 * below. CreateMiniGame makes both hidden, ShowMiniGame(true) reveals them and begins a round, and
 * ShowMiniGame(false) destroys them, so another round needs CreateMiniGame first.
 */
#include "client/ui/gacha/MiniGame.h"

#include "client/game/settings/Auth.h"
#include "client/ui/frame/UIMgr.h"
#include "client/ui/gacha/MiniGamePanel.h"
#include "client/ui/waiting/BlackBoardPanel.h"
#include "client/ui/waiting/UIPopupGauge.h"
#include "engine/core/NotBuilt.h"

namespace halvard {
namespace {

Ref<SceneObject> game, background;

Ref<SceneObject> makeHidden(std::string_view path) {
    auto object = UIMgr::MakeObject(path, UIMgr::RootOf(UIMgr::UIType::Default));
    if (object) object->setActive(false);
    return object;
}

void show(const Ref<Component>& screen, bool active) {
    if (screen) screen->object()->setActive(active);
}

}  // namespace

void UIMgr::CreateMiniGame() {
    if (game) return;
    // With no game present, a background may still be left from an attempt that made only that
    // one; it goes before a new one is made.
    DestroyObject(background);
    background = makeHidden("MiniGame/MiniGameBgPanel");
    game = makeHidden("MiniGame/MiniGamePanel");
    if (!game) NOT_BUILT("MiniGamePanel");
}

void UIMgr::ShowMiniGame(bool type) {
    if (!Auth::instance().MiniGameOpen || !game) return;
    // The gauge popup and the black board give way to the game and return when it ends. Either may
    // be absent, which show allows for.
    show(GetUI<UIPopupGauge>(), !type);
    show(GetUI<BlackBoardPanel>(), !type);
    if (type) {
        game->setActive(true);
        if (background) background->setActive(true);
        game->get<MiniGamePanel>()->Init();
    } else {
        DestroyObject(game);
        DestroyObject(background);
    }
}

void UIMgr::MiniGameChangeBG(std::string_view key) {
    if (!background) return;
    // One picture at most stays on. A key that matches none of the three names turns them all off.
    for (std::string_view name : {"BaseBgTexture", "BonusBgTexture", "HiddenBgTexture"})
        if (auto picture = background->child(name)) picture->setActive(name == key);
}

Ref<MiniGamePanel> UIMgr::ShownMiniGame() {
    return game && game->activeInHierarchy() ? game->get<MiniGamePanel>() : nullptr;
}

}  // namespace halvard
