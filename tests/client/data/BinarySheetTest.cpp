#include "client/data/BinarySheet.h"

#include <gtest/gtest.h>

#include "client/data/Des.h"
#include "client/data/SheetContent.h"
#include "client/data/TextSheet.h"
#include "client/data/tables/ConfigLowData.h"

namespace halvard {
namespace {

using namespace ConfigLowData;

const SheetLayout& kLayout = ConfigInfoList.layout();

std::string describe(const SheetContent& content) {
    std::string text;
    for (uint32_t at = 0; at < content.size(); ++at) {
        const auto* row = reinterpret_cast<const ConfigInfo*>(content.cell(at, kLayout.columns[0]));
        text += std::to_string(row->TID) + ' ' + std::string(row->ConfigName) + ' ' +
                std::to_string(row->ConfigValue) + ' ' + std::to_string(row->ConfigValuePer).substr(0, 4) +
                " [" + std::string(row->ConfigArrangementValue.ToString()) + "]\n";
    }
    return text;
}

// Writes a stream as other programs do: every object stands after its first use.
class Stream {
public:
    template <class... Values>
    Stream& operator()(Values... values) {
        (put(values), ...);
        return *this;
    }
    std::string bytes;

private:
    void put(int value) { bytes.append(reinterpret_cast<const char*>(&value), 4); }
    void put(int64_t value) { bytes.append(reinterpret_cast<const char*>(&value), 8); }
    void put(float value) { bytes.append(reinterpret_cast<const char*>(&value), 4); }
    void put(char value) { bytes += value; }
    void put(const char* text) {
        bytes += char(strlen(text));
        bytes += text;
    }
    void put(std::string text) { put(text.c_str()); }
};

struct Names {
    std::string list, row;
    std::string library = "Game";
};

const Names kShort{"System.Collections.Generic.List`1[[ConfigLowData+ConfigInfo]]",
                   "ConfigLowData+ConfigInfo"};
const Names kLong{
    "System.Collections.Generic.List`1[[Data.ConfigLowData+ConfigInfo, Game, Version=1.2.0.0, "
    "Culture=neutral, "
    "PublicKeyToken=null]]",
    "Data.ConfigLowData+ConfigInfo", "Game, Version=1.2.0.0, Culture=neutral, PublicKeyToken=null"};

std::string foreignStream(const Names& names) {
    const std::string textList = "System.Collections.Generic.List`1[[System.String, mscorlib]]";
    Stream s;
    s('\0', 1, -1, 1, 0);
    s('\x0c', 2, names.library);
    // The list of rows: its elements, count and version.
    s('\x04', 1, names.list, 3, "_items", "_size", "_version", '\4', '\0', '\0', names.row + "[]", 2, '\x08',
      '\x08');
    s('\x09', 3, 2, 2);
    // Room for 300 rows, of which two are used.
    s('\x07', 3, '\0', 1, 300, '\4', names.row, 2);
    s('\x09', 4, '\x09', 5, '\x0d', '\xc8', '\x0e', 98);
    s('\x05', 4, names.row, 6, "TID", "ConfigName", "_ConfigValue", "ConfigValuePer", "Comment",
      "ConfigArrangementValue");
    s('\0', '\1', '\0', '\0', '\1', '\4', '\x0f', '\x09', '\x0b', "JsonCustomData", 2, 2);
    s(7, '\x06', 6, "first", int64_t(-5), 0.5f, '\x0a', '\x09', 7);
    s('\1', 5, 4, 8, '\x09', 6, int64_t(1) << 40, 2.0f, '\x06', 20, "a note", '\x0a');
    s('\x05', 7, "JsonCustomData", 1, "list", '\3', textList, 2);
    s('\x09', 8);
    s('\x04', 8, textList, 3, "_items", "_size", "_version", '\6', '\0', '\0', '\x08', '\x08');
    s('\x09', 9, 3, 3);
    s('\x11', 9, 4, '\x06', 10, "10", '\x09', 6, '\x06', 11, "30", '\x0a');
    s('\x0b');
    return s.bytes;
}

TEST(BinarySheet, ReadsWhatOtherProgramsWrite) {
    for (const Names& names : {kShort, kLong})
        EXPECT_EQ(describe(*readBinarySheet(kLayout, foreignStream(names))),
                  "7 first -5 0.50 [10,first,30]\n"
                  "8 first 1099511627776 2.00 []\n");
}

std::string errorOf(std::string_view stream) {
    try {
        readBinarySheet(kLayout, stream);
    } catch (const SheetError& error) {
        return error.what();
    }
    return {};
}

TEST(BinarySheet, RefusesRowsOfAnotherTable) {
    EXPECT_EQ(errorOf(foreignStream({"System.Collections.Generic.List`1[[ExpLowData+ExpInfo]]", "x"})),
              "Config_Config: it holds rows of another class: ExpLowData+ExpInfo");
    std::string renamed = foreignStream(kShort);
    renamed.replace(renamed.find("ConfigName"), 10, "ConfigGame");
    EXPECT_EQ(errorOf(renamed), "Config_Config: no fitting column ConfigName_c");
}

TEST(BinarySheet, RefusesEveryDamage) {
    const std::string stream = foreignStream(kShort);
    for (size_t size = 0; size < stream.size(); ++size)
        EXPECT_NE(errorOf(std::string_view(stream).substr(0, size)), "") << "cut at " << size;
    for (size_t at = 0; at < stream.size(); ++at) {
        std::string damaged = stream;
        damaged[at] = char(damaged[at] ^ 0x80);
        errorOf(damaged);  // some damage only changes a value
    }
}

TEST(BinarySheet, RoundTrip) {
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
    EXPECT_EQ(error(R"([{}, {"TID_ui": -1}])"),
              "Config_Config: row 2, TID_ui: \"-1\" does not fit the column");
    EXPECT_EQ(error(R"([{"TID": 1}])"), "Config_Config: row 1, TID: the sheet has no such column");
}

TEST(Des, EnciphersTexts) {
    const Des des("0123456789abcdef0123456789abcdef");
    for (std::string text : {"", "0123456789abcdef", "한국어 텍스트"}) {
        const std::string cipher = des.Encrypt(text);
        EXPECT_EQ(cipher.size(), (text.size() / 16 + 1) * 16 / 3 * 4 + 4);
        EXPECT_EQ(des.Decrypt(cipher), text);
        EXPECT_EQ(des.Decrypt(' ' + cipher.substr(0, 5) + "\r\n" + cipher.substr(5)), text);
        EXPECT_EQ(des.Decrypt(cipher.substr(1)), std::nullopt);
        EXPECT_EQ(Des("0123456789abcdef0123456789abcdeX").Decrypt(cipher), std::nullopt);
    }
    EXPECT_EQ(des.Encrypt("halvard"), "zmXg8/m4Ofs6QKHom0Ux+A==");  // as the openssl program does
}

}  // namespace
}  // namespace halvard
