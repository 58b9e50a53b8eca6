/*
 * Shows the character sheet on its stat and rune tabs, alone or beside the bag, and the notices of
 * changed stats on the HUD. Each routine opens the sheet on the tab it needs and then acts through
 * the same calls and buttons as the game. All states are set in the village.
 */
#include "client/ui/character/CharacterSheet.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/ui/character/CharacterInfoGroup_Stat.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/StatPoints.h"
#include "client/ui/character/UICharacterInfoStatPanel.h"
#include "client/ui/character/UIStat.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/itemuse/ItemActions.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"

namespace halvard::gallery {

using eTab = CharacterInfoPanel::eTab;

static Routine spendingPoints() {
    const auto sheet = open<CharacterInfoPanel>({eTab::Stat});
    co_await seconds(0.3f);
    using enum eCharacterStat;
    // Three calls for STR and two for CON. Nothing is confirmed here, so the sheet is seen in the
    // middle of spending.
    for (const auto stat : {STR, STR, STR, CON, CON}) StatPoints::add(stat);
}

static Routine sourcesOfStats() {
    const auto sheet = open<CharacterInfoPanel>({eTab::Stat});
    co_await seconds(0.3f);
    sheet->OnEventStatPanelOpen(eStatPage::StatDetail);
    // The click comes after the detail page has been opened, so what it opens is seen beside that
    // page.
    raiseClick(sheet->object()->inChildren<CharacterInfoGroup_Stat>()->GetInfoButton);
}

static Routine wornRunes() {
    const auto sheet = open<CharacterInfoPanel>({eTab::Rune});
    for (const auto& rune : InventoryStore::instance()->RuneInfos)
        if (const LowMainObject it(rune);
            isInInventory(*rune) && rune->AppraiseType != 0 && !it.EquipCheck()) {
            // Reached only by runes that lie in the inventory, have an AppraiseType other than 0
            // and are not worn yet. They are put on one at a time, with a pause for each.
            UILogic::UseItem(eActionType::Equip, rune);
            co_await seconds(0.3f);
        }
    sheet->OnEventStatPanelOpen(eStatPage::RuneDetail);
}

static Routine besideTheBag() {
    open<CharacterInfoPanel>({eTab::Rune});
    co_await seconds(0.3f);
    // Opened after the sheet and on its own rune tab, so that both show runes side by side.
    InventoryPanel::OpenAt(InventoryTab::Rune);
}

GALLERY(CharacterSheet, state<CharacterInfoPanel>("beside the bag", besideTheBag).in(village),
        state<CharacterInfoPanel>("runes", wornRunes).in(village),
        state<CharacterInfoPanel>("stats", spendingPoints).in(village),
        state<CharacterInfoPanel>("sources", sourcesOfStats).in(village),
        state<UIStat>("",
                      [] {
                          // The last value tells a gain from a loss: true here, false for the
                          // state "loss" below.
                          UIStat::ShowOnHud({{"Strength", "12", true}});
                      })
            .in(village),
        state<UIStat>("loss", [] {
            UIStat::ShowOnHud({{"Health", "-30", false}});
        }).in(village))

}  // namespace halvard::gallery
