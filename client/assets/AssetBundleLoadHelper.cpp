#include "client/assets/AssetBundleLoadHelper.h"

#include <filesystem>

#include "client/app/Auth.h"
#include "client/app/GlobalGameParameterSettings.h"
#include "client/app/InGameEditor.h"
#include "client/app/Logger.h"
#include "client/app/StartScreens.h"
#include "client/assets/AssetBundleSizeProvider.h"
#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/UniversalAssetManager.h"
#include "client/data/Locale.h"
#include "client/data/LowDataMgr.h"
#include "client/data/TableFiles.h"
#include "client/platform/ADJustMgr.h"
#include "client/world/ShaderWarmer.h"
#include "engine/data/Bundle.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folders.h"

namespace halvard {
namespace {

using LowDataMgr::GetLocale;

constexpr uint32_t kManifest = 99990146, kComparing = 99990147, kDownloading = 99990149, kLoading = 99990150;

std::string packageAddress() {
    return packageFolder() + "/AssetBundles/" + std::string(UniversalAssetManager::GetPlatformName());
}

BundleManifest readPackage() {
    const std::string file = packageAddress().append("/").append(UniversalAssetManager::GetPlatformName());
    auto bundle = std::filesystem::exists(file) ? Bundle::open(file) : nullptr;
    return (bundle ? BundleManifest::read(*bundle) : std::nullopt).value_or(BundleManifest());
}

// Straight from the device: the texts of another language are asked for at any time.
std::optional<std::string> readTable(const std::string& bundle, const std::string& asset) {
    auto& assets = UniversalAssetManager::Instance();
    const std::string name = ResourceHelper::FixBundleName(bundle);
    if (!bundleCache().has(name, assets.GetAssetBundleHash(name))) return std::nullopt;
    auto packed = assets.LoadAssetBundleAsync(name).bundle();
    const auto found = packed ? packed->find(asset) : std::vector<std::string>();
    return found.empty() ? std::nullopt : packed->bytes(found.front());
}

void showGauge(const std::string& text, float fill) {
    if (!InGameEditor::instance()->ExecuteLoadVideo) startScreens().showGauge(text, fill);
}

std::string counted(uint32_t text, size_t done, size_t all) {
    return GetLocale(text) + formatText("({0}/{1})", done + 1, all);
}

Routine endVideo() {
    if (!InGameEditor::instance()->ExecuteLoadVideo) co_return;
    Answer ended;
    startScreens().endVideo(ended);
    co_await ended;
    InGameEditor::instance()->ExecuteLoadVideo = false;
}

}  // namespace

COMPONENT(AssetBundleLoadHelper)

void AssetBundleLoadHelper::StartDownloadAndLoadSynchronization(Action<> EndCallBack) {
    start(Start(std::move(EndCallBack)));
}

void AssetBundleLoadHelper::OnShowShowLoadingPanel() {
    if (!InGameEditor::instance()->ExecuteLoadVideo) startScreens().showLoading();
}

Routine AssetBundleLoadHelper::Start(Action<> EndCallBack) {
    if (InGameEditor::instance()->ExecuteLoadVideo) startScreens().playVideo();
    if (InGameEditor::instance()->FULL_BUILD) package_ = readPackage();
    OnShowShowLoadingPanel();
    for (;;) {
        co_await UpdatePatchList();
        co_await DownloadAssetBundleAsync();
        co_await LoadAssetBundleAsync();
        if (loaded_) co_await LoadGameDataAsync();
        if (loaded_) break;
        co_await askRetry();
    }
    showGauge("", 1);
    co_await endVideo();
    OnShowShowLoadingPanel();
    EndCallBack();
}

Routine AssetBundleLoadHelper::askRetry() {
    co_await endVideo();
    Answer retry;
    startScreens().askRetry(retry);
    co_await retry;
}

// Ends early when the device has no network any more.
Routine AssetBundleLoadHelper::showProgress(Operation operation, std::string text) {
    for (; !operation->done() && reachability() != Reachability::None; co_await nextFrame())
        showGauge(text, operation->progress());
}

// Goes on until the host has answered.
Routine AssetBundleLoadHelper::UpdatePatchList() {
    auto& assets = UniversalAssetManager::Instance();
    for (;; co_await askRetry()) {
        assets.setUri(Auth::instance().GetAssetUrl(ASSETS::assetbundle));
        assets.assetBundleManifest.reset();
        co_await showProgress(assets.RequestToLoadAssetBundleManifest(), GetLocale(kManifest));
        if (assets.GetAllAssetBundleNames().empty()) continue;

        showGauge(GetLocale(kComparing), 0);
        const std::string address = assets.GetUri() + "/" + AssetBundleSizeProvider::FileName;
        const WebRequest request({.address = freshAddress(address), .connectTimeout = 10, .idleTimeout = 10});
        co_await request;
        const auto sizes =
            request.answer().ok() ? AssetBundleSizeProvider::Decode(request.answer().body) : std::nullopt;
        if (!sizes) continue;
        missing_ = findMissing(package_, *sizes);
        showGauge(GetLocale(kComparing), 1);
        co_return;
    }
}

AssetBundleLoadHelper::Missing AssetBundleLoadHelper::findMissing(const BundleManifest& package,
                                                                  const TextMap<double>& sizes) {
    auto& assets = UniversalAssetManager::Instance();
    Missing missing;
    for (const std::string& name : assets.GetAllAssetBundleNames()) {
        const Hash128 hash = assets.GetAssetBundleHash(name);
        const Hash128 packagedHash = package.hash(name);
        const bool packaged = packagedHash == hash;
        if (!packaged && packagedHash != Hash128())
            Logger::MessageFormat(">>>>>>> NOT MATCH HASH VALUE {0} , {1}, {2}", name, packagedHash.text(),
                                  hash.text());
        assets.AddAssetbundleUrlData(name, packaged ? packageAddress() : assets.GetUri());
        if (packaged || bundleCache().has(name, hash)) continue;
        missing.bundles.push_back(name);
        if (auto size = sizes.find(name); size != sizes.end()) missing.size += size->second;
    }
    return missing;
}

Routine AssetBundleLoadHelper::DownloadAssetBundleAsync() {
    if (missing_.bundles.empty()) co_return;
    if (missing_.size > 0) {
        co_await endVideo();
        Answer confirmed;
        while (!startScreens().askDownload(missing_.size * 0.000001, confirmed)) co_await askRetry();
        ADJustMgr::TrackEvent(eADJustEvent::AssetBundleDownloadStart);
        co_await confirmed;
    }
    const auto& names = missing_.bundles;
    for (size_t done = 0; done < names.size();) {
        auto operation = UniversalAssetManager::Instance().RequestToLoadAssetBundle(names[done], true);
        co_await showProgress(operation, counted(kDownloading, done, names.size()));
        if (operation->done() && operation->error.empty()) {
            ++done;
            continue;
        }
        Logger::Error("[Downloading] Failed to download(" + names[done] + ", " + operation->error + ")");
        ADJustMgr::TrackEvent(eADJustEvent::AssetBundleDownloadEnd);
        co_await askRetry();
    }
    ADJustMgr::TrackEvent(eADJustEvent::AssetBundleDownloadEnd);
}

Routine AssetBundleLoadHelper::LoadAssetBundleAsync() {
    auto& assets = UniversalAssetManager::Instance();
    const size_t count = assets.GetRequestToLoadAllAssetBundleNames().size();
    size_t done = 0;
    loaded_ = true;
    co_await assets.CoroutineRequestToLoadAllAssetBundle([&](const auto& operation) {
        const std::string& name = operation.assetBundleName;
        if (operation.error.empty())
            assets.SetPersistentHandler(name, AssetManagementAssistant::CheckPersistentAssetBundle(name));
        else
            loaded_ = false;
        showGauge(counted(kLoading, done, count), float(done + 1) / float(count));
        ++done;
    });
}

Routine AssetBundleLoadHelper::LoadGameDataAsync() {
    Answer ended;
    startScreens().endMiniGame(ended);
    co_await ended;
    GlobalGameParameterSettings::Load();
    ShaderWarmer::WarmupShaderVariant();
    tableFiles().asset = readTable;
    co_await LowDataMgr::LoadLowData(showGauge, [this](const auto& damaged) { loaded_ = damaged.empty(); });

    auto& assets = UniversalAssetManager::Instance();
    for (const std::string& name : assets.GetAllAssetBundleNames())
        if (name.starts_with("json/")) assets.Unload(name);
}

}  // namespace halvard
