/*
 * Works out how the main character fights, and the icon and attack value that go with it. A shape
 * made for certain classes decides by those classes, while one for all classes leaves it to the
 * weapon. Without a shape, the weapon matters only by its absence, and the character's own table
 * row decides the rest. Everything is read from the stores on each call, so nothing here has to be
 * kept up to date.
 */
#include "client/ui/character/AttackType.h"

#include "client/data/CardLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/units.h"
#include "client/ui/character/StatSources.h"

namespace halvard {
namespace {

Rec<EquipmentInfo> wornWeapon() {
    // Serial 0 means an empty slot. A preset can also name a weapon that is not in the inventory,
    // which counts as none.
    const uint64_t serial = PresetStore::instance()->current().at(ePresetType::ePresetType_Equipment,
                                                                  uint32_t(eEquipSlotType::Sword));
    const auto weapon = serial ? InventoryStore::instance()->GetEquipment(serial) : nullptr;
    return weapon && isInInventory(*weapon) ? weapon : nullptr;
}

AttackType attackOfWeapon(uint32_t tid) {
    // The values count on from the first, so Bow is 50103 and Staff 50104. A missing row becomes 0
    // and ends in None.
    enum ItemType { LongSword = 50101, GreatSword, Bow, Staff };
    const auto row = LowDataMgr::GetEquipInfo(tid);
    switch (row ? row->ItemType : 0) {
        case LongSword:
        case GreatSword:
            return AttackType::Melee;
        case Bow:
            return AttackType::Ranged;
        case Staff:
            return AttackType::Magic;
        default:
            return AttackType::None;
    }
}

// None for classes that fight in different ways.
AttackType attackOfClasses(uint32_t classes) {
    using enum eClassType;
    const auto areAmong = [classes](auto... kin) {
        // True if no bit lies outside the named classes. Were these 1 and 2, then 1, 2 and 3 would
        // pass, but 5 would not, as 4 is left over. Zero is ruled out because it would pass every
        // test.
        return classes != 0 && (classes & ~(uint32_t(kin) | ...)) == 0;
    };
    if (areAmong(Paladin, Warrior)) return AttackType::Melee;
    if (areAmong(Archer)) return AttackType::Ranged;
    return areAmong(WarRock, Sorceress) ? AttackType::Magic : AttackType::None;
}

}  // namespace

AttackType UILogic::GetMyCharacterClassAttackType() {
    const auto me = NetData::instance()->MyUnitInfo;
    const auto weapon = wornWeapon();
    if (me->PolymorphTid != 0) {
        const auto shape = LowDataMgr::GetPolymorphInfoInfo(uint32_t(me->PolymorphTid));
        if (!shape) return AttackType::None;
        if (shape->ClassType != allClasses) return attackOfClasses(shape->ClassType);
        if (weapon) return attackOfWeapon(weapon->Tid);
    } else if (!weapon) {
        // Bare hands count as melee, whatever the character's class.
        return AttackType::Melee;
    }
    // Reached with a weapon and no shape, or with a shape for all classes and no weapon.
    const auto character = LowDataMgr::GetCharacterInfo(me->Cid);
    return character ? AttackType(character->NoticeAttackType) : AttackType::None;
}

std::string_view UILogic::GetMyCharacterClassAttackIcon() {
    constexpr std::string_view icons[] = {"", "icon_attacktype_01", "icon_attacktype_02",
                                          "icon_attacktype_03"};
    const AttackType type = GetMyCharacterClassAttackType();
    // The type can come from a table by a plain cast, so it is checked before it is used as an
    // index.
    return type <= AttackType::Magic ? icons[size_t(type)] : "";
}

int32_t UILogic::GetMyCharacterClassAttackStat(AttackType type) {
    constexpr uint32_t maxAttackStats[] = {162, 164, 166};
    if (type == AttackType::None || type > AttackType::Magic) return 0;
    // None has no entry, hence the shift by one: Melee reads 162, Ranged 164, Magic 166.
    return UIFormula::wholeTotalStat(maxAttackStats[size_t(type) - 1]);
}

}  // namespace halvard
