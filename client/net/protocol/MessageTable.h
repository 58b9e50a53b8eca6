#pragma once

// The catalogue: number, wire name and class of every kind of message.

#include "client/net/protocol/MessageType.h"

namespace halvard {

struct MessageTable {
    // Empty for a number that no kind has.
    static std::string_view Lookup(MessageType type);
    static const MessageSchema* GetType(MessageType type);
    // All classes, also those that only travel inside others.
    static std::span<const MessageSchema* const> classes();
};

}  // namespace halvard
