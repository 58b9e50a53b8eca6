/*
 * Signs devices in, lists the channels and hands out the address of the game server, all as JSON.
 * A client first signs in and gets an account id and a key, and shows both again for the server
 * list and for admission to a channel. Requests for recommendations and for prices need no
 * account. The accounts themselves belong to Server; a request that lacks a needed field ends as a
 * json exception, which answerLogin turns into no answer.
 */
#include "practice/server/LoginService.h"

#include <nlohmann/json.hpp>

#include "practice/server/Server.h"
#include "practice/server/features/Wallet.h"

namespace halvard::practice {
namespace {

using nlohmann::json;

// There is one world. The other channels are there to be seen: a full one, whose queue leads into that world
// too, and a closed one.
constexpr uint32_t kFullChannel = 2, kClosedChannel = 3;

// Kept as an extra of the account. It has no FIELDS, so a restart forgets the place.
struct Queue {
    int place = 0;
};

json serverList(Server& server) {
    auto channel = [](uint32_t id, size_t users) -> json {
        return {{"channel_id", id},
                {"server_type", 0},
                {"max_user_count", 100},
                {"current_user_count", users},
                {"create_character_available", true},
                {"warning", id == kClosedChannel}};
    };
    // The full channel claims 100 users, which equals its max_user_count; the first one shows the
    // real number online.
    return {channel(Server::kChannel, server.online().size()), channel(kFullChannel, 100),
            channel(kClosedChannel, 0)};
}

json signedIn(Server& server, const json& request) {
    const std::string device = request.at("device_id");
    // signIn makes the account if the device is new, so the list of characters may be empty. The
    // account keeps a hash of the device, which is why the answer takes platform_id from the
    // request.
    const Account& account = server.signIn(device);
    json units = json::array();
    // A deleted character can still be in this list. Server::character finds none for its Cuid,
    // and so it is left out.
    for (const Character* character : account.characters)
        if (server.character(character->cuid()))
            units.push_back({{"channel_id", Server::kChannel},
                             {"unit_gsn", character->cuid()},
                             {"unit_id", character->tid},
                             {"nickname", character->name},
                             {"unit_level", character->level()},
                             {"state_type", int(*character->user().eUnitStateType)},
                             {"last_upd_dt", *character->user().LastConnDT}});
    return {{"platform_type", request.value("platform_type", 0)},
            {"platform_id", device},
            {"account_gsn", account.id},
            {"certification_key", account.key},
            {"server_list", serverList(server)},
            {"account_unit_list", units}};
}

json recommended(Server& server) {
    auto ofChannel = [](const char* key, int value) {
        return json::array({{{"channel_id", Server::kChannel}, {key, value}}});
    };
    return {{"recommended_server_list", ofChannel("recommended", 1)},
            {"new_server_list", ofChannel("is_new", 0)},
            {"wait_count_list", ofChannel("count", 0)},
            {"server_list", serverList(server)}};
}

std::string answerWith(const json& result, int code = 0) {
    // With `replace`, bytes that are not valid UTF-8, say in a nickname, become a replacement
    // character. By default dump would throw, and the whole answer would be lost.
    return json{{"error_code", code}, {"result", result}}.dump(-1, ' ', false,
                                                               json::error_handler_t::replace);
}

// Two guests never get in.
std::string signIn(Server& server, const json& request) {
    constexpr int kBlocked = 200004, kBlockText = 91180001, kMaintenance = 200003;
    // These two are answered before signedIn, so no account is made for them. The block ends three
    // days from the moment of asking, and so moves on with each try.
    if (request.at("device_id") == "blocked")
        return answerWith(
            {{"block_id", 1}, {"locale_id", kBlockText}, {"block_expire_dt", Server::date(3 * 86400)}},
            kBlocked);
    if (request.at("device_id") == "maintenance")
        return answerWith({{"maintenance_info", {{"contents", "The servers will be back within the hour."}}}},
                          kMaintenance);
    return answerWith(signedIn(server, request));
}

json admission(Server& server, Account& account, uint32_t channel) {
    int& place = account.extra<Queue>().place;
    // For the full channel the place goes 3, 2, 1, 0 over four requests, and a fifth starts again
    // at 3. Asking for another channel sets it back to 0. The address in the answer is the same in
    // all cases; the client learns from wait_number whether it still has to wait.
    place = channel != kFullChannel ? 0 : place == 0 ? 3 : place - 1;
    return {{"channel_id", Server::kChannel},
            {"external_host_name", server.host},
            {"external_port", server.port},
            {"wait_number", place}};
}

json priceInCoins(const json& dollars) {
    const auto [usdc, credits] = priceOfDollars(dollars.at("price"));
    return {{"usdcPrice", usdc}, {"gameCreditPrice", credits}};
}

}  // namespace

bool isLoginPath(std::string_view path) {
    constexpr std::string_view kPaths[] = {"/loginguest", "/loginwallet", "/serverlist",
                                           "/recommend",  "/game/login",  "/coin-pay-info"};
    // Whole paths are compared, not beginnings. answerLogin takes whatever it has not handled by
    // its last line for "/game/login", so a path added here needs its own branch there.
    return std::ranges::count(kPaths, path) > 0;
}

std::optional<std::string> answerLogin(Server& server, std::string_view path, std::string_view body) try {
    constexpr int kWrongKey = 100101;
    if (!isLoginPath(path)) return std::nullopt;
    // Comes before the parsing, so this path works with an empty body too.
    if (path == "/recommend") return answerWith(recommended(server));
    const json request = json::parse(body);
    if (path == "/coin-pay-info") return answerWith(priceInCoins(request));
    if (path == "/loginguest" || path == "/loginwallet") return signIn(server, request);
    // A wrong id or key gets an answer with an error code, unlike a body that cannot be read. Keys
    // are not part of the saved world, so after a restart a client has to sign in again before it
    // passes here.
    Account* account =
        server.account(request.at("account_gsn"), request.at("certification_key").get<std::string>());
    if (!account) return answerWith(json::object(), kWrongKey);
    if (path == "/serverlist") return answerWith({{"server_list", serverList(server)}});
    return answerWith(admission(server, *account, request.value("channel_id", Server::kChannel)));
} catch (const json::exception&) {
    return std::nullopt;
}

}  // namespace halvard::practice
