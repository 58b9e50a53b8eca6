/*
 * Turns the list of bundles into a bundle with a single JSON asset and back. Both ways go through
 * Entry, which holds the hash as text, whereas the manifest itself keeps it in binary. names_
 * keeps the order of adding and versions_ serves the lookups; add() fills both, so they hold the
 * same names.
 */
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
    uint64_t size = 0;
    FIELDS(Entry, name, hash, size)
};

}  // namespace

std::optional<BundleManifest> BundleManifest::read(const Bundle& bundle) {
    auto list = fromJson<std::vector<Entry>>(bundle.bytes(listName).value_or(""), listName);
    if (!list) return std::nullopt;
    BundleManifest manifest;
    for (Entry& entry : *list) {
        const auto hash = Hash128::parse(entry.hash);
        // One bad entry rejects the whole manifest, so no bundle is left out unnoticed.
        if (!hash || !isInnerPath(entry.name)) {
            reportUnreadable(listName, (hash ? "bad name " : "bad hash of ") + entry.name);
            return std::nullopt;
        }
        manifest.add(std::move(entry.name), *hash, entry.size);
    }
    return manifest;
}

void BundleManifest::add(std::string name, const Hash128& hash, uint64_t size) {
    // The map copies the name, so it can still be moved afterwards. A name added twice keeps its
    // first version.
    if (versions_.try_emplace(name, Version{hash, size}).second) names_.push_back(std::move(name));
}

std::string BundleManifest::pack() const {
    std::vector<Entry> list;
    for (const std::string& name : names_) list.push_back({name, hash(name).text(), size(name)});
    return Bundle::pack({{listName, toJson(list)}});
}

Hash128 BundleManifest::hash(std::string_view name) const {
    return versionOf(name).hash;
}

uint64_t BundleManifest::size(std::string_view name) const {
    return versionOf(name).size;
}

BundleManifest::Version BundleManifest::versionOf(std::string_view name) const {
    auto found = versions_.find(name);
    return found == versions_.end() ? Version() : found->second;
}

}  // namespace halvard
