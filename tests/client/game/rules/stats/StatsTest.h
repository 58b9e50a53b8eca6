/*
 * Fills the inventory, one preset and small tables so that rules can be followed by hand. A
 * piece's enchant picks a step, the step names an option row and that row holds the stats; jewels
 * take the same path into the same option table. Runes lead to a main option group and its values,
 * and to a set. The helpers number whatever they create from one shared serial, and tests refer to
 * things by that number.
 */
#pragma once

// A character with a few things whose stats are easy to follow, and the sample texts.

#include "client/base/Join.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/data/tables/StatInfoLowData.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/items.h"
#include "engine/text/Format.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

struct StatsTest : ScreenTest {
    // These must agree with the stat types in the rows below. Counting on from all gives strength
    // 2 and dexterity 3.
    enum : uint32_t {
        all = 1,
        strength,
        dexterity,
        wisdom = 6,
        critical = 32,
        defence = 37,
        ailmentHit = 55
    };
    // Tids of the sample rows, so helmet is 2, ring 3 and brokenJewel 10.
    enum : uint32_t { sword = 1, helmet, ring, ruby = 9, brokenJewel };
    // A rune's Tid and its set are its family plus its grade.
    enum : uint32_t { pairs = 20, fours = 40, plainOption = 1, skillOption };

    // The piece is owned but not worn, since the preset is left alone. The serial is raised before
    // use, so the first Gsn is 1 and no two things share one.
    Rec<EquipmentInfo> own(uint32_t tid, uint32_t enchant = 0) {
        auto piece = owned->EquipmentInfos.emplace_back(makeRec<EquipmentInfo>());
        piece->Gsn = ++serial, piece->Tid = tid, piece->Enchant = enchant;
        return piece;
    }
    // A slot type can hold several pieces. Each takes the next free position, counted from 0, so
    // the second ring in a slot gets position 1.
    Rec<EquipmentInfo> wear(uint32_t tid, eEquipSlotType slot, uint32_t enchant = 0) {
        auto piece = own(tid, enchant);
        auto& positions = preset.EquipmentPresetDic[uint32_t(slot)];
        positions.emplace(uint32_t(positions.size()), piece->Gsn);
        return piece;
    }
    // The jewel itself lies in the inventory and the piece refers to it by Gsn alone. Several
    // calls for one piece add jewels and replace none.
    Rec<JewelInfo> setJewel(const Rec<EquipmentInfo>& piece, uint32_t tid, uint32_t enchant = 0) {
        auto jewel = owned->JewelInfos.emplace_back(makeRec<JewelInfo>());
        jewel->Gsn = ++serial, jewel->Tid = tid, jewel->EnchantGrade = enchant;
        // Uses the serial just given to the jewel, so no other thing may be created in between.
        piece->listEquipmentJewelInfo.emplace_back(makeRec<EquipmentJewelInfo>())->EquipJewelGsn = serial;
        return jewel;
    }
    // A rune put in an occupied slot takes its place in the preset, while the old one stays in the
    // inventory and can still be compared by its Gsn.
    Rec<RuneInfo> wearRune(uint32_t tid, uint32_t slot) {
        auto rune = owned->RuneInfos.emplace_back(makeRec<RuneInfo>());
        rune->Gsn = ++serial, rune->Tid = tid, rune->AppraiseType = 1;
        preset.RunePresetDic[slot] = serial;
        return rune;
    }

    // Without its colours.
    static std::string plain(std::string text) {
        // Cuts from each bracket to the next closing one: in "[f7c056]20[-]" the first cut takes 8
        // characters. Every opening bracket needs a closing one after it, or the loop may not end.
        for (size_t open = 0; (open = text.find('[')) != text.npos;)
            text.erase(open, text.find(']', open) - open + 1);
        return text;
    }

    Rec<InventoryStore> owned = InventoryStore::instance();
    // A reference into the store, so clearing preset in a test clears what the rules read.
    PresetMainInfo& preset = PresetStore::instance()->PresetMainInfoDic[0];
    uint32_t serial = 0;

