#include "engine/content/BundleCache.h"

#include <filesystem>
#include <set>

#include "engine/data/BundleManifest.h"
#include "engine/platform/Folders.h"

namespace halvard {
namespace {

// A connection that has died without a word must not hold up the patch for ever.
WebQuery download(const std::string& address) {
    return {.address = address, .connectTimeout = 30, .idleTimeout = 30};
}

}  // namespace

const WebAnswer& BundleRequest::answer() const {
    static const WebAnswer cached;
    return web_ ? web_->answer() : cached;
}

std::unique_ptr<Bundle> BundleRequest::bundle() const {
    if (!done() || !answer().ok()) return nullptr;
    return copy_.empty() ? Bundle::fromBytes(answer().body, address_) : Bundle::open(copy_, true);
}

std::string BundleCache::fileOf(std::string_view address, const Hash128& hash) const {
    address = address.substr(0, address.find('?'));
    return (folder_ + "/" + hash.text() + "-").append(address.substr(address.rfind('/') + 1));
}

bool BundleCache::empty() const {
    std::error_code error;
    return std::filesystem::directory_iterator(folder_, error) == std::filesystem::directory_iterator();
}

bool BundleCache::has(std::string_view address, const Hash128& hash) const {
    std::error_code error;
    return std::filesystem::exists(fileOf(address, hash), error);
}

BundleRequest BundleCache::fetch(const std::string& address, const Hash128& hash, uint64_t size) const {
    BundleRequest request;
    request.address_ = address;
    request.copy_ = fileOf(address, hash);
    if (has(address, hash)) return request;
    WebQuery query = download(address);
    query.file = request.copy_;
    query.hash = hash;
    query.size = size;
    request.web_.emplace(std::move(query));
    return request;
}

void BundleCache::removeReplaced(const BundleManifest& manifest) const {
    namespace fs = std::filesystem;
    constexpr size_t hashLength = 32;  // and a "-" before the name
    std::set<std::string, std::less<>> names, files;
    for (const std::string& name : manifest.names()) {
        const fs::path file = fileOf(name, manifest.hash(name));
        files.insert(file.filename());
        names.insert(file.filename().native().substr(hashLength + 1));
    }
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(folder_, error)) {
        const std::string file = entry.path().filename();
        if (!files.contains(file) && file.size() > hashLength && names.contains(file.substr(hashLength + 1)))
            fs::remove(entry.path(), error);
    }
}

const BundleCache& bundleCache() {
    static const BundleCache instance(dataFolder() + "/bundles");
    return instance;
}

BundleRequest fetchBundle(const std::string& address) {
    BundleRequest request;
    request.address_ = address;
    request.web_.emplace(download(address));
    return request;
}

}  // namespace halvard
