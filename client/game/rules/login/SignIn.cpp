/*
 * Signs the player in at the login service and turns the answer into stored state or a message.
 * Login passes a good answer to storeAccount, which overwrites the session in NetData, and an
 * error to showRefusal, which tells the player and picks the result for the caller. Three
 * preferences remember the sign-in on the device. Login does not write them itself:
 * SetPlatformInfos does, while a refusal can remove them. Failures of the publisher's account
 * service take a separate path through showAccountFailure.
 */
#include "client/game/rules/login/SignIn.h"

#include "client/data/Locale.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/game/web/NetworkLogic.h"
#include "client/net/protocol/account.h"
#include "client/platform/GamePotHelper.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "engine/services/Preferences.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

constexpr const char *platformTypeKey = "CurrentPlatformTypeInfo",
                     *platformIdKey = "CurrentPlatformDeviceIDInfo", *mailIdKey = "CurrentPlatformMailIDInfo";
constexpr uint32_t serviceFailedText = 19000488;

// Later calls depend on these fields: the server list request sends ullAuid and
// strCertificationKey, and strPlatformID selects the saved last channel.
void storeAccount(const std::string& loginId, const LoginResult& account) {
    NetData& net = *NetData::instance();
    net.isWalletPossible = !account.need_wallet_account;
    net.strPlatformID = account.platform_id;
    net.strLoginId = loginId;
    net.ullAuid = account.account_gsn;
    net.strCertificationKey = account.certification_key;
    // Without this, signing in again would add the new characters to those of the account before.
    net.AccountUnitInfos.clear();
    for (const ServerJson::UnitInfo& unit : account.account_unit_list) {
        AccountUnitInfo& character = *net.AccountUnitInfos.emplace_back(makeRec<AccountUnitInfo>());
        character.ushChannelID = uint32_t(unit.channel_id);
        character.ullCuid = unit.unit_gsn;
        character.Cid = uint32_t(unit.unit_id);
        character.uiLevel = uint32_t(unit.unit_level);
        character.strNickName = unit.nickname;
        character.eUnitStateType = EUnitStateType(unit.state_type);
        character.strLastUpdateDT = unit.last_upd_dt;
    }
    UILogic::storeServers(account.server_list);
}

// Subject and contents fall back separately, so a notice with only one of them still shows it.
void showMaintenance(const MaintenanceInfo& info) {
    constexpr uint32_t usualTitle = 10000481;
    UIMgr::ShowServerMaintenancePopup(
        info.subject.empty() ? GetLocale(usualTitle) : info.subject,
        info.contents.empty() ? GetLocale(ServerRefusal::closed) : info.contents);
}

std::string blockText(const LoginResult& block) {
    const std::string text = GetLocale(uint32_t(block.locale_id));
    const auto end = DateTime::parse(block.block_expire_dt);
    // Without a readable end there is no time left to fill in, so the text goes out as it is.
    if (!end || UILogic::isUnset(*end)) return text;
    // Both times must be on the same clock: an end marked with Z is in UTC, any other is compared
    // with the server's time.
    const DateTime now = block.block_expire_dt.ends_with('Z') ? DateTime::utcNow() : UILogic::serverTime();
    // An end that has already passed counts as zero time left, not as a negative span.
    const TimeSpan left = std::max(*end - now, TimeSpan());
    return formatText(text, left.days(), left.hours(), left.minutes(), left.seconds());
}

eDeviceLoginReturnInfo showRefusal(const LoginResponse& response) {
    const int32_t code = response.error_code;
    // Both ids must be set; one alone does not make a block.
    const bool isBlocked = response.result.locale_id != 0 && response.result.block_id != 0;
    // Done before any message, and not for closed or maintenance, where the remembered sign-in is
    // still good for the next attempt.
    if (code == LoginError::refused || code == LoginError::accountUnavailable || isBlocked)
        UILogic::DeletePlatformAllInfo();

    // The order matters: these codes win over a block in the same answer, and so does maintenance
    // below. The result is then that of the earlier branch.
    if (code == LoginError::refused || code == LoginError::closed || code == LoginError::accountUnavailable) {
        UILogic::ShowLoginFailErrorCodeMessage(code);
    } else if (code == LoginError::maintenance) {
        showMaintenance(response.result.maintenance_info);
        return eDeviceLoginReturnInfo::Barred;
    } else if (isBlocked) {
        UIMgr::ShowServerPopupPanel(blockText(response.result), UIMgr::OnReleaseAndGameQuit);
        return eDeviceLoginReturnInfo::Barred;
    } else {
        // Code 77 is shown as the text followed by (77).
        UIMgr::ShowToastErrorMessagePanel(formatText("{0}({1})", GetLocale(serviceFailedText), code));
    }
    return eDeviceLoginReturnInfo::LoginFailed;
}

}  // namespace

