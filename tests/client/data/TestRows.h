#pragma once

// Gives a sheet rows for the length of a test:
//
//     TestRows monsters(MonsterLowData::MonsterInfoList, R"([{"TID_ui": 7, "Level_ui": 3}])");

#include <string_view>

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

}  // namespace halvard
