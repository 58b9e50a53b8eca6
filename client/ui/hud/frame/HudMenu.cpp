/*
 * Builds the row of round buttons, the ring of weight around the bag and the menu that unfolds,
 * and runs the menu's opening and closing. The buttons of row and menu gather in one list,
 * HudButtons, which Refresh() walks and button() searches. Whether the menu is open is recorded in
 * nothing but the active state of MenuOpen: setOpen() changes it, and Refresh() derives from it
 * which of the open and close buttons shows. The weight goes its own way, through its own event
 * and showWeight().
 */
#include "client/ui/hud/frame/HudMenu.h"

#include "client/base/EventListner.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/services/RedDotManager.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Opening.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox unfoldedMenu() {
    using namespace hint;
    using enum eHudButton;
    UiBoxes entries;
    for (eHudButton button :
         {SkillButtonMenuOpen, PolymorphButton,        PuppetButton,      CollectionButton, MagicBulletButton,
          AttendanceButton,    EquipmentUpgradeButton, RuneUpgradeButton, JewelButton,      MakingItemButton,
          DisassembleButton,   TradeMarketButton,      AreaShop,          StorageBox,       CoinShop,
          DungeonButton,       FieldBossButton,        FightBattleButton, PVPButton,        RankingButton,
          GuildButton,         OccupationButton,       FriendButton,      MailButton,       MemoryButton,
          NormalMemoryButton,  GuildMemoryButton,      SettingButton,     LogoutButton})
        entries.push_back(HudButton::inMenu(button).as("HudButtons"));
    constexpr uint32_t commandsText = 91540024;
    const UiBox console =
        column({icon("Icon", "hud_console", 54), caption(commandsText).font(15).centered()});
    // Not a HudButton, so it is no entry of HudButtons and Refresh() does not touch it; onWake
    // decides whether it shows.
    entries.push_back(stack("CheatkeyButton", {console.gap(2).centered()}).size(92, 80).touchable());
    return stack("MenuOpen", {grid("MenuGrid", 6, entries).gap(4)}).pad(18).look(theme::window).touchable();
}

static UiBox menuBar() {
    using namespace hint;
    using enum eHudButton;
    constexpr float size = 60;
    const auto round = [=](eHudButton button) { return HudButton::round(button, size).as("HudButtons"); };
    const UiBox weight = stack("WeightSprite").look("hud_ring").over().with<Sprite>([](Sprite& ring) {
        ring.filling = Filling::Clockwise;
    });
    const auto overNpcList = [](Panel& menu) { menu.depth = 2; };
    const UiBox percent = hudLabel("WeightLabel", 14).centered().width(48).at(Pivot::Bottom, -5);
    const UiBox bag = HudButton::round(InventoryButton, size, {weight}).as("HudButtons").holding({percent});
    // The open and close buttons share one spot, and Refresh() shows one of them. The menu hangs
    // 68 below the top of the row: 60 for the buttons and 8 of gap.
    return row({round(ShopButton), bag, round(SkillButtonDefault), round(QuestButton),
                stack({round(MenuOpenButton), round(MenuCloseButton)}),
                unfoldedMenu().at(Pivot::TopRight).moved(0, -size - 8).with<Panel>(overNpcList).hidden()})
        .right()
        .gap(6);
}

COMPONENT(HudMenu)
HINTS(HudMenu, menuBar())

void HudMenu::onWake() {
    const auto openCheats = bind(this, [this] {
        setOpen(false);
        openScreen("UICheatkeyPanel");
    });
    onClick(CheatkeyButton, eUISoundCommon::Confirm, openCheats);
    // Read on waking alone; a later change of the mode does not reach the button.
    CheatkeyButton->setActive(InGameEditor::instance()->ServerTestMode);
    onEvent<&HudMenu::Refresh>(this, LevelUpUpdate, UpdateLevelOpenContentsInfoEvent,
                               UpdateGuildLevelOpenContents, GuildDataUpdateEvent);
    onEvent<&HudMenu::showWeight>(this, InvenWeightUpdateEvent);
}

void HudMenu::onEnable() {
    MenuOpen->get<Sprite>()->setAlpha(1);  // it may have been unfolding when the HUD was hidden
    MenuOpen->setLocalScale(Vec3(1));
    Refresh();
    showWeight();
}

// A linear search by the kind of button. Refresh() uses the result unchecked for MenuOpenButton
// and MenuCloseButton, so both must stay in menuBar().
Ref<SceneObject> HudMenu::button(eHudButton which) const {
    const auto found = std::ranges::find(HudButtons, which, [](const auto& entry) { return entry->Button; });
    return found == HudButtons.end() ? nullptr : (*found)->object();
}

void HudMenu::Refresh() {
    for (const auto& entry : HudButtons) entry->Refresh();
    MenuGrid->reposition();
    // These two come after the loop, so that the state of the menu has the last word over what the
    // entries decided for themselves.
    button(eHudButton::MenuOpenButton)->setActive(!MenuOpen->activeSelf());
    button(eHudButton::MenuCloseButton)->setActive(MenuOpen->activeSelf());
}

void HudMenu::setOpen(bool open) {
    // Comes before the comparison, so that a pending closeSoon() is dropped even if the state
    // already fits. Otherwise a menu asked to stay open within those 0.2 seconds would still fold
    // up.
    cancel("close");
    if (MenuOpen->activeSelf() == open) return;
    MenuOpen->setActive(open);
    // Must follow setActive, since Refresh() reads the state of MenuOpen.
    Refresh();
    // Closing ends here, without a tween. The same goes for opening while this component is not
    // running.
    if (!open || !running()) return;
    UIPanelCloser::OnCloseHudPopupList(eHudButton::MenuOpenButton);
    RedDotManager::UpdateEvent(ERedDotEvents::MAIL_GET);
    // Fades in while growing slightly: halfway, alpha is 0.5 and the scale 0.98. onEnable sets
    // both to their final values in case this was cut short.
    tween(this, {.duration = 0.12f}, [menu = MenuOpen](float part) {
        menu->get<Sprite>()->setAlpha(part);
        menu->setLocalScale(Vec3(lerp(0.96f, 1.f, part)));
    });
}

void HudMenu::closeSoon() {
    // The name is what lets setOpen() cancel the wait.
    after(0.2f, "close", [this] { setOpen(false); });
}

void HudMenu::showWeight() {
    WeightSprite->setFill(UILogic::InventoryWeightFillAmount());
    WeightLabel->setText(formatText("{0}%", UILogic::InventoryWeightPercent()));
    WeightSprite->color = WeightLabel->color = UILogic::InventoryWeightColor();
}

}  // namespace halvard
