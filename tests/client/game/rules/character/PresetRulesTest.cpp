/*
 * Checks what is worn against what is owned: finding rings by slot, listing the presets that hold
 * a piece, the limit for a group of accessories and the jewel sockets that enchanting opens.
 * wear(place(...)) fills a place in a preset, while owned->EquipmentInfos lists the pieces
 * themselves. A place alone is enough to find a ring, but a preset counts as holding a piece only
 * when the piece is owned too.
 */
#include "client/game/rules/character/PresetRules.h"

#include <gmock/gmock.h>

#include "client/data/tables/EquipLowData.h"
#include "client/game/rules/jewels/AccessorySlots.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "tests/client/game/OwnerTest.h"

namespace halvard {
namespace {

using WornThings = OwnerTest;

TEST_F(WornThings, RingsAreFoundBehindAWeaponAndRoundTheHand) {
    wear(place(1, weaponSlot));
    wear(place(5, ringSlot, 3));
    EXPECT_EQ(presets->GetEquipPartTypeGsn(ePresetType::ePresetType_Equipment, ringSlot, 3), 5u);
    // The ring in the starting slot is not its own successor, so a single ring gives 0.
    EXPECT_EQ(UILogic::GetEquipmentNextSlotGsn(3, ringSlot, false), 0u);
    wear(place(6, ringSlot, 0));
    wear(place(7, ringSlot, 1));
    // Slot 3 is the last of four, so the step wraps round to slot 0. With true, the search finds
    // slot 1 from 3 and slot 3 from 0. Slot 2 is empty throughout and is passed over.
    EXPECT_EQ(UILogic::GetEquipmentNextSlotGsn(3, ringSlot, false), 6u);
    EXPECT_EQ(UILogic::GetEquipmentNextSlotGsn(3, ringSlot, true), 7u);
    EXPECT_EQ(UILogic::GetEquipmentNextSlotGsn(0, ringSlot, true), 5u);
}

TEST_F(WornThings, PresetsHoldOnlyWhatIsOwned) {
    for (uint32_t preset : {1, 4}) wear(place(8, weaponSlot, 0, preset));
    EXPECT_FALSE(UILogic::IsContainsPresetEquip(ePresetType::ePresetType_Equipment, 8));
    owned->EquipmentInfos = {piece(8)};
    // The list has a place for each preset, holding its own index where the piece is worn and -1
    // elsewhere.
    EXPECT_EQ(UILogic::EquipPresetIndexCheck(ePresetType::ePresetType_Equipment, 8),
              (UILogic::PresetIndexList{-1, 1, -1, -1, 4, -1}));
    EXPECT_FALSE(UILogic::IsEquipCurrentPreset(8));
}

TEST_F(WornThings, AGroupOfAccessoriesHasALimit) {
    TestRows rings(EquipLowData::EquipInfoInfoList,
                   R"([{"TID_ui": 1, "CategoryKind_ui": 50300, "SameGroupAccessoryEquipLimitCount_b": 2}])");
    for (uint32_t gsn : {1, 2}) {
        owned->EquipmentInfos.push_back(piece(gsn));
        wear(place(gsn, ringSlot, gsn));
        // The limit of 2 counts as reached with the second ring, before a third is tried.
        EXPECT_EQ(UILogic::IsEquipAccessorySameCheck(1, false), gsn == 2);
    }
}

TEST_F(WornThings, SocketsOpenWithEnchantLevels) {
    TestRows pieces(
        EquipLowData::EquipInfoInfoList,
        R"([{"TID_ui": 1, "CategoryKind_ui": 50100, "MaxEnchantGrade_b": 2, "EquipEnchantOption_j": [9, 1, 2]}])");
    TestRows steps(EquipLowData::EquipEnchantInfoList,
                   R"([{"TID_ui": 1, "EquipOption_ui": 1}, {"TID_ui": 2, "EquipOption_ui": 2}])");
    TestRows options(EquipLowData::EquipOptionInfoList,
                     R"([{"TID_ui": 1, "JewelSlotcount_b": 1}, {"TID_ui": 2, "JewelSlotcount_b": 3}])");
    const auto sword = piece(1);
    sword->Enchant = 3;
    // The enchant level is the index into EquipEnchantOption_j: level 1 leads to one socket and
    // level 2 to three. Level 3 lies past the end and gives 0, while true asks for the highest
    // grade, 2, and gives 3. The second socket therefore opens at level 2.
    EXPECT_EQ(UILogic::GetJewelSlotCount(sword, false), 0u);
    EXPECT_EQ(UILogic::GetJewelSlotCount(sword, true), 3u);
    EXPECT_EQ(UILogic::GetJewelSlotLimitEnchantLevel(sword, 0), 1u);
    EXPECT_EQ(UILogic::GetJewelSlotLimitEnchantLevel(sword, 1), 2u);
}

TEST(AccessorySlots, BraceletsComeBeforeRings) {
    using enum HelperClass::eAccessorySlotType;
    const auto places = [](uint32_t key) {
        std::vector<HelperClass::eAccessorySlotType> places;
        // One slot more than the four of a hand, to show that numbers past the last place give
        // None.
        for (uint32_t slot = 0; slot < 5; ++slot)
            places.push_back(HelperClass::AccessoryHelper::GetConverterType(key, slot));
        return places;
    };
    EXPECT_THAT(places(9), testing::Each(None));
    EXPECT_THAT(places(10), testing::Each(Necklace));
    EXPECT_THAT(places(11), testing::ElementsAre(Earring1, Earring2, None, None, None));
    EXPECT_THAT(places(12), testing::ElementsAre(Ring1, Ring2, Ring3, Ring4, None));
    EXPECT_THAT(places(13), testing::ElementsAre(Barcelet1, Barcelet2, None, None, None));
}

}  // namespace
}  // namespace halvard
