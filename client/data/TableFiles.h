#pragma once

// Where the texts of the tables come from.

#include <functional>
#include <optional>
#include <string>

namespace halvard {

struct TableFiles {
    // An asset of a content bundle, by the names of both. Set by what opens the bundles. Those of the tables,
    // whose names begin with "json/", are needed only while tables load.
    std::function<std::optional<std::string>(const std::string& bundle, const std::string& asset)> asset;
    // A text packaged with the client, by its path without extension.
    std::function<std::optional<std::string>(const std::string& path)> resource;
};

TableFiles& tableFiles();

}  // namespace halvard
