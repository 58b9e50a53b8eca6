// Tables, texts and preferences live for the whole run, but no test may see those of another.

#include <gtest/gtest.h>

#include "client/data/Locale.h"
#include "client/data/LowDataMgr.h"
#include "client/data/TableFiles.h"
#include "client/data/Tables.h"
#include "engine/services/Preferences.h"

namespace halvard {
namespace {

class ForgetTables : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        before_ = tableFiles();
        preferences().clear();
    }

    void OnTestEnd(const testing::TestInfo&) override {
        for (const DataTable& table : allTables()) LowDataMgr::ClearTable(table.word);
        LowDataMgr::LocaleLanguage = eLocaleLanguage::KR;
        tableFiles().resource = [](auto&) { return "[]"; };
        LowDataMgr::LoadResourcesLowData();
        tableFiles() = before_;
    }

    TableFiles before_;
};

const bool listening = (testing::UnitTest::GetInstance()->listeners().Append(new ForgetTables), true);

}  // namespace
}  // namespace halvard
