/*
 * Runs the start of the client as one coroutine that goes through five steps in order and begins
 * again at the first when one fails. The steps report through failed_ and trouble_ rather than by
 * a return value, and share downloads_ and downloaded_: the first step fills the list, the second
 * asks the player about its size, the third works it off. After that the bundles are loaded, and
 * the tables are read last. While the film plays, the gauge and the loading panel are held back.
 */
#include "client/assets/AssetBundleLoadHelper.h"

#include <algorithm>
#include <array>
#include <filesystem>

#include "client/assets/AssetBundleSizeProvider.h"
#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/GlobalGameParameterSettings.h"
#include "client/assets/ShaderWarmer.h"
#include "client/assets/UniversalAssetManager.h"
#include "client/base/Logger.h"
#include "client/data/Locale.h"
#include "client/data/LowDataMgr.h"
#include "client/data/TableFiles.h"
#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/platform/ADJustMgr.h"
#include "client/platform/DeviceServices.h"
#include "client/services/StartScreens.h"
#include "engine/data/Bundle.h"
#include "engine/platform/Folders.h"
#include "engine/services/Device.h"

namespace halvard {
namespace {

constexpr uint32_t kManifest = 99990146, kComparing = 99990147, kDownloading = 99990149, kLoading = 99990150;

std::string packageAddress() {
    return packageFolder() + "/AssetBundles/" + std::string(UniversalAssetManager::GetPlatformName());
}

// The package keeps its manifest in a bundle named after the platform, inside the folder of the
// same name. Without a readable one an empty manifest is used, and findMissing then takes the
// bundles from the host.
BundleManifest readPackage() {
    const std::string file = packageAddress().append("/").append(UniversalAssetManager::GetPlatformName());
    auto bundle = std::filesystem::exists(file) ? Bundle::open(file) : nullptr;
    return (bundle ? BundleManifest::read(*bundle) : std::nullopt).value_or(BundleManifest());
}

// Straight from the device: the texts of another language are asked for at any time.
std::optional<std::string> readTable(const std::string& bundle, const std::string& asset) {
    auto& assets = UniversalAssetManager::Instance();
    const std::string name = ResourceHelper::FixBundleName(bundle);
    // Only a bundle cached under the hash of the present manifest is opened; otherwise there is no
    // table. The same empty answer is given if the bundle does not open or has no such asset.
    if (!bundleCache().has(name, assets.GetAssetBundleHash(name))) return std::nullopt;
    auto packed = assets.LoadAssetBundleAsync(name).bundle();
    const auto found = packed ? packed->find(asset) : std::vector<std::string>();
    return found.empty() ? std::nullopt : packed->bytes(found.front());
}

void showGauge(const std::string& text, float fill) {
    if (!InGameEditor::instance()->ExecuteLoadVideo) startScreens().showGauge(text, fill);
}

// Counts from one, naming the item in work: with 0 of 12 done it ends in "(1/12)".
std::string counted(uint32_t text, size_t done, size_t all) {
    return GetLocale(text) + formatText("({0}/{1})", done + 1, all);
}

double inMegabytes(double bytes) {
    return bytes / 1'000'000;
}

// Also over when the device has no network any more.
bool isOver(const AssetBundleLoadingAsyncOperation& operation) {
    return operation.done() || reachability() == Reachability::None;
}

Trouble troubleWith(const AssetBundleLoadingAsyncOperation& failed) {
    // An operation that is given up because the network went away is not done, so it counts as a
    // connection trouble even without an error of its own.
    return failed.done() && !failed.isNetworkError ? Trouble::Content : Trouble::Connection;
}

Routine endVideo() {
    if (!InGameEditor::instance()->ExecuteLoadVideo) co_return;
    Answer ended;
    startScreens().endVideo(ended);
    co_await ended;
    // Cleared only after the film has ended, since showGauge and OnShowShowLoadingPanel look at
    // this flag and would draw over it before.
    InGameEditor::instance()->ExecuteLoadVideo = false;
    startScreens().showLoading();
}

}  // namespace

COMPONENT(AssetBundleLoadHelper)

void AssetBundleLoadHelper::StartDownloadAndLoadSynchronization(Action<> EndCallBack) {
    start(Start(std::move(EndCallBack)));
}

void AssetBundleLoadHelper::OnShowShowLoadingPanel() {
    if (!InGameEditor::instance()->ExecuteLoadVideo) startScreens().showLoading();
}

// The callback is taken by value because the coroutine goes on over many frames after its caller
// has returned.
Routine AssetBundleLoadHelper::Start(Action<> EndCallBack) {
    using Self = AssetBundleLoadHelper;
    static constexpr std::array steps{&Self::UpdatePatchList, &Self::ConfirmDownload,
                                      &Self::DownloadAssetBundleAsync, &Self::LoadAssetBundleAsync,
                                      &Self::LoadGameDataAsync};

    if (InGameEditor::instance()->ExecuteLoadVideo) startScreens().playVideo();
    // The exchange lets the package be read once per run of the client at most; package_ then
    // keeps the result for later rounds and later calls.
    if (std::exchange(InGameEditor::instance()->FULL_BUILD, false)) package_ = readPackage();
    // Both are reset here and not inside the loop, so that a new round still knows what is
    // finished and what the player has agreed to.
    downloaded_ = 0;
    confirmedSize_ = 0;
    for (;;) {
        OnShowShowLoadingPanel();
        failed_ = false;
        // The default for steps that fail without setting a trouble themselves, such as
        // UpdatePatchList.
        trouble_ = Trouble::Connection;
        for (size_t i = 0; i < steps.size() && !failed_; ++i) co_await (this->*steps[i])();
        if (!failed_) break;
        OnShowShowLoadingPanel();  // takes the gauge away
        co_await endVideo();
        co_await untilRetry(trouble_);
    }
    showGauge("", 1);
    OnShowShowLoadingPanel();
    co_await endVideo();
    EndCallBack();
}

Routine AssetBundleLoadHelper::UpdatePatchList() {
    auto& assets = UniversalAssetManager::Instance();
    assets.setUri(Auth::instance().GetAssetUrl(ASSETS::assetbundle));
    // Success is judged below by whether there are bundle names, so the manifest of an earlier
    // round must go first or it would hide a failed request.
    assets.assetBundleManifest.reset();
    const auto manifest = assets.RequestToLoadAssetBundleManifest();
    for (; !isOver(*manifest); co_await nextFrame()) showGauge(GetLocale(kManifest), manifest->progress());
    failed_ = assets.GetAllAssetBundleNames().empty();
    if (failed_) co_return;

    showGauge(GetLocale(kComparing), 0);
    const std::string address = assets.GetUri() + "/" + AssetBundleSizeProvider::FileName;
    const WebRequest request({.address = freshAddress(address), .connectTimeout = 10, .idleTimeout = 10});
    co_await request;
    const WebAnswer& answer = request.answer();
    const auto sizes = answer.ok() ? AssetBundleSizeProvider::Decode(answer.body) : std::nullopt;
    // A list that did not arrive and one that cannot be decoded both end the round, because
    // ConfirmDownload has to know the sizes.
    failed_ = !sizes;
    if (failed_) co_return;

    // Keeps the finished downloads at the front and replaces the rest. With 3 of 10 done and 7
    // still missing, the list has 10 entries again and downloaded_ stays 3.
    downloads_.resize(downloaded_);
    std::ranges::move(findMissing(package_, *sizes), std::back_inserter(downloads_));
    showGauge(GetLocale(kComparing), 1);
}

std::vector<AssetBundleLoadHelper::Download> AssetBundleLoadHelper::findMissing(
    const BundleManifest& package, const TextMap<double>& sizes) {
    auto& assets = UniversalAssetManager::Instance();
    const std::string inPackage = packageAddress(), onHost = assets.GetUri();
    std::vector<Download> missing;
    for (const std::string& name : assets.GetAllAssetBundleNames()) {
        const Hash128 hash = assets.GetAssetBundleHash(name);
        const Hash128 packagedHash = package.hash(name);
        const bool packaged = packagedHash == hash;
        // An empty hash means that the package does not have the bundle at all, which is normal;
        // only a differing version is worth a line in the log.
        if (!packaged && packagedHash != Hash128())
            Logger::MessageFormat(">>>>>>> NOT MATCH HASH VALUE {0} , {1} , {2}", name, packagedHash.text(),
                                  hash.text());
        // Set before cached bundles are skipped, so that each name in the manifest gets an
        // address.
        assets.AddAssetbundleUrlData(name, packaged ? inPackage : onHost);
        if (packaged || bundleCache().has(name, hash)) continue;
        const auto size = sizes.find(name);
        missing.push_back({name, size == sizes.end() ? 0 : size->second});
    }
    return missing;
}

// Of the first `count` downloads, in bytes.
double AssetBundleLoadHelper::sizeOf(size_t count) const {
    double size = 0;
    for (size_t i = 0; i < count; ++i) size += downloads_[i].size;
    return size;
}

// After a failure the player is asked again only if there is more to download than was agreed to.
Routine AssetBundleLoadHelper::ConfirmDownload() {
    // Finished downloads are included, which makes the sum comparable with confirmedSize_. If 100
    // MB were agreed to and 40 are done, 60 missing give 100 again and no question; 80 missing
    // give 120, and the player is asked about 80. Bundles of unknown size add nothing, so a list
    // made up of them is not asked about.
    const double size = sizeOf(downloads_.size());
    if (size <= confirmedSize_) co_return;
    co_await endVideo();
    Answer confirmed;
    failed_ = !startScreens().askDownload(inMegabytes(size - sizeOf(downloaded_)), confirmed);
    if (failed_) co_return;
    ADJustMgr::TrackEvent(eADJustEvent::AssetBundleDownloadStart);
    co_await confirmed;
    confirmedSize_ = size;
}

Routine AssetBundleLoadHelper::DownloadAssetBundleAsync() {
    // Besides saving the work, this guarantees a list that is not empty to showDownload, which
    // subtracts one from its length and may divide by it.
    if (downloaded_ == downloads_.size()) co_return;
    auto& assets = UniversalAssetManager::Instance();
    std::deque<UniversalAssetManager::Operation> running;
    for (;; co_await nextFrame()) {
        // running mirrors the list from downloads_[downloaded_] on, so operations are taken off
        // strictly from the front; one that finishes early waits for those before it. A failed one
        // is left at the front, neither counted nor removed, for the report below.
        for (; !running.empty() && isOver(*running.front()); running.pop_front(), ++downloaded_) {
            failed_ = !running.front()->done() || !running.front()->error.empty();
            if (failed_) break;
        }
        // All at once would go on trying after a failure. The second half waits, so that no connection does.
        for (size_t next = downloaded_ + running.size();
             !failed_ && next < downloads_.size() && running.size() < 2 * assets.BundlesAtOnce; ++next)
            running.push_back(assets.RequestToLoadAssetBundle(downloads_[next].name, true));
        showDownload(running);
        if (failed_ || running.empty()) break;
    }
    if (failed_) {
        const auto& operation = *running.front();
        trouble_ = troubleWith(operation);
        Logger::ErrorFormat("[Downloading] Failed to download({0}, {1})", operation.assetBundleName,
                            operation.error);
    }
    ADJustMgr::TrackEvent(eADJustEvent::AssetBundleDownloadEnd);
    NativeBridgeMgr::vantuTrackEvent("n10041");
}

// Finished downloads count in full, running ones by their progress. With sizes of 10, 20 and 30
// MB, the first done and the second half way, it shows 20 of 60 MB and a gauge at a third. If no
// size is known, the gauge follows the number of finished bundles.
void AssetBundleLoadHelper::showDownload(const std::deque<UniversalAssetManager::Operation>& running) const {
    const double wholeSize = sizeOf(downloads_.size());
    double size = sizeOf(downloaded_);
    for (size_t i = 0; i < running.size(); ++i)
        size += downloads_[downloaded_ + i].size * running[i]->progress();
    // Once all are done downloaded_ equals the length; the limit keeps the text at "(5/5)" instead
    // of "(6/5)".
    std::string text = counted(kDownloading, std::min(downloaded_, downloads_.size() - 1), downloads_.size());
    if (wholeSize > 0)
        text += formatText(" {0:#,0.00}MB / {1:#,0.00}MB", inMegabytes(size), inMegabytes(wholeSize));
    showGauge(text,
              float(wholeSize > 0 ? size / wholeSize : double(downloaded_) / double(downloads_.size())));
}

Routine AssetBundleLoadHelper::LoadAssetBundleAsync() {
    showGauge(GetLocale(kLoading), 0);
    // Gives the gauge a frame to appear before the loading starts.
    co_await nextFrame();
    auto& assets = UniversalAssetManager::Instance();
    const size_t count = assets.GetRequestToLoadAllAssetBundleNames().size();
    size_t done = 0;
    co_await assets.CoroutineRequestToLoadAllAssetBundle([&](const auto& operation) {
        const std::string& name = operation.assetBundleName;
        if (!operation.error.empty()) {
            // Stays set even if later bundles succeed, so one bad bundle is enough to end the
            // round. It is not counted in done either.
            failed_ = true;
            trouble_ = troubleWith(operation);
            return;
        }
        assets.SetPersistentHandler(name, AssetManagementAssistant::CheckPersistentAssetBundle(name));
        showGauge(counted(kLoading, done, count), float(done + 1) / float(count));
        ++done;
    });
}

Routine AssetBundleLoadHelper::LoadGameDataAsync() {
    Answer ended;
    startScreens().endMiniGame(ended);
    co_await ended;

    const Auth& auth = Auth::instance();
    if (!auth.LoginUrl().empty() && auth.LoginUrl() == auth.DevelopmentHostUrl)
        InGameEditor::instance()->TestMode = true;
    GlobalGameParameterSettings::Load();
    ShaderWarmer::WarmupShaderVariant();
    // Has to be in place before LoadLowData, and stays set afterwards for texts that are read
    // later.
    tableFiles().asset = readTable;
    // From here on a failure means damaged tables, not a lost connection.
    trouble_ = Trouble::Content;
    co_await LowDataMgr::LoadLowData(showGauge, [this](const auto& damaged) { failed_ = !damaged.empty(); });

    // The tables have been read by now, so the bundles they came from need not stay in memory.
    auto& assets = UniversalAssetManager::Instance();
    for (const std::string& name : assets.GetAllAssetBundleNames())
        if (name.starts_with("json/")) assets.Unload(name);
}

}  // namespace halvard
