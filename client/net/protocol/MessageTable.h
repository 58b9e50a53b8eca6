#pragma once

// The catalogue: number, wire name and class of every kind of message. A class tells its own as `kind`.

#include <optional>

#include "client/net/protocol/MessageType.h"

namespace halvard {

// What an OrvMulticastMessage can carry.
enum class MulticastMessageType : int32_t { chat = 10, pbuf_hello = 16 };
NAMES(MulticastMessageType, chat, pbuf_hello)

struct MessageTable {
    // Empty for a number that no kind has.
    static std::string_view Lookup(MessageType type);

    // The kind with exactly this wire name.
    static std::optional<MessageType> kindNamed(std::string_view name);

    // Null for a number that no kind has.
    static const MessageSchema* GetType(MessageType type);
    static const MessageSchema* GetType(MulticastMessageType type);

    // What a message of this class can carry in its turn: nothing, unless it is an OrvMulticastMessage.
    static std::span<const MulticastMessageType> GetExtensions(const MessageSchema* type);

    // All classes, also those that only travel inside others.
    static std::span<const MessageSchema* const> classes();
};

}  // namespace halvard
