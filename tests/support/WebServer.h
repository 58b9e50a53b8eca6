#pragma once

// A web server on a free loopback port, in a thread of its own.

#include <functional>
#include <memory>
#include <string>

namespace halvard {

class WebServer {
public:
    // Gets a whole request as it came and gives the whole answer; an empty one never comes.
    using Handler = std::function<std::string(const std::string& request)>;

    explicit WebServer(Handler handler, bool secure = false);
    ~WebServer();

    std::string address(const std::string& path) const;
    // Of a secure server: a certificate for "localhost", signed by itself.
    const std::string& certificate() const;

private:
    struct State;
    std::unique_ptr<State> state_;
};

// Each line of `headers` ends in "\r\n".
std::string webAnswer(const std::string& body, const std::string& status = "200 OK",
                      const std::string& headers = "");

}  // namespace halvard
