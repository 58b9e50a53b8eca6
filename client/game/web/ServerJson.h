/*
 * Holds the records that travel as JSON between the client and the login service. Requests go out
 * as they are, while most answers arrive inside WebResponse, which puts an error code beside the
 * result. The account number and certification key that a login returns are sent again with the
 * requests for servers, game login and wallet. FIELDS names the members to be read and written, so
 * a new member has to be added there too.
 */
#pragma once

// What the login service is asked, and what the client reads of its answers.

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Reflect.h"

namespace halvard {

inline constexpr int32_t noErrorCode = -1;  // the answer names none

template <class Result>
struct WebResponse {
    // Starts at noErrorCode rather than 0, so an answer without a code is not mistaken for a
    // success.
    int32_t error_code = noErrorCode;  // 0 is success
    Result result = {};
    FIELDS(WebResponse, error_code, result)
};

namespace LoginError {
// None of these equals 0 or noErrorCode, so they stay distinct from success and from an answer
// without a code.
inline constexpr int32_t refused = 100101, closed = 200001, accountUnavailable = 200002, maintenance = 200003;
inline constexpr int32_t notCertified = 800024;
}  // namespace LoginError

namespace ServerJson {

// The defaults matter for flags that the answer leaves out: such a server stays in the list, but
// does not count as open for new characters.
struct ServerInfo {
    int32_t channel_id = 0, server_type = 0, max_user_count = 0, current_user_count = 0;
    bool create_character_available = false, warning = false, disable_from_list = false;
    FIELDS(ServerInfo, channel_id, server_type, max_user_count, current_user_count,
           create_character_available, warning, disable_from_list)
};

// A character of the account; channel_id tells which entry of the server list it belongs to.
struct UnitInfo {
    int32_t channel_id = 0;
    uint64_t unit_gsn = 0;
    int32_t unit_id = 0;
    std::string nickname;
    int32_t unit_level = 0, state_type = 0;
    // A date that can still be parsed if the service sends none, and that sorts before any later
    // one, also when compared as text of this format.
    std::string last_upd_dt = "1970-01-01T00:00:00.000Z";
    FIELDS(UnitInfo, channel_id, unit_gsn, unit_id, nickname, unit_level, state_type, last_upd_dt)
};

}  // namespace ServerJson

// The sign-in

struct LoginRequest {
    std::string device_id, mail_id;
    int32_t platform_type = 0;
    FIELDS(LoginRequest, device_id, mail_id, platform_type)
};
struct MaintenanceInfo {
    std::string subject, contents;
    FIELDS(MaintenanceInfo, subject, contents)
};
// One record serves both outcomes: the account with its characters and servers, or the details of
// a block or of maintenance. Members that do not apply keep their defaults, so look at error_code
// before reading them.
struct LoginResult {
    std::string platform_id;
    uint64_t account_gsn = 0;
    std::string certification_key;
    std::vector<ServerJson::UnitInfo> account_unit_list;
    std::vector<ServerJson::ServerInfo> server_list;
    int32_t block_id = 0;
    std::string block_expire_dt;  // in 1970 for a block without end
    int32_t locale_id = 0;        // the text that tells of the block
    MaintenanceInfo maintenance_info;
    bool need_wallet_account = false;
    FIELDS(LoginResult, platform_id, account_gsn, certification_key, account_unit_list, server_list, block_id,
           block_expire_dt, locale_id, maintenance_info, need_wallet_account)
};
using LoginResponse = WebResponse<LoginResult>;

// The game servers

struct ServerListRequest {
    uint64_t account_gsn = 0;
    std::string certification_key;
    FIELDS(ServerListRequest, account_gsn, certification_key)
};
// The same entries as in LoginResult, so the list can be renewed without another login.
struct ServerListResult {
    std::vector<ServerJson::ServerInfo> server_list;
    FIELDS(ServerListResult, server_list)
};
using ServerListResponse = WebResponse<ServerListResult>;

// Refers to a ServerInfo by channel_id and carries no server details itself. The mark is an
// int32_t here, while the flags of ServerInfo are bools.
struct RecommendedServerInfo {
    int32_t channel_id = 0, recommended = 0;
    FIELDS(RecommendedServerInfo, channel_id, recommended)
};
struct NewServerInfo {
    int32_t channel_id = 0, is_new = 0;
    FIELDS(NewServerInfo, channel_id, is_new)
};
struct RecommendedResult {
    std::vector<RecommendedServerInfo> recommended_server_list;
    std::vector<NewServerInfo> new_server_list;
    FIELDS(RecommendedResult, recommended_server_list, new_server_list)
};
using RecommendedResponse = WebResponse<RecommendedResult>;

struct GameLoginRequest {
    int32_t channel_id = 0, server_type = 0;
    uint64_t account_gsn = 0;
    std::string certification_key;
    FIELDS(GameLoginRequest, channel_id, server_type, account_gsn, certification_key)
};
// Where to connect for the chosen channel. As wait_number starts at 0, an answer that leaves it
// out reads as being let in.
struct GameLoginResult {
    int32_t channel_id = 0;
    std::string external_host_name;
    int32_t external_port = 0;
    int32_t wait_number = 0;  // place in the queue; 0 when the server lets the player in
    FIELDS(GameLoginResult, channel_id, external_host_name, external_port, wait_number)
};
using GameLoginResponse = WebResponse<GameLoginResult>;

// The certification through a messenger

struct KakaoSiginPrepareRequest {
    std::string phone, name, birthday;
    FIELDS(KakaoSiginPrepareRequest, phone, name, birthday)
};
struct KakaoSiginPrepareResult {
    // Has to be kept until the player returns from the messenger, because KakaoSiginTryeRequest
    // sends it back to ask about this same certification.
    std::string tx_id;
    std::string scheme;  // the link that opens the messenger
    FIELDS(KakaoSiginPrepareResult, tx_id, scheme)
};
using KakaoSiginPrepareResponse = WebResponse<KakaoSiginPrepareResult>;

struct KakaoSiginTryeRequest {
    std::string device_id, tx_id;
    FIELDS(KakaoSiginTryeRequest, device_id, tx_id)
};
struct KakaoSiginTryResult {
    // Stays false unless the answer says otherwise, so a missing result never counts as a
    // signature.
    bool sign_result = false;
    FIELDS(KakaoSiginTryResult, sign_result)
};
using KakaoSiginTryResponse = WebResponse<KakaoSiginTryResult>;

// The wallet

struct TessvikWalletTokenRequestInfo {
    uint64_t account_gsn = 0;
    std::string certification_key, jwt_token;
    FIELDS(TessvikWalletTokenRequestInfo, account_gsn, certification_key, jwt_token)
};
// Not a WebResponse, since this answer is read for its code alone and has no result.
struct TessvikWalletAssociationResponse {
    int32_t error_code = noErrorCode;
    FIELDS(TessvikWalletAssociationResponse, error_code)
};

}  // namespace halvard
