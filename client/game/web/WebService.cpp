/*
 * Builds, sends and logs calls to the operator's web services, either over the network or through
 * a function that stands in for it.
 */
#include "client/game/web/WebService.h"

#include "client/base/Logger.h"
#include "client/game/boot/Auth.h"
#include "client/game/connection/RecvHandler.h"

namespace halvard {
namespace {

struct StandInHost : Singleton<StandInHost> {
    // Empty at first, which means the real network; passing an empty function to useHost goes back
    // to it.
    std::function<WebAnswer(const WebQuery&)> answer;
};

}  // namespace

WebQuery WebService::jsonQuery(std::string method, std::string address, std::string body) {
    return {.address = std::move(address),
            .method = std::move(method),
            .headers = {{"Content-Type", "application/json"}, {"api-key", Auth::instance().WebApiKey}},
            .body = std::move(body),
            .sizeLimit = WebQuery::longestJson};
}

void WebService::send(std::string name, WebQuery query, Action<const WebAnswer&> callback) {
    constexpr int answerTime = 15;
    // Replaces any time limit that the query brought along.
    query.totalTimeout = answerTime;
    RecvHandler::noteCall(name);
    const auto answered = [name, callback](const WebAnswer& answer) {
        if (!answer.ok()) reportFailure(name, answer.error);
        callback(answer);
    };
    if (const auto& host = StandInHost::instance().answer)
        engine().post([answered, answer = host(query)] { answered(answer); });
    else
        sendWebRequest(std::move(query), answered);
}

void WebService::reportFailure(std::string_view name, std::string_view reason) {
    Logger::WarningFormat("[Web] {0} has failed: {1}", name, reason);
}

void WebService::useHost(std::function<WebAnswer(const WebQuery&)> host) {
    StandInHost::instance().answer = std::move(host);
}

}  // namespace halvard
