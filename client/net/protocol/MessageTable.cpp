/*
 * Answers three questions about message kinds: which number a wire name has, which schema belongs
 * to a multicast number, and which multicast kinds a schema can carry.
 */
#include "client/net/protocol/MessageTable.h"

#include <unordered_map>

#include "client/net/protocol/session.h"

namespace halvard {

std::optional<MessageType> MessageTable::kindNamed(std::string_view name) {
    // Built once, at the first call. The keys are views and copy no text, so the names from
    // enumNames must live as long as the map.
    static const auto kinds = [] {
        std::unordered_map<std::string_view, MessageType> byName;
        for (const auto& kind : enumNames(MessageType{})) byName.emplace(kind.name, kind.value);
        return byName;
    }();
    const auto found = kinds.find(name);
    return found != kinds.end() ? std::optional(found->second) : std::nullopt;
}

const MessageSchema* MessageTable::GetType(MulticastMessageType type) {
    switch (type) {
        case MulticastMessageType::chat:
            return &OrvChatMessage::schema;
        case MulticastMessageType::pbuf_hello:
            return &PbufHelloMessage::schema;
    }
    return nullptr;
}

std::span<const MulticastMessageType> MessageTable::GetExtensions(const MessageSchema* type) {
    static constexpr MulticastMessageType carried[] = {MulticastMessageType::pbuf_hello,
                                                       MulticastMessageType::chat};
    // Compares addresses, so a schema counts only if it is the one static object of
    // OrvMulticastMessage.
    if (type != &OrvMulticastMessage::schema) return {};
    return carried;
}

}  // namespace halvard
