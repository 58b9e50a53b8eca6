// What it sounds like to use, wear and take off things.

#include "client/data/Codes.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/store/MyCharacter.h"
#include "client/services/SoundMgr.h"

namespace halvard {
namespace {

// Plays the sounds of equipment, used items and runes through SoundMgr. For equipment the key is
// put together from the action, the piece that the table gives for the item type, and a material
// that can depend on the player's class. Items bring their own sound in their row, and runes have
// two fixed keys.
struct EquipmentSound {
    uint32_t itemType;
    std::string_view piece;
    std::string_view usualMaterial = {};  // of armour, which otherwise sounds as the wearer's class has it
};

constexpr EquipmentSound equipmentSounds[] = {{50101, "OneHandSword"},
                                              {50102, "TwoHandSword"},
                                              {50103, "Bow"},
                                              {50104, "Staff"},
                                              {50202, "ETC"},
                                              {50203, "Helm", "_Other"},
                                              {50204, "Armor", "_Iron"},
                                              {50205, "Glove", "_Iron"},
                                              {50206, "Shoes", "_Iron"},
                                              {50207, "Belt"},
                                              {50208, "Shirt"},
                                              {50209, "Cloak"},
                                              {50301, "Amulet"},
                                              {50302, "Earring"},
                                              {50303, "Ring"},
                                              {50304, "Bracelet"}};

std::string_view materialOf(const EquipmentSound& sound, uint32_t useClass) {
    constexpr uint32_t allClasses = 0x1F;
    // Pieces without a usual material get no suffix. If all five bits of 0x1F are set, the usual
    // one holds for everybody: a helm then ends in _Other whoever wears it.
    if (sound.usualMaterial.empty() || (useClass & allClasses) == allClasses) return sound.usualMaterial;
    // Here the class of the player decides, not the classes in the row.
    switch (eClassType(UILogic::GetMyClassType2())) {
        case eClassType::Paladin:
        case eClassType::Warrior:
            return "_Iron";
        case eClassType::Archer:
            return "_Leather";
        case eClassType::WarRock:
        case eClassType::Sorceress:
            return "_Robe";
        default:
            return sound.usualMaterial;
    }
}

}  // namespace

// An Archer who takes off gloves that not all classes can use plays Inven_Release_Glove_Leather;
// putting on a one-handed sword plays Inven_Mount_OneHandSword. An item type outside the table
// makes no sound.
void SoundMgr::OnPlayEquipmentInfoSound(bool isEquip, Row<EquipLowData::EquipInfoInfo> row) {
    if (!row) return;
    const auto* sound = std::ranges::find(equipmentSounds, row->ItemType, &EquipmentSound::itemType);
    if (sound == std::end(equipmentSounds)) return;
    std::string key = isEquip ? "Inven_Mount_" : "Inven_Release_";
    PlayTableSound(key.append(sound->piece).append(materialOf(*sound, row->UseClass)), eSoundLayer::All);
}

// An ItemUseSound of 0 means that the item is silent.
void SoundMgr::OnPlayItemInfoSound(Row<ItemLowData::ItemInfoInfo> row) {
    if (row && row->ItemUseSound) PlayTableSound(row->ItemUseSound, eSoundLayer::InGame);
}

void SoundMgr::OnPlayRuneInfoSound(bool isEquip) {
    PlayTableSound(isEquip ? "Item_Pick_Jewel" : "Item_Drop_Jewel", eSoundLayer::All);
}

}  // namespace halvard
