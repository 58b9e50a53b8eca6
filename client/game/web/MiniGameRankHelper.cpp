/*
 * Sends scores to the leaderboard service and fetches ranks from it. Each call builds its query in
 * leaderboardQuery, from the host and port that Auth holds, so the boot configuration must be
 * there first. The two fetches share fetchRanks, while InsertScore reads its answer by itself
 * because it accepts one without a record.
 */
#include "client/game/web/MiniGameRankHelper.h"

#include "client/game/boot/Auth.h"
#include "client/game/web/ServerJson.h"
#include "client/game/web/WebService.h"

namespace halvard {
namespace {

struct InsertRankRequest {
    std::string id;
    uint64_t score;
    FIELDS(InsertRankRequest, id, score)
};
struct InsertRankResponse {
    // Starts at 0 so that an answer that names no code reads as a success.
    int32_t error_code = 0;
    FIELDS(InsertRankResponse, error_code)
};

// The path must begin with a slash, as it directly follows the port. The body stays empty for the
// GET calls.
WebQuery leaderboardQuery(std::string method, const std::string& path, std::string body = {}) {
    const Auth& auth = Auth::instance();
    return WebService::jsonQuery(std::move(method),
                                 auth.MiniGameServer + ":" + std::to_string(auth.MiniGamePort) + path,
                                 std::move(body));
}

// Result is deduced from the callback, so the type that a caller wants also decides how the JSON
// is read. The path doubles as the name of the call, and the argument is escaped onto its end:
// /rankall/ with 10 asks for /rankall/10.
template <class Result>
void fetchRanks(const std::string& path, const std::string& argument,
                Action<std::optional<Result>> callback) {
    WebService::call<WebResponse<Result>>(
        path, leaderboardQuery("GET", path + escapeForAddress(argument)), [callback](auto response) {
            const bool isRefused = response && response->error_code > 0;  // a success may do without a code
            // A failed call and a refusal both arrive as nullopt; the callback cannot tell them
            // apart.
            callback(response && !isRefused ? std::optional(response->result) : std::nullopt);
        });
}

}  // namespace

// The service need not answer with a record, but one with an error code is a refusal.
void MiniGameRankHelper::InsertScore(const std::string& id, uint64_t score, Action<bool> callback) {
    WebService::send("/rank", leaderboardQuery("PUT", "/rank", toJson(InsertRankRequest{id, score})),
                     [callback](const WebAnswer& answer) {
                         JsonReader in(answer.body);
                         InsertRankResponse response;
                         readJson(in, response);
                         // Both must hold: an HTTP error is a failure even if its body leaves the
                         // code at 0.
                         callback(answer.ok() && response.error_code == 0);
                     });
}

void MiniGameRankHelper::GetRank(int16_t count, Action<std::optional<std::vector<RankItems>>> callback) {
    fetchRanks("/rankall/", std::to_string(count), callback);
}

void MiniGameRankHelper::GetMyRank(const std::string& id, Action<std::optional<RankItems>> callback) {
    fetchRanks("/rank/", id, callback);
}

}  // namespace halvard
