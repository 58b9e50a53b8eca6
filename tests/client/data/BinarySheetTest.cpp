/*
 * Checks how the config sheet is read from a foreign stream, from its own asset form and from JSON
 * text, and which message each kind of bad input gives. configSheet() builds the foreign stream,
 * which tests then cut or alter; describe() prints the rows that were read and errorOf() returns
 * the message of a failed read. A text cipher is tested at the end.
 */
#include "client/data/BinarySheet.h"

#include <gtest/gtest.h>

#include "client/data/Des.h"
#include "client/data/SheetContent.h"
#include "client/data/TextSheet.h"
#include "client/data/tables/ConfigLowData.h"
#include "tests/client/data/ForeignSheet.h"

namespace halvard {
namespace {

using namespace ConfigLowData;
using namespace foreign;

const SheetLayout& kLayout = ConfigInfoList.layout();

std::string describe(const SheetContent& content) {
    std::string text;
    for (uint32_t at = 0; at < content.size(); ++at) {
        // Takes the cell of the first column for the start of the row, which holds only while that
        // column lies at the very beginning of ConfigInfo.
        const auto* row = reinterpret_cast<const ConfigInfo*>(content.cell(at, kLayout.columns[0]));
        text += std::to_string(row->TID) + ' ' + std::string(row->ConfigName) + ' ' +
                std::to_string(row->ConfigValue) + ' ' + std::to_string(row->ConfigValuePer).substr(0, 4) +
                " [" + std::string(row->ConfigArrangementValue.ToString()) + "]\n";
    }
    return text;
}

TEST(BinarySheet, ReadsWhatOtherProgramsWrite) {
    // Both sets of type names must give the same rows. 1099511627776 is 2^40, which a reader that
    // kept only 32 bits would show as 0.
    for (const Names& names : {kShort, kLong})
        EXPECT_EQ(describe(*readBinarySheet(kLayout, configSheet(names))),
                  "7 first -5 0.50 [10,first,30]\n"
                  "8 first 1099511627776 2.00 []\n");
}

// Empty means that the read succeeded. Only SheetError is caught, so an exception of another type
// fails the test.
std::string errorOf(std::string_view stream) {
    try {
        readBinarySheet(kLayout, stream);
    } catch (const SheetError& error) {
        return error.what();
    }
    return {};
}

TEST(BinarySheet, RefusesRowsOfAnotherTable) {
    EXPECT_EQ(errorOf(configSheet({"System.Collections.Generic.List`1[[ExpLowData+ExpInfo]]", "x"})),
              "Config_Config: it holds rows of another class: ExpLowData+ExpInfo");
    std::string renamed = configSheet(kShort);
    // The new name is as long as the old one, so everything behind it keeps its place and only the
    // name is wrong.
    renamed.replace(renamed.find("ConfigName"), 10, "ConfigGame");
    EXPECT_EQ(errorOf(renamed), "Config_Config: no fitting column ConfigName_c");
}

TEST(BinarySheet, RefusesAListWhoseElementsAreNoArray) {
    std::string stream = configSheet(kShort);
    const std::string toArray = Stream()('\x09', 9, 3, 3).bytes;
    // If the bytes were not found, replace would throw std::out_of_range, so a changed stream
    // cannot turn this test into one of undamaged data.
    stream.replace(stream.find(toArray), toArray.size(), Stream()('\x09', 6, 3, 3).bytes);
    EXPECT_EQ(errorOf(stream), "Config_Config: no array where one should be");
}

TEST(BinarySheet, ElementsOfAListKeepTheirPlaces) {
    std::string stream = configSheet(kShort);
    const std::string two = Stream()("10", '\x09', 6).bytes;
    // The second element becomes empty but keeps its place: [10,,30], not [10,30].
    stream.replace(stream.find(two), two.size(), Stream()("10", '\x0a').bytes);
    EXPECT_TRUE(describe(*readBinarySheet(kLayout, stream)).starts_with("7 first -5 0.50 [10,,30]"));
    // Elements are joined with commas, so "3," would later read as two elements and is refused.
    stream.replace(stream.find("30"), 2, "3,");
    EXPECT_EQ(errorOf(stream), "Config_Config: an element of a list holds a comma");
}

TEST(BinarySheet, RefusesEveryDamage) {
    const std::string stream = configSheet(kShort);
    // Stops one short of the full size, because the whole stream is valid and gives no error.
    for (size_t size = 0; size < stream.size(); ++size)
        EXPECT_NE(errorOf(std::string_view(stream).substr(0, size)), "") << "cut at " << size;
    for (size_t at = 0; at < stream.size(); ++at) {
        std::string damaged = stream;
        // Flips the top bit of one byte at a time. The result may be readable or not, but nothing
        // except a SheetError may come out.
        damaged[at] = char(damaged[at] ^ 0x80);
        errorOf(damaged);  // some damage only changes a value
    }
}

TEST(BinarySheet, RoundTrip) {
    // Holds the smallest signed 64-bit number and the largest unsigned 32-bit one, the latter as
    // text. Columns left out become 0 or empty, and the text "[]" counts as an empty list.
    const char* text = R"([
        {"TID_ui": 1, "ConfigName_c": "이름 \"x\"", "ConfigValue_l": -9223372036854775808},
        {"TID_ui": "4294967295", "ConfigValuePer_f": 0.25, "ConfigArrangementValue_j": [5, 6, 7]},
        {"TID_ui": 2, "ConfigArrangementValue_j": "[]"}])";
    const auto content = readTextSheet(kLayout, text);
    const std::string asset = writeSheetAsset(*content);
    EXPECT_EQ(describe(*readSheetAsset(kLayout, asset)), describe(*content));
    EXPECT_EQ(describe(*content),
              "1 이름 \"x\" -9223372036854775808 0.00 []\n"
              "4294967295  0 0.25 [5,6,7]\n"
              "2  0 0.00 []\n");
    EXPECT_THROW(readSheetAsset(kLayout, asset.substr(4)), SheetError);
}

