#include "client/assets/AssetBundleSizeProvider.h"

#include <vector>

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
    for (auto& [name, size] : items) sizes.try_emplace(std::move(name), size);
    return sizes;
}

}  // namespace halvard
