/*
 * Checks how the text of a list cell turns into elements, a count and numbers. The first test
 * sends each cell through a loaded row, the second builds one directly from a text and its count.
 */
#include "client/data/JsonCustomData.h"

#include <gtest/gtest.h>

#include "client/data/tables/ConfigLowData.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

TEST(JsonCustomData, ReadsCells) {
    struct Case {
        const char* cell;  // as the text form writes it
        const char* joined;
        int32_t count;
        bool valid;
        std::vector<uint32_t> ids;
    };
    for (const Case& expected : {
             Case{R"("")", "", 0, false, {}},
             Case{R"([1, 2, 3])", "1,2,3", 3, true, {1, 2, 3}},
             Case{R"("[5,,7]")", "5,,7", 3, true, {5, 0, 7}},
             Case{R"([])", "", 1, true, {0}},
             Case{R"([0])", "0", 1, false, {}},
             Case{R"(0)", "0", 1, false, {}},
             Case{R"([0, 0])", "0,0", 2, true, {0, 0}},
             Case{R"("\n\t\tnull")", "\n\t\tnull", 1, false, {}},
             Case{R"("[\n\t\t5,x,4294967296]")", "\n\t\t5,x,4294967296", 3, true, {5, 0, 0}},
         }) {
        // The cell goes into the row as raw JSON, so its own quotes decide whether it arrives as a
        // text or as an array.
        TestRows rows(ConfigLowData::ConfigInfoList,
                      std::string(R"([{"TID_ui": 1, "ConfigArrangementValue_j": )") + expected.cell + "}]");
        const JsonCustomData cell = ConfigLowData::ConfigInfoList[0]->ConfigArrangementValue;
        EXPECT_EQ(cell.ToString(), expected.joined);
        EXPECT_EQ(cell.Count(), expected.count) << expected.cell;
        EXPECT_EQ(cell.IsVaild(), expected.valid) << expected.cell;
        EXPECT_EQ(cell.ids(), expected.ids) << expected.cell;
    }
}

TEST(JsonCustomData, CleansElements) {
    const JsonCustomData cell("\n\t\t5,a/tb", 2);
    // Indexing drops the line breaks, the tabs and the "/t", while GetField compares and returns
    // the element as it is written. "ab" is no number and reads as 0.
    EXPECT_EQ(cell[0], "5");
    EXPECT_EQ(cell[1], "ab");
    EXPECT_EQ(cell.GetUint(0), 5);
    EXPECT_EQ(cell.GetUint(1), 0);
    EXPECT_EQ(cell.GetField("a/tb"), "a/tb");
    EXPECT_EQ(cell.GetField("b"), "");
    EXPECT_THROW(cell[2], std::out_of_range);
    EXPECT_THROW(cell[-1], std::out_of_range);
}

}  // namespace
}  // namespace halvard