TEST(TextSheet, TellsRowAndColumnOfAnError) {
    auto error = [](const char* text) -> std::string {
        try {
            readTextSheet(kLayout, text);
        } catch (const SheetError& error) {
            return error.what();
        }
        return {};
    };
    EXPECT_EQ(error(R"({"TID_ui": 1})"), "Config_Config: not a JSON array");
    // Rows are counted from 1, and the empty first row is valid, so the message names row 2.
    EXPECT_EQ(error(R"([{}, {"TID_ui": -1}])"),
              "Config_Config: row 2, TID_ui: \"-1\" does not fit the column");
    EXPECT_EQ(error(R"([{"TID": 1}])"), "Config_Config: row 1, TID: the sheet has no such column");
}

TEST(Des, EnciphersTexts) {
    const Des des("0123456789abcdef0123456789abcdef");
    for (std::string text : {"", "0123456789abcdef", "한국어 텍스트"}) {
        const std::string cipher = des.Encrypt(text);
        // Padding adds at least one byte, so a text of 16 bytes becomes 32 and then 32 / 3 * 4 + 4
        // = 44 Base64 characters. The + 4 fits cipher lengths that 3 does not divide, such as 16
        // and 32; a text giving 48 bytes would need another formula.
        EXPECT_EQ(cipher.size(), (text.size() / 16 + 1) * 16 / 3 * 4 + 4);
        EXPECT_EQ(des.Decrypt(cipher), text);
        // Spaces and line breaks inside the cipher text are skipped; a lost character is not
        // forgiven.
        EXPECT_EQ(des.Decrypt(' ' + cipher.substr(0, 5) + "\r\n" + cipher.substr(5)), text);
        EXPECT_EQ(des.Decrypt(cipher.substr(1)), std::nullopt);
        EXPECT_EQ(Des("0123456789abcdef0123456789abcdeX").Decrypt(cipher), std::nullopt);
    }
    EXPECT_EQ(des.Encrypt("halvard"), "zmXg8/m4Ofs6QKHom0Ux+A==");  // as the openssl program does
}

}  // namespace
}  // namespace halvard
