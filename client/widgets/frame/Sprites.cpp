/*
 * Finds the atlas that holds a sprite's name, among those of an asset bundle and those packaged as
 * resources, and sets sprites from it. Each search first loads what is not there yet, so a name
 * that fails before the bundle has arrived can be found later. The same search is installed as
 * Sprite's atlasHolding hook. Misses are logged once for each name, and only when both sources are
 * there.
 */
#include "client/widgets/frame/Sprites.h"

#include <algorithm>
#include <set>

#include "client/assets/UniversalAssetManager.h"
#include "client/base/Logger.h"
#include "client/data/UIConstants.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/content/Assets.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

using UIMgr::UIAtlasPrefabName;

// Until they are there, and again when their bundle has gone.
template <size_t count, class Load>
void loadMissing(std::vector<Ref<Atlas>>& atlases, const std::string_view (&names)[count], Load load) {
    // One atlas that still lives keeps the whole list, so names that failed beside it are not
    // tried again. With none, each search tries them all.
    if (std::any_of(atlases.begin(), atlases.end(), [](const auto& atlas) { return bool(atlas); })) return;
    atlases.clear();
    for (std::string_view name : names)
        if (Ref<Atlas> atlas = load(name)) atlases.push_back(atlas);
}

struct Atlases : Singleton<Atlases> {
    std::vector<Ref<Atlas>> fromBundle, packaged;
    // Holds views of the constant atlas names; text built for the moment would leave them
    // dangling.
    std::set<std::string_view> absent;  // from the bundle; of no concern until a sprite is missed
    // Copies, as the caller's text may be gone by the next miss.
    std::set<std::string> missed;

    Ref<Atlas> find(std::string_view sprite) {
        load();
        // The bundle is searched first, so its atlas wins where both have the name.
        for (const auto* atlases : {&fromBundle, &packaged})
            for (const auto& atlas : *atlases)
                if (atlas && atlas->find(sprite)) return atlas;
        return nullptr;
    }

    // A sprite that has to be there
    Ref<Atlas> holding(std::string_view sprite) {
        if (auto atlas = find(sprite)) return atlas;
        // An empty name fails without a message.
        if (!sprite.empty()) tellOfMissed(sprite);
        return nullptr;
    }

    // Once for each name. Before the atlases are there nobody knows what they have.
    void tellOfMissed(std::string_view sprite) {
        // The exchange empties the set, so an atlas is told of again only if a later load misses
        // it once more.
        for (std::string_view name : std::exchange(absent, {}))
            Logger::Message("UIMgr.LoadAtlas(): Load Fail GetAsset() : " + std::string(name));
        const bool areThere =
            UniversalAssetManager::Instance().IsAssetBundleLoaded(UIAtlasPrefabName) && !packaged.empty();
        // The order matters: a name missed too early is not entered in the set, and so can still
        // be reported once the atlases are there.
        if (areThere && missed.emplace(sprite).second)
            Logger::Error("[UIMgr::SetSprite] There is no icon " + std::string(sprite));
    }

    void load() {
        auto& assets = UniversalAssetManager::Instance();
        const auto bundled = [&](std::string_view name) -> Ref<Atlas> {
            if (assets.HasAsset(UIAtlasPrefabName, name))
                return cast<Atlas>(assets.GetAsset(UIAtlasPrefabName, name, ".asset"));
            absent.insert(name);
            return nullptr;
        };
        // Until the bundle is loaded its names are not even tried, so none of them is marked
        // absent too soon.
        if (assets.IsAssetBundleLoaded(UIAtlasPrefabName))
            loadMissing(fromBundle, UIConstants::uiAtlasPrefabsName, bundled);
        loadMissing(packaged, UIConstants::uiAtlasResourcesName, [](std::string_view name) {
            return resource<Atlas>("Atlas_Final/" + std::string(name));
        });
    }
};

// The constant exists for its initialiser: the comma expression sets the hook at program start and
// then yields true.
const bool spritesFindAtlases = (
    Sprite::atlasHolding = [](std::string_view sprite) { return Atlases::instance().holding(sprite); }, true);

}  // namespace

bool UIMgr::SetSprite(const Ref<Sprite>& sprite, std::string_view SpriteName, float Size,
                      bool IsMakePixelPerfect) {
    // Without a sprite there is no search, and so no message about the name.
    auto atlas = sprite ? Atlases::instance().holding(SpriteName) : nullptr;
    if (!atlas) return false;
    sprite->atlas = atlas;
    sprite->spriteName = SpriteName;
    if (IsMakePixelPerfect) sprite->makePixelPerfect();
    // Replaces the object's scale, so even the default of 1 undoes one set before.
    sprite->object()->setLocalScale(Vec3(Size));
    return true;
}

std::string largePicture(std::string_view icon) {
    const std::string large = std::string(icon) + "_300";
    // Uses find and not holding, because an icon without a large version is no miss to log. For
    // "sword" it looks for "sword_300" and falls back to "sword", which is not checked.
    return Atlases::instance().find(large) ? large : std::string(icon);
}

Ref<Texture> UIMgr::LoadUITexture(std::string_view texFilename) {
    // The cast also covers an asset of another type, which does not come back as a texture.
    return cast<Texture>(UniversalAssetManager::Instance().GetAsset(UITexturesPrefabName, texFilename));
}

}  // namespace halvard
