/*
 * Splits a stat into the sources that it comes from, and also gives its total. statSources pairs
 * each source with a text and a function that works out its share from the tables and stores;
 * GetStatDetailList calls these in turn and makes the lines. The totals take another path: they
 * are read ready-made from PlayerStatusDic and are not added up from the sources. ownStat, class
 * plus confirmed points, is what StatPoints measures against the limit.
 */
#include "client/ui/character/StatSources.h"

#include <cmath>

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/stats/EffectTexts.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/rules/stats/RuneOptions.h"
#include "client/game/rules/stats/RuneSets.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/stats.h"
#include "client/ui/character/AttackType.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard::UIFormula {
namespace {

constexpr auto kAllStats = uint32_t(eUnitStat::UnitStat_AllStat);
constexpr auto kStrength = uint32_t(eUnitStat::UnitStat_Strength),
               kWisdom = uint32_t(eUnitStat::UnitStat_Wisdom);

// Needs the five base stats to be numbered in one run from strength to wisdom; the arrays below
// are indexed by the distance from strength.
bool isBaseStat(uint32_t type) {
    return type >= kStrength && type <= kWisdom;
}

// A stat without an entry counts as 0, and looking it up does not add one.
float valueIn(const NetData::StatusDic& stats, uint32_t type) {
    const auto found = stats.find(type);
    return found == stats.end() ? 0 : found->second;
}

// What is granted to all stats counts for each.
float share(const NetData::StatusDic& stats, uint32_t type) {
    // With 3 for strength and 2 for all stats, strength gets 5.
    return valueIn(stats, type) + valueIn(stats, kAllStats);
}
float share(const StatList& stats, uint32_t type) {
    return float(stats.valueOf(type)) + float(stats.valueOf(kAllStats));
}

float fromClass(uint32_t type) {
    const auto row = LowDataMgr::GetCharacterInfo(NetData::instance()->MainUserInfo->CharacterTid);
    // Tested before the array is indexed, as another type would reach outside its five places.
    if (!row || !isBaseStat(type)) return 0;
    return float(std::array{row->Strength, row->Dexterity, row->Intelligence, row->Constitution,
                            row->Wisdom}[type - kStrength]);
}

// Confirmed points only; those on trial come in through GetStatDetailList.
float fromPoints(uint32_t type) {
    const auto& user = *NetData::instance()->MainUserInfo;
    if (!isBaseStat(type)) return 0;
    return float(std::array{*user.StrStat, *user.DexStat, *user.IntStat, *user.ConStat,
                            *user.WisStat}[type - kStrength]);
}

// Options depend on the enchantment as well as on the item.
StatList ownStatsOf(const EquipmentInfo& piece) {
    return statsOf(LowDataMgr::GetEquipOptionInfoByEquipTid(piece.Tid, piece.Enchant));
}

// One walk over the worn equipment serves three sources. The parameters choose between accessories
// and the rest, and which stats of a piece count. As they are fixed at compile time, each instance
// is a plain function that fits into StatSource.
template <bool accessories, StatList (*statsOfPiece)(const EquipmentInfo&)>
float fromWorn(uint32_t type) {
    float sum = 0;
    for (const auto& [slot, serials] : PresetStore::instance()->current().EquipmentPresetDic) {
        // Relies on the accessory slots being numbered in one run from Necklace to Barcelet.
        const bool isAccessory =
            slot >= uint32_t(eEquipSlotType::Necklace) && slot <= uint32_t(eEquipSlotType::Barcelet);
        if (isAccessory != accessories || !isBaseStat(type)) continue;
        // A serial number in the preset for which the inventory returns no piece adds nothing.
        for (const auto& [position, gsn] : serials)
            if (const auto piece = InventoryStore::instance()->GetEquipment(gsn))
                sum += share(statsOfPiece(*piece), type);
    }
    return sum;
}

// Adds the worn runes one by one and then the bonuses of the sets that they form.
float fromRunes(uint32_t type) {
    float sum = 0;
    for (const auto& rune : wornRunes()) sum += share(statsOf(*rune), type);
    for (const auto& set : wornRuneSets().sets) sum += float(set.stats().valueOf(type));
    return sum;
}

float fromBuffs(uint32_t type) {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    // Without a character in the world there are no buffs to read.
    if (!hero || !hero->buffController) return 0;
    StatList stats;
    // Buffs with a display type of 0 are passed over. The values of the others lose their fraction
    // before they are added, so 2.7 counts as 2.
    for (const auto& buff : hero->buffController->Buffs)
        if (buff.m_BuffTableInfo->BuffListDisplayType != 0)
            for (const auto& stat : GetBuffStatInfoTextInfo(buff.m_BuffTableInfo->BuffFunctionValue))
                stats.add(stat.StatType, int32_t(stat.OriginalValue));
    return share(stats, type);
}

// Adds up the shares from one or more dictionaries of NetData, each named by a pointer to member.
// The star before instance() binds first, so the member is taken from the object and not from the
// pointer.
template <auto... bonuses>
float fromBonuses(uint32_t type) {
    return (share(*NetData::instance().*bonuses, type) + ...);
}

struct StatSource {
    eStatOptionType type;
    uint32_t text;
    float (*value)(uint32_t stat);
    std::vector<eServerContentsOpenFlag> contents = {};  // one of them must be open

