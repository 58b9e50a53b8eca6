/*
 * Packs assets into one block of bytes and reads them back from a file or from memory. Opening
 * reads and checks the header and the list alone, works out where each asset lies and indexes the
 * file names. An asset's own bytes are read and checked when bytes() asks for them. A bundle is
 * not handed out unless readList() succeeds, so the other methods can rely on the offsets and the
 * index.
 */
#include "engine/data/Bundle.h"

#include <zlib.h>

#include <algorithm>
#include <bit>
#include <cstring>
#include <filesystem>

#include "engine/data/Json.h"
#include "engine/platform/Files.h"
#include "engine/text/LowerCase.h"

namespace halvard {
namespace {

// A bundle is this header, the list of assets as JSON, and the assets' bytes in the order of the list.
struct Header {
    char form[8] = {'H', 'V', 'B', 'N', 'D', 'L', '0', '1'};
    uint32_t listSize = 0;
    uint32_t listChecksum = 0;
};
// The header is copied as raw bytes in both directions, so it must have no gaps and the byte order
// must match.
static_assert(sizeof(Header) == 16 && std::endian::native == std::endian::little);

uint32_t checksum(std::string_view bytes) {
    return uint32_t(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

// Without a slash rfind gives npos, and npos + 1 is 0: the whole path is the file name and the
// folder is empty.
std::string_view fileName(std::string_view path) {
    return path.substr(path.rfind('/') + 1);
}
std::string_view folder(std::string_view path) {
    return path.substr(0, path.rfind('/') + 1);
}

}  // namespace

struct Bundle::Asset {
    std::string name;
    uint64_t size = 0;
    uint32_t checksum = 0;
    uint64_t offset = 0;  // follows from the sizes
    FIELDS(Asset, name, size, checksum)
};

Bundle::Bundle() = default;
Bundle::~Bundle() = default;

std::unique_ptr<Bundle> Bundle::open(std::string file, bool isCopy) {
    std::unique_ptr<Bundle> bundle(new Bundle);
    bundle->source_ = std::move(file);
    bundle->isCopy_ = isCopy;
    return bundle->readList() ? std::move(bundle) : nullptr;
}

std::unique_ptr<Bundle> Bundle::fromBytes(std::string bytes, std::string source) {
    std::unique_ptr<Bundle> bundle(new Bundle);
    bundle->source_ = std::move(source);
    bundle->memory_ = std::move(bytes);
    return bundle->readList() ? std::move(bundle) : nullptr;
}

// Files are not kept open: hundreds of bundles are loaded at a time.
std::optional<std::string> Bundle::read(uint64_t offset, uint64_t size) const {
    if (!memory_) return readFile(source_, offset, size);
    return offset + size <= memory_->size() ? std::optional(memory_->substr(offset, size)) : std::nullopt;
}

bool Bundle::fail(std::string_view reason) const {
    reportUnreadable(source_, reason);
    std::error_code ignored;
    if (isCopy_) std::filesystem::remove(source_, ignored);
    return false;
}

bool Bundle::readList() {
    std::error_code error;
    const uint64_t size = memory_ ? memory_->size() : std::filesystem::file_size(source_, error);
    if (error) return fail(error.message());

    Header header;
    const auto start = read(0, sizeof header);
    // The fresh header still holds the expected form here; the copy below overwrites it.
    if (!start || !start->starts_with(std::string_view(header.form, sizeof header.form)))
        return fail("not a bundle");
    std::memcpy(&header, start->data(), sizeof header);

    uint64_t offset = sizeof header + uint64_t(header.listSize);
    // The size is compared first, so a wrong listSize does not lead to a read of up to 4 GiB.
    const auto list = offset <= size ? read(sizeof header, header.listSize) : std::nullopt;
    if (!list || checksum(*list) != header.listChecksum) return fail("its list is damaged");
    auto assets = fromJson<std::vector<Asset>>(*list, source_);
    if (!assets) return false;
    assets_ = std::move(*assets);

    for (size_t i = 0; i < assets_.size(); ++i) {
        Asset& asset = assets_[i];
        // offset does not exceed size here, so the subtraction cannot wrap, while offset +
        // asset.size could. With a list of 40 bytes and assets of 5 and 7, the offsets are 56 and
        // 61.
        if (asset.size > size - offset) return fail("it is incomplete");
        asset.offset = offset;
        offset += asset.size;

        const std::string name = lowerCase(fileName(asset.name));
        // "ui/Icon.PNG" is entered as "icon.png" and as "icon". Several assets may share a key,
        // hence the multimap.
        places_.emplace(name, i);
        if (const size_t dot = name.rfind('.'); dot != name.npos) places_.emplace(name.substr(0, dot), i);
    }
    return true;
}

std::vector<std::string> Bundle::names() const {
    std::vector<std::string> names;
    for (const Asset& asset : assets_) names.push_back(asset.name);
    return names;
}

std::vector<std::string> Bundle::find(std::string_view name) const {
    std::vector<std::string> found;
    const std::string_view path = folder(name);
    auto [place, end] = places_.equal_range(lowerCase(fileName(name)));
    for (; place != end; ++place) {
        const std::string& candidate = assets_[place->second].name;
        // A given folder must match in full: "ui/icon" does not find "art/ui/icon.png".
        if (path.empty() || equalIgnoringCase(path, folder(candidate))) found.push_back(candidate);
    }
    return found;
}

std::optional<std::string> Bundle::bytes(std::string_view name) const {
    auto [place, end] = places_.equal_range(lowerCase(fileName(name)));
    // The index ignores case and folder, so the exact name is picked from its matches.
    place = std::find_if(place, end, [&](const auto& entry) { return assets_[entry.second].name == name; });
    if (place == end) return std::nullopt;
    const Asset& asset = assets_[place->second];
    auto bytes = read(asset.offset, asset.size);
    if (bytes && checksum(*bytes) == asset.checksum) return bytes;
    // A read that failed ends here too, and a copy is then deleted.
    fail(asset.name + " is damaged");
    return std::nullopt;
}

std::string Bundle::pack(const std::map<std::string, std::string>& assets) {
    std::vector<Asset> entries;
    std::string content;
    for (const auto& [name, bytes] : assets) {
        entries.push_back({name, bytes.size(), checksum(bytes)});
        // The bytes must follow in the order of the entries, because the offsets are added up from
        // the sizes on reading.
        content += bytes;
    }
    const std::string list = toJson(entries);
    Header header;
    header.listSize = uint32_t(list.size());
    header.listChecksum = checksum(list);
    return std::string(reinterpret_cast<const char*>(&header), sizeof header) + list + content;
}

}  // namespace halvard
