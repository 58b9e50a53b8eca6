/*
 * Keeps the record of joined channels and exchanges their messages with the server over one
 * session, in protobuf or JSON. A join or leave changes channels_ first and then sends its
 * request, so membership is assumed until an error says otherwise. What arrives enters at receive,
 * which picks out channel lists, drops notices for channels that are not joined and passes the
 * rest to the callbacks or the channel's handler. The chat client wraps its text handler in a
 * message handler and then takes the same path. The mutex is not recursive, so it is released
 * before any call that locks it again.
 */
#include "client/spare/session/OrvexMulticast.h"

#include <nlohmann/json.hpp>
#include <utility>

#include "client/net/protocol/JsonAccessor.h"
#include "client/net/protocol/OrvDebug.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/session/OrvexSession.h"

namespace halvard {
namespace {

using Json = nlohmann::json;

constexpr const char* kMulticastMsgType = "_multicast";
constexpr const char* kChannelList = "_channels";
constexpr const char* kChannelId = "_channel";
constexpr const char* kSender = "_sender";
constexpr const char* kJoin = "_join";
constexpr const char* kToken = "_token";
constexpr const char* kLeave = "_leave";
constexpr const char* kErrorCode = "_error_code";
constexpr const char* kBounce = "_bounce";
constexpr const char* kMessage = "_message";

// Requests and notices are worked with in their protobuf form, whatever the encoding.
Rec<Json> requestAsJson(const OrvMulticastMessage& request) {
    // The sender is written even when empty; the other keys appear only when set, so a request for
    // the channel list consists of the sender alone.
    auto json = makeRec<Json>(Json{{kSender, *request.sender}});
    if (request.channel.has()) (*json)[kChannelId] = *request.channel;
    if (request.join) (*json)[kJoin] = true;
    if (request.leave) (*json)[kLeave] = true;
    if (request.token.has()) (*json)[kToken] = *request.token;
    return json;
}

// Gives JSON notices the protobuf form, so that receive can sort both encodings with one set of
// tests. Absent texts become empty and absent flags false.
Rec<OrvMulticastMessage> noticeFromJson(const Json& json) {
    auto notice = makeRec<OrvMulticastMessage>();
    notice->channel = JsonAccessor::GetStringField(json, kChannelId).value_or("");
    notice->sender = JsonAccessor::GetStringField(json, kSender).value_or("");
    notice->join = JsonAccessor::GetBooleanField(json, kJoin).value_or(false);
    // The mere presence of the join key rules out a leave: with join false and leave true, both
    // flags end up false and receive treats the notice as an ordinary message.
    notice->leave = !json.contains(kJoin) && JsonAccessor::GetBooleanField(json, kLeave).value_or(false);
    // Set only when the field is there, because receive goes by the presence of a code and not by
    // its value.
    if (std::optional<int64_t> code = JsonAccessor::GetIntegerField(json, kErrorCode))
        notice->error_code = OrvMulticastMessage::ErrorCode(*code);
    return notice;
}

// Gives nothing when the message is not a channel list, which tells receive to go on and treat it
// as a notice.
std::optional<MulticastChannelList> channelListOf(const MulticastMessage& message) {
    if (message.json) {
        const auto list = message.json->find(kChannelList);
        if (list == message.json->end()) return std::nullopt;
        // The aliasing constructor points at the list inside the document but shares ownership of
        // the whole, so the list stays valid after the message is gone, without a copy.
        return MulticastChannelList{{}, std::shared_ptr<Json>(message.json.shared(), &*list)};
    }
    // An empty list leaves no trace in protobuf.
    if (message.protobuf->channels.empty() && !message.protobuf->channel->empty()) return std::nullopt;
    // Reached with entries, or with neither entries nor a channel id. A message without entries
    // that names a channel has been ruled out above as a notice.
    return MulticastChannelList{message.protobuf->channels, {}};
}

std::optional<std::string> textOf(const MulticastMessage& message) {
    if (message.json) return JsonAccessor::GetStringField(*message.json, kMessage);
    // The text travels as a chat message inside the multicast one. If there is none, the result is
    // empty and the chat handler is not called.
    const auto chat = messageAs<OrvChatMessage>(
        OrvexMessage::GetMulticastMessage(*message.protobuf, MulticastMessageType::chat));
    return chat ? std::optional(*chat->text) : std::nullopt;
}

}  // namespace

OrvexMulticast::OrvexMulticast(std::shared_ptr<OrvexSession> session, OrvEncoding encoding,
                               TransportProtocol protocol)
    : session_(std::move(session)), encoding_(encoding), protocol_(protocol) {
    // Another handler of the same message may have destroyed this object.
    receiver_ = [this, alive = std::weak_ptr(alive_)](const std::string&, const SessionMessage& message) {
        // The object holds the only strong reference to alive_, so the weak one expires with it,
        // and the test needs nothing from the object itself.
        if (!alive.expired()) receive(message);
    };
    session_->MulticastMessageCallback.add(receiver_);
}

OrvexMulticast::~OrvexMulticast() {
    // receiver_ is kept as a member so that the same action that was added can be taken out here.
    session_->MulticastMessageCallback.remove(receiver_);
}

std::string OrvexMulticast::sender() const {
    std::lock_guard lock(lock_);
    return sender_;
}

void OrvexMulticast::setSender(std::string id) {
    std::lock_guard lock(lock_);
    sender_ = std::move(id);
}

bool OrvexMulticast::Connected() const {
    return session_->Connected();
}

// Channels

void OrvexMulticast::RequestChannelList() {
    // Neither channel, join nor leave is set, which makes this a list request. The list comes back
    // through receive to ChannelListCallback.
    if (Connected()) return request({});
    OrvDebug::LogWarning("[Multicast] request a channel list but the session is not connected.");
}

bool OrvexMulticast::JoinChannel(const std::string& channel_id, ChannelMessage<MulticastMessage> handler) {
    return JoinChannel(channel_id, "", std::move(handler));
}

bool OrvexMulticast::JoinChannel(const std::string& channel_id, const std::string& token,
                                 ChannelMessage<MulticastMessage> handler) {
    if (!Connected()) {
        OrvDebug::LogWarning("[Multicast] request to join '{0}' channel but session is not connected.",
                             channel_id);
        return false;
    }
    {
        std::lock_guard lock(lock_);
        // Looking and inserting are one step under the lock, so of two threads joining the same
        // channel only one succeeds, and the first handler stays. The entry must exist before the
        // request goes out, since receive drops answers for unknown channels.
        if (!channels_.try_emplace(channel_id, std::move(handler)).second) {
            OrvDebug::LogWarning("[Multicast] request to join '{0}' channel but already joined that channel.",
                                 channel_id);
            return false;
        }
        // Kept for onError, which needs it to join again after the server has closed the channel.
        if (!token.empty()) tokens_[channel_id] = token;
    }
    // Outside the locked block, because request reads the sender through sender(), which takes the
    // same mutex.
    requestJoin(channel_id, token);
    return true;
}

bool OrvexMulticast::LeaveChannel(const std::string& channel_id) {
    // The guard lives to the end of this if statement, warning included, and is gone before
    // requestLeave locks again.
    if (std::lock_guard lock(lock_); channels_.erase(channel_id) == 0) {
        OrvDebug::LogWarning("[Multicast] request to leave '{0}' channel but you are not in that channel.",
                             channel_id);
        return false;
    }
    // Without a connection the channel is only forgotten here: no request, no LeftCallback, but
    // still true.
    if (Connected()) {
        requestLeave(channel_id);
        // The callback comes last, as its handler may destroy this object. If the server reports
        // the same leave later, receive finds no such channel and drops it, unless it was joined
        // again meanwhile.
        LeftCallback(channel_id, sender());
    }
    return true;
}

void OrvexMulticast::LeaveAllChannels() {
    decltype(channels_) joined;
    {
        std::lock_guard lock(lock_);
        // Taking the whole map out empties the membership at once and lets the loops below run
        // unlocked, while handlers change channels_ freely.
        joined.swap(channels_);
        tokens_.clear();
    }
    if (!Connected()) return;
    for (const auto& [channel_id, handler] : joined) requestLeave(channel_id);

    // Only now, for a handler may join one of them again, or destroy this object.
    const std::weak_ptr alive = alive_;
    // Tested before each call, since any handler may have destroyed the object. The loop itself
    // uses only locals, so it can run on to its end.
    for (const auto& [channel_id, handler] : joined)
        if (!alive.expired()) LeftCallback(channel_id, sender());
}

bool OrvexMulticast::InChannel(const std::string& channel_id) const {
    std::lock_guard lock(lock_);
    return channels_.contains(channel_id);
}

// Sending

void OrvexMulticast::request(OrvMulticastMessage request) {
    // Every request is stamped with the id of the moment, replacing what the caller put there.
    // This locks, so callers must not hold lock_.
    request.sender = sender();
    SessionMessage message = encoding_ == OrvEncoding::kJson
                                 ? SessionMessage(requestAsJson(request))
                                 : SessionMessage(OrvexMessage::CreateOrvMessage(request));
    session_->SendMessage(kMulticastMsgType, std::move(message), protocol_);
}

void OrvexMulticast::requestJoin(const std::string& channel_id, const std::string& token) {
    OrvMulticastMessage join;
    join.channel = channel_id;
    join.join = true;
    // An empty token is left unset, so that the request carries no token field at all.
    if (!token.empty()) join.token = token;
    request(std::move(join));
    OrvDebug::Log("[Multicast] requested to join '{0}' channel.", channel_id);
}

void OrvexMulticast::requestLeave(const std::string& channel_id) {
    OrvMulticastMessage leave;
    leave.channel = channel_id;
    leave.leave = true;
    request(std::move(leave));
    OrvDebug::Log("[Multicast] requested to leave '{0}' channel.", channel_id);
    // Called with this user's own id, so the stored token is dropped along with the membership.
    noteLeft(channel_id, sender());
}

// Logs the first reason that applies, in the order empty id, no connection, not a member.
// InChannel locks, so the caller must not hold lock_.
bool OrvexMulticast::maySend(const std::string& channel_id) const {
    if (channel_id.empty())
        OrvDebug::LogWarning("[Multicast] can't send a message. invalid channel id.");
    else if (!Connected())
        OrvDebug::LogWarning("[Multicast] can't send a message. session is not connected.");
    else if (!InChannel(channel_id))
        OrvDebug::LogWarning("[Multicast] can't send a message. you aren't in '{0}' channel.", channel_id);
    else
        return true;
    return false;
}

bool OrvexMulticast::SendToChannel(const Rec<OrvMulticastMessage>& message) {
    if (!message || !maySend(message->channel)) return false;
    // Written into the caller's own record, which therefore changes. This overload sends protobuf
    // whatever encoding_ is, so the caller picks the one that fits, as SendText does.
    message->sender = sender();
    session_->SendMessage(kMulticastMsgType, OrvexMessage::CreateOrvMessage(*message), protocol_);
    return true;
}

bool OrvexMulticast::SendToChannel(const Rec<Json>& message) {
    // A message without a channel id counts as one with an empty id, which maySend refuses.
    if (!message || !maySend(JsonAccessor::GetStringField(*message, kChannelId).value_or(""))) return false;
    (*message)[kSender] = sender();
    session_->SendMessage(kMulticastMsgType, message, protocol_);
    return true;
}

// Receiving. A handler is the last thing that each step calls, so it may destroy this object.

void OrvexMulticast::receive(const SessionMessage& received) {
    MulticastMessage message;
    if (encoding_ == OrvEncoding::kJson)
        message.json = received.json;
    else if (received.envelope)
        message.protobuf = OrvexMessage::GetMessage<OrvMulticastMessage>(*received.envelope);
    // Nothing is filled in when the session delivered the other encoding, or no readable message;
    // such input is dropped silently.
    if (!message.json && !message.protobuf) return;
    if (std::optional<MulticastChannelList> list = channelListOf(message)) return ChannelListCallback(*list);

    // The notice serves only for sorting. The channel's handler gets the message in the form in
    // which it arrived.
    const Rec<OrvMulticastMessage> notice = message.json ? noticeFromJson(*message.json) : message.protobuf;
    const std::string channel_id = notice->channel, user_id = notice->sender;
    ChannelMessage<MulticastMessage> handler;
    {
        std::lock_guard lock(lock_);
        const auto channel = channels_.find(channel_id);
        if (channel == channels_.end()) return;
        // A copy, so that it can be called after unlocking and survives even if it leaves its own
        // channel and thereby erases the map entry.
        handler = channel->second;
    }
    // Tested first, so that a notice with an error code is never announced as a join or leave,
    // even if those flags are set.
    if (notice->error_code.has()) {
        onError(channel_id, notice->error_code);
    } else if (notice->join) {
        OrvDebug::Log("[Multicast] '{0}' joined the '{1}' channel.", user_id, channel_id);
        JoinedCallback(channel_id, user_id);
    } else if (notice->leave) {
        noteLeft(channel_id, user_id);
        LeftCallback(channel_id, user_id);
    } else {
        handler(channel_id, user_id, message);
    }
}

// A closed channel is requested again if the session is connected, keeping its handler and without
// telling ErrorCallback. EC_ALREADY_JOINED is reported but keeps the membership. Any other code,
// or a close without a connection, erases the channel and is then reported.
void OrvexMulticast::onError(const std::string& channel_id, ErrorCode code) {
    OrvDebug::LogWarning("[Multicast] error occurred. channel:{0} error:{1}", channel_id, code);
    const bool again = code == ErrorCode::EC_CLOSED && Connected();
    std::string token;
    {
        std::lock_guard lock(lock_);
        if (const auto stored = tokens_.find(channel_id); stored != tokens_.end()) token = stored->second;
        if (!again && code != ErrorCode::EC_ALREADY_JOINED) channels_.erase(channel_id);
    }
    // Both branches run unlocked: requestJoin locks again, and an error handler may call back into
    // this object.
    again ? requestJoin(channel_id, token) : ErrorCallback(channel_id, code);
}

void OrvexMulticast::noteLeft(const std::string& channel_id, const std::string& user_id) {
    OrvDebug::Log("[Multicast] '{0}' left the '{1}' channel.", user_id, channel_id);
    // Only this user's own leaving drops the token; when others leave, it is still needed for
    // joining again.
    if (std::lock_guard lock(lock_); user_id == sender_) tokens_.erase(channel_id);
}

// Chat

bool OrvexChatClient::JoinChannel(const std::string& channel_id, ChannelMessage<std::string> handler) {
    return JoinChannel(channel_id, "", std::move(handler));
}

bool OrvexChatClient::JoinChannel(const std::string& channel_id, const std::string& token,
                                  ChannelMessage<std::string> handler) {
    auto passText = [handler = std::move(handler)](const std::string& channel, const std::string& user,
                                                   const MulticastMessage& message) {
        // Messages without a text end here, so the application's handler sees texts only.
        if (std::optional<std::string> text = textOf(message)) handler(channel, user, *text);
    };
    // The qualified name is needed because this class's own JoinChannel overloads hide those of
    // the base.
    return OrvexMulticast::JoinChannel(channel_id, token, std::move(passText));
}

bool OrvexChatClient::SendText(const std::string& channel_id, const std::string& text) {
    // No sender is set in either form, since SendToChannel adds it, and its membership checks
    // decide the result.
    if (encoding() == OrvEncoding::kJson)
        return SendToChannel(
            makeRec<Json>(Json{{kChannelId, channel_id}, {kBounce, true}, {kMessage, text}}));
    OrvChatMessage chat;
    chat.text = text;
    const auto message = OrvexMessage::CreateMulticastMessage(chat, MulticastMessageType::chat);
    message->channel = channel_id;
    message->bounce = true;
    return SendToChannel(message);
}

}  // namespace halvard
