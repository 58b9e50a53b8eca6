/*
 * Checks which leftovers of interrupted writes are cleared away. An unfinished file carries a
 * marker and the id of its writing process behind its name, and that id decides whether the file
 * may go.
 */
#include "engine/platform/Files.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "tests/support/TemporaryFolder.h"

namespace halvard {

TEST(Files, WhatKilledProcessesWereWritingGoes) {
    const TemporaryFolder folder;
    // Far above the highest process id that Linux gives out, so no such process can be running.
    constexpr int noProcess = 999'999'999;
    const auto file = [&](const char* name, int process) {
        const auto path =
            folder.path / (name + std::string(FileWriter::unfinished) + std::to_string(process));
        writeFile(path, "half");
        return path;
    };
    // The test's own id stands for an id that was given out again: this process is not writing the
    // file, so it goes. The parent process is alive, so its file has to stay.
    const auto old = file("film.mp4", noProcess), deep = file("client_data/a/b.txt", noProcess),
               reused = file("mine", getpid()), foreign = file("another client's", getppid());
    // Here the marker is in the name of the folder, not of the file, and must not count.
    const auto whole = folder.path / ("its folder" + old.filename().string()) / "film.mp4";
    writeFile(whole, "whole");
    removeUnfinishedFiles(folder.path);
    for (const auto& path : {old, deep, reused}) EXPECT_FALSE(std::filesystem::exists(path)) << path;
    for (const auto& path : {foreign, whole}) EXPECT_TRUE(std::filesystem::exists(path)) << path;
    // A folder that does not exist is no error.
    removeUnfinishedFiles(folder.path / "nowhere");
}

}  // namespace halvard
