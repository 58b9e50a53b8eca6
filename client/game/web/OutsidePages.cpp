/*
 * Turns configuration ids into web addresses, and fetches the notice picture behind a waiting
 * indicator. An id leads to a row, the row to a text, and the text is the address. The customer
 * service adds its parameters to such an address, and everything that is to open goes through the
 * scheme check in ShowOpenURL.
 */
#include "client/game/web/OutsidePages.h"

#include "client/data/ConfigLookups.h"
#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/store/NetData.h"
#include "client/game/web/NetworkLogic.h"
#include "client/net/protocol/characters.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "engine/services/Device.h"
#include "engine/services/WebRequest.h"
#include "engine/text/Format.h"
#include "engine/text/LowerCase.h"

namespace halvard::UILogic {

std::string GetConfigLocale(uint32_t configId) {
    const auto row = LowDataMgr::GetConfigInfo(configId);
    return row ? GetLocale(uint32_t(row->ConfigValue)) : "";
}

bool ShowOpenURL(const std::string& address) {
    constexpr uint32_t noPage = 19000631;
    const std::string scheme = lowerCase(address.substr(0, 8));
    const bool isPage = scheme.starts_with("http://") || scheme.starts_with("https://");
    if (isPage)
        openAddress(address);
    else
        refuseWith(noPage);
    return isPage;
}

void ShowOpenURL(uint32_t configId, Action<> opened) {
    if (ShowOpenURL(GetConfigLocale(configId))) opened();
}

void ShowAndroidServiceCenter(uint32_t configId, Action<> opened) {
    const auto net = NetData::instance();
    // The parameters start with "&", so the configured address must already contain its "?".
    // Escaping keeps a "&" in a nickname from starting another parameter. MainUserInfo is read
    // here, so a main character must exist.
    const std::string address = formatText(
        "{0}&user_app_id={1}&character_name={2}&device_info={3}&game_ver={4}&os_ver={5}&platform={6}"
        "&character_id={7}",
        GetConfigLocale(configId), escapeForAddress(net->strPlatformID),
        escapeForAddress(net->MainUserInfo->NickName), escapeForAddress(deviceModel()),
        escapeForAddress(InGameEditor::instance()->GameVersion), escapeForAddress(systemText()),
        ServiceCenterPlatformNumber(), net->MainUserInfo->Cuid);
    if (ShowOpenURL(address)) opened();
}

std::string ServiceCenterPlatformNumber() {
    return GameDefine::MaketType == eMaketType::onestore ? "13" : "12";
}

void OnShowNoticePopup(Action<Ref<Texture>> callback) {
    if (Auth::instance().HideMenu) return;
    UIMgr::ShowIndicatorPanel(true);
    NetworkLogic::LoadNoticeInfo([callback](const Ref<Texture>& picture) {
        // Comes before the test, so the indicator also goes away when no picture came.
        UIMgr::ShowIndicatorPanel(false);
        if (picture) callback(picture);
    });
}

}  // namespace halvard::UILogic
