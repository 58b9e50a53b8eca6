#include "engine/data/BundleManifest.h"

#include "engine/data/Bundle.h"
#include "engine/data/Json.h"
#include "engine/platform/Files.h"

namespace halvard {
namespace {

constexpr const char* listName = "manifest.json";

struct Entry {
    std::string name;
    std::string hash;
    FIELDS(Entry, name, hash)
};

}  // namespace

std::optional<BundleManifest> BundleManifest::read(const Bundle& bundle) {
    auto list = fromJson<std::vector<Entry>>(bundle.bytes(listName).value_or(""), listName);
    if (!list) return std::nullopt;
    BundleManifest manifest;
    for (Entry& entry : *list) {
        const auto hash = Hash128::parse(entry.hash);
        if (!hash || !isInnerPath(entry.name)) {
            reportUnreadable(listName, (hash ? "bad name " : "bad hash of ") + entry.name);
            return std::nullopt;
        }
        manifest.add(std::move(entry.name), *hash);
    }
    return manifest;
}

void BundleManifest::add(std::string name, const Hash128& hash) {
    if (hashes_.try_emplace(name, hash).second) names_.push_back(std::move(name));
}

std::string BundleManifest::pack() const {
    std::vector<Entry> list;
    for (const std::string& name : names_) list.push_back({name, hash(name).text()});
    return Bundle::pack({{listName, toJson(list)}});
}

Hash128 BundleManifest::hash(std::string_view name) const {
    auto found = hashes_.find(name);
    return found == hashes_.end() ? Hash128() : found->second;
}

}  // namespace halvard
