/*
 * Stores the presets that the server sends and answers what the current one holds. Entries arrive
 * in groups, lists or singly and all end in the last AddPresetInfo, which writes one place of one
 * preset. Reads go through placeOf, so asking for a preset, part or position that is not listed
 * gives an empty value and adds nothing to the maps.
 */
#include "client/game/store/PresetStore.h"

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"

namespace halvard {

template <class T>
static const T& placeOf(const std::map<uint32_t, T>& places, uint32_t key) {
    // Static, because the function returns a reference that must outlive the call. There is one
    // for each type T.
    static const T empty{};
    const auto found = places.find(key);
    return found == places.end() ? empty : found->second;
}

uint64_t PresetMainInfo::at(ePresetType type, uint32_t part, uint32_t position) const {
    if (type == ePresetType::ePresetType_Equipment)
        return placeOf(placeOf(EquipmentPresetDic, part), position);
    // Runes have no positions, so position is ignored; the other types give 0.
    return type == ePresetType::ePresetType_Rune ? placeOf(RunePresetDic, part) : 0;
}

bool PresetMainInfo::wears(ePresetType type, uint64_t gsn) const {
    using enum ePresetType;
    // An empty place holds 0, so without this a serial of 0 would match one.
    if (gsn == 0) return false;
    auto holds = [gsn](const auto& place) { return place.second == gsn; };
    if (type == ePresetType_Equipment)
        return std::ranges::any_of(EquipmentPresetDic, [&](const auto& part) {
            // What is listed under part 0 does not count as worn.
            return part.first != 0 && std::ranges::any_of(part.second, holds);
        });
    if (type == ePresetType_Rune)
        return std::any_of(RunePresetDic.upper_bound(0), RunePresetDic.end(), holds);
    // Types that are not handled here give false, even if the preset has a place for them.
    return (type == ePresetType_Pet && gsn == PetGsn) ||
           (type == ePresetType_Polymorph && gsn == PolymorphGsn);
}

void PresetStore::AddPresetInfo(const Rec<PresetInfoGroup>& group) {
    using enum ePresetType;
    // The group may be missing; single entries are checked in the same way further down.
    if (!group) return;
    AddPresetInfo(ePresetType_Equipment, group->EquipmentPresetInfos);
    AddPresetInfo(ePresetType_Rune, group->RunePresetInfos);
    AddPresetInfo(ePresetType_PolymorphSoul, group->PolymorphSoulPresetInfos);
    AddPresetInfo(ePresetType_PetSoul, group->PetSoulPresetInfos);
    AddPresetInfo(ePresetType_Pet, group->PetPresetInfos);
    AddPresetInfo(ePresetType_Polymorph, group->PolymorphPresetInfos);
    AddPresetInfo(ePresetType_ManaBullet, group->ManaBulletPresetInfos);
    AddPresetInfo(ePresetType_Bible, group->BiblePresetInfos);
    AddPresetInfo(ePresetType_QuickPolymorph, group->QuickPolymorphPresetInfos);
    AddPresetInfo(ePresetType_QuickPet, group->QuickPetPresetInfos);
}

void PresetStore::AddPresetInfo(ePresetType type, const Records<PresetInfo>& entries) {
    for (const auto& entry : entries) AddPresetInfo(type, entry);
}

void PresetStore::AddPresetInfo(ePresetType type, const Rec<PresetInfo>& entry) {
    using enum ePresetType;
    // Types with one place per preset, each with the field that it sets. A new one needs just a
    // row here.
    constexpr std::pair<ePresetType, uint32_t PresetMainInfo::*> singles[] = {
        {ePresetType_Pet, &PresetMainInfo::PetGsn},
        {ePresetType_Polymorph, &PresetMainInfo::PolymorphGsn},
        {ePresetType_ManaBullet, &PresetMainInfo::ManaBullet},
        {ePresetType_Bible, &PresetMainInfo::Bible},
        {ePresetType_QuickPolymorph, &PresetMainInfo::QuickPolymorphGsn},
        {ePresetType_QuickPet, &PresetMainInfo::QuickPetGsn}};
    if (!entry) return;
    // Creates the preset if this is its first entry.
    auto& changed = PresetMainInfoDic[entry->PresetIdx];
    // The low 32 bits, for pets, polymorphs, souls and the other single places. Equipment and
    // runes keep the full 64-bit Gsn.
    const auto tid = uint32_t(entry->Gsn);

    for (auto [kind, place] : singles)
        if (type == kind) changed.*place = tid;
    if (type == ePresetType_PolymorphSoul) changed.PolymorphSoulPresetDic[entry->PartsType] = tid;
    if (type == ePresetType_PetSoul) changed.PetSoulPresetDic[entry->PartsType] = tid;
    if (type == ePresetType_Equipment) {
        // A Gsn of 0 is stored too and so empties the place.
        changed.EquipmentPresetDic[entry->PartsType][entry->PartsSlot] = entry->Gsn;
        // Fired after the write, so a handler that reads the preset finds the new piece. A list
        // fires once for each entry, not once at its end.
        fire(EquipmentDataUpdateEvent, entry->Gsn);
    } else if (type == ePresetType_Rune) {
        changed.RunePresetDic[entry->PartsType] = entry->Gsn;
        fire(RuneDataUpdateEvent, entry->Gsn);
    }
}

const PresetMainInfo& PresetStore::preset(uint32_t index) const {
    return placeOf(PresetMainInfoDic, index);
}

uint64_t PresetStore::GetEquipmentTartTypeGsn(uint32_t PartsType, uint32_t itemGroup) const {
    // A ring is looked for in positions 0 to 3, an earring in 0 and 1, most other types in 0
    // alone.
    for (uint32_t position = 0; position < positionsOf(eEquipSlotType(PartsType)); ++position) {
        const uint64_t gsn = current().at(ePresetType::ePresetType_Equipment, PartsType, position);
        const auto piece = gsn ? InventoryStore::instance()->GetEquipment(gsn) : nullptr;
        const auto row = piece ? LowDataMgr::GetEquipInfo(piece->Tid) : nullptr;
        // Passes over empty positions, pieces missing from the inventory or the tables, and those
        // whose own slot type differs.
        if (!row || row->EquipSlotType != PartsType) continue;
        // The group matters for accessories alone. With rings of groups 5 and 8 in positions 0 and
        // 1, asking for group 8 gives the second; other equipment is returned at the first hit.
        if (eItemKind(row->CategoryKind) != eItemKind::Accessory || row->ItemGroup == itemGroup) return gsn;
    }
    return 0;
}

uint64_t PresetStore::GetRunePartTypeGsn(uint32_t PartsType) const {
    return placeOf(current().RunePresetDic, PartsType);
}

uint32_t PresetStore::GetPolymorphSoulEquipTid(ePolymorphSoulType soulType) const {
    // Gives 0 for a colour without a soul, as GetPetSoulEquipTid does.
    return placeOf(current().PolymorphSoulPresetDic, uint32_t(soulType));
}

uint32_t PresetStore::GetPetSoulEquipTid(ePetSoulType soulType) const {
    return placeOf(current().PetSoulPresetDic, uint32_t(soulType));
}

}  // namespace halvard
