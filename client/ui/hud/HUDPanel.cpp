/*
 * Lays out the field's controls as named groups on anchors at the screen's edges, and runs them
 * while the HUD lives. Waking also makes a touch area, a second money panel and a joystick beside
 * the HUD, which enabling, disabling and destroying then have to look after by hand. Another
 * screen can have groups hidden through HUD_UIChange; ChangeUILists remembers which, so that
 * HUD_UIChangeEnd shows just those again. The functions after these look up one part of the HUD
 * and pass a request on to it, mostly doing nothing if the part is not there.
 */
#include "client/services/HUDPanel.h"

#include "client/assets/ResourceMgr.h"
#include "client/base/EventListner.h"
#include "client/base/TransformHelper.h"
#include "client/game/rules/events/EntryQueue.h"
#include "client/net/protocol/account.h"
#include "client/services/Hud.h"
#include "client/services/SettingPanelFunction.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/field/HUDPanel_Potion.h"
#include "client/ui/hud/field/HUDPanel_Spell.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "client/ui/hud/field/HudPanelHolyBiblePopup.h"
#include "client/ui/hud/field/IdleTimers.h"
#include "client/ui/hud/field/UIQuestAndParyPanel.h"
#include "client/ui/hud/frame/HudAlarms.h"
#include "client/ui/hud/frame/HudBattleButtons.h"
#include "client/ui/hud/frame/HudCasting.h"
#include "client/ui/hud/frame/HudChat.h"
#include "client/ui/hud/frame/HudConditions.h"
#include "client/ui/hud/frame/HudEventButtons.h"
#include "client/ui/hud/frame/HudLevel.h"
#include "client/ui/hud/frame/HudMenu.h"
#include "client/ui/hud/frame/HudMoney.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/frame/HudPartyButtons.h"
#include "client/ui/hud/frame/HudStatus.h"
#include "client/ui/hud/frame/HudZone.h"
#include "client/ui/hud/targets/UITargetSelectMenu.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/ui/quickslot/UIQuickSlotPanelNew.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/input/InGameInputMgr.h"
#include "client/world/input/JoyStickPanel.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Touch.h"

namespace halvard {

// Takes what no widget takes: a tap goes to the world, a drag turns the camera.
struct HudTouchArea : Component {
    Ref<SceneObject> Area;
    FIELDS(HudTouchArea, Area)