std::string UILogic::GetPlatformID() {
    return preferences().getText(platformIdKey);
}
std::string UILogic::GetMailID() {
    return preferences().getText(mailIdKey);
}
int32_t UILogic::GetLastPlatformType() {
    return preferences().getInt(platformTypeKey);
}

void UILogic::SetPlatformInfos(int32_t type, const std::string& mail, const std::string& platformId) {
    // Leaves an earlier remembered sign-in untouched.
    if (GetDeviceIDLoginType(type) == eDeviceIDLoginType::None) return;
    preferences().setInt(platformTypeKey, type);
    preferences().setText(platformIdKey, platformId);
    preferences().setText(mailIdKey, mail);
    preferences().save();
}

void UILogic::DeletePlatformAllInfo() {
    // The three belong to one sign-in, so none may stay behind without the others.
    for (const char* key : {platformTypeKey, platformIdKey, mailIdKey}) preferences().remove(key);
    preferences().save();
}

void UILogic::Login(const std::string& deviceId, const std::string& mail, int32_t platform,
                    Action<eDeviceLoginReturnInfo> callback) {
    NetworkLogic::Login({deviceId, mail, platform}, [=](const std::optional<LoginResponse>& response) {
        // Nothing has been stored or forgotten at this point, so the caller can simply try again.
        if (!response) {
            refuseWith(serviceFailedText);
            return callback(eDeviceLoginReturnInfo::NoAnswer);
        }
        if (response->error_code != 0) return callback(showRefusal(*response));
        // Stored before the callback, which can therefore rely on NetData.
        storeAccount(deviceId, response->result);
        callback(eDeviceLoginReturnInfo::LoginSuccess);
    });
}

void UILogic::ShowLoginFailErrorCodeMessage(int32_t code) {
    if (code == LoginError::refused) return refuseWith(ServerRefusal::noAccount);
    if (code == LoginError::closed) return refuseWith(ServerRefusal::closed);
    if (code == LoginError::accountUnavailable) return refuseWith(ServerRefusal::accountUnavailable);
    // Not reached from showRefusal, which passes on only the three codes above.
    UIMgr::ShowToastErrorMessagePanel("Login Error - " + std::to_string(code));
}

std::string UILogic::OnGetFailedLogoutStr(const GamepotLoginErrorManifest& failure) {
    using enum eGamepotLoginFailedType;
    constexpr uint32_t loginFailedText = 19000240, logoutText = 10000001;
    const std::string failed = GetLocale(loginFailedText);
    switch (failure.FailType) {
        case None:
            // The empty text tells showAccountFailure that there is nothing to show.
            return {};
        case LoginCancel:
        case LoginExit:
            return failed + "(Cancel)";
        case LoginFailure:
            return failed + "\n" + failure.ErrorCause;
        case LogoutFailre:
            return GetLocale(logoutText) + " : Error";
    }
    // Reached only by a value outside the cases above.
    return failed;
}

void UILogic::showAccountFailure(const GamepotLoginErrorManifest& failure) {
    // Comes before the early return, so the indicator goes away even when there is no message.
    UIMgr::ShowIndicatorPanel(false);
    const std::string message = OnGetFailedLogoutStr(failure);
    if (message.empty()) return;
    // A failure with a cause gets a popup instead of a toast, though only LoginFailure puts the
    // cause into the text.
    if (failure.ErrorCause.empty()) return UIMgr::ShowToastErrorMessagePanel(message);
    UIMgr::ShowPopupPanel("", message, [] {});
}

}  // namespace halvard
