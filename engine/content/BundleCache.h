#pragma once

// Downloaded bundles stay on the device, each version by the last part of its address and its hash, until it
// proves damaged or another one has taken its place.

#include <memory>
#include <optional>
#include <string>

#include "engine/data/Bundle.h"
#include "engine/services/WebRequest.h"

namespace halvard {

class BundleManifest;

// A bundle on its way, from the cache, the content host or the package folder.
class BundleRequest {
public:
    bool done() const { return !web_ || web_->done(); }
    float progress() const { return web_ ? web_->progress() : 1; }
    const WebAnswer& answer() const;  // of the download, for its errors
    // Once done: the bundle, opened anew by each call, or nothing if it did not come or is damaged.
    std::unique_ptr<Bundle> bundle() const;

private:
    friend class BundleCache;
    friend BundleRequest fetchBundle(const std::string& address);

    std::string address_;
    std::string copy_;  // empty for what is not cached
    std::optional<WebRequest> web_;
};

class BundleCache {
public:
    explicit BundleCache(std::string folder) : folder_(std::move(folder)) {}

    bool empty() const;
    bool has(std::string_view address, const Hash128& hash) const;
    // Downloads what is not there yet. Content that does not match the hash, or the size unless that is
    // 0, is never kept.
    BundleRequest fetch(const std::string& address, const Hash128& hash, uint64_t size = 0) const;
    // Removes the versions that the manifest lists no more; bundles that it does not know at all stay.
    void removeReplaced(const BundleManifest& manifest) const;

private:
    std::string fileOf(std::string_view address, const Hash128& hash) const;

    std::string folder_;
};

// The client's own, in its data folder.
const BundleCache& bundleCache();

// Always downloads, and keeps nothing: for the manifest.
BundleRequest fetchBundle(const std::string& address);

}  // namespace halvard
