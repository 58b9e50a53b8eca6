/*
 * Routes a message by its wire name to the handler registered for its kind, then through
 * GameDispatcher to the callback waiting in that kind's slot. Handlers enter the table through
 * HANDLER, callbacks enter their slots through AddCBDic. Refusals, lost lines and logouts empty
 * slots without a message of that kind.
 */
#include "client/game/connection/RecvHandler.h"

#include <map>

#include "client/base/Logger.h"
#include "client/game/boot/Auth.h"
#include "client/game/connection/Dispatcher.h"
#include "client/game/connection/Handler.h"
#include "client/game/connection/ServerCommunicationLogger.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/errors.h"

namespace halvard {
namespace {

// Made on first use, because registerHandler runs from static initialisers of other sources, whose
// order is not fixed.
std::map<MessageType, MessageHandler>& messageHandlers() {
    static std::map<MessageType, MessageHandler> all;
    return all;
}

struct GameDispatcher : Singleton<GameDispatcher>, Dispatcher<MessageType> {
    std::map<MessageType, MessageType> requestInSlot;
    std::deque<std::string> CallResNames;

    // An error names "res_X" for "req_X", also if that request waits for another kind.
    std::optional<MessageType> slotOfRefused(std::string_view reply) const {
        // A slot waiting under the named kind wins. Otherwise "res_SetTarget" becomes
        // "req_SetTarget", and requestInSlot tells which slot that request was given; an unknown
        // name yields an empty optional, which equals no entry.
        if (const auto kind = MessageTable::kindNamed(reply); kind && isWaiting(*kind)) return kind;
        if (!reply.starts_with("res_")) return {};
        const auto refused = MessageTable::kindNamed("req_" + std::string(reply.substr(4)));
        for (const auto& [slot, request] : requestInSlot)
            if (request == refused) return slot;
        return {};
    }
};

}  // namespace

int32_t AnyOutcome::errorCode() const {
    return error ? *error->Code : 0;
}

bool RecvHandler::registerHandler(MessageType kind, MessageHandler handler) {
    if (messageHandlers().emplace(kind, handler).second) return true;
    // Thrown from the static initialiser of a HANDLER, this ends the program, as nothing there can
    // catch it.
    throw std::logic_error("two handlers for message " + std::to_string(int32_t(kind)));
}

std::vector<MessageType> RecvHandler::handledKinds() {
    std::vector<MessageType> kinds;
    for (const auto& [kind, handler] : messageHandlers()) kinds.push_back(kind);
    return kinds;
}

void RecvHandler::OnMessage(std::string_view type, const OrvMessage& message) {
    auto& dispatcher = GameDispatcher::instance();
    const MessageType kind = MessageTable::kindNamed(type).value_or(MessageType{});
    const auto found = messageHandlers().find(kind);
    const MessageHandler handler = found == messageHandlers().end() ? nullptr : found->second;
    if (!handler && !dispatcher.isWaiting(kind))
        return Logger::WarningFormat("No handler for message '{0}'. Ignoring.", type);

    const Rec<Message> body = OrvexMessage::GetMessage(message, kind);
    if (!body) {
        Logger::WarningFormat("Message object is null '{0}'", type);
        // The handler is skipped, but a waiting callback must still hear of the failure, or it
        // would go on holding its slot.
        return dispatcher.answer(kind, {});
    }
    ServerCommunicationLogger::Logging(kind, *body);
    if (!type.starts_with("noti_")) noteCall(">>>> SUCCESS " + std::string(type));
    dispatcher.dispatch(kind, type, handler, body);
}

void RecvHandler::failRequest() {
    // dispatch sets the verdict to Succeed before the handler and reads it afterwards, so this
    // counts during a handler alone. Of several calls the last one holds, and an exception
    // overrides them with Fail.
    GameDispatcher::instance().verdict = Verdict::Fail;
}

void RecvHandler::keepWaiting() {
    GameDispatcher::instance().verdict = Verdict::KeepWaiting;
}

void RecvHandler::AddCBDic(MessageType type, OnReply<Message> callback, IfLost ifLost, MessageType request) {
    noteCall(">>>> SEND " + std::string(MessageTable::Lookup(type)));
    auto& dispatcher = GameDispatcher::instance();
    // Leaves the earlier callback, its IfLost and its requestInSlot entry untouched. In a free
    // slot an empty callback is stored all the same, so isWaiting turns true and the message
    // passes without a warning.
    if (!callback && dispatcher.isWaiting(type)) return;
    dispatcher.wait(type, std::move(callback), ifLost);
    dispatcher.requestInSlot[type] = request;
}

bool RecvHandler::isWaiting(MessageType type) {
    return GameDispatcher::instance().isWaiting(type);
}

bool RecvHandler::isAnyWaiting() {
    return GameDispatcher::instance().isAnyWaiting();
}

bool RecvHandler::isAnswerAwaited() {
    // Unlike isWaiting, this passes over slots with an empty callback, as nobody would miss their
    // answer.
    return GameDispatcher::instance().hasCallback(IfLost::SignIn);
}

void RecvHandler::answer(MessageType type, const Outcome<Message>& outcome) {
    GameDispatcher::instance().answer(type, outcome);
}

void RecvHandler::refuseWaiting(const Rec<ResError>& error) {
    Outcome<Message> refusal;
    refusal.error = error;
    if (const auto slot = GameDispatcher::instance().slotOfRefused(*error->PacketName))
        answer(*slot, refusal);
}

void RecvHandler::failWaiting() {
    GameDispatcher::instance().failAll();
}

void RecvHandler::ClearHandler(bool isLogout) {
    GameDispatcher::instance().forgetAll(isLogout);
}

std::deque<std::string>& RecvHandler::CallResNames() {
    return GameDispatcher::instance().CallResNames;
}

void RecvHandler::noteCall(std::string name) {
    constexpr size_t mostNames = 200;
    if (!Auth::instance().isDevMode) return;
    auto& names = CallResNames();
    names.push_back(std::move(name));
    // The 201st name pushes out the oldest.
    if (names.size() > mostNames) names.pop_front();
}

}  // namespace halvard
