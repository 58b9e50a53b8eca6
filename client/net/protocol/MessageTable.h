#pragma once

// The catalogue: number, wire name and class of every kind of message.

#include "client/net/protocol/MessageType.h"

namespace halvard {

struct MessageTable {
    // Empty for a number that no kind has.
    static std::string_view Lookup(MessageType type);
    static const MessageSchema* GetType(MessageType type);
};

}  // namespace halvard
