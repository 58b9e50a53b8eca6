/*
 * Shows the character panel with its equipment pages filled, and the popups for a new level and
 * for opened features. For the pages, dress first sets the cards and equips what the inventory
 * holds, and then the panel is opened and turned to the page. The level popup isn't opened by hand
 * but brought about by experience gained on the practice side.
 */
#include "client/data/EventLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ContentsMenuOpenInfoLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/items.h"
#include "client/ui/character/CharacterInfoGroup_Equip.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery::equipment {

// With everything that finds a place.
static Routine dress() {
    constexpr uint32_t card = 21001;
    const auto presets = PresetStore::instance();
    PresetMainInfo& preset = presets->PresetMainInfoDic[presets->CurrentPresetIdx];
    // One card serves as both polymorph and pet. The preset is taken by reference, so this changes
    // the store itself.
    preset.PolymorphGsn = preset.PetGsn = card;
    for (const auto& piece : InventoryStore::instance()->EquipmentInfos) {
        const auto part = eEquipSlotType(LowDataMgr::GetEquipInfo(piece->Tid)->EquipSlotType);
        // Pieces for which the check says no are left in the inventory, so no request is sent for
        // them.
        if (!UILogic::IsEquipCurrentSlot(part)) continue;
        // Goes through the usual call to the server, one piece at a time, with a pause for the
        // answer. The loop stays inside the list during the pause, so nothing may add or remove
        // pieces meanwhile.
        UILogic::ServerEquipment(piece->Gsn);
        co_await seconds(0.1f);
    }
}

template <CharacterInfoGroup_Equip::eSubTab page>
static Routine showPage() {
    co_await dress();
    open<CharacterInfoPanel>();
    co_await seconds(0.3f);
    // The pause before this lets the panel build the group that is looked up here.
    findOne<CharacterInfoGroup_Equip>()->SubTabs->OnEventClickToggle(int32_t(page));
}

static Routine reachLevelFour() {
    practice::Play::instance()->me().gainExp(1'500);
    // Waits for the popup itself and not for a fixed time, since the experience has to reach the
    // client first.
    co_await appears<LevelUpPanel>();
}

static void showOpenFeatures() {
    const auto all = LowDataMgr::GetContentsMenuInfoList();
    // Copies the whole table into the popup's list, so it shows more than one level would open.
    open<LevelupPopup>({{all.begin(), all.end()}});
}

using enum CharacterInfoGroup_Equip::eSubTab;

GALLERY(Equipment, state<CharacterInfoPanel>("equipment", showPage<Equip>).in(village),
        state<CharacterInfoPanel>("accessories", showPage<Accessory>).in(practice::loggedIn),
        state<CharacterInfoPanel>("relics", showPage<Relics>).in(practice::loggedIn),
        state<CharacterInfoPanel>("cards", showPage<Pet>).in(practice::loggedIn),
        state<LevelUpPanel>("", reachLevelFour).in(village), state<LevelupPopup>("", showOpenFeatures))

}  // namespace halvard::gallery::equipment
