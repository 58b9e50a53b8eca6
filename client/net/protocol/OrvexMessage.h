#pragma once

// Puts messages into the envelopes that a session carries, and takes them out again. Whatever fails is logged
// with the reason and gives nothing. From envelope to bytes and back: client/net/session/SessionMessage.h.

#include <functional>

#include "client/net/protocol/MessageTable.h"
#include "client/net/protocol/session.h"

namespace halvard {

struct OrvexMessage {
    static Rec<OrvMessage> CreateOrvMessage(const Message& msg, MessageType msg_type);
    template <class T>
    static Rec<OrvMessage> CreateOrvMessage(const T& msg) {
        return CreateOrvMessage(msg, T::kind);
    }

    // A new object at every call; nothing, without a log line, if the envelope carries no message of this
    // kind.
    static Rec<Message> GetMessage(const OrvMessage& msg, MessageType msg_type);
    template <class T>
    static Rec<T> GetMessage(const OrvMessage& msg) {
        return messageAs<T>(GetMessage(msg, T::kind));
    }

    static Rec<OrvMulticastMessage> CreateMulticastMessage(const Message& msg, MulticastMessageType msg_type);
    static Rec<Message> GetMulticastMessage(const OrvMulticastMessage& msg, MulticastMessageType msg_type);
    template <class T>
    static Rec<T> GetMulticastMessage(const OrvMulticastMessage& msg, MulticastMessageType msg_type) {
        return messageAs<T>(GetMulticastMessage(msg, msg_type));
    }

    // For logs: all that the envelope carries.
    static std::string DebugString(const OrvMessage& msg);

    // Told the class of each message that could not be put in or taken out; null if the kind has none.
    static inline std::function<void(const MessageSchema*)> ParsingErrorCallback;
};

}  // namespace halvard
