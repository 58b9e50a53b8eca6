#include "practice/host/WebHost.h"

#include "engine/platform/Files.h"
#include "engine/text/LowerCase.h"
#include "practice/server/LoginService.h"

namespace halvard::practice {

static constexpr std::string_view kBootPath = "/Halvard/MarrowindGlobal/auth.json";

std::string WebHost::bootAddress() const {
    return address() + std::string(kBootPath);
}

void WebHost::poll() {
    while (auto wire = listener_->accept()) calls_.push_back({std::move(wire)});
    calls_.remove_if([this](Call& call) { return !serve(call); });
}

// False once the call is over.
bool WebHost::serve(Call& call) {
    constexpr size_t kLongestRequest = 1 << 20;
    constexpr std::string_view kLength = "\r\ncontent-length:", kGap = "\r\n\r\n";
    if (!call.wire->read(call.request) || call.request.size() > kLongestRequest) return false;
    if (call.answer.empty()) {
        const size_t end = call.request.find(kGap);
        if (end == std::string::npos) return true;
        const std::string head = call.request.substr(0, end), body = call.request.substr(end + kGap.size());
        const size_t length = lowerCase(head).find(kLength), path = head.find(' ') + 1;
        if (length != head.npos && body.size() < std::strtoull(&head[length + kLength.size()], nullptr, 10))
            return true;
        call.answer = answerTo(head.substr(path, head.find_first_of("? ", path) - path), body);
    }
    call.sent += call.wire->write(std::string_view(call.answer).substr(call.sent));
    return call.sent < call.answer.size();
}

std::string WebHost::answerTo(const std::string& path, std::string_view body) {
    constexpr std::string_view kUsualHost =
        "http://127.0.0.1:8100";  // as the sample's configuration names it
    auto content = answerLogin(rules_, path, body);
    if (!content && path.starts_with('/') && isInnerPath(path.substr(1)))
        content = readFile(content_ / path.substr(1));
    if (content && path == kBootPath)
        for (size_t at = 0; (at = content->find(kUsualHost, at)) != content->npos; ++at)
            content->replace(at, kUsualHost.size(), address());
    const std::string status = content ? "200 OK" : "404 Not Found", text = std::move(content).value_or("");
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(text.size()) +
           "\r\n\r\n" + text;
}

}  // namespace halvard::practice
