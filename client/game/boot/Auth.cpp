/*
 * Decides at the start whether this version may run and keeps the addresses that later services
 * use. LoadAuthData starts a routine that requests the configuration, hands the answer to read,
 * and either blocks the player or applies the switches, starts the watch and calls back. The watch
 * repeats the request but takes over only the status and the store address. SetRegion later fills
 * in login and trade addresses, over which those set by useLoginService and useTradeMarket take
 * precedence.
 */
#include "client/game/boot/Auth.h"

#include <charconv>

#include "client/base/Logger.h"
#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/data/tables/RegionListLowData.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/boot/Keys.h"
#include "client/game/store/NetData.h"
#include "client/platform/ADJustMgr.h"
#include "client/services/LoopUpdater.h"
#include "client/services/StartScreens.h"
#include "engine/data/Json.h"
#include "engine/objects/Routine.h"
#include "engine/platform/Folders.h"
#include "engine/services/Preferences.h"
#include "engine/services/WebRequest.h"

namespace halvard {
namespace {

// Counts failed requests in a row: ten are followed by a pause, and the eleventh brings up the
// question.
constexpr int mostTries = 11;           // before the player is asked
constexpr float pauseAfterFailure = 2;  // seconds
constexpr float pauseBetweenReads = 60;

// What the configuration says of a version.
enum Status { Runs = 0, NeedsUpdate = 1, Withdrawn = 2, ShowsMessage = 3, RunsWithNotice = 10 };

// A number that the enum does not list counts as blocked.
bool mayRun(int status) {
    return status == Runs || status == RunsWithNotice;
}

// A missing member leaves the value untouched, so defaults and earlier settings survive a
// configuration that omits them.
template <class T>
void readMember(JsonReader& in, std::string_view name, T& value) {
    if (!in.enter(name)) return;
    readJson(in, value);
    in.leave();
}

// Numbers may be written as fractions.
uint16_t readNumber(JsonReader& in, std::string_view name, uint16_t missing, uint16_t outOfRange) {
    double number = missing;
    readMember(in, name, number);
    // The conversion drops the fraction, so 65535.9 still fits as 65535 while 65536 does not. The
    // range is tested first because converting a double that does not fit is undefined.
    return number > -1 && number < 65536 ? uint16_t(number) : outOfRange;
}

// Begins with the present value, so a missing switch stays as it was. Of the numbers present, only
// 1 means on; 2 means off.
void readSwitch(JsonReader& in, std::string_view name, bool& value) {
    double number = value;
    readMember(in, name, number);
    value = number == 1;
}

// Reads the leading digits. Text without any, or a number above 65535, leaves 0: "8080" gives 8080
// and "70000" gives 0.
uint16_t portOf(std::string_view text) {
    uint16_t port = 0;
    std::from_chars(text.data(), text.data() + text.size(), port);
    return port;
}

}  // namespace

Auth::Auth()
    : AuthUrl(HALVARD_BOOT),
      ServerPublicKey(HALVARD_SERVER_KEY),
      WebApiKey(HALVARD_API_KEY),
      TranslationUrl(HALVARD_TRANSLATION_HOST) {}

void Auth::LoadAuthData(Action<> allowed) {
    // This drops the login address as well; SetRegion sets it again.
    addresses_ = {};
    // A watch left from an earlier call would go on reading, and could block the player, while
    // Start is still asking.
    LoopUpdater::Instance->stop("Auth.Watch");
    LoopUpdater::Instance->start(Start(std::move(allowed)));
}

Routine Auth::Start(Action<> allowed) {
    if (!InGameEditor::instance()->ExecuteLoadVideo) startScreens().showGauge(GetLocale(99990158), 0);
    std::optional<VersionStatus> status;
    for (int tries = 1;; ++tries) {
        const WebRequest request(query());
        co_await request;
        status = read(request.answer(), true);
        if (status && mayRun(status->code)) break;
        // Only a missing or unreadable answer is tried again unasked; a blocked status goes
        // straight to the player. So does a silent host, since waiting for it has already taken
        // the whole answer time.
        if (!status && !request.answer().silent && tries < mostTries) {
            co_await seconds(pauseAfterFailure);
            continue;
        }
        Answer retry;
        if (status)
            tellBlocked(*status, retry);
        else
            startScreens().askRetry(Trouble::Connection, retry);
        co_await retry;
        // The loop raises this to 1, so the player's retry gets the full number of tries again.
        tries = 0;
    }

    InGameEditor::instance()->TestMode = isDevMode;
    // Also affects the next LoadAuthData, which shows no gauge while this is set.
    InGameEditor::instance()->ExecuteLoadVideo = HideMenu;
    ADJustMgr::InitSetting(AdjustActive);
    ADJustMgr::TrackEvent(eADJustEvent::FirstStart);
    if (status->code == RunsWithNotice) {
        Answer confirmed;
        startScreens().tell(GetLocale(99990155), confirmed);
        co_await confirmed;
    }
    // Started only once the version may run, and before the callback, so the watch is in place
    // when the game goes on.
    LoopUpdater::Instance->start("Auth.Watch", Watch());
    allowed();
}

Routine Auth::Watch() {
    for (;;) {
        co_await seconds(pauseBetweenReads);
        const WebRequest request(query());
        co_await request;
        // Passing false keeps the switches and addresses of the start, so they don't change under
        // a running game.
        const auto status = read(request.answer(), false);
        // A failed read is passed over, so a lost connection does not stop a player who is already
        // in.
        if (!status || mayRun(status->code)) continue;
        tellBlocked(*status);
        // After a message the watch goes on, and shows it again each minute while the status
        // lasts. For the other blocked states it has nothing more to tell.
        if (status->code != ShowsMessage) co_return;
    }
}

std::string Auth::bootAddress() const {
    return AuthUrl.empty() ? packageFolder() + "/auth.json" : AuthUrl;
}

// With an AnswerTime of 10, a host that keeps sending slowly is given up after 30 seconds.
WebQuery Auth::query() const {
    return {.address = freshAddress(bootAddress()),
            .sizeLimit = WebQuery::longestJson,
            .connectTimeout = AnswerTime,
            .idleTimeout = AnswerTime,
            .totalTimeout = 3 * AnswerTime};
}

// Nothing, and no change, if there is no answer or it is no boot configuration.
std::optional<Auth::VersionStatus> Auth::read(const WebAnswer& answer, bool settingsToo) {
    JsonReader in(answer.body);
    // Reading goes into a copy that replaces this object only when no error turned up, so a broken
    // configuration can't leave half of its settings behind.
    Auth next = *this;
    // Withdrawn stands if the store has no entry for this version. An entry without a status means
    // Runs instead, and a status out of range means Withdrawn.
    VersionStatus status{Withdrawn, {}};
    if (in.enter(nameOf(ePlatformType::android)) && in.enter(nameOf(GameDefine::MaketType))) {
        // Read before the version is looked up, because a blocked or unlisted version needs the
        // store address most.
        readMember(in, "apk_path", next.ApkPath);
        if (in.enter(InGameEditor::instance()->GameVersion)) {
            status.code = readNumber(in, "status", Runs, Withdrawn);
            if (status.code == ShowsMessage) readMember(in, "msg", status.msg);
            if (settingsToo && mayRun(status.code)) next.readSettings(in);
        }
    } else {
        in.fail("nothing for this store");
    }
    if (!in.error().empty()) {
        // After a failed request the parser's complaint would only be a consequence, so the error
        // of the request is logged instead.
        logWarning("[Auth] cannot read the boot configuration: " + (answer.ok() ? in.error() : answer.error) +
                   " (" + bootAddress() + ")");
        return std::nullopt;
    }
    *this = std::move(next);
    return status;
}

void Auth::readSettings(JsonReader& in) {
    std::string content;
    readMember(in, "assetbundle_path", content);
    if (!content.empty()) SetAssetUrl(ASSETS::assetbundle, content);
    // The host of the tables comes from the operator's setting, not from the configuration; only
    // the path is completed here.
    SetAssetUrl(ASSETS::json, TableHostUrl);
    readSwitch(in, "minigame_open", MiniGameOpen);
    readMember(in, "minigame_server", MiniGameServer);
    // The present port serves for both cases, so a missing or impossible number keeps it.
    MiniGamePort = readNumber(in, "minigame_port", MiniGamePort, MiniGamePort);
    readMember(in, "movie_path", MoviePath);
    readMember(in, "client_error_log_path", ClientErrorLogPath);
    readMember(in, "server_error_code_log_path", ServerErrorCodeLogPath);
    readMember(in, "notice_image", NoticeImagePath);
    readSwitch(in, "hide_menu", HideMenu);
    readSwitch(in, "adjust", AdjustActive);
    readSwitch(in, "dev_mode", isDevMode);
}

// Leaving leads the player to the store.
void Auth::tellBlocked(const VersionStatus& status, Action<> retry) const {
    const auto& build = *InGameEditor::instance();
    const std::string text =
        status.code == ShowsMessage
            ? status.msg
            : GetLocale(status.code == NeedsUpdate ? 99990137 : 99990138, ePlatformType::android,
                        GameDefine::MaketType, build.GameVersion, build.BuildVersion);
    // Holds its own copy of the store address, as the button may be pressed after a later read has
    // replaced ApkPath. An address that is not http or https is not opened, but the game quits all
    // the same.
    const auto leave = [store = ApkPath] {
        if (store.starts_with("https://") || store.starts_with("http://")) openAddress(store);
        startScreens().quit();
    };
    startScreens().tellBlocked(text, leave, std::move(retry));
}

// The row must not be empty, as it is used without a test.
void Auth::SetRegion(Row<RegionListLowData::RegionListInfo> region) {
    NetData::instance()->curRegionType = region->TID;
    SetAssetUrl(ASSETS::login, region->LoginSeverAddress);
    LoginPort = portOf(region->LoginSeverPort);
    // Has to follow the region's own values, which it overwrites.
    if (!fixedLogin_.empty()) useLoginService(fixedLogin_);
    TradeServerUrl = region->ExchangeAddress;
    TradePort = portOf(region->ExchangePort);
    if (!fixedMarket_.empty()) useTradeMarket(fixedMarket_);
    Logger::Message(GetLocale(region->RegionName) + "지역으로 설정됨.");
    Logger::MessageFormat("로그인 서버 주소 : {0}\n포트 : {1}", LoginUrl(), LoginPort);
    Logger::MessageFormat("경매장 서버 주소 : {0}\n포트 : {1}", TradeServerUrl, TradePort);
    preferences().setInt("CurrentRegionTypeInfo", int32_t(region->TID));
    preferences().save();
}

void Auth::useLoginService(std::string_view addressWithPort) {
    const size_t colon = addressWithPort.rfind(':');
    SetAssetUrl(ASSETS::login, addressWithPort.substr(0, colon));
    LoginPort = portOf(addressWithPort.substr(colon + 1));
    // Stored last, because SetRegion passes a view of this very string, and address and port must
    // be cut from it first.
    fixedLogin_ = addressWithPort;
}

void Auth::useTradeMarket(std::string_view addressWithPort) {
    const size_t colon = addressWithPort.rfind(':');
    TradeServerUrl = addressWithPort.substr(0, colon);
    TradePort = portOf(addressWithPort.substr(colon + 1));
    fixedMarket_ = addressWithPort;
}

// The login address may come before the first scene, and so must not make the switches of the build.
void Auth::SetAssetUrl(ASSETS kind, std::string_view address) {
    std::string& stored = addresses_[size_t(kind)];
    if (kind == ASSETS::assetbundle)
        stored = formatText("{0}/{1}/AssetBundles/", address, InGameEditor::instance()->GameVersion);
    else if (kind == ASSETS::json)
        stored = formatText("{0}/{1}/json/{2}/", address, InGameEditor::instance()->JsonVersion,
                            GameDefine::PlatformType);
    else
        stored = address;
}

}  // namespace halvard
