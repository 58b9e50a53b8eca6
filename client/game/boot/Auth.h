#pragma once

// The boot configuration: whether this version may run, where content and services are, and what is switched
// on. It is read from the content host at the start, and again every minute to notice when this version is
// withdrawn.

#include <array>
#include <optional>
#include <string>

#include "client/base/Singletons.h"
#include "client/data/tables/Forward.h"
#include "engine/objects/Action.h"

namespace halvard {

class JsonReader;
struct WebAnswer;
struct WebQuery;

enum class ASSETS { main, login, json, assetbundle };

class Auth : public Singleton<Auth> {
public:
    Auth();

    static constexpr uint32_t TestServerRegionType = 99999;  // the region that only developers see

    // Set by the operator
    std::string AuthUrl;  // of the configuration, at first that of the build; empty for the packaged one
    std::string TableHostUrl = "http://127.0.0.1/Halvard_MarrowindGlobal";  // of the tables as single files
    std::string DevelopmentHostUrl;  // signing in there switches the test mode on
    int AnswerTime = 10;             // seconds after which a silent host counts as unreachable
    std::string ServerPublicKey, WebApiKey, TranslationUrl;  // at first those of the build

    // From the configuration
    bool MiniGameOpen = true;  // it may be played during downloads
    std::string MiniGameServer = "http://127.0.0.1";
    uint16_t MiniGamePort = 22003;
    std::string MoviePath;
    std::string ClientErrorLogPath = "http://127.0.0.1:13099/log/client/crash";
    std::string ServerErrorCodeLogPath = "http://127.0.0.1:13099/log/client/error";
    std::string NoticeImagePath;
    bool HideMenu = false;
    bool AdjustActive = false;
    bool isDevMode = false;
    bool ServerEncryption = true;  // of the game connection

    // From the chosen region
    uint16_t LoginPort = 0;
    std::string TradeServerUrl;
    uint16_t TradePort = 0;

    // Calls back once, when this version may run. While it may not, the player can try again, or leave for
    // the store.
    void LoadAuthData(Action<> allowed);
    void SetRegion(Row<RegionListLowData::RegionListInfo> region);
    void useLoginService(std::string_view addressWithPort);  // from now on, whatever the region
    void useTradeMarket(std::string_view addressWithPort);   // likewise

    const std::string& GetAssetUrl(ASSETS kind) const { return addresses_[size_t(kind)]; }  // empty until set
    // Those of bundles and tables are completed with the version.
    void SetAssetUrl(ASSETS kind, std::string_view address);
    const std::string& LoginUrl() const { return GetAssetUrl(ASSETS::login); }

private:
    struct VersionStatus {
        int code;
        std::string msg;
    };

    Routine Start(Action<> allowed);
    Routine Watch();
    std::string bootAddress() const;
    WebQuery query() const;
    std::optional<VersionStatus> read(const WebAnswer& answer, bool settingsToo);
    void readSettings(JsonReader& in);
    void tellBlocked(const VersionStatus& status, Action<> retry = {}) const;

    std::array<std::string, 4> addresses_;  // by kind
    std::string fixedLogin_, fixedMarket_;
    std::string ApkPath;  // of the store
};

}  // namespace halvard
