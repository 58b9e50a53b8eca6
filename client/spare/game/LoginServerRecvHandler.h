#pragma once

// Takes the replies of a login server that is reached over a session. Today the login goes through a web
// service, and the protocol has no kinds for these replies: whoever waits for one fails when it comes.

#include <set>
#include <string>

#include "client/game/connection/Dispatcher.h"
#include "client/net/protocol/forward/session.h"

namespace halvard {

class LoginServerRecvHandler {
public:
    void RegisterLoginServerRecvHandler();
    void ClearLoginServerRecvHandler();  // forgets the callbacks too

    void AddCallbackFunction(const std::string& strMessageType, OnReply<Message> callback);
    void OnLoginServerRecvMessage(const std::string& strMessageType, const OrvMessage& objMessage);

private:
    std::set<std::string> replies_;  // they are only for their callbacks
    Dispatcher<std::string> dispatcher_;
};

}  // namespace halvard
