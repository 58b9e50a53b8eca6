#pragma once

// The content host and all web services, on a free port of the loopback device. Its owner calls poll().

#include <filesystem>
#include <list>
#include <optional>

#include "practice/wire/Wire.h"

namespace halvard::practice {

class Server;

class WebHost {
public:
    // With a key, the login service serves only those who send it.
    WebHost(Server& rules, std::filesystem::path content, std::string apiKey)
        : rules_(rules), content_(std::move(content)), apiKey_(std::move(apiKey)) {}

    uint16_t port() const { return listener_->port(); }
    std::string address() const { return "http://127.0.0.1:" + std::to_string(port()); }
    std::string bootAddress() const;

    void poll();

private:
    struct Call {
        std::unique_ptr<server::Wire> wire;
        std::string request = {}, answer = {};
        size_t sent = 0;
    };
    bool serve(Call& call);
    std::string answerTo(const std::string& head, std::string_view body);
    std::optional<std::string> fileAt(const std::string& path) const;
    std::string leadingHere(const std::string& configuration) const;

    Server& rules_;
    const std::filesystem::path content_;
    const std::string apiKey_;
    const std::unique_ptr<server::Listener> listener_ = server::listenTcp();
    std::list<Call> calls_;
};

}  // namespace halvard::practice
