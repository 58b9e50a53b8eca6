#pragma once

// The list of all bundles of a content folder. It lies there as a bundle itself, named like the folder.

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Hash.h"

namespace halvard {

class Bundle;

class BundleManifest {
public:
    // Nothing, with the reason in the log, if the bundle holds no manifest.
    static std::optional<BundleManifest> read(const Bundle& bundle);

    void add(std::string name, const Hash128& hash, uint64_t size = 0);
    std::string pack() const;  // the bundle that read() takes

    const std::vector<std::string>& names() const { return names_; }
    Hash128 hash(std::string_view name) const;   // all zero for an unknown name
    uint64_t size(std::string_view name) const;  // bytes; 0 if unknown

private:
    struct Version {
        Hash128 hash;
        uint64_t size = 0;
    };
    Version versionOf(std::string_view name) const;

    std::vector<std::string> names_;
    std::map<std::string, Version, std::less<>> versions_;
};

}  // namespace halvard
