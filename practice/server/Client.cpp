/*
 * Takes requests from one connection and puts the replies into its outbox. receive first applies a
 * planned mishap, then handle decodes the packet, checks what the request needs and calls its
 * handler; requests without a handler go to answerUnknown. handled_ remembers the current request,
 * because refuse derives from it which reply the client awaits. A broken packet or an exception
 * closes the connection, which also logs its character out.
 */
#include "practice/server/Client.h"

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/MessageSchema.h"
#include "client/net/protocol/MessageTable.h"
#include "engine/core/Log.h"
#include "practice/server/Feature.h"

namespace halvard::practice {
namespace {

constexpr auto kNotKnownYet = NetError(14001);  // its text is among the sample's errors

// The client sends these by itself: an empty reply serves until a feature has a better one.
constexpr MessageType kHarmless[] = {MessageType::req_GuildGetTotalRanking, MessageType::req_Ping};

// Swaps the first three letters: req_Ping becomes res_Ping. The two requests above are answered
// under another name; none is returned if the table has no such reply.
std::optional<MessageType> replyTo(MessageType request) {
    if (request == MessageType::req_ReturnHome) return MessageType::noti_ChangeStage;
    if (request == MessageType::req_ChangeChannel) return MessageType::res_EnterStage;
    return MessageTable::kindNamed("res" + std::string(MessageTable::Lookup(request).substr(3)));
}

}  // namespace

Packet Packet::of(const Message& message, MessageType kind) {
    Packet packet{kind, {}};
    if (const auto error = encode(message, packet.bytes)) logError(*error);
    return packet;
}

Rec<Message> Packet::open() const {
    const MessageSchema* schema = MessageTable::GetType(kind);
    if (!schema) return nullptr;
    const Rec<Message> message = schema->create();
    return decode(*message, bytes) ? nullptr : message;
}

void Client::send(const Message& message, MessageType kind) {
    if (!closed_) outbox.push_back(Packet::of(message, kind));
}

void Client::refuse(NetError code) {
    ResError error;
    error.Code = int32_t(code);
    if (const auto awaited = replyTo(handled_)) error.PacketName = MessageTable::Lookup(*awaited);
    send(error);
}

void Client::receive(const Packet& packet) {
    // extract uses the mishap up. With a refusal the packet is answered but not handled, with a
    // delay it is handled later, and with neither it is lost.
    const auto mishap = server.mishaps.extract(packet.kind);
    if (!mishap) return handle(packet);
    // Set here because refuse reads it and handle has not run yet.
    handled_ = packet.kind;
    if (mishap.mapped().refusal) refuse(*mishap.mapped().refusal);
    if (const auto delay = mishap.mapped().delay)
        server.after(*delay, [self = server.share(*this), packet] { self->handle(packet); });
}

void Client::handle(const Packet& packet) try {
    if (closed_) return;
    const auto request = packet.open();
    if (!request || !MessageTable::Lookup(packet.kind).starts_with("req_")) return close();
    handled_ = packet.kind;
    const auto found = handlers().find(packet.kind);
    if (found == handlers().end()) return answerUnknown();
    const auto& [needs, handler] = found->second;
    // Needs are ordered, so a request that needs a stage needs a character as well.
    if ((needs != Needs::Nothing && !account) || (needs >= Needs::Character && !character))
        return refuse(NetError::ClientNotData);
    // What was on its way when the character left its stage is of no use any more.
    if (needs == Needs::Stage && !character->stage) return;
    // The handler may log the character out or choose another, so the weight is compared only if
    // the same one is still there. This spares handlers a weight notice of their own.
    const Character* const asking = character;
    const float carried = asking ? asking->weight() : 0;
    handler(*this, *request);
    if (asking && character == asking && asking->weight() != carried) character->tellWeight();
} catch (const std::exception& error) {
    logWarning(std::string(MessageTable::Lookup(packet.kind)) + " ends its connection: " + error.what());
    close();
}

void Client::answerUnknown() {
    const auto reply = replyTo(handled_);
    if (!reply) return;
    if (std::ranges::count(kHarmless, handled_))
        outbox.push_back({*reply, {}});
    else
        refuse(kNotKnownYet);
}

void Client::logOut() {
    // Taken out first, so a second call, as when a closed connection is closed again, does
    // nothing.
    Character* const leaving = std::exchange(character, nullptr);
    if (!leaving) return;
    leaving->leaveWorld();
    leaving->user().LastConnDT = Server::date();
    leaving->client = nullptr;
    Hooks::loggedOut(*leaving);
}

void Client::close() {
    // Set before logging out: what the character is sent while it leaves no longer enters the
    // outbox.
    closed_ = true;
    logOut();
}

}  // namespace halvard::practice
