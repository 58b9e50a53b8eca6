/*
 * Checks that settings survive in a JSON file, also when it is damaged, shared or cannot be
 * written. Changes collect in memory until poll or save brings them to the file; poll gets the
 * time from its caller and leaves the writing under way, while save waits for it. Most tests open
 * a second store or read the raw file to see what really arrived.
 */
#include "engine/services/Preferences.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/platform/Files.h"
#include "tests/support/ExpectLog.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

struct PreferencesTest : testing::Test {
    TemporaryFolder folder;
    // The folder "new" does not exist yet, so saving has to create it. The member must stay below
    // "folder", whose path it uses when it is initialized.
    std::filesystem::path file = folder.path / "new" / "preferences.json";
};

TEST_F(PreferencesTest, ValuesComeBackWithTheirKind) {
    {
        Preferences store(file);
        // Unsigned values are stored by way of their bits: 4294967295 becomes -1 and turns back
        // when it is read as uint32_t.
        store.setInt("int", int32_t(4294967295u));
        store.setFloat("float", 1);
        store.setText("text", "{\"a\":\"가\"}");
        store.setFloat("no number", NAN);
        store.setInt("gone", 1);
        store.remove("gone");
        store.save();
    }
    Preferences store(file);
    EXPECT_EQ(uint32_t(store.getInt("int")), 4294967295u);
    EXPECT_EQ(store.getFloat("float"), 1);
    EXPECT_EQ(store.getText("text"), "{\"a\":\"가\"}");
    EXPECT_FALSE(store.has("gone"));
    // JSON cannot express NaN, so the value is lost and the default given by the caller is
    // returned.
    EXPECT_EQ(store.getFloat("no number", 7), 7);
    // The kind is part of the value: a float of 1 does not answer as an int, nor the other way
    // round. The caller's default is returned instead.
    EXPECT_EQ(store.getInt("float", 7), 7);
    EXPECT_EQ(store.getFloat("int", 7), 7);
    EXPECT_EQ(store.getText("int", "none"), "none");
}

TEST_F(PreferencesTest, BrokenFilesAreKept) {
    expectLog("cannot read " + file.string() + ": not JSON at character 6");
    // Both texts stop after five characters, where a value is expected. The unreadable file is set
    // aside under the next free number, so the second does not overwrite the first, and the store
    // begins empty.
    for (const char* text : {"{\"a\":", "{\"b\":"}) {
        writeFile(file, text);
        Preferences store(file);
        EXPECT_FALSE(store.has("a"));
        store.setInt("c", 1);
        store.save();
    }
    EXPECT_EQ(readFile(file.string() + ".broken-1"), "{\"a\":");
    EXPECT_EQ(readFile(file.string() + ".broken-2"), "{\"b\":");
    EXPECT_EQ(readFile(file), "{\"c\":1}");
}

TEST_F(PreferencesTest, ChangesAreWrittenOnceASecond) {
    const auto written = [&] { return readFile(file).value_or(""); };
    {
        Preferences store(file);
        // Without a change there is nothing to write, so no file appears.
        store.poll(10);
        EXPECT_EQ(written(), "");
        store.setInt("a", 1);
        store.poll(10);
        store.save();  // waits for the write
        EXPECT_EQ(written(), "{\"a\":1}");
        store.setInt("a", 2);
        // Only 0.9 s after the last write, so the new value has to wait. The destructor does not
        // write it either, and the file keeps the 1.
        store.poll(10.9);
    }
    EXPECT_EQ(written(), "{\"a\":1}");
}

TEST_F(PreferencesTest, ClientsWithOneFileKeepEachOthersChanges) {
    Preferences(file).save();
    // Both read the file before either changes it, so neither knows of the other's later changes.
    Preferences first(file), second(file);
    first.setInt("volume", 1);
    first.setInt("gone", 1);
    first.save();
    second.setText("name", "a");
    second.poll(0);
    // Only its own changes are put into what the file holds by now, so "volume" stays although
    // this store has not seen it. In the same way the first store later removes "gone" without
    // losing "name".
    second.save();
    first.remove("gone");
    first.save();
    EXPECT_EQ(readFile(file), R"({"name":"a","volume":1})");
}

TEST_F(PreferencesTest, AFailedWriteIsReportedAndDueAgain) {
    // A plain file takes the name of the folder, so the folder cannot be created and the write
    // fails.
    writeFile(folder.path / "new", "a file in place of the folder");
    Preferences store(file);
    store.setInt("a", 1);
    expectLog("cannot create " + file.string());
    store.poll(0);
    store.save();
    std::filesystem::remove(folder.path / "new");
    // Nothing was set since the failure: the change has to be still due, or this save would write
    // nothing.
    store.save();
    EXPECT_EQ(readFile(file), "{\"a\":1}");
}

}  // namespace
}  // namespace halvard
