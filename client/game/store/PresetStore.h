#pragma once

// The character's presets: whole sets of equipment, runes and cards, of which one is worn.

#include <cstdint>
#include <map>

#include "client/data/Codes.h"
#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/presets.h"

namespace halvard {

// A place that holds 0 is as empty as one that is not listed.
struct PresetMainInfo {
    using Serials = std::map<uint32_t, uint64_t>;
    using Souls = std::map<uint32_t, uint32_t>;

    std::map<uint32_t, Serials> EquipmentPresetDic;  // by eEquipSlotType, then by position
    Serials RunePresetDic;                           // by rune slot
    Souls PolymorphSoulPresetDic, PetSoulPresetDic;  // by colour
    uint32_t PetGsn = 0, PolymorphGsn = 0, ManaBullet = 0, Bible = 0, QuickPolymorphGsn = 0, QuickPetGsn = 0;

    // Of equipment and runes.
    uint64_t at(ePresetType type, uint32_t part, uint32_t position = 0) const;
    // Of pets and polymorphs, too.
    bool wears(ePresetType type, uint64_t gsn) const;
};

// How many pieces of a slot type can be worn at once.
constexpr uint32_t positionsOf(eEquipSlotType slot) {
    if (slot == eEquipSlotType::Ring) return 4;
    return slot == eEquipSlotType::Earring || slot == eEquipSlotType::Barcelet ? 2 : 1;
}

class PresetStore : public Store<PresetStore> {
public:
    std::map<uint32_t, PresetMainInfo> PresetMainInfoDic;
    uint32_t CurrentPresetIdx = 0;

    // Sets the places that they name, and leaves the others.
    void AddPresetInfo(const Rec<PresetInfoGroup>& group);
    void AddPresetInfo(ePresetType type, const Records<PresetInfo>& entries);
    void AddPresetInfo(ePresetType type, const Rec<PresetInfo>& entry);

    // One that the server has not sent is empty.
    const PresetMainInfo& preset(uint32_t index) const;
    const PresetMainInfo& current() const { return preset(CurrentPresetIdx); }
    const PresetMainInfo::Serials& GetPresetInfo(uint32_t index) const { return preset(index).RunePresetDic; }
    const auto& GetEquipPresetInfo(uint32_t index) const { return preset(index).EquipmentPresetDic; }

    // About the current preset.
    bool EquipCheck(ePresetType type, uint64_t gsn) const { return current().wears(type, gsn); }
    bool EquipCheckPartsType(ePresetType type, uint32_t PartsType, uint32_t PartsSlot) const {
        return GetEquipPartTypeGsn(type, PartsType, PartsSlot) != 0;
    }
    uint64_t GetEquipPartTypeGsn(ePresetType type, uint32_t PartsType, uint32_t PartsSlot) const {
        return current().at(type, PartsType, PartsSlot);
    }
    // The first piece worn in a part; of accessories, the first of this group.
    uint64_t GetEquipmentTartTypeGsn(uint32_t PartsType, uint32_t itemGroup) const;
    uint64_t GetRunePartTypeGsn(uint32_t PartsType) const;
    uint32_t GetPolymorphSoulEquipTid(ePolymorphSoulType soulType) const;
    uint32_t GetPetSoulEquipTid(ePetSoulType soulType) const;
};

}  // namespace halvard
