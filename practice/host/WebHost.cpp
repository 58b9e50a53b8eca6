/*
 * Serves files and web services over plain HTTP, without ever waiting for a single caller. poll()
 * takes in new calls and gives each one turn; a Call remembers what has been read and how much of
 * its answer is sent, so a slow one may take many polls. Once a request is complete, answerTo
 * chooses between translations, files and the login, market and rank services. The boot
 * configuration is the one file that is changed on its way out, so that clients come back to this
 * host.
 */
#include "practice/host/WebHost.h"

#include <nlohmann/json.hpp>

#include "engine/platform/Files.h"
#include "engine/text/LowerCase.h"
#include "practice/server/Leaderboard.h"
#include "practice/server/LoginService.h"
#include "practice/server/TradeService.h"
#include "practice/server/Translation.h"

namespace halvard::practice {

static constexpr std::string_view kBootPath = "/Halvard/MarrowindGlobal/auth.json";

// By its name in lower case; empty if there is none.
static std::string headerValue(const std::string& head, const std::string& name) {
    // The name must be given in lower case. The line break before it ties the match to the start
    // of a header line, so the request line cannot match. The value is cut from the head as it
    // came and keeps its case.
    const size_t line = lowerCase(head).find("\r\n" + name + ":");
    const size_t value = line == head.npos ? line : head.find_first_not_of(' ', head.find(':', line) + 1);
    // The last header has no line break after it, because the head is cut off before the gap.
    // find() then gives npos, the length becomes huge, and substr() stops at the end of the head.
    return value == head.npos ? "" : head.substr(value, head.find('\r', value) - value);
}

// One connection carries one request, as "Connection: close" announces and serve() keeps to.
static std::string httpAnswer(const std::string& status, const std::string& body = {}) {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
           "\r\n\r\n" + body;
}

std::string WebHost::bootAddress() const {
    return address() + std::string(kBootPath);
}

void WebHost::poll() {
    while (auto wire = listener_->accept()) calls_.push_back({std::move(wire)});
    // Removing a call from the list also destroys its wire, which the call owns.
    calls_.remove_if([this](Call& call) { return !serve(call); });
}

// False once the call is over.
bool WebHost::serve(Call& call) {
    // The limit is 1,048,576 bytes, head and body together. It is checked at every turn, so an
    // overlong request is dropped without an answer.
    constexpr size_t kLongestRequest = 1 << 20;
    constexpr std::string_view kGap = "\r\n\r\n";
    if (!call.wire->read(call.request) || call.request.size() > kLongestRequest) return false;
    // An answer is never empty once made, since it has at least a status line. An empty one
    // therefore means that the request is still coming in.
    if (call.answer.empty()) {
        const size_t end = call.request.find(kGap);
        if (end == std::string::npos) return true;
        const std::string head = call.request.substr(0, end), body = call.request.substr(end + kGap.size());
        // Without the header the text is empty and strtoull gives 0, so a request without a body
        // is complete at the end of its head.
        if (body.size() < std::strtoull(headerValue(head, "content-length").c_str(), nullptr, 10))
            return true;
        call.answer = answerTo(head, body);
    }
    // write() may take only a part. If it takes 400 of 1,000 bytes, sent is 400, the call stays,
    // and the next turn goes on from there.
    call.sent += call.wire->write(std::string_view(call.answer).substr(call.sent));
    return call.sent < call.answer.size();
}

std::string WebHost::answerTo(const std::string& head, std::string_view body) {
    // The path lies between the first space and the next space or question mark. "GET /a/b?x=1
    // HTTP/1.1" gives "/a/b"; neither the method nor the query has a say in the choice below.
    const size_t start = head.find(' ') + 1;
    const std::string path = head.substr(start, head.find_first_of("? ", start) - start);
    if (const auto translation = answerTranslation(path, body)) return httpAnswer("200 OK", *translation);
    if (!isLoginPath(path) && !isMarketPath(path) && !isRankPath(path)) {
        const auto file = fileAt(path);
        return file ? httpAnswer("200 OK", *file) : httpAnswer("404 Not Found");
    }
    // Translations and files have been answered above, so a key is asked for only on login, market
    // and rank paths, and only if one is set.
    if (!apiKey_.empty() && headerValue(head, "api-key") != apiKey_) return httpAnswer("403 Forbidden");
    const auto answer = isMarketPath(path) ? answerMarket(rules_, path, body)
                        : isRankPath(path) ? answerRank(rules_, path, body)
                                           : answerLogin(rules_, path, body);
    // A service that returns nothing could not make use of the request, which becomes a 400; a
    // missing file has become a 404 above.
    return answer ? httpAnswer("200 OK", *answer) : httpAnswer("400 Bad Request");
}

std::optional<std::string> WebHost::fileAt(const std::string& path) const {
    // The leading slash must go before the path is joined to content_: an absolute path on the
    // right of "/" would replace the folder instead of being added to it.
    if (!path.starts_with('/') || !isInnerPath(path.substr(1))) return std::nullopt;
    auto file = readFile(content_ / path.substr(1));
    // The file on disk stays as it is. The addresses are put in for each request, as the port is a
    // free one found at run time.
    return file && path == kBootPath ? leadingHere(*file) : file;
}

// The boot configuration with the addresses of this host in place of the operator's.
std::string WebHost::leadingHere(const std::string& configuration) const {
    // With exceptions turned off, a faulty text gives a discarded value instead of throwing.
    auto platforms = nlohmann::json::parse(configuration, nullptr, false);
    if (platforms.is_discarded()) return configuration;  // the client tells what is wrong with it
    for (auto& stores : platforms)
        for (auto& versions : stores)
            for (auto& version : versions) {
                // The versions lie three levels down, and anything there that is not an object is
                // passed over unchanged.
                if (!version.is_object()) continue;
                version["assetbundle_path"] = address();
                version["movie_path"] = address() + "/films";
                version["notice_image"] = address() + "/notices/notice.png";
                // This address goes without a port because the port has a field of its own,
                // whereas address() includes it.
                version["minigame_server"] = "http://127.0.0.1";
                version["minigame_port"] = port();
                for (const char* log : {"client_error_log_path", "server_error_code_log_path"})
                    version[log] = "";  // nobody is to hear of errors here
            }
    return platforms.dump();
}

}  // namespace halvard::practice
