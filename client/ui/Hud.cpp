/*
 * Keeps a single HUD object that is switched on and off; destroying it clears the handle, so a
 * later call makes another.
 */
#include "client/ui/Hud.h"

#include "client/ui/UIMgr.h"

namespace halvard {

static Ref<SceneObject> hud;

void UIMgr::ShowHUDPanel(bool active) {
    if (!hud) hud = MakeObject("HUDPanel", RootOf(UIType::Default));
    if (hud)
        hud->setActive(active);
    else
        NOT_BUILT("HUDPanel");
}
void UIMgr::DestroyHUDPanel() {
    destroyNow(std::exchange(hud, nullptr));
}

}  // namespace halvard
