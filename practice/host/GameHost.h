#pragma once

// Carries the rules' connections over encrypted sessions, on a free port of the loopback device. A session
// outlives its connection for some seconds, and then goes on without what was sent meanwhile. Its owner calls
// poll().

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
    void dropConnections() { sessions_.drop(); }

private:
    struct Player {
        std::shared_ptr<Client> client = {};  // none until it has spoken
        double lastSeen = 0;
    };
    void endLostSessions();

    Server& rules_;
    server::SessionServer sessions_{{.offer = "104"}};
    std::map<server::Session*, Player> players_;
};

}  // namespace halvard::practice
