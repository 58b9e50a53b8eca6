/*
 * Checks the text lines that describe an item, from its values and their comparison with a worn
 * piece to sources, expiry and collections. The fixture runs the helpers that append ItemLines and
 * joins the result into one plain string, so a single comparison covers titles, texts and order.
 * StatsTest supplies the pieces and their options, and some tests replace table rows for their own
 * case. Tests about colours or collection slots look at the lines directly, because the joined
 * string leaves these out.
 */
#include "client/game/rules/iteminfo/ItemLines.h"

#include "client/data/tables/AttributeLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/iteminfo/Comparison.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/CollectionStore.h"
#include "client/net/protocol/collections.h"
#include "tests/client/game/rules/stats/StatsTest.h"

namespace halvard {

using namespace UIItemInfoHelper;

struct ItemLinesTest : StatsTest {
    // "title: text | comparison" for each line that has a text.
    static std::string written(ItemLines lines) {
        // Lines without a text are dropped, so the joined string cannot show that one was added;
        // check the lines themselves for that.
        std::erase_if(lines, [](const auto& line) { return line.SubText.empty(); });
        return plain(join(lines, "; ", [](const auto& line) {
            return line.MainText + ": " + line.SubText + (line.SubText2.empty() ? "" : " | " + line.SubText2);
        }));
    }
    static std::string options(const ItemObject& thing, const ItemObject& worn = {}) {
        ItemLines lines;
        // All three checks run for any object, so each has to add nothing for a kind that is not
        // its own. An empty worn object means there is nothing to compare with.
        for (auto add : {EquipInfoCheck, RuneInfoCheck, JewelInfoCheck})
            add(LowMainObject(thing), LowMainObject(worn), lines);
        return written(lines);
    }
    // Returns the lines as they are, for tests that need the colour marks or the data attached to
    // a line.
    static ItemLines facts(const ItemObject& thing, void (*add)(const LowMainObject&, ItemLines&)) {
        ItemLines lines;
        add(LowMainObject(thing), lines);
        return lines;
    }
};

TEST_F(ItemLinesTest, LargerValueIsBetterUnlessSignsDiffer) {
    // The first number is the shown piece, the second the worn one. Below zero the size counts: -5
    // against -2 is 3 better, and 0 against -2 is 2 worse. Opposite signs and equal values both
    // give a grey dash.
    const std::tuple<int, int, std::string_view> cases[] = {
        {1400, 200, "[16EF06]▲1,200[-]"}, {2, 5, "[FA0D3F]▼3[-]"}, {-5, -2, "[16EF06]▲3[-]"},
        {0, -2, "[FA0D3F]▼2[-]"},         {5, -2, "[bcbcbc]-[-]"}, {2, 2, "[bcbcbc]-[-]"}};
    for (const auto& [current, worn, text] : cases) EXPECT_EQ(GetCompareValueString(current, worn), text);
}

TEST_F(ItemLinesTest, EquipmentShowsItsEnchantingBesideTheWornPiece) {
    // The comparison column has one entry for each line of text. Dexterity goes from -5 to -6 and
    // so rises by 1 in size, and an option the worn piece lacks is marked New.
    EXPECT_EQ(options(own(sword, 1), own(sword)),
              "Main: Melee attack 20-30 (+5) | ▲5 -▲6; "
              "Bonus: Strength +7 (+2)\nDexterity -5 (-1)\nCritical (+1.5%) | ▲2\n▲1\nNew");
    EXPECT_EQ(options(own(ring)), "Options: Strength +3\nAll stats +2\nAilment chance +4\nDefence +1");
    EXPECT_EQ(options(setJewel(own(ring), ruby, 1), setJewel(own(ring), ruby)),
              "Options: Strength +10 (+2)\nCritical (+0.5%) | ▲2\nNew");
}

TEST_F(ItemLinesTest, AwakenedPieceCountsItsWornSet) {
    TestRows sets(EquipLowData::EquipSetInfoInfoList, R"([{"TID_ui": 1, "SetName_ui": 5207, "SetCount_b": 3,
        "SetOptionActiveCount_j": [2, 3], "SetStatType_j": [2, 32], "SetStatValue_j": [4, 150]}])");
    TestRows elements(AttributeLowData::AttributeInfoInfoList,
                      R"([{"TID_ui": 1, "AttributeType_b": 2, "AttributeGrade_b": 3, "WaterAttack_i": 15}])");
    // Two helmets are worn, in different slots, and the third is merely owned. The set therefore
    // counts 2 of 3.
    wear(helmet, eEquipSlotType::Armor), own(helmet);
    const auto piece = wear(helmet, eEquipSlotType::Helmet);
    // Type and grade together pick the element row, which adds the water attack of 15.
    piece->ElementId = 2, piece->ElementGrade = 3;
    EXPECT_EQ(options(piece),
              "Main: Defence +10\nMagic defence +5; Bonus: Strength +1; "
              "\nAwakening: \nDexterity +8\n\nHoly (2 / 3)\n\n2 : Strength +4\n3 : Critical +1.5%; "
              "Element: Water, grade 3\nWater attack +15");
    ItemLines lines;
    EquipInfoCheck(LowMainObject(piece), {}, lines);
    // The effect for two pieces is reached and coloured as active; the one for three stays grey.
    EXPECT_TRUE(
        lines[2].SubText.ends_with("\n[16EF06]2 : Strength[-] [f7c056]+4[-]\n[BCBCBC]3 : Critical +1.5%[-]"));
}

