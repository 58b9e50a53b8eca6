/*
 * Checks the lookups that pick cards, equipment and gacha contents by following ids through
 * several linked tables. Each test fills the tables it needs with a few JSON rows held by TestRows
 * objects, so the expected ids can be traced by hand from row to row. Random picks are repeated
 * and their ids collected, which turns them into a fixed set to compare. The gacha lookups also
 * keep their lists between calls, so there the order of the calls matters.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "client/data/CardLookups.h"
#include "client/data/GachaLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/GetCardChangeLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/ExpectLog.h"

namespace halvard {
namespace {

using namespace GachaLowData;
using namespace LowDataMgr;
// All that many draws give.
std::set<uint32_t> draws(auto pick) {
    std::set<uint32_t> found;
    // A hundred tries make it very unlikely to miss one of two or three similarly likely cards.
    // Empty picks are left out, so an empty set means that nothing was found at all.
    for (int i = 0; i < 100; ++i)
        if (auto card = pick()) found.insert(card->TID);
    return found;
}

// Pets 1 and 2 are open cards of grade 1; pet 3 has the grade but not the flag, and pet 4, alone
// in grade 2, lacks the flag too.
const char* kPets =
    R"([{"TID_ui": 1, "Grade_b": 1, "OpenFlagType_b": 1}, {"TID_ui": 2, "Grade_b": 1, "OpenFlagType_b": 1},
                        {"TID_ui": 3, "Grade_b": 1}, {"TID_ui": 4, "Grade_b": 2}])";

TEST(CardPicks, ComposingShowsOpenCardsOfTheGrade) {
    TestRows pets(PetLowData::PetInfoInfoList, kPets);
    EXPECT_EQ(draws([] { return GetPetInfoByRandomAndGrade(1); }), (std::set<uint32_t>{1, 2}));
    EXPECT_FALSE(GetPetInfoByRandomAndGrade(2));
}

TEST(CardPicks, EquipmentBelowAGrade) {
    TestRows equips(EquipLowData::EquipInfoInfoList, R"([
        {"TID_ui": 1, "ItemGrade_b": 1}, {"TID_ui": 2, "ItemGrade_b": 1}, {"TID_ui": 3, "ItemGrade_b": 3},
        {"TID_ui": 4, "ItemGrade_b": 4}])");
    // The grade is an upper bound that is itself excluded: 4 admits grades 1 and 3 but not
    // equipment 4.
    EXPECT_EQ(draws([] { return GetRandomGradeEquipInfoInfo(4); }), (std::set<uint32_t>{1, 2, 3}));
    EXPECT_FALSE(GetRandomGradeEquipInfoInfo(1));
    // A negative grade finds nothing instead of turning into a huge unsigned bound.
    EXPECT_FALSE(GetRandomGradeEquipInfoInfo(-1));
}

TEST(CardPicks, AnExchangeShowsAllCardsBeforeItRepeatsOne) {
    TestRows pets(PetLowData::PetInfoInfoList, kPets);
    // A grade reaches its cards in steps: grade 1 names drop group 50, that names result group 60,
    // and that lists pets 1, 2 and 3. Grade 2 goes over 51 and 61 to pet 4 alone. Pets 3 and 4 are
    // not open, which does not matter on this path.
    TestRows changes(GetCardChangeLowData::GetCardChangeInfoList,
                     R"([{"TID_ui": 1, "CardGetType_b": 2, "ConditionGrade_b": 1, "DropGroup_ui": 50},
                         {"TID_ui": 2, "CardGetType_b": 2, "ConditionGrade_b": 2, "DropGroup_ui": 51}])");
    TestRows groups(ResultDropGroupInfoList, R"([
        {"TID_ui": 1, "ResultDropGroupID_ui": 50, "GachaDropResult_ui": 60},
        {"TID_ui": 2, "ResultDropGroupID_ui": 51, "GachaDropResult_ui": 61}])");
    // A card may stand there twice.
    TestRows results(GachaDropResultInfoList, R"([
        {"TID_ui": 1, "ResultGroupID_ui": 60, "RewardID_ui": 1}, {"TID_ui": 2, "ResultGroupID_ui": 60, "RewardID_ui": 2},
        {"TID_ui": 3, "ResultGroupID_ui": 60, "RewardID_ui": 3}, {"TID_ui": 4, "ResultGroupID_ui": 60, "RewardID_ui": 3},
        {"TID_ui": 5, "ResultGroupID_ui": 61, "RewardID_ui": 4}])");
    // Carries the shown cards from one pick to the next; clearing it starts afresh.
    Ids seen;
    auto next = [&](uint32_t grade) { return GetPetInfoByGetCardChangeInfo(grade, &seen, 2)->TID; };
    for (int round = 0; round < 20; ++round) {
        seen.clear();
        // Three picks give three different pets although pet 3 has two rows. The fourth begins a
        // new cycle, in which pet 2, passed as the result, waits until the others have been shown.
        EXPECT_EQ((std::set<uint32_t>{next(1), next(1), next(1)}), (std::set<uint32_t>{1, 2, 3}));
        EXPECT_NE(next(1), 2) << "the result comes last again";
    }
    seen.clear();
    // With a single card each pick has to repeat it. The result, pet 2, is not in this group and
    // is not shown.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(next(2), 4);

    expectLog("[CustomMsg]Not found GetCardChangeInfo : 7");
    EXPECT_FALSE(GetPetInfoByGetCardChangeInfo(7, nullptr, 0));
    expectLog("[CustomMsg]Not found PolymorphInfo : 1");
    // Polymorphs are looked up under type 1, where the pets above used 2. The path still runs over
    // groups 50 and 60, but ends at card 1, for which there is no polymorph row; the single result
    // row makes the id in the log certain.
    TestRows polymorphs(GetCardChangeLowData::GetCardChangeInfoList,
                        R"([{"TID_ui": 1, "CardGetType_b": 1, "ConditionGrade_b": 1, "DropGroup_ui": 50}])");
    TestRows single(GachaDropResultInfoList, R"([{"TID_ui": 1, "ResultGroupID_ui": 60, "RewardID_ui": 1}])");
    EXPECT_FALSE(GetPolymorphInfoByGetCardChangeInfo(1, nullptr, 0));
}

TEST(CardPicks, ResourceOfAPolymorph) {
    TestRows cards(PolymorphLowData::PolymorphInfoInfoList, R"([
        {"TID_ui": 1, "LongSwordResource_ui": 100, "BowResource_ui": 300},
        {"TID_ui": 2, "LongSwordResource_ui": 100, "BowResource_ui": 300, "ClassType_ui": 31}, {"TID_ui": 3}])");
    // Card 2 has a class type and gives its long sword resource, 100, to a Paladin only; other
    // classes, and card 1 without a class type, get the bow resource, 300. Card 3 has no resources
    // and card 4 does not exist, so the lookup must also accept an empty card and return 0.
    const struct {
        uint32_t card;
        eClassType player;
        uint32_t resource;
    } cases[] = {{1, eClassType::Paladin, 300}, {2, eClassType::Paladin, 100}, {2, eClassType::Warrior, 300},
                 {2, eClassType::None, 300},    {3, eClassType::Paladin, 0},   {4, eClassType::Paladin, 0}};
    for (const auto& [card, player, resource] : cases)
        EXPECT_EQ(GetLowResourceInfo(GetPolymorphInfoInfo(card), player), resource) << card;
}

TEST(CardPicks, GachaShowsWhatItCouldGive) {
    // Items 1 and 2 call the same function, 50, and differ only in their type, so differing
    // results below come from the type.
    TestRows items(ItemLowData::ItemInfoInfoList, R"([
        {"TID_ui": 1, "CallFunctionID_j": [50]}, {"TID_ui": 2, "CallFunctionID_j": [50], "ItemType_ui": 36101},
        {"TID_ui": 3}, {"TID_ui": 4}])");
    TestRows equips(EquipLowData::EquipInfoInfoList, R"([
        {"TID_ui": 5, "OpenFlagType_b": 1, "ItemGrade_b": 2, "CategoryKind_ui": 50100},
        {"TID_ui": 6, "OpenFlagType_b": 1, "ItemGrade_b": 2, "CategoryKind_ui": 50300}])");
    TestRows pets(PetLowData::PetInfoInfoList, kPets);
    TestRows groups(ResultDropGroupInfoList,
                    R"([{"TID_ui": 1, "ResultDropGroupID_ui": 50, "GachaDropResult_ui": 60}])");
    TestRows common(EquipGachaInfoInfoList,
                    R"([{"TID_ui": 1, "EquipGachaID_ui": 130000000, "GachaDropResult_ui": 61}])");
    // The first selection leads over 70 and 62 to equipment 6, the second over 71 and 61 to
    // equipment 5 and item 4. The bonus list {6} expected further down shows that the second, one
    // id higher, is not used.
    TestRows selections(BonusEquipGachaSelectionInfoList, R"([
        {"TID_ui": 1, "BonusSelectionGroup_ui": 139999999, "BonusEqupGachaDropGroup_ui": 70},
        {"TID_ui": 2, "BonusSelectionGroup_ui": 140000000, "BonusEqupGachaDropGroup_ui": 71}])");
    TestRows bonusGroups(BonusEquipGachaDropGroupInfoList, R"([
        {"TID_ui": 1, "DropGroupID_ui": 70, "GachaDropResult_ui": 62},
        {"TID_ui": 2, "DropGroupID_ui": 71, "GachaDropResult_ui": 61}])");
    TestRows jackpots(
        GachaJackpotInfoList,
        R"([{"TID_ui": 1, "JackpotType_ui": 8, "GachaTableType_b": 1, "GachaDropGroup_ui": 80}])");
    TestRows jackpotGroups(BonusGachaDropGroupInfoList,
                           R"([{"TID_ui": 1, "DropGroupID_ui": 80, "GachaDropResult_ui": 60}])");
    // Group 60 lists item 3 twice and an item 99 that has no row; the lists below hold 3 once and
    // no 99. Its row of type 6 is not an item but pet 4, which the pet draw returns.
    TestRows results(GachaDropResultInfoList, R"([
        {"TID_ui": 1, "ResultGroupID_ui": 60, "RewardGachaType_b": 2, "RewardID_ui": 3},
        {"TID_ui": 2, "ResultGroupID_ui": 60, "RewardGachaType_b": 2, "RewardID_ui": 3},
        {"TID_ui": 3, "ResultGroupID_ui": 60, "RewardGachaType_b": 2, "RewardID_ui": 99},
        {"TID_ui": 4, "ResultGroupID_ui": 60, "RewardGachaType_b": 6, "RewardID_ui": 4},
        {"TID_ui": 5, "ResultGroupID_ui": 61, "RewardGachaType_b": 2, "RewardID_ui": 4},
        {"TID_ui": 6, "ResultGroupID_ui": 61, "RewardGachaType_b": 1, "RewardID_ui": 5},
        {"TID_ui": 7, "ResultGroupID_ui": 62, "RewardGachaType_b": 1, "RewardID_ui": 6}])");

    // Compares all four lists after each call, so a step that should change one also shows that
    // the others were left alone.
    auto expect = [](Ids items, Ids bonusItems, Ids equips, Ids bonusEquips) {
        EXPECT_EQ(ids(GetGachaItems(false)), items);
        EXPECT_EQ(ids(GetGachaItems(true)), bonusItems);
        EXPECT_EQ(ids(GetGachaEquipments(false)), equips);
        EXPECT_EQ(ids(GetGachaEquipments(true)), bonusEquips);
    };
    // Function 50 leads to group 60 and item 3, and the common gacha adds item 4 and equipment 5
    // from group 61.
    CachingUseItemGachaDatas(1);
    expect({3, 4}, {3}, {5}, {5, 6});
    // Equipment 6 has grade 2 as well, but it stands only in the bonus list and is not drawn.
    EXPECT_EQ(draws([] { return GetEquipInfoByRandomAndGrade(2); }), std::set<uint32_t>{5});
    EXPECT_FALSE(GetEquipInfoByRandomAndGrade(3));
    // Pet 4 has grade 2, yet asking for 5 returns it.
    EXPECT_EQ(draws([] { return GetRandomPetInfoByGachaInfo(5); }), std::set<uint32_t>{4}) << "any serves";

    // Replaces only the bonus equipment, {5, 6} by {6}; the other lists stay as item 1 left them.
    CachingBonusItemGachaDatas(eGachaJackpotType::BONUS_Equipment, 0);
    expect({3, 4}, {3}, {5}, {6});
    // For the type of item 2 the common gacha does not join in, so item 4 and both pieces of
    // equipment are gone: the lists are refilled, not extended.
    CachingUseItemGachaDatas(2);
    expect({3}, {3}, {}, {});
    CachingBonusItemGachaDatas(eGachaJackpotType::BONUS_Pet, 0);
    expect({3}, {3}, {}, {});
    // No jackpot row has type 9, and the ordinary lists are emptied along with the bonus ones.
    CachingBonusItemGachaDatas(eGachaJackpotType::BONUS_Pet, 9);
    expect({}, {}, {}, {});
    // Type 8 leads over drop group 80 to result group 60, which puts item 3 back into both item
    // lists.
    CachingBonusItemGachaDatas(eGachaJackpotType::BONUS_Pet, 8);
    expect({3}, {3}, {}, {});
    // An unknown item clears what was kept before, including the pets, so the draw after it finds
    // nothing.
    CachingUseItemGachaDatas(99);
    expect({}, {}, {}, {});
    EXPECT_FALSE(GetRandomPetInfoByGachaInfo(0));
}

}  // namespace
}  // namespace halvard
