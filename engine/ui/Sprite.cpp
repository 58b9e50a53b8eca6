#include "engine/ui/Sprite.h"

#include "engine/content/Assets.h"
#include "engine/data/Json.h"

namespace halvard {
namespace {

struct AtlasFile {
    std::string texture;
    std::map<std::string, std::vector<int>> sprites;  // x, y, width, height
    FIELDS(AtlasFile, texture, sprites)
};

Ref<Asset> readAtlas(const std::string& name, const std::string& text, const AssetSource& others) {
    auto file = fromJson<AtlasFile>(text, name);
    auto texture = file ? cast<Texture>(others(file->texture)) : nullptr;
    if (!texture) return nullptr;
    Ref<Atlas> atlas = new Atlas(name);
    for (const auto& [sprite, at] : file->sprites)
        if (at.size() == 4) atlas->add(sprite, {texture, at[0], at[1], at[2], at[3]});
    return atlas;
}

const bool registered = addAssetKind(".atlas", readAtlas);

}  // namespace

COMPONENT(Sprite)
COMPONENT(Picture)

const Atlas::Entry* Atlas::find(std::string_view name) const {
    if (name.empty()) return nullptr;
    if (replacement)
        if (const Entry* entry = replacement->find(name)) return entry;
    auto found = entries_.find(name);
    if (found != entries_.end()) return &found->second;
    return other ? &*other : nullptr;
}

void Sprite::makePixelPerfect() {
    if (const Atlas::Entry* found = entry()) setSize(found->width, found->height);
}

}  // namespace halvard
