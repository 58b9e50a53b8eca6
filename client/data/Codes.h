#pragma once

// Codes that columns of the game data tables hold.

#include <cstdint>

namespace halvard {

// Bits, so that a column can name several classes.
enum class eClassType : uint32_t {
    None = 0,
    Paladin = 1,
    Warrior = 2,
    Archer = 4,
    WarRock = 8,
    Sorceress = 16
};

// The rows of the classes in the character table.
namespace eCharacterClassType {
inline constexpr uint32_t PALADIN = 101, WARRIOR = 102, ARCHER = 103, WARLOCK = 104, SORCERESS = 105;
}

enum class eMonsterGrade : uint8_t { Normal, Elite, FieldBoss, DungeonBoss, GuildRaidBoss };

enum class eUnitKind : uint8_t { None, Human, Undead, WildAnimal, Spirit, Devil, Construction };

// Whom an ability of a skill reaches.
enum class eSkillAbilityApplyTargetType : uint8_t {
    eCaster,
    eEnemy,
    eEnemy_Range,
    eParty,
    eAlly,
    eGuild,
    eEnemy_Attacker,
    eMax
};

// The BuffFunction of buffs that hinder a unit.
enum class eAbnormalBuffFunction : uint32_t {
    STURN = 30101,
    ICE,
    SLEEP,
    STONE,
    CONFUSE,
    SLIENCE,
    HOLD,
    SLOW,
    FEAR,
    SHOCK,
    PARALYSIS
};

enum class eMapType : uint8_t { None, Field, Dungeon, IndividualDungeon, GuildDungeon, Prison, Siege };
enum class eAreaKind : uint8_t { Village, Field, Dungeon };

// What talking to an NPC opens.
enum class eNpcType : uint32_t {
    None = 0,
    Shop = 1,
    SellShop = 2,
    Recover = 3,
    Storage = 4,
    Making = 5,
    Guard = 6,
    Teleport = 7,
    Portal = 8,
    FieldBossPortal = 9,
    Guardian = 11,
    Castlegate = 12,
    ProtectTower = 13,
    Holything = 14,
    Collection = 21
};

// The slot of a card's soul.
enum class ePolymorphSoulType : uint8_t { None, Yellow, Green, Red, Blue, Black };
enum class ePetSoulType : uint8_t { None, Yellow, Green, Red, Blue, Black };

// Of items, equipment, runes, jewels and cards.
enum class eGrade : uint8_t { None, Normal, Magic, Rare, Hero, Legend, Myth };

// CategoryType, CategoryKind and ItemType nest: 50000, 50100, 50101.
enum class eItemCategory : uint32_t { Goods = 10000, Etc = 20000, Consumable = 30000, Equipment = 50000 };
enum class eItemKind : uint32_t {
    SkillBook = 20100,
    Potion = 30100,
    Food = 30200,
    BattleConsumable = 31000,
    Weapon = 50100,
    Armor = 50200,
    Accessory = 50300
};

enum class eEquipSlotType : uint8_t {
    None,
    Sword,
    Shield,
    Helmet,
    Armor,
    Gloves,
    Boots,
    Belt,
    shirt,
    Cape,
    Necklace,
    Earring,
    Ring,
    Barcelet,
    Relics,
    HolyRelic
};

// The animation sets of a unit, by its main weapon.
namespace eWeaponEquipmentType {
inline constexpr uint32_t HAND = 0, LONG_SWORD = 1, GREAT_SWORD = 2, STAFF = 3, BOW = 4;
}

enum class eAwakenType : uint8_t { NonAwaken, Awaken1 };
enum class eMagicBulletType : uint32_t { ATTACK = 310010001, DEFENSE = 310020001 };  // BulletGroup

// What an item can be kept from: numbers of the bits in LimitedUseType.
enum class eLimitedUse : uint32_t {
    Sell = 0,
    Delete = 1,
    Decompose = 2,
    Enchant = 3,
    Store = 4,
    SellToo = 5,
    Market = 6,
    MixBooks = 7,
    MixItems = 9,
    Awaken = 10,
    ChangeOptions = 11
};

// The table that the id of a reward belongs to, or what else it is.
enum class eRewardType : int32_t { None, Equip, Item, Rune, Jewel, Buff = 97, GuildExp, Exp, Gold };

enum class eGuildDonationType : uint32_t { Normal, Happy, Senior, Special };

// A step of a tutorial: what to do, the shape of the highlight, and where its arrow and text stand.
enum class eTutorialButtonType : uint8_t { None, Click, Drag, DoubleClick };
enum class eMaskType : uint8_t { Quad, Cricle };
enum class eTutorialObjectPosition : uint8_t { Up, Right, Down, Left, Max };  // Max: not shown

}  // namespace halvard
