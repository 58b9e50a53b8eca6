#pragma once

// Gives a sheet rows for the length of a test:
//
//     TestRows monsters(MonsterLowData::MonsterInfoList, R"([{"TID_ui": 7, "Level_ui": 3}])");

#include <string_view>
#include <vector>

#include "client/data/SheetContent.h"
#include "client/data/TextSheet.h"

namespace halvard {

class TestRows {
public:
    TestRows(SheetBase& sheet, std::string_view text) : sheet_(sheet) {
        sheet.load(readTextSheet(sheet.layout(), text));
    }
    ~TestRows() { sheet_.clear(); }
    TestRows(const TestRows&) = delete;

private:
    SheetBase& sheet_;
};

// The ids of rows, to compare with.
using Ids = std::vector<uint32_t>;
Ids ids(const auto& rows) {
    Ids found;
    for (auto row : rows) found.push_back(row->TID);
    return found;
}

}  // namespace halvard
