/*
 * Gives tests a player unit tied to the stored character, with builders for stacks, equipment and
 * preset entries. A typical test makes a piece, puts it into the inventory store, wears it through
 * a preset entry with the same Gsn, and then reads the events it caused.
 */
#pragma once

// A logged-in paladin in the world, and short ways to make what it owns.

#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/SocialTest.h"

namespace halvard {

struct OwnerTest : SocialTest {
    OwnerTest() {
        player->Suid = 7;
        // The record is attached before the class is set, so that the class lands in the one the
        // player uses.
        player->MyUnitInfo = NetData::instance()->MyUnitInfo;
        player->MyUnitInfo->Cid = eCharacterClassType::PALADIN;
        CharacterMgr::instance()->MainPlayer = player;
    }

    static Rec<ItemInfo> stack(uint32_t tid, uint64_t count) {
        return record<ItemInfo>([&](auto& item) { item.Tid = tid, item.Cnt = count; });
    }
    // T can be another record type, provided that it has Gsn and Tid.
    template <class T = EquipmentInfo>
    static Rec<T> piece(uint64_t gsn, uint32_t tid = 1) {
        return record<T>([&](auto& made) { made.Gsn = gsn, made.Tid = tid; });
    }
    // The entry refers to its piece by Gsn alone. For example, place(9, ringSlot, 1) puts piece 9
    // at ring position 1 of preset 0.
    static Rec<PresetInfo> place(uint64_t gsn, uint32_t part, uint32_t position = 0, uint32_t preset = 0) {
        return record<PresetInfo>([&](auto& entry) {
            entry.Gsn = gsn, entry.PartsType = part, entry.PartsSlot = position, entry.PresetIdx = preset;
        });
    }
    void wear(const Rec<PresetInfo>& entry) {
        presets->AddPresetInfo(ePresetType::ePresetType_Equipment, entry);
    }
    // Returns what was noted since the last call and empties it, so that successive checks don't
    // add up.
    std::string heard() { return std::exchange(called, {}); }

    static constexpr uint32_t weaponSlot = 1, ringSlot = 12;
    Rec<InventoryStore> owned = InventoryStore::instance();
    Rec<PresetStore> presets = PresetStore::instance();
    Ref<Unit> player = SceneObject::create("player")->add<Unit>();
};

}  // namespace halvard
