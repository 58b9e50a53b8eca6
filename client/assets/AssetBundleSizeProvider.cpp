/*
 * Turns the JSON list of bundle sizes into a map by name, or into nothing if the text is empty or
 * malformed, so that a caller does not get half a list.
 */
#include "client/assets/AssetBundleSizeProvider.h"

#include <algorithm>
#include <vector>

#include "client/base/Logger.h"
#include "engine/data/Json.h"

namespace halvard {
namespace {

struct AssetBundleFileSizeWrapper {
    std::string name;
    double size = 0;
    FIELDS(AssetBundleFileSizeWrapper, name, size)
};

}  // namespace

std::optional<TextMap<double>> AssetBundleSizeProvider::Decode(const std::string& text) {
    if (text.empty()) {
        Logger::Error("[AssetBundleSizeProvider::Decode] Json is null or empty.");
        return std::nullopt;
    }
    JsonReader in(text);
    std::vector<AssetBundleFileSizeWrapper> items;
    if (in.enter("items"))
        readJson(in, items);
    else
        in.fail("it has no items");
    if (!in.error().empty()) {
        reportUnreadable(FileName, in.error());
        return std::nullopt;
    }
    TextMap<double> sizes;
    // The first entry of a name wins and negative sizes become 0: "a" with 5, "a" with 9 and "b"
    // with -1 give 5 and 0.
    for (auto& [name, size] : items) sizes.try_emplace(std::move(name), std::max(size, 0.0));
    return sizes;
}

}  // namespace halvard
