#include "client/net/protocol/MessageTable.h"

#include "client/net/protocol/session.h"

namespace halvard {

const MessageSchema* MessageTable::GetType(MulticastMessageType type) {
    switch (type) {
        case MulticastMessageType::chat: return &OrvChatMessage::schema;
        case MulticastMessageType::pbuf_hello: return &PbufHelloMessage::schema;
    }
    return nullptr;
}

}  // namespace halvard
