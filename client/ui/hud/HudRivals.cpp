/*
 * Decides which screens have to go when something else comes to the front of the HUD. Each
 * function hands a fixed list of screen names to Leave, and the wider ones build on
 * OnCloseHUDFrontPanels by adding to it. The HUD's own popups and menu are no screens in those
 * lists, so they are closed through HUDPanel. The inventory and the list of targets get special
 * treatment: one can be hidden without the character's panel, the other is only made invisible.
 */
#include "client/ui/hud/HudRivals.h"

#include "client/services/HUDPanel.h"
#include "client/ui/hud/field/UIQuestAndParyPanel.h"
#include "client/ui/hud/targets/UITargetSearchPanel.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "engine/ui/Panel.h"

namespace halvard::UIPanelCloser {

// Unlike naming the inventory in a list for Leave, this keeps the character's panel open.
static void hideOnlyInventory() {
    if (auto inventory = findOne<InventoryPanel>()) inventory->HideAndNotCloseCharacterPanel();
}

void OnCloseHUDFrontPanels() {
    HUDPanel::EnableGoodsPopup(false);
    HUDPanel::HolyBibleInfoPopupEnable(false);
    Leave({"TendencyInfoPanel", "TendencyInfoHelpPanel", "UIShopPanel", "CrimeInfoHelpPanel", "ChattingPanel",
           "UIFriendPanel", "UIMemoryPanel", "UISkillPanel", "UIRecoverPanel", "PopupBuffPanel",
           "PopupBuffDetailPanel", "DecompositionPanel_New", "RuneEnchantPopupPanel", "AutoRuneEnchantPanel",
           "-InventoryPanel", "-ItemInfoPopup", "-CharacterInfoPanel", "-WarPossessionOccupationPanel"});
}

// Adds the HUD's menu to the front panels, which OnCloseHUDFrontPanels by itself leaves open.
void OnSetOutForNpc() {
    HUDPanel::MenuButtonnEvent(false);
    OnCloseHUDFrontPanels();
}

void OnTakenAway() {
    OnCloseHUDFrontPanels();
    Leave({"UINpcTalkPanel", "CitizenShipPanel", "PrisonPanel", "UITeleportCostPopup"});
}

// A milder form of OnCloseHUDFrontPanels: the shop, the friends and the skills stay open, and so
// does the Holy Bible popup. The HUD's menu, however, is closed.
void OnCloseHudFrontSimplePanels() {
    HUDPanel::EnableGoodsPopup(false);
    HUDPanel::MenuButtonnEvent(false);
    Leave({"TendencyInfoPanel", "UIRecoverPanel", "PopupBuffPanel", "PopupBuffDetailPanel",
           "CrimeInfoHelpPanel", "TendencyInfoHelpPanel", "UIMemoryPanel", "ChattingPanel",
           "DecompositionPanel_New", "RuneEnchantPopupPanel", "AutoRuneEnchantPanel", "-InventoryPanel",
           "-ItemInfoPopup", "-CharacterInfoPanel", "-WarPossessionOccupationPanel"});
}

// The two rune enchanting panels are missing from the list on purpose of the tap: they stay open,
// as does the character's panel. The item's popup goes last, after the inventory.
void OnClosePanels_RuneEnchantToolTipClick() {
    Leave({"TendencyInfoPanel", "TendencyInfoHelpPanel", "CrimeInfoHelpPanel", "ChattingPanel",
           "UIFriendPanel", "UIMemoryPanel", "UISkillPanel", "UIRecoverPanel", "PopupBuffPanel",
           "PopupBuffDetailPanel", "DecompositionPanel_New"});
    hideOnlyInventory();
    Leave({"-ItemInfoPopup"});
}

void OnCloseFullSizePanels() {
    Leave({"UIQuestPanel",
           "UIPolymorphPanel",
           "UIPuppetPanel",
           "UIItemCollectionPanel",
           "UIWorldMapPanelNew",
           "UIShopPanel",
           "FieldBossPanel",
           "PVPRecordPanel",
           "RankingPanel",
           "AttendancePanel",
           "EquipmentEnchantPanel",
           "UITradeMarketPanel",
           "MagicBulletUpgradePanel",
           "MakingItemPanel",
           "UIGuildPanel",
           "UIMailPanel",
           "NPCShopPanel",
           "NPCPurchaseShopPanel",
           "StoragePanel",
           "RuneInfoPopupPanel"});
}

// Each list leaves out the screen that belongs to the pressed button, so that it is not closed by
// its own button. SkillButtonDefault, for example, names the inventory and seven others but not
// UISkillPanel. A new screen in front of the HUD has to be added to each case it gets in the way
// of.
void OnCloseHudPopupList(eHudButton pressed) {
    constexpr std::string_view inventory = "-InventoryPanel", skills = "UISkillPanel",
                               friends = "UIFriendPanel", places = "UIMemoryPanel",
                               parts = "DecompositionPanel_New", runes = "RuneEnchantPopupPanel",
                               recovery = "UIRecoverPanel", jewels = "JewelEquipPopupPanel",
                               war = "-WarPossessionOccupationPanel";
    using enum eHudButton;
    switch (pressed) {
        case MenuOpenButton:
        case MenuCloseButton:
        case MenuOpen:
        case ShopButton:
            // These buttons belong to none of the nine screens, so the whole set goes.
            return Leave({inventory, skills, friends, places, parts, runes, recovery, jewels, war});
        case InventoryButton:
            return Leave({skills, recovery, friends, places, parts, runes, jewels, war});
        case SkillButtonDefault:
        case SkillButtonMenuOpen:
            return Leave({inventory, recovery, friends, places, parts, runes, jewels, war});
        case JewelButton:
            // The inventory is only hidden here, so that the character's panel survives, and the
            // recovery panel is not named either.
            hideOnlyInventory();
            return Leave({skills, friends, places, parts, runes, war});
        case RuneUpgradeButton:
            return Leave({"TendencyInfoPanel", "TendencyInfoHelpPanel", "CrimeInfoHelpPanel", "ChattingPanel",
                          friends, places, skills, recovery, "PopupBuffPanel", "PopupBuffDetailPanel", parts,
                          jewels, inventory, "-ItemInfoPopup", war});
        case DisassembleButton:
            return Leave({inventory, recovery, skills, friends, places, runes, jewels, war});
        case RecoverButton:
        case RecoverNoticeButton:
            return Leave({inventory, skills, friends, places, parts, runes, jewels, war});
        case QuestButton:
            return Leave({inventory, skills, friends, places, parts, runes, jewels});
        // The shortest list: besides the occupation panel itself, the panels for parts, runes,
        // recovery and jewels may stay.
        case OccupationButton:
            return Leave({inventory, skills, friends, places});
        // Buttons without a case close nothing.
        default:
            return;
    }
}

void OnEanbleUITargetSearchPanel(bool enable) {
    auto targets = findOne<UITargetSearchPanel>();
    auto tabs = findOne<UIQuestAndParyPanel>();
    const bool isCurrent = tabs && tabs->CurrentTabType == UIQuestAndParyPanel::TargetTab;
    // Hiding works whatever the tab; showing needs the target tab. With CurrentTabType 0 a call
    // with true changes nothing, with 1 it sets alpha 1. If the tabs are not found, showing does
    // nothing either.
    if (targets && (!enable || isCurrent)) targets->object()->get<Panel>()->setAlpha(enable);
}

}  // namespace halvard::UIPanelCloser