TEST_F(ItemLinesTest, RunesCompareValueByValue) {
    const auto shown = wearRune(pairs + 1, 1), worn = wearRune(pairs + 2, 2);
    shown->MainOptionId = worn->MainOptionId = skillOption;
    // The value is in hundredths of a percent, so 120 reads as +1.2%. The worn rune has no such
    // option, hence New.
    shown->SubOptionId_1 = 2, shown->SubOptionValue_1 = 120;
    EXPECT_EQ(options(shown, worn),
              "Main: Lightning\nAttack +2.5% | \n0%; Bonus: Critical +1.2% | New; Set: Fire\nStrength +21");
    // Without a sub option the whole Bonus line disappears. The main options now differ, so both
    // of its lines are New instead of being compared.
    shown->EnchantGrade = 3, shown->SubOptionId_1 = 0, worn->MainOptionId = plainOption;
    EXPECT_EQ(options(shown, worn),
              "Main: Lightning\nAttack +2.5% (+1.5%) | New\nNew; Set: Fire\nStrength +21");
    // With this value at 0 the main option's attack is no longer told.
    shown->AppraiseType = 0;
    EXPECT_EQ(options(shown, worn).find("Attack"), std::string::npos);
}

TEST_F(ItemLinesTest, StackTellsCountExpirySourcesAndCollections) {
    // Item 2 names collections 404 and 1. No row exists for 404, and it has to be passed over
    // without a line.
    TestRows items(ItemLowData::ItemInfoInfoList, R"([{"TID_ui": 1, "ItemType_ui": 10203},
        {"TID_ui": 2, "ItemWeight_f": 1.5, "Des_ui": 5201, "SubCallFunctionDesLocale_ui": 5202, "DropLocationInfo_j": [1],
         "GetShopTID_ui": 4, "ItemCollectionTID_j": [404, 1]}])");
    TestRows collections(
        ItemCollectionLowData::ItemCollectionInfoList,
        R"([{"TID_ui": 1, "CollectionName_ui": 5203, "CollectionConditionID_j": [1, 1], "RewardOption_ui": 90}])");
    TestRows conditions(ItemCollectionLowData::ItemCollectionConditionInfoList, R"([{"TID_ui": 1}])");
    for (uint32_t slot : {0, 1}) {
        auto entry =
            CollectionStore::instance()->ItemCollectionInfos.emplace_back(makeRec<ItemCollectionInfo>());
        // Slot 0 has the unset date and so counts as still open; slot 1 has a date and is
        // complete.
        entry->collection_id = 1, entry->slot_id = slot,
        entry->collection_reg_dt = slot ? "2024-01-01" : UILogic::unsetDate;
    }
    const auto stack = makeRec<ItemInfo>();
    stack->Tid = 1, stack->Cnt = 1'230'067;
    // 1,230,067 is split as 123 * 10,000 + 0 * 100 + 67, and the empty middle part is left out.
    EXPECT_EQ(written(facts(stack, ItemInfoCheck)), "Quantity: 123 gold 67 copper ");

    const auto limited = makeRec<UniqueItemInfo>();
    limited->item_id = 2,
    limited->item_expire_dt = (UILogic::serverTime() + TimeSpan::fromSeconds(3750)).text();
    EXPECT_TRUE(facts(limited, ItemInfoCheck).back().SubText.ends_with("1h 2m left"));
    limited->item_expire_dt = "2001-01-01";
    EXPECT_EQ(facts(limited, ItemInfoCheck).back().SubText, "Expired");

    const auto lines = facts(limited, AddCommonItemLabelInfoList2);
    // Further sources repeat no title, which is why two entries begin with a colon.
    EXPECT_EQ(written(lines),
              "Weight: 1.50; About: Water; Source: Dropped by monsters; : Shop; : Earth\n- Strength 10");
    const auto& slots = lines.back().ItemLabelItemCollectionInfoList;
    EXPECT_TRUE(slots.size() == 2 && !slots[0].isComplete && slots[1].isComplete);
}

}  // namespace halvard
