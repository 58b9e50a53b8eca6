#pragma once

// Whole files. A file written here is complete under its name or not there at all, also after a crash or
// a power cut.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace halvard {

// The whole file or a part of it; nothing if that cannot be read.
std::optional<std::string> readFile(const std::string& file);
std::optional<std::string> readFile(const std::string& file, uint64_t offset, size_t size);

// Whether a name from outside stays below the folder that it is added to: a relative path without "..".
bool isInnerPath(std::string_view path);

// At the start, before this process writes: removes what killed ones have left unfinished in a folder and
// those below it. Others that still run keep theirs.
void removeUnfinishedFiles(const std::string& folder);

// Makes missing folders. A failure is logged and leaves an older file as it was.
bool writeFile(const std::string& file, std::string_view bytes);

// The same in pieces: the file gets its name by commit(); without that nothing remains of it.
class FileWriter {
public:
    explicit FileWriter(std::string file);
    ~FileWriter();
    FileWriter(const FileWriter&) = delete;

    // False once something has failed; error() tells what.
    bool write(std::string_view bytes);
    bool commit();
    const std::string& error() const { return error_; }

    // Part of every name before commit(), with the number of the process behind it.
    static constexpr std::string_view unfinished = ".unfinished-";

private:
    bool fail(const char* action);

    std::string file_;
    std::string unfinished_;
    int descriptor_ = -1;
    std::string error_;
};

}  // namespace halvard
