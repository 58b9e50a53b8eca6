#include "client/ui/gacha/mini/MiniGame.h"

#include "client/game/boot/Auth.h"
#include "client/ui/gacha/mini/MiniGamePanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/waiting/BlackBoardPanel.h"
#include "client/widgets/waiting/UIPopupGauge.h"

namespace halvard {
namespace {

Ref<SceneObject> game;

void show(const Ref<Component>& screen, bool active) {
    if (screen) screen->object()->setActive(active);
}

}  // namespace

void UIMgr::CreateMiniGame() {
    if (game) return;
    game = MakeObject("MiniGame/MiniGamePanel", RootOf(UIType::Default));
    game->setActive(false);
}

void UIMgr::ShowMiniGame(bool type) {
    if (!Auth::instance().MiniGameOpen || !game) return;
    show(GetUI<UIPopupGauge>(), !type);
    show(GetUI<BlackBoardPanel>(), !type);
    if (type)
        game->setActive(true);
    else
        DestroyObject(game);
}

Ref<MiniGamePanel> UIMgr::ShownMiniGame() {
    return game && game->activeInHierarchy() ? game->get<MiniGamePanel>() : nullptr;
}

}  // namespace halvard
