#pragma once

// Named channels on the server, whose members hear each other:
//
//     OrvexChatClient chat(session, OrvEncoding::kProtobuf);
//     chat.setSender("ann");
//     chat.JoinChannel("lobby", bind<&Lobby::OnText>(this));
//     chat.SendText("lobby", "Hello");
//
// What the server sends is told inside OrvexMono::Update. Any thread may call, and so may handlers; only the
// main thread destroys.

#include <map>
#include <memory>
#include <mutex>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

#include "client/net/protocol/session.h"
#include "client/net/session/Handlers.h"
#include "client/net/session/SessionMessage.h"

namespace halvard {

class OrvexSession;

// These two hold what belongs to the encoding; the other member is empty.
struct MulticastMessage {
    Rec<OrvMulticastMessage> protobuf;
    Rec<nlohmann::json> json;
};
struct MulticastChannelList {
    std::vector<Rec<OrvMulticastChannelListMessage>> protobuf;
    Rec<nlohmann::json> json;
};

class OrvexMulticast {
public:
    using ErrorCode = OrvMulticastMessage::ErrorCode;
    // The channel's id, the sender's, and what was sent.
    template <class T>
    using ChannelMessage = Action<const std::string&, const std::string&, const T&>;

    OrvexMulticast(std::shared_ptr<OrvexSession> session, OrvEncoding encoding,
                   TransportProtocol protocol = TransportProtocol::kDefault);
    virtual ~OrvexMulticast();

    std::string sender() const;  // this user's id, which every message names
    void setSender(std::string id);
    OrvEncoding encoding() const { return encoding_; }
    bool Connected() const;

    void RequestChannelList();

    // False when not connected or already in the channel. It counts as joined at once, until it is left or
    // ErrorCallback tells otherwise; a channel that the server closes is joined again.
    bool JoinChannel(const std::string& channel_id, ChannelMessage<MulticastMessage> handler);
    bool JoinChannel(const std::string& channel_id, const std::string& token,
                     ChannelMessage<MulticastMessage> handler);
    // False when not in the channel. While connected, LeftCallback hears of it at once.
    bool LeaveChannel(const std::string& channel_id);
    virtual void LeaveAllChannels();
    bool InChannel(const std::string& channel_id) const;

    // To the channel that the message names; false when not connected or not in that channel.
    bool SendToChannel(const Rec<OrvMulticastMessage>& message);
    bool SendToChannel(const Rec<nlohmann::json>& message);

    Handlers<const MulticastChannelList&> ChannelListCallback;
    Handlers<const std::string&, const std::string&> JoinedCallback;  // the channel's id and the user's
    Handlers<const std::string&, const std::string&> LeftCallback;
    // All errors but EC_ALREADY_JOINED end the membership.
    Handlers<const std::string&, ErrorCode> ErrorCallback;

private:
    bool maySend(const std::string& channel_id) const;
    void request(OrvMulticastMessage request);
    void requestJoin(const std::string& channel_id, const std::string& token);
    void requestLeave(const std::string& channel_id);

    void receive(const SessionMessage& message);
    void onError(const std::string& channel_id, ErrorCode code);
    void noteLeft(const std::string& channel_id, const std::string& user_id);

    const std::shared_ptr<OrvexSession> session_;
    const OrvEncoding encoding_;
    const TransportProtocol protocol_;
    const std::shared_ptr<bool> alive_ = std::make_shared<bool>();
    Action<const std::string&, const SessionMessage&> receiver_;

    mutable std::mutex lock_;  // guards what follows; never held while the session or a handler is called
    std::string sender_;
    std::map<std::string, ChannelMessage<MulticastMessage>> channels_;
    std::map<std::string, std::string> tokens_;
};
using OrvexMulticastClient = OrvexMulticast;

// Channels that carry texts. Other messages in them are passed over.
class OrvexChatClient : public OrvexMulticast {
public:
    using OrvexMulticast::OrvexMulticast;

    bool JoinChannel(const std::string& channel_id, ChannelMessage<std::string> handler);
    bool JoinChannel(const std::string& channel_id, const std::string& token,
                     ChannelMessage<std::string> handler);

    // The sender hears it too. False when not connected or not in the channel.
    bool SendText(const std::string& channel_id, const std::string& text);
};

}  // namespace halvard
