#pragma once

// Messages to protobuf's binary form and back. Stricter than protobuf itself: a known field with an unfit
// wire type, an undeclared enumeration value, a number too large for its field and a bool other than 0 or 1
// are errors, and so is a message that would take far more memory than its bytes.

#include <optional>

#include "client/net/protocol/Message.h"

namespace halvard {

// The reason of a failure, such as "ItemInfo.Tid: number too large".
using CodecError = std::optional<std::string>;

// Appends the message to `out`; after an error `out` is as it was.
[[nodiscard]] CodecError encode(const Message& message, std::string& out);

// The same as a field of an enclosing message.
[[nodiscard]] CodecError encodeField(uint32_t number, const Message& message, UnknownFields& out);

// Merges the bytes into the message: numbers and texts replace, bytes and lists append, records merge. After
// an error it holds what came before.
[[nodiscard]] CodecError decode(Message& message, std::string_view bytes);

// The same for every embedded message with this number among `fields`. An empty `message` is made at the
// first one, so it stays empty if there is none. Without a `type`, to find one is an error.
[[nodiscard]] CodecError decodeField(uint32_t number, const MessageSchema* type, std::string_view fields,
                                     Rec<Message>& message);

}  // namespace halvard
