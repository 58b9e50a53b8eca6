/*
 * Passes an incoming message first to its registered handler and then to the callback that a
 * request left under the same message type. OnMessage finds both, parses the body and lets the
 * Dispatcher run them. The handler can steer the result through failRequest or keepWaiting, which
 * set the verdict that dispatch reads afterwards. Callbacks sit in one slot per type, and routes
 * such as answer and failWaiting settle them without running a handler.
 */
#include "client/net/RecvHandler.h"

#include <map>

#include "client/app/Auth.h"
#include "client/net/Handler.h"
#include "client/net/ServerCommunicationLogger.h"
#include "client/net/protocol/OrvDebug.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/errors.h"

namespace halvard {
namespace {

using MessageHandler = void (*)(const Rec<Message>&);

std::map<MessageType, MessageHandler>& messageHandlers() {
    static std::map<MessageType, MessageHandler> all;
    return all;
}

struct Dispatcher : Singleton<Dispatcher> {
    enum class Verdict { Succeed, Fail, KeepWaiting };

    std::map<MessageType, OnReply<Message>> waiting;
    std::deque<std::string> CallResNames;

    // While a handler runs. The callback is out of its slot, which a listener may fill anew.
    OnReply<Message> answered;
    Verdict verdict = Verdict::Succeed;

    // Empties the slot before the callback runs, so the callback can register itself for the same
    // type again. Gives null if nobody waits.
    OnReply<Message> take(MessageType kind) {
        auto slot = waiting.extract(kind);
        return slot ? std::move(slot.mapped()) : nullptr;
    }

    void dispatch(MessageType kind, MessageHandler handler, const Rec<Message>& body) {
        answered = take(kind);
        verdict = Verdict::Succeed;
        try {
            if (handler) handler(body);
        } catch (const std::exception& error) {
            logError(
                formatText("The handler of '{0}' failed: {1}", MessageTable::Lookup(kind), error.what()));
            // A throw overrides whatever verdict the handler had set, so the callback then gets
            // null instead of the body.
            verdict = Verdict::Fail;
        }
        const auto callback = std::exchange(answered, nullptr);
        // With KeepWaiting the callback goes back to its slot uncalled. If the handler has
        // registered a new listener meanwhile, emplace leaves that one in place and the older one
        // is dropped.
        if (verdict != Verdict::KeepWaiting)
            guarded(nullptr, [&] { callback(verdict == Verdict::Succeed ? body : nullptr); });
        else if (callback)
            waiting.emplace(kind, callback);
    }
};

}  // namespace

int32_t AnyOutcome::errorCode() const {
    return error ? *error->Code : 0;
}

bool RecvHandler::registerHandler(MessageType kind, MessageHandler handler) {
    if (messageHandlers().emplace(kind, handler).second) return true;
    throw std::logic_error("two handlers for message " + std::to_string(int32_t(kind)));
}

std::vector<MessageType> RecvHandler::handledKinds() {
    std::vector<MessageType> kinds;
    for (const auto& [kind, handler] : messageHandlers()) kinds.push_back(kind);
    return kinds;
}

void RecvHandler::OnMessage(std::string_view type, const OrvMessage& message) {
    auto& dispatcher = Dispatcher::instance();
    const MessageType kind = MessageTable::kindNamed(type).value_or(MessageType{});
    const auto found = messageHandlers().find(kind);
    const MessageHandler handler = found == messageHandlers().end() ? nullptr : found->second;
    if (!handler && !dispatcher.waiting.contains(kind))
        return OrvDebug::LogWarning("No handler for message '{0}'. Ignoring.", type);

    const Rec<Message> body = OrvexMessage::GetMessage(message, kind);
    if (!body) {
        OrvDebug::LogWarning("Message object is null '{0}'", type);
        return dispatcher.take(kind)({});
    }
    ServerCommunicationLogger::Logging(kind, *body);
    if (!type.starts_with("noti_")) noteCall(">>>> SUCCESS " + std::string(type));
    dispatcher.dispatch(kind, handler, body);
}

void RecvHandler::failRequest() {
    Dispatcher::instance().verdict = Dispatcher::Verdict::Fail;
}

void RecvHandler::keepWaiting() {
    Dispatcher::instance().verdict = Dispatcher::Verdict::KeepWaiting;
}

// A later callback for the same type replaces the earlier one, which is then not called.
void RecvHandler::AddCBDic(MessageType type, OnReply<Message> callback) {
    noteCall(">>>> SEND " + std::string(MessageTable::Lookup(type)));
    Dispatcher::instance().waiting[type] = std::move(callback);
}

// False for a type whose handler is just running, unless a new callback was added, as dispatch has
// emptied the slot.
bool RecvHandler::isWaiting(MessageType type) {
    return Dispatcher::instance().waiting.contains(type);
}

void RecvHandler::answer(MessageType type, const Outcome<Message>& outcome) {
    guarded(nullptr, [&] { Dispatcher::instance().take(type)(outcome); });
}

// Needs an error with its PacketName set. A name outside the message table is passed over.
void RecvHandler::refuseWaiting(const Rec<ResError>& error) {
    Outcome<Message> refusal;
    refusal.error = error;
    if (const auto kind = MessageTable::kindNamed(*error->PacketName)) answer(*kind, refusal);
}

// Walks a copy, because a callback may add or remove slots. A request that a callback adds is
// failed too if its type is still to come in the copy.
void RecvHandler::failWaiting() {
    auto& dispatcher = Dispatcher::instance();
    // Each is taken only at its turn, for one of them may log out.
    for (const auto& slot : std::map(dispatcher.waiting))
        guarded(nullptr, [&] { dispatcher.take(slot.first)({}); });
}

// Drops the callbacks uncalled, including the one whose handler is running.
void RecvHandler::ClearHandler() {
    Dispatcher::instance().waiting.clear();
    Dispatcher::instance().answered = nullptr;
}

std::deque<std::string>& RecvHandler::CallResNames() {
    return Dispatcher::instance().CallResNames;
}

// The 201st name pushes out the oldest, so at most 200 stay.
void RecvHandler::noteCall(std::string name) {
    constexpr size_t mostNames = 200;
    if (!Auth::instance().isDevMode) return;
    auto& names = CallResNames();
    names.push_back(std::move(name));
    if (names.size() > mostNames) names.pop_front();
}

}  // namespace halvard
