#pragma once

// The catalogue: number, wire name and class of every kind of message. valueNamed<MessageType>(name) gives the
// number for a name.

#include "client/net/protocol/MessageType.h"

namespace halvard {

// What an OrvMulticastMessage can carry.
enum class MulticastMessageType : int32_t { chat = 10, pbuf_hello = 16 };
NAMES(MulticastMessageType, chat, pbuf_hello)

struct MessageTable {
    // Empty for a number that no kind has.
    static std::string_view Lookup(MessageType type);

    // Null for a number that no kind has.
    static const MessageSchema* GetType(MessageType type);
    static const MessageSchema* GetType(MulticastMessageType type);

    // All classes, also those that only travel inside others.
    static std::span<const MessageSchema* const> classes();
};

}  // namespace halvard
