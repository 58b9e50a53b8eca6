#pragma once

// Content travels in bundles: files that hold many assets, each known by the path of its source file. What
// an asset is, its loader decides.

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace halvard {

class Bundle {
public:
    // Nothing if the file is not a whole bundle; the log tells why. A copy that can be fetched again is
    // deleted when it proves damaged, now or later.
    static std::unique_ptr<Bundle> open(std::string file, bool isCopy = false);
    static std::unique_ptr<Bundle> fromBytes(std::string bytes, std::string source);
    ~Bundle();

    // The form that the others read, made of assets by name.
    static std::string pack(const std::map<std::string, std::string>& assets);

    std::vector<std::string> names() const;

    // The names meant by a path or a bare file name, with or without extension, ignoring case.
    std::vector<std::string> find(std::string_view name) const;

    // By a name as names() gives it; nothing if there is none or, with an error in the log, if it is damaged.
    std::optional<std::string> bytes(std::string_view name) const;

private:
    struct Asset;

    Bundle();
    bool readList();
    std::optional<std::string> read(uint64_t offset, uint64_t size) const;
    bool fail(std::string_view reason) const;

    std::string source_;  // path, or the name of what is in memory
    std::optional<std::string> memory_;
    bool isCopy_ = false;
    std::vector<Asset> assets_;
    std::multimap<std::string, size_t> places_;  // by lower-case file name, with and without extension
};

}  // namespace halvard
