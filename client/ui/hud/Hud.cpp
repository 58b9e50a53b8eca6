/*
 * Holds the one HUD object for the whole client: it is made the first time it is shown, and
 * dropped by DestroyHUDPanel, after which the next showing makes a new one. The hiding helpers
 * work on that object's children and on two screens beside it. The main camera's switch keeps its
 * own memory of what it turned off.
 */
#include "client/services/Hud.h"

#include "client/game/boot/InGameEditor.h"
#include "client/ui/hud/overhead/InGameBoardPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/input/JoyStickPanel.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Panel.h"
#include "engine/world/Camera.h"

namespace halvard {
namespace {

Ref<SceneObject> hud;

void setAlpha(const Ref<Component>& screen, float alpha) {
    if (auto panel = screen ? screen->object()->get<Panel>() : nullptr) panel->setAlpha(alpha);
}

void setHideMode(bool on) {
    // Without this option both starting and ending do nothing, and the flag keeps its value.
    if (!InGameEditor::instance()->OpenHudUIHideMenu) return;
    UIHideHelper::isPlayingUIHide = on;
    UIHideHelper::EnableUIList(!on);
}

}  // namespace

void UIMgr::ShowHUDPanel(bool active) {
    if (!hud) hud = MakeObject("HUDPanel", RootOf(UIType::Default));
    if (hud) hud->setActive(active);
}
void UIMgr::DestroyHUDPanel() {
    DestroyObject(std::exchange(hud, nullptr));
}
Ref<SceneObject> UIMgr::HUDPanel() {
    return hud;
}

void UIHideHelper::StartHideUI() {
    setHideMode(true);
}
void UIHideHelper::EndHideUI() {
    setHideMode(false);
}

void UIHideHelper::EnableUIList(bool active) {
    for (int i = 0; hud && i < hud->childCount(); ++i) {
        auto part = hud->child(i);
        // Children that are no anchors, such as popups, are passed over.
        const bool isAnchor = UIMgr::NameOf(part->name()).find("anchor_") != std::string::npos;
        if (isAnchor && part->get<ScreenAnchor>()) part->setActive(active);
    }
    // True and false become alpha 1 and 0: these two turn invisible but stay active.
    setAlpha(findOne<JoyStickPanel>(), active);
    setAlpha(findOne<InGameBoardPanel>(), active);
}

void UILogic::OnMainCameraEnable(bool enable) {
    // Remembered so that enabling reaches the very camera that was put out. A second call to
    // disable, with no main camera left, keeps it.
    static Ref<Camera> switchedOff;
    if (enable && switchedOff) switchedOff->setEnabled(true);
    if (enable || !mainCamera()) return;
    switchedOff = mainCamera();
    switchedOff->setEnabled(false);
}

void UILogic::EndNpcFunction() {
    if (const auto hero = CharacterMgr::instance()->MainPlayer) hero->NpcFunctionDelete();
    unmarkNpc();
}

}  // namespace halvard
