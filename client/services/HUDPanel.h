#pragma once

// The controls and displays in the field. It only holds its parts (client/ui/hud/), which have their own
// layouts and events and show the present state whenever they are enabled; docs/hud.md tells how to add one.

#include <vector>

#include "engine/objects/SceneObject.h"

namespace halvard {

class JoyStickPanel;
class UIQuickSlotPanelNew;
class Unit;
enum class eHUD_UIChangeType;

class HUDPanel : public Component {
public:
    // Without a HUD these do nothing.
    static void OnReconnectRefreshHudPanelEvents();  // all parts are hidden and shown again
    static void MenuButtonnEvent(bool open);
    static bool isMenuOpen();
    static void EnableGoodsPopup(bool show);
    static void HolyBibleInfoPopupEnable(bool show);
    static void OnEnableTargetSelect(bool show, const Ref<Unit>& player = nullptr);
    static void OnEnableCastingEvent(bool start);
    static void SetUpdateBattleStat(bool update);       // off while a result is still to be revealed
    static void OnInitKickUserLifeTime();               // the player is there, although nothing was touched
    static Ref<SceneObject> Tutorial_MenuOpenButton();  // closes the menu
    static Ref<UIQuickSlotPanelNew> Tutorial_QuickSlotPanel(int32_t index);

    static void ShowStoragePanel();

    // Its part of this class, shown or not; none without a HUD.
    template <class Part>
    static Ref<Part> part();

    void onWake() override;
    void onStart() override;
    void onEnable() override;
    void onDisable() override;
    void onDestroy() override;

private:
    static Ref<SceneObject> root();
    void HUD_UIChange(eHUD_UIChangeType type);
    void HUD_UIChangeEnd();
    void makeWayForTower();

    std::vector<Ref<SceneObject>> ChangeUILists;  // hidden for a screen

    // These lie at other depths: behind the name plates, and in front of pages.
    Ref<SceneObject> TouchCheckSprite, SubMoney;
    Ref<JoyStickPanel> _JoyStickPanel;
};

template <class Part>
Ref<Part> HUDPanel::part() {
    const auto hud = root();
    return hud ? hud->template inChildren<Part>(true) : nullptr;
}

}  // namespace halvard
