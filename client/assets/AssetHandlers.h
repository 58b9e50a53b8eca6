#pragma once

// What the asset manager keeps for each bundle: the bundle, and the assets of it that somebody uses.

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/TextMap.h"
#include "engine/objects/Object.h"

namespace halvard {

class AssetBundle;
class SceneObject;

class BaseAssetHandler {
public:
    static constexpr float MaxTimeToUnload = 60;  // seconds without a reference

    explicit BaseAssetHandler(std::string name) : HandlerName(std::move(name)) {}
    virtual ~BaseAssetHandler() = default;

    const std::string HandlerName;     // in lower case
    bool IsPersistentHandler = false;  // keeps its bundle and assets when told to unload

    virtual bool IsHandlerLoaded() const = 0;
    // Whether a bundle could still be fetched for it.
    virtual bool lacksBundle() const { return false; }
    virtual bool HasAsset(std::string_view) const { return false; }
    virtual std::vector<std::string> GetAllScenePaths() const { return {}; }
    std::string scenePath(std::string_view sceneName) const;  // empty if it holds no such scene
    // Makes the scene's objects; false if it does not hold it.
    virtual bool loadScene(std::string_view path, const Ref<SceneObject>& parent) const = 0;
    // Those named by AddAssetPathToLoad, or everything.
    void LoadAllAssets();
    void AddAssetPathToLoad(std::string assetName) { assetNamesToLoad_.push_back(std::move(assetName)); }

    // Names are in lower case from here on.

    // Loads the asset if it is not there yet. None, with an error in the log, if it cannot be had.
    Ref<Asset> LoadAsset(const std::string& assetName, std::string_view assetExtension);
    // The same, held until as many calls of Unload.
    Ref<Asset> GetAsset(const std::string& assetName, std::string_view assetExtension);
    bool IsAssetLoaded(std::string_view assetName) const;
    int32_t GetRefCount(std::string_view assetName) const;
    void ResetRefCount();
    std::vector<Ref<Asset>> AllAssets() const;

    // Drops one reference, and the asset with the last one.
    void Unload(std::string_view assetName);
    void CheckAndUnloadUnusedAsset();  // one that has long been without a reference
    void UnloadAll(bool isLoadedObjectUnload);
    bool isEmpty() const { return assets_.empty(); }
    int32_t LoadedAssetCount() const { return loadedAssetCount_; }  // since everything was unloaded
    int32_t ReleasedAssetCount() const { return loadedAssetCount_ - int32_t(assets_.size()); }

protected:
    virtual Ref<Asset> read(const std::string& assetName, std::string_view assetExtension) = 0;
    virtual std::vector<std::string> allNames() const { return {}; }
    virtual void dropped(const Ref<Asset>&) {}
    virtual void unloadBundle(bool) {}

    void forgetAssets();

private:
    struct CachingAsset {
        Ref<Asset> asset;
        int32_t refCount = 0;
        double lastRefTime = 0;
    };
    TextMap<CachingAsset> assets_;
    int32_t loadedAssetCount_ = 0;
    std::vector<std::string> assetNamesToLoad_;
};

class AssetBundleHandler : public BaseAssetHandler {
public:
    using BaseAssetHandler::BaseAssetHandler;

    // Takes the place of an older bundle, which is unloaded with its assets.
    void SetAssetBundle(Ref<AssetBundle> bundle);
    const Ref<AssetBundle>& bundle() const { return bundle_; }

    bool IsHandlerLoaded() const override { return bool(bundle_); }
    bool lacksBundle() const override { return !bundle_; }
    // By file name without folder and extension; also while the bundle is unloaded.
    bool HasAsset(std::string_view assetName) const override { return assetNames_.contains(assetName); }
    std::vector<std::string> GetAllScenePaths() const override;
    bool loadScene(std::string_view path, const Ref<SceneObject>& parent) const override;

protected:
    Ref<Asset> read(const std::string& assetName, std::string_view assetExtension) override;
    std::vector<std::string> allNames() const override { return {assetNames_.begin(), assetNames_.end()}; }
    void unloadBundle(bool isLoadedObjectUnload) override;

private:
    Ref<AssetBundle> bundle_;
    std::set<std::string, std::less<>> assetNames_;
};

// The bundle of screens and rows. What nobody has drawn yet is generated, also without any bundle.
class UIPrefabHandler : public AssetBundleHandler {
public:
    static constexpr std::string_view Name = "ui_prefabs";

    UIPrefabHandler() : AssetBundleHandler(std::string(Name)) { IsPersistentHandler = true; }
    bool IsHandlerLoaded() const override { return true; }
    bool HasAsset(std::string_view assetName) const override;

protected:
    Ref<Asset> read(const std::string& assetName, std::string_view assetExtension) override;
};

// What is packaged with the client.
class InternalResourceHandler : public BaseAssetHandler {
public:
    static constexpr std::string_view DefaultHandlerName = "resources";

    InternalResourceHandler() : BaseAssetHandler(std::string(DefaultHandlerName)) {}
    bool IsHandlerLoaded() const override { return true; }
    bool loadScene(std::string_view path, const Ref<SceneObject>& parent) const override;

protected:
    Ref<Asset> read(const std::string& assetName, std::string_view assetExtension) override;
    void dropped(const Ref<Asset>& asset) override;
};

}  // namespace halvard