    void onWake() override {
        onClick(Area, Action<>(tapWorld), 0);
        onDrag(Area,
               [](Ref<SceneObject>, Vec2 by) { CameraManager::instance()->MultiTouchUpdateActive(by); });
        // A movement of zero closes the drag, so that the camera is not left with the last one. It
        // is sent only while a camera update is running.
        onDragEnd(Area, [](Ref<SceneObject>) {
            if (CameraManager::CameraUpdateActive) CameraManager::instance()->MultiTouchUpdateActive(Vec2(0));
        });
    }
};

SCREEN(HudTouchArea, "HUD/HudTouchArea")
HINTS(HudTouchArea, screen(), depth(hudDepth::touchArea), stack("Area").cover().touchable())

static UiBox hudTopRight() {
    using namespace hint;
    const UiBox side = column(
        {part<HudZone>("Map"), column("Party", {part<HudPartyButtons>("Buttons"), place(HudPlace::Party)})
                                   .align(Pivot::TopRight)
                                   .gap(4)});
    // The row and the column inside it have no names, and the paths used below leave them out: it
    // is "Anchor_TR/Map", not a path through the row. Renaming a part here means changing
    // makeWayForTower and HUD_UIChange too.
    return anchored("Anchor_TR", Pivot::TopRight,
                    {part<HudMenu>("Menu"),
                     row({part<HudEventButtons>("EventMenu"), side.gap(6)}).align(Pivot::TopRight)});
}

static UiBox hudBottom() {
    using namespace hint;
    // For an NPC shop HUD_UIChange hides just the quick slots and the chat out of this group; for
    // the other screens it hides the whole anchor.
    return anchored(
        "Anchor_B", Pivot::Bottom,
        {part<HudQuestDistance>("QuestDistance"), part<HudCasting>("Casting"), part<HudChat>("Chatting"),
         row({part<HUDPanel_Potion>("Potion"), place(HudPlace::QuickSlots), part<HUDPanel_Spell>("Spell")})
             .align(Pivot::Bottom)
             .gap(6)});
}

// MoneyGroup and TargetMenu share one place at the top. The menu starts hidden, and
// OnEnableTargetSelect shows one of the two at a time. The popup at the end also starts hidden,
// until HolyBibleInfoPopupEnable shows it.
SCREEN(HUDPanel, "HUD/HUDPanel")
HINTS(HUDPanel, screen(), depth(hudDepth::controls),
      stack("Watchers").with<AreaWatch>().with<HudAlarms>().with<IdleTimers>(),
      anchored("Anchor_Edges", Pivot::Center, {part<HudConditions>("Conditions")}),
      anchored("Anchor_TL", Pivot::TopLeft, {part<HudStatus>("CharacterInfo"), place(HudPlace::QuestTabs)})
          .pad(10),
      anchored("Anchor_T", Pivot::Top,
               {stack({part<HudMoney>("MoneyGroup"), place(HudPlace::TargetMenu).hidden()}).align(Pivot::Top),
                place(HudPlace::TimeLeft), place(HudPlace::Feed)})
          .pad(8),
      hudTopRight().pad(10, 8),
      anchored("Anchor_BL", Pivot::BottomLeft, {part<HudLevel>("Level")}).pad(10, 16),
      anchored("Anchor_BR", Pivot::BottomRight, {part<HudBattleButtons>("Battle")}).pad(14, 20),
      hudBottom().pad(0, 16).gap(6), anchored("Anchor_Exp", Pivot::Bottom, {part<HudExperience>("EXP")}),
      part<HudPanelHolyBiblePopup>("HolyBibleInfoPopup").at(Pivot::Center).layer().hidden())

Ref<SceneObject> HUDPanel::root() {
    return UIMgr::HUDPanel();
}

void HUDPanel::onWake() {
    // These objects become neighbours of the HUD, not children. Hiding or destroying the HUD
    // therefore does not reach them, which is why onDisable and onDestroy name them.
    const auto beside = UIMgr::RootOf(UIMgr::UIType::Default);
    TouchCheckSprite = UIMgr::MakeObject("HudTouchArea", beside);
    SubMoney = UIMgr::MakeObject("HUDPanel_SubMoney", beside);
    if (const auto stick = UIMgr::MakeObject("JoyStickPanel", beside))
        _JoyStickPanel = stick->get<JoyStickPanel>();
    onEvent<&HUDPanel::HUD_UIChange>(this, events::HUD_UIChange);
    onEvent<&HUDPanel::HUD_UIChangeEnd>(this, events::HUD_UIChangeEnd);
    SettingPanelFunction::InitQualityOption();
    // Switches on again the camera that an earlier OnMainCameraEnable(false) put out; without such
    // a call nothing changes.
    UILogic::OnMainCameraEnable(true);
}

void HUDPanel::onStart() {
    // The list of targets becomes visible only if its tab is the current one.
    UIPanelCloser::OnEanbleUITargetSearchPanel(true);
    after(1.5f, UIEventHelper::OnShowEventCallBack);
}

void HUDPanel::onEnable() {
    UIQuickSlotMgr::StartUpdateLoop();
    if (TouchCheckSprite) TouchCheckSprite->setActive(true);
    // The joystick holds its own reference to the character, so it is given the present one each
    // time the HUD comes on. OnReconnectRefreshHudPanelEvents depends on this.
    if (_JoyStickPanel) _JoyStickPanel->MainPlayer = CharacterMgr::instance()->MainPlayer;
    // The tower's panel may have been opened before the HUD came on, so its state is asked for
    // here as well.
    if (UIPanelCloser::shownScreen("InfinityTowerHudPanel")) makeWayForTower();
}

// Undoes the first two steps of onEnable. The joystick and the second money panel are left as they
// are.
void HUDPanel::onDisable() {
    UIQuickSlotMgr::StopUpdateLoop();
    if (TouchCheckSprite) TouchCheckSprite->setActive(false);
}

void HUDPanel::onDestroy() {
    destroy(TouchCheckSprite);
    destroy(SubMoney);
    // The field holds the component, but it is the whole object that has to go.
    if (_JoyStickPanel) destroy(_JoyStickPanel->object());
}

// Hides these groups without entering them in ChangeUILists, so a later HUD_UIChangeEnd does not
// bring them back. Each path must name an existing child, since the result is used at once.
void HUDPanel::makeWayForTower() {
    for (const char* group : {"Anchor_TR/Map", "Anchor_TR/EventMenu", "Anchor_TR/Menu", "Anchor_TR/Party",
                              "Anchor_BL/Level/PowerSavingModeButton"})
        object()->child(group)->setActive(false);
    if (const auto tabs = findOne<UIQuestAndParyPanel>()) tabs->OnSettingInfinityTower();
}

void HUDPanel::HUD_UIChange(eHUD_UIChangeType type) {
    // Starts from the full HUD, so that going straight from one screen to another does not leave
    // groups of the first one hidden.
    HUD_UIChangeEnd();
    // The comparison relies on the order of the enum: NpcShop, MakingItem and what lies between
    // them hide something. Any other type only restores.
    if (type < eHUD_UIChangeType::NpcShop || type > eHUD_UIChangeType::MakingItem) return;
    std::vector<std::string_view> groups = {"Anchor_TR/Menu", "Anchor_TR/Map", "Anchor_BR", "Anchor_BL",
                                            "Anchor_Exp"};
    // With NpcShop the potion, the spell and the casting gauge stay in view; with MakingItem, for
    // example, everything at the bottom goes.
    if (type == eHUD_UIChangeType::NpcShop)
        groups.insert(groups.end(), {"Anchor_B/QuickSlots", "Anchor_B/Chatting"});
    else
        groups.push_back("Anchor_B");
    // Only groups that are on by their own flag are noted and hidden. In the tower "Anchor_TR/Map"
    // is already off, so it is skipped here and stays off at the end.
    for (std::string_view path : groups)
        if (const auto group = object()->child(path); group->activeSelf())
            ChangeUILists.emplace_back(group)->setActive(false);
}

void HUDPanel::HUD_UIChangeEnd() {
    // The list is emptied before the loop runs, so a second call, or one caused by showing a
    // group, finds nothing left to do.
    for (const auto& group : std::exchange(ChangeUILists, {})) group->setActive(true);
}

void HUDPanel::OnReconnectRefreshHudPanelEvents() {
    const auto hud = part<HUDPanel>();
    if (!hud) return;
    // Hidden groups come back even if the HUD itself is off at the moment; only the restart below
    // is skipped then.
    hud->HUD_UIChangeEnd();
    if (!hud->object()->activeSelf()) return;
    // Off and on again runs onDisable and onEnable, which restarts the quick slots' loop and gives
    // the joystick the character as it is now.
    hud->object()->setActive(false);
    hud->object()->setActive(true);
}

void HUDPanel::MenuButtonnEvent(bool open) {
    if (const auto menu = part<HudMenu>()) menu->setOpen(open);
}

// Read from the open menu's own object, so there is no second flag to keep in step. Without a menu
// the answer is no.
bool HUDPanel::isMenuOpen() {
    const auto menu = findOne<HudMenu>();
    return menu && menu->MenuOpen->activeSelf();
}

Ref<SceneObject> HUDPanel::Tutorial_MenuOpenButton() {
    // The menu is closed first, so the button that opens it is handed out with the menu shut.
    MenuButtonnEvent(false);
    const auto menu = part<HudMenu>();
    return menu ? menu->button(eHudButton::MenuOpenButton) : nullptr;
}

Ref<UIQuickSlotPanelNew> HUDPanel::Tutorial_QuickSlotPanel(int32_t index) {
    const auto bar = part<QuickSlotBar>();
    // The cast makes a negative index huge, so -1 fails the same test as one past the end, and
    // both give null.
    return bar && size_t(index) < bar->Panels.size() ? bar->Panels[size_t(index)] : nullptr;
}

void HUDPanel::ShowStoragePanel() {
    // If the storage is already shown, nothing is touched, not even an open menu.
    if (UIPanelCloser::shownScreen("StoragePanel")) return;
    MenuButtonnEvent(false);
    openScreen("StoragePanel");
}

void HUDPanel::EnableGoodsPopup(bool show) {
    if (const auto money = part<HudMoney>()) money->showGoods(show);
}

void HUDPanel::HolyBibleInfoPopupEnable(bool show) {
    // The two parts below are used unchecked, so this test for a HUD has to come first.
    if (!root()) return;
    part<HudPanelHolyBiblePopup>()->object()->setActive(show);
    // The notice button gives way to the popup; closing the popup does not show the button again.
    if (show) part<HudRecovery>()->RecoverNoticeButton->setActive(false);
}

void HUDPanel::OnEnableTargetSelect(bool show, const Ref<Unit>& player) {
    const auto menu = part<UITargetSelectMenu>();
    // A request to hide is dropped when no target is selected, so the money group and the menu
    // stay as they are.
    if (!menu || (!show && !menu->IsTargetUnitSelect())) return;
    // On this type of server units are not to be singled out. Even with show true, TargetMenu
    // stays off, MoneyGroup stays on and the unit's data is cleared.
    const bool isAnonymous = UILogic::GetLastServerType() == EServerType::eST_Inter_Prison;
    root()->child("Anchor_T/TargetMenu")->setActive(show && !isAnonymous);
    root()->child("Anchor_T/MoneyGroup")->setActive(!show || isAnonymous);
    if (player && !isAnonymous)
        menu->AddOwnerUnit(player);
    else
        menu->ClearUnitInfo();
}

void HUDPanel::OnEnableCastingEvent(bool start) {
    if (const auto gauge = part<HudCasting>()) start ? gauge->begin() : gauge->end();
}

void HUDPanel::SetUpdateBattleStat(bool update) {
    if (const auto status = part<HudStatus>()) status->SetUpdateBattleStat(update);
}

void HUDPanel::OnInitKickUserLifeTime() {
    if (const auto timers = part<IdleTimers>()) timers->OnInitLifeTime();
}

// Makes the HUD opaque again if there is one. The camera is switched back on in either case.
void UILogic::SleepModePanelCloseSetting() {
    if (const auto hud = UIMgr::HUDPanel()) hud->get<Panel>()->setAlpha(1);
    OnMainCameraEnable(true);
}

}  // namespace halvard
