#pragma once

// Content as objects. A kind of asset registers how its bytes become one, by the extension of its files:
//
//     static const bool png = addAssetKind(".png", readTexture);
//
// and callers ask for the class that they need:
//
//     Ref<Template> panel = bundle->load<Template>("ShopPanel");
//     Ref<Texture> guide = resource<Texture>("Shaders/ShaderTexture/burnramp");   // packaged with the client

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "engine/objects/Engine.h"

namespace halvard {

class Bundle;

using AssetReader =
    std::function<Ref<Asset>(const std::string& name, std::string bytes, const AssetSource& others)>;
bool addAssetKind(const std::string& extension, AssetReader reader);

// Text or any other bytes.
class Data : public Asset {
public:
    Data(std::string name, std::string bytes) : Asset(std::move(name)), bytes_(std::move(bytes)) {}
    const std::string& bytes() const { return bytes_; }

private:
    std::string bytes_;
};

// An asset on its way.
template <class T>
struct AssetLoad {
    Ref<T> asset;  // none if there is none of that name and class
    bool loaded = false;
    bool done() const { return loaded; }
};

class AssetBundle : public Asset {
public:
    AssetBundle(std::string name, std::unique_ptr<Bundle> bundle);
    ~AssetBundle() override;

    std::vector<std::string> assetPaths() const;  // as packed, without scenes
    std::vector<std::string> scenePaths() const;

    // By full path or bare file name, with or without extension, ignoring case; the same object each time.
    template <class T>
    Ref<T> load(std::string_view name) {
        for (const std::string& path : find(name))
            if (auto found = cast<T>(at(path))) return found;
        return nullptr;
    }
    template <class T>
    std::shared_ptr<AssetLoad<T>> loadAsync(std::string name) {
        auto load = std::make_shared<AssetLoad<T>>();
        engine().post([self = Ref<AssetBundle>(this), name = std::move(name), load] {
            if (self) load->asset = self->template load<T>(name);
            load->loaded = true;
        });
        return load;
    }
    // Makes a scene's objects; false if the bundle does not hold it.
    bool loadScene(std::string_view path, const Ref<SceneObject>& parent);

    // Ends the bundle; with true also what was loaded from it. Copies made earlier stay, but are drawn
    // without those meshes and pictures: freeing them is the purpose.
    void unload(bool destroyLoaded);
    void release(const Ref<Asset>& asset);  // read again at the next load

private:
    std::vector<std::string> find(std::string_view name) const;
    Ref<Asset> at(const std::string& path);

    std::unique_ptr<Bundle> bundle_;
    std::map<std::string, Ref<Asset>> loaded_;  // by packed path
    std::vector<std::string> reading_;          // assets that wait for the ones they refer to
};

// The assets packaged with the client.
Ref<AssetBundle> resources();
void setResources(std::unique_ptr<Bundle> bundle);

// Named as in any bundle, so the case does not matter; none, without a log, if there is none of that class.
template <class T>
Ref<T> resource(std::string_view path) {
    return resources()->load<T>(path);
}

}  // namespace halvard
