#pragma once

// Carries the rules' connections over encrypted sessions, on a free port of the loopback device. Its owner
// calls poll().

#include <map>

#include "practice/wire/SessionServer.h"

namespace halvard::practice {

class Client;
class Server;

class GameHost {
public:
    explicit GameHost(Server& rules);
    GameHost(const GameHost&) = delete;

    std::string publicKey() const { return sessions_.publicKey(); }
    void poll();

private:
    server::SessionServer sessions_{{.offer = "104"}};
    std::map<server::Session*, std::shared_ptr<Client>> clients_;
};

}  // namespace halvard::practice
