#pragma once

#include "client/data/Locale.h"
#include "client/data/LowDataMgr.h"
#include "client/data/TableFiles.h"
#include "client/data/Tables.h"

namespace halvard {

// Member of a fixture that loads whole tables: afterwards there are none again, and no texts.
struct ForgetTables {
    TableFiles before = tableFiles();

    ~ForgetTables() {
        for (const Table& table : allTables()) LowDataMgr::ClearTable(table.word);
        tableFiles().resource = [](auto&) { return "[]"; };
        LowDataMgr::LoadResourcesLowData();
        LowDataMgr::LocaleLanguage = eLocaleLanguage::KR;
        tableFiles() = before;
    }
};

}  // namespace halvard
