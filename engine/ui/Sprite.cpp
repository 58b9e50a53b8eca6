/*
 * Turns ".atlas" text into an Atlas and looks up entries for sprites. An atlas without its texture
 * fails as a whole, while a faulty sprite is reported and left out, and the others stay usable.
 */
#include "engine/ui/Sprite.h"

#include "engine/content/Assets.h"
#include "engine/data/Json.h"

namespace halvard {
namespace {

struct AtlasFile {
    std::string texture;
    std::map<std::string, std::vector<int>> sprites;
    FIELDS(AtlasFile, texture, sprites)
};

Ref<Asset> readAtlas(const std::string& name, const std::string& text, const AssetSource& others) {
    const auto file = fromJson<AtlasFile>(text, name);
    if (!file) return nullptr;
    const auto texture = cast<Texture>(others(file->texture));
    if (!texture) {
        reportUnreadable(name, "there is no picture " + file->texture);
        return nullptr;
    }
    Ref<Atlas> atlas = new Atlas(name);
    const auto fits = [](int start, int size, int room) {
        // Comparing with `room - size` avoids a sum that could overflow. In a room of 64, start 40
        // with size 32 fails, since 40 is more than 32.
        return start >= 0 && size >= 0 && start <= room - size;
    };
    for (auto [sprite, box] : file->sprites) {
        const bool isWhole = box.size() == 4 || box.size() == 8;
        // Borders that were not given become 0, and all eight indices below exist.
        box.resize(8);
        if (!isWhole)
            reportUnreadable(name, sprite + " needs four or eight numbers");
        else if (!fits(box[0], box[2], texture->width()) || !fits(box[1], box[3], texture->height()))
            reportUnreadable(name, sprite + " lies outside of its picture");
        else
            atlas->add(sprite, {texture, box[0], box[1], box[2], box[3], box[4], box[5], box[6], box[7]});
    }
    return atlas;
}

const bool registered = addAssetKind(".atlas", readAtlas);

}  // namespace

COMPONENT(Sprite)
COMPONENT(Picture)

const Atlas::Entry* Atlas::find(std::string_view name) const {
    if (name.empty()) return nullptr;
    // The replacement answers with its own `other` too, in which case the entries here are not
    // reached.
    if (replacement)
        if (const Entry* entry = replacement->find(name)) return entry;
    auto found = entries_.find(name);
    if (found != entries_.end()) return &found->second;
    return other ? &*other : nullptr;
}

void Sprite::findAtlas() {
    if (!atlas && !spriteName.empty() && atlasHolding) atlas = atlasHolding(spriteName);
}

void Sprite::makePixelPerfect() {
    // Without an entry the size stays as it is.
    if (const Atlas::Entry* found = entry()) setSize(found->width, found->height);
}

}  // namespace halvard