    bool isOpen() const {
        // A source that names no contents is open at all times.
        return contents.empty() || std::ranges::any_of(contents, UIContentsDefineSetting::IsOpenContents);
    }
};

// The order here is the order of the lines on the screen.
std::vector<StatSource> statSources() {
    using enum eStatOptionType;
    using Content = eServerContentsOpenFlag;
    return {
        {Base, 10000586, fromClass},
        {Add, 10000587, fromPoints},
        {Equip, 10000166, fromWorn<false, ownStatsOf>},
        {Accessory, 10000155, fromWorn<true, ownStatsOf>},
        {Jewel, 10000066, fromWorn<true, jewelStatsOf>, {Content::Jewel, Content::EquipmentJewel}},
        {Rune, 10000080, fromRunes, {Content::UIRune}},
        {PuppetCollection, 10002215,
         fromBonuses<&NetData::PolymorphCollectionStatusDic, &NetData::PetCollectionStatusDic,
                     &NetData::ItemCollectionStatusDic>},
        {Buff, 3011, fromBuffs},
        {PolymorphSoul, 10002213, fromBonuses<&NetData::PolymorphSoulStatusDic>, {Content::UISoulPolymorph}},
        {PetSoul, 10002236, fromBonuses<&NetData::PetSoulStatusDic>, {Content::UISoulPet}}};
}

}  // namespace

float totalStat(uint32_t type) {
    return valueIn(NetData::instance()->PlayerStatusDic, type);
}

// The limit as a float is 2147483648, one more than an int32_t can hold, so the strict comparison
// keeps the conversion in range. Anything larger, and also NaN, gives 0.
int32_t wholeTotalStat(uint32_t type) {
    const float total = totalStat(type);
    return std::abs(total) < float(INT32_MAX) ? int32_t(total) : 0;
}

float GetTotalStrStat() {
    return totalStat(kStrength);
}

float GetTotalDexStat() {
    return totalStat(uint32_t(eUnitStat::UnitStat_Dexterity));
}

float GetTotalIntStat() {
    return totalStat(uint32_t(eUnitStat::UnitStat_Intelligence));
}

float GetTotalConStat() {
    return totalStat(uint32_t(eUnitStat::UnitStat_Constitution));
}

float GetTotalWisStat() {
    return totalStat(kWisdom);
}

int32_t PlayerStatAtk() {
    return UILogic::GetMyCharacterClassAttackStat(UILogic::GetMyCharacterClassAttackType());
}

int32_t PlayerStatPhysicalDef() {
    return wholeTotalStat(uint32_t(eUnitStat::UnitStat_PhysicalDefense));
}

int32_t PlayerStatMagicDef() {
    return wholeTotalStat(uint32_t(eUnitStat::UnitStat_MagicDefense));
}

// Leaves out equipment, runes, buffs and collections: 12 from the class and 7 points give 19,
// whatever is worn.
int64_t ownStat(uint32_t type) {
    return int64_t(fromClass(type)) + int64_t(fromPoints(type));
}

// Gives one line for each open source. inAddValue is for points on trial, and inIsZeroCheck keeps
// lines that would otherwise be dropped for having nothing to show.
std::vector<StatOptionData> GetStatDetailList(uint32_t inType, uint32_t inAddValue, bool inIsZeroCheck) {
    std::vector<StatOptionData> lines;
    for (const auto& source : statSources()) {
        // Closed contents are left out even when zero lines are wanted.
        if (!source.isOpen()) continue;
        // The extra points belong to the line of the spent ones alone: 7 confirmed and 2 more read
        // as 9 there, and the other lines stay the same.
        const float value =
            source.value(inType) + (source.type == eStatOptionType::Add ? float(inAddValue) : 0);
        if (value > 0 || inIsZeroCheck) lines.push_back({source.type, GetLocale(source.text), value});
    }
    return lines;
}

}  // namespace halvard::UIFormula
