/*
 * Clears away groups of panels, found by class name, before another screen takes their place. The
 * groups come down to Leave, which looks each class up at run time and closes or hides a shown
 * panel of it. Two of them first close the HUD popups through UILogic. The functions that take a
 * class or a button then choose how much more has to go, from what is already shown or from a
 * table.
 */
#include "client/ui/UIPanelCloser.h"

#include <algorithm>
#include <map>

#include "client/ui/UILogic.h"

namespace halvard::UIPanelCloser {

void Leave(std::initializer_list<std::string_view> classes) {
    for (std::string_view name : classes) {
        // The flag doubles as the number of characters to cut: "-InventoryPanel" gives true and
        // substr(1), "UIShopPanel" gives false and keeps its whole name.
        bool hides = name.starts_with('-');
        const ClassInfo* type = classNamed(name.substr(hides));
        // A name that matches no class is passed over silently, so a misspelt entry in one of the
        // lists goes unnoticed.
        if (!type) continue;
        // Walks a copy, since leaving a panel may change the class's own list. The first shown
        // panel ends the search; a second one of the same class would stay.
        for (Component* screen : std::vector(type->instances))
            if (auto* panel = dynamic_cast<UIBasePanel*>(screen);
                panel && panel->object()->activeInHierarchy()) {
                hides ? panel->Hide() : panel->Close();
                break;
            }
    }
}

void OnCloseHUDFrontPanels() {
    UILogic::CloseHudPopups();
    Leave({"TendencyInfoPanel", "TendencyInfoHelpPanel", "UIShopPanel", "CrimeInfoHelpPanel", "ChattingPanel",
           "UIFriendPanel", "UIMemoryPanel", "UISkillPanel", "UIRecoverPanel", "PopupBuffPanel",
           "PopupBuffDetailPanel", "DecompositionPanel_New", "RuneEnchantPopupPanel", "AutoRuneEnchantPanel",
           "-InventoryPanel", "-ItemInfoPopup", "-CharacterInfoPanel", "-WarPossessionOccupationPanel"});
}

// The group above without UIShopPanel, UIFriendPanel and UISkillPanel, which stay open here.
void OnCloseHudFrontSimplePanels() {
    UILogic::CloseHudPopups();
    Leave({"TendencyInfoPanel", "UIRecoverPanel", "PopupBuffPanel", "PopupBuffDetailPanel",
           "CrimeInfoHelpPanel", "TendencyInfoHelpPanel", "UIMemoryPanel", "ChattingPanel",
           "DecompositionPanel_New", "RuneEnchantPopupPanel", "AutoRuneEnchantPanel", "-InventoryPanel",
           "-ItemInfoPopup", "-CharacterInfoPanel", "-WarPossessionOccupationPanel"});
}

// Unlike the two groups above, spares the rune enchant panels and leaves the HUD popups alone.
void OnClosePanels_RuneEnchantToolTipClick() {
    Leave({"TendencyInfoPanel", "TendencyInfoHelpPanel", "CrimeInfoHelpPanel", "ChattingPanel",
           "UIFriendPanel", "UIMemoryPanel", "UISkillPanel", "UIRecoverPanel", "PopupBuffPanel",
           "PopupBuffDetailPanel", "DecompositionPanel_New", "-InventoryPanel", "-ItemInfoPopup"});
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

static bool isShown(const ClassInfo& type) {
    return std::any_of(type.instances.begin(), type.instances.end(),
                       [](const Component* screen) { return screen->object()->activeInHierarchy(); });
}

void OnClickItemInfoButton(const ClassInfo& opened) {
    OnCloseHUDFrontPanels();
    // Asked after the front group has gone, so the answer reflects what that left on the screen.
    if (!isShown(opened))
        Leave({"-EquipmentEnchantPanel", "UIItemCollectionPanel", "NPCPurchaseShopPanel",
               "JewelEquipPopupPanel"});
}

void OnOpenNpcFunction(const ClassInfo& opened) {
    OnCloseHUDFrontPanels();
    if (!isShown(opened)) Leave({"NPCPurchaseShopPanel", "NPCShopPanel", "StoragePanel"});
}

void OnCloseHudPopupList(eHudButton pressed) {
    using enum eHudButton;
    // What stays open beside the screen of each button.
    static const std::map<eHudButton, std::vector<std::string_view>> staying = {
        {MenuOpenButton, {}},
        {MenuCloseButton, {}},
        {MenuOpen, {}},
        {ShopButton, {}},
        {InventoryButton, {"-InventoryPanel"}},
        {SkillButtonDefault, {"UISkillPanel"}},
        {SkillButtonMenuOpen, {"UISkillPanel"}},
        {JewelButton, {"UIRecoverPanel", "JewelEquipPopupPanel"}},
        {DisassembleButton, {"DecompositionPanel_New", "JewelEquipPopupPanel"}},
        {RecoverButton, {"UIRecoverPanel"}},
        {RecoverNoticeButton, {"UIRecoverPanel"}},
        {QuestButton, {"UIRecoverPanel", "-WarPossessionOccupationPanel"}},
        {OccupationButton,
         {"UIRecoverPanel", "DecompositionPanel_New", "RuneEnchantPopupPanel", "JewelEquipPopupPanel",
          "-WarPossessionOccupationPanel"}},
    };
    // Handled ahead of the table because it reuses a whole group, which also covers panels that
    // the loop below does not know.
    if (pressed == RuneUpgradeButton) {
        OnClosePanels_RuneEnchantToolTipClick();
        return Leave({"JewelEquipPopupPanel", "-WarPossessionOccupationPanel"});
    }
    auto stays = staying.find(pressed);
    // A button without an entry leaves the screens as they are, whereas an entry with an empty
    // list clears all nine.
    if (stays == staying.end()) return;
    // Entries are compared as written, so the "-" must stand in the table too. QuestButton, for
    // example, spares two of the nine and leaves the other seven. UIFriendPanel and UIMemoryPanel
    // are in no entry and go with each button listed.
    for (std::string_view screen : {"-InventoryPanel", "UIRecoverPanel", "UISkillPanel", "UIFriendPanel",
                                    "UIMemoryPanel", "DecompositionPanel_New", "RuneEnchantPopupPanel",
                                    "JewelEquipPopupPanel", "-WarPossessionOccupationPanel"})
        if (std::find(stays->second.begin(), stays->second.end(), screen) == stays->second.end())
            Leave({screen});
}

}  // namespace halvard::UIPanelCloser