    // Dexterity has no divisor and wisdom no row at all, which the tests of missing data rely on.
    TestRows statRows{StatInfoLowData::StatInfoInfoList, R"([
        {"TID_ui": 1, "StatType_ui": 1}, {"TID_ui": 2, "StatType_ui": 2, "DivideValue_ui": 1},
        {"TID_ui": 3, "StatType_ui": 3}, {"TID_ui": 37, "StatType_ui": 37},
        {"TID_ui": 32, "StatType_ui": 32, "DivideValue_ui": 100, "Decimalpoint_b": 2,
         "StatPointTypeLocale_ui": 91170001}])"};
    // The position in EquipEnchantOption is the enchant: a sword with enchant 1 uses step 11. Only
    // the helmet can awaken.
    TestRows pieceRows{EquipLowData::EquipInfoInfoList, R"([
        {"TID_ui": 1, "CategoryKind_ui": 50100, "ItemType_ui": 50101, "EquipEnchantOption_j": [10, 11]},
        {"TID_ui": 2, "CategoryKind_ui": 50200, "ItemType_ui": 50203, "EquipEnchantOption_j": [20, 21],
         "AwakenType_b": 1, "SetEquipInfo_ui": 1},
        {"TID_ui": 3, "CategoryKind_ui": 50300, "ItemType_ui": 50303, "EquipEnchantOption_j": [30]}])"};
    TestRows stepRows{EquipLowData::EquipEnchantInfoList, R"([
        {"TID_ui": 10, "EquipOption_ui": 10}, {"TID_ui": 11, "EquipOption_ui": 11},
        {"TID_ui": 20, "EquipOption_ui": 20}, {"TID_ui": 21, "EquipOption_ui": 21},
        {"TID_ui": 30, "EquipOption_ui": 30}])"};
    // Row 10 names strength twice to show that equal stats are added up. Rows 90 and 91 belong to
    // the ruby.
    TestRows optionRows{EquipLowData::EquipOptionInfoList, R"([
        {"TID_ui": 10, "MeleeWeaponAttack_j": [20, 30], "StatType1_ui": 2, "StatType1Value_i": 3,
         "StatType2_ui": 2, "StatType2Value_i": 4, "StatType3_ui": 3, "StatType3Value_i": -5},
        {"TID_ui": 11, "MeleeWeaponAttack_j": [25, 36], "StatType1_ui": 2, "StatType1Value_i": 9,
         "StatType2_ui": 3, "StatType2Value_i": -6, "StatType10_ui": 32, "StatType10Value_i": 150},
        {"TID_ui": 20, "StatType1_ui": 2, "StatType1Value_i": 1, "StatType2_ui": 38, "StatType2Value_i": 5,
         "StatType3_ui": 37, "StatType3Value_i": 10, "AwakenStatType_j": [3, 2], "AwakenStatValue_j": [8, -2]},
        {"TID_ui": 21, "StatType1_ui": 38, "StatType1Value_i": 5, "StatType2_ui": 37, "StatType2Value_i": 14},
        {"TID_ui": 30, "StatType1_ui": 2, "StatType1Value_i": 3, "StatType2_ui": 1, "StatType2Value_i": 2,
         "StatType3_ui": 55, "StatType3Value_i": 4, "StatType4_ui": 37, "StatType4Value_i": 1},
        {"TID_ui": 90, "StatType1_ui": 2, "StatType1Value_i": 10},
        {"TID_ui": 91, "StatType1_ui": 2, "StatType1Value_i": 12, "StatType2_ui": 32, "StatType2Value_i": 50}])"};
    // The second jewel has a text where a step number belongs, so it leads to no option.
    TestRows jewelRows{JewelLowData::JewelInfoInfoList, R"([
        {"TID_ui": 9, "JewelEnchant_j": [90, 91]}, {"TID_ui": 10, "JewelEnchant_j": ["x"]}])"};
    TestRows jewelStepRows{JewelLowData::JewelEnchantInfoList, R"([
        {"TID_ui": 90, "JewelOption_ui": 90}, {"TID_ui": 91, "JewelOption_ui": 91}])"};

    // Each rune carries the number of its set as its own Tid, so rune 23 belongs to set 23 and has
    // grade 3.
    TestRows runeRows{SoulLowData::SoulInfoInfoList, ofAllRunes(R"({{"TID_ui": {0}, "SetID_ui": {0},
        "ItemGrade_b": {1}, "SoulEquipSlot_b": 3, "SetName_ui": 5201}})")};
    // The bonus equals the set's number, so a text such as "Strength +21" tells which set was
    // found.
    TestRows setRows{SoulLowData::SoulSetOptionInfoList, ofAllRunes(R"({{"TID_ui": {0}, "SetID_ui": {0},
        "SetGrade_ui": {1}, "SetConditionCount_b": {2}, "SoulSortGroup_ui": {2}, "StatType_ui": 2,
        "StatValue_i": {0}}})")};
    // Option 404 has no value row, so it must not add a line to the main option of group 2.
    TestRows groupRows{SoulLowData::SoulMainOptionGroupInfoList, R"([
        {"TID_ui": 1, "SoulMainOptionID_j": [1]},
        {"TID_ui": 2, "SoulMainOptionID_j": [2, 404], "SoulMainOptionTargetSkill_ui": 7}])"};
    TestRows valueRows{SoulLowData::SoulMainOptionValueInfoList, R"([
        {"TID_ui": 1, "StatType_ui": 2, "BaseValue_i": 100, "Enchant3Value_i": 300},
        {"TID_ui": 2, "MainOptionLocale_ui": 7, "DivideValue_ui": 10, "Decimalpoint_b": 1, "BaseValue_i": 25,
         "Enchant3Value_i": 40, "StatPointTypeLocale_ui": 91170001, "SkillRuneMainOptionCompareGroup_ui": 1}])"};
    TestRows subRows{SoulLowData::SoulSubOptionGroupInfoList, R"([
        {"TID_ui": 1, "StatType_ui": 2}, {"TID_ui": 2, "StatType_ui": 32}])"};
    TestRows skillRows{SkillLowData::SkillInfoInfoList, R"([{"TID_ui": 7, "SkillName_ui": 5205}])"};

private:
    // Fills the row pattern for grades 1 to 6 of both families, giving 12 rows. Doubled braces
    // become plain ones. Dividing the family by 10 gives the runes a set needs, so 23 yields 23, 3
    // and 2, and a new family must keep to that scheme.
    static std::string ofAllRunes(std::string_view row) {
        std::vector<std::string> rows;
        for (uint32_t family : {pairs, fours})
            for (uint32_t grade = 1; grade <= 6; ++grade)
                rows.push_back(formatText(row, family + grade, grade, family / 10));
        return "[" + join(rows, ",") + "]";
    }
};

}  // namespace halvard
