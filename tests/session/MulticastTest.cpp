/*
 * Checks the chat client and the plain multicast client over a session with a test server, once in
 * JSON and once in protobuf. The server notes each multicast request in `requests`, and the
 * client's callbacks write what they learn into `heard`. A test acts as Ann, uses `tell` to speak
 * for the server, and then lets `expect` wait and compare both sides in order.
 */
#include <thread>

#include "client/spare/session/OrvexMulticast.h"
#include "engine/text/Format.h"
#include "tests/session/EndToEnd.h"

namespace halvard {
namespace {

using server::Field;
using Fields = Field::Record;

// A field has a number for protobuf and a name for JSON, so the same list serves both. Lists must
// keep the client's own order, as bodies are compared as written.
Field channel(const std::string& id) {
    return {1, "_channel", id};
}
Field sender(const std::string& id) {
    return {5, "_sender", id};
}
Field error(OrvexMulticast::ErrorCode code) {
    return {6, "_error_code", int64_t(code)};
}
const Field join = {2, "_join", true}, leave = {3, "_leave", true}, bounce = {4, "_bounce", true};
const Field lobby = channel("lobby"), ann = sender("ann"), bob = sender("bob"),
            token = {8, "_token", "secret"};

// Ann's chat client, in JSON and in protobuf.
struct Multicast : EndToEnd, testing::WithParamInterface<bool> {
    // Uses the session, which belongs to the base and is therefore destroyed after it.
    std::unique_ptr<OrvexChatClient> chat;
    Texts heard, requests;

    Multicast() {
        json = GetParam();
        server = serve();
        server->onMessage = [this](server::Session&, const server::Message& message) {
            if (message.type != "_multicast") return sendFromServer("settled");
            EXPECT_EQ(message.kind, json ? 0 : 8);
            requests.push_back(message.body);
        };
        open();
        chat = std::make_unique<OrvexChatClient>(session, json ? OrvEncoding::kJson : OrvEncoding::kProtobuf);
        chat->setSender("ann");
        chat->JoinedCallback.add([this](auto& id, auto& user) { heard.push_back(user + " joined " + id); });
        chat->LeftCallback.add([this](auto& id, auto& user) { heard.push_back(user + " left " + id); });
        chat->ErrorCallback.add(
            [this](auto& id, auto code) { heard.push_back(formatText("error {0} in {1}", int(code), id)); });
    }

    bool enter(const std::string& id, const std::string& withToken = "") {
        return chat->JoinChannel(id, withToken, [this](auto& in, auto& user, const std::string& text) {
            heard.push_back(user + " in " + in + ": " + text);
        });
    }

    // In JSON the words stand as they are; in protobuf they are a message of their own, with the
    // words in field 1.
    Field text(const std::string& words) const {
        return {10, "_message", json ? words : server::writeBody({{1, "", words}}, false)};
    }
    void tell(const Fields& fields) {
        server->send(server->sessions.back(),
                     {.type = "_multicast", .kind = 8, .body = server::writeBody(fields, json)});
    }

    // Until what was told has arrived, and what that made the client send.
    void expect(const Texts& atClient, const std::vector<Fields>& atServer) {
        // Messages keep their order, so the first `settled` proves that all told before has
        // arrived, and the second that the server has what the client sent in reply. After
        // `EC_CLOSED`, say, the new join goes out in round one and is in `requests` by the end of
        // round two.
        for (int round = 0; round < 2; ++round) {
            sendFromClient("settled?");
            run([this] { return !std::exchange(EndToEnd::atClient, {}).empty(); });
        }
        Texts bodies;
        for (const Fields& fields : atServer) bodies.push_back(server::writeBody(fields, json));
        EXPECT_EQ(std::exchange(heard, {}), atClient);
        EXPECT_EQ(std::exchange(requests, {}), bodies);
    }
};
INSTANTIATE_TEST_SUITE_P(, Multicast, testing::Bool(),
                         [](auto& info) { return info.param ? "Json" : "Protobuf"; });

TEST_P(Multicast, ChatsInTheChannelsItHasJoined) {
    EXPECT_TRUE(enter("lobby"));
    EXPECT_FALSE(enter("lobby"));
    EXPECT_TRUE(chat->SendText("lobby", "héllo"));
    EXPECT_FALSE(chat->SendText("guild", "hello"));
    tell({lobby, join, bob});
    tell({lobby, bob, text("hi")});
    // A `_join` of false counts as none, so this is a text; the next message has neither a flag
    // nor a text and is passed over.
    tell({lobby, {2, "_join", false}, bob, text("still here")});
    tell({lobby, bob});
    tell({channel("guild"), join, bob});
    tell({channel("guild"), bob, text("not for her")});
    tell({lobby, leave, bob});
    expect({"bob joined lobby", "bob in lobby: hi", "bob in lobby: still here", "bob left lobby"},
           {{lobby, join, ann}, {lobby, bounce, ann, text("héllo")}});

    EXPECT_TRUE(chat->LeaveChannel("lobby"));
    EXPECT_FALSE(chat->LeaveChannel("lobby"));
    // Comes after she has left, and must not be heard a second time.
    tell({lobby, leave, ann});
    expect({"ann left lobby"}, {{lobby, leave, ann}});

    enter("guild");
    enter("lobby");
    chat->LeaveAllChannels();
    EXPECT_FALSE(chat->InChannel("guild"));
    expect({"ann left guild", "ann left lobby"}, {{channel("guild"), join, ann},
                                                  {lobby, join, ann},
                                                  {channel("guild"), leave, ann},
                                                  {lobby, leave, ann}});
}

TEST_P(Multicast, JoinsAClosedChannelAgainAndGivesUpOnOtherErrors) {
    using enum OrvexMulticast::ErrorCode;
    enter("lobby", "secret");
    // Is heard as error 1 but keeps the channel, or the close that follows wouldn't lead to a
    // second join.
    tell({lobby, error(EC_ALREADY_JOINED)});
    // The closing itself is not heard: the client just joins again, with the same token.
    tell({lobby, error(EC_CLOSED)});
    expect({"error 1 in lobby"}, {{lobby, join, ann, token}, {lobby, join, ann, token}});

    tell({lobby, leave, ann});  // the token has served its time
    tell({lobby, error(EC_CLOSED)});
    // Gives the channel up, so the close after it no longer brings a join.
    tell({lobby, error(EC_FULL_MEMBER)});
    tell({lobby, error(EC_CLOSED)});
    expect({"ann left lobby", "error 3 in lobby"}, {{lobby, join, ann}});
    EXPECT_FALSE(chat->InChannel("lobby"));
}

// Leaving takes out both channels and sends both requests before the first callback runs. So the
// handler, on hearing about the guild, can already join the lobby again; on hearing about the
// lobby, it is refused as a repeat. The token it gave is used once more after the close.
TEST_P(Multicast, LeavesAllChannelsBeforeAHandlerHearsOfIt) {
    const Field guild = channel("guild");
    enter("guild");
    enter("lobby");
    const Action<const std::string&, const std::string&> comeBack = [this](auto&, auto&) {
        enter("lobby", "secret");
    };
    chat->LeftCallback.add(comeBack);
    chat->LeaveAllChannels();
    tell({lobby, error(OrvexMulticast::ErrorCode::EC_CLOSED)});
    expect({"ann left guild", "ann left lobby"}, {{guild, join, ann},
                                                  {lobby, join, ann},
                                                  {guild, leave, ann},
                                                  {lobby, leave, ann},
                                                  {lobby, join, ann, token},
                                                  {lobby, join, ann, token}});

    // The lobby is still joined, and for longer than the guild, yet the guild is left first: the
    // order isn't that of joining.
    enter("guild");
    chat->LeftCallback.remove(comeBack);
    // Added last, so `heard` gets the guild before the client is gone. The lobby's request is out
    // by then, but its callback never comes.
    chat->LeftCallback.add([this](auto&, auto&) { chat.reset(); });
    chat->LeaveAllChannels();
    expect({"ann left guild"}, {{guild, join, ann}, {guild, leave, ann}, {lobby, leave, ann}});
}

TEST_P(Multicast, ListsChannels) {
    chat->ChannelListCallback.add([this](const MulticastChannelList& list) {
        // A text for each call, so that an empty list shows as well.
        heard.emplace_back();
        for (const auto& each : list.protobuf) heard.back() += each->channel_name;
        if (list.json)
            for (const auto& each : *list.json) heard.back() += each.value("name", "");
    });
    chat->RequestChannelList();
    tell({{7, "_channels", std::vector<Fields>{{{1, "name", "a"}}, {{1, "name", "b"}}}}});
    tell({sender(""), {7, "_channels", std::vector<Fields>()}});
    expect({"ab", ""}, {{ann}});
}

TEST_P(Multicast, IsSilentWithoutAConnection) {
    enter("lobby");
    enter("guild");
    session->Stop();
    runUntil("kStopped kStopped");
    EXPECT_FALSE(enter("party"));
    EXPECT_FALSE(chat->SendText("lobby", "hello"));
    chat->RequestChannelList();
    // Still true, as she was in the channel, but no callback follows.
    EXPECT_TRUE(chat->LeaveChannel("lobby"));
    chat->LeaveAllChannels();
    EXPECT_FALSE(chat->InChannel("guild"));
    EXPECT_EQ(heard, Texts());
    EXPECT_EQ(events.text, "tcp.kStopped kStopped") << "and nothing was dropped";
}

TEST_P(Multicast, IsUsedFromAnotherThreadWhileMessagesArrive) {
    enter("lobby");
    const std::jthread visitor([this] {
        for (int i = 0; i < 50; ++i) {
            enter("room " + std::to_string(i));
            chat->SendText("lobby", "hello");
        }
    });
    for (int i = 0; i < 50; ++i) tell({lobby, bob, text("hi")});
    // 101 requests: the lobby, then 50 joins and 50 texts.
    run([this] { return heard.size() == 50 && requests.size() == 101; });
}

TEST_P(Multicast, HandsOverWholeMessagesAndMayBeDestroyedMeanwhile) {
    auto first = std::make_unique<OrvexMulticastClient>(session, chat->encoding());
    auto later = std::make_unique<OrvexMulticastClient>(session, chat->encoding());
    for (OrvexMulticastClient* client : {first.get(), later.get()})
        client->JoinChannel("lobby", [&](auto&, auto& user, const MulticastMessage& message) {
            // Whichever client is first destroys both, itself included, so the message is heard
            // just once. `user` and `message` are still read after that and must not live in the
            // client. No request to leave follows.
            first.reset();
            later.reset();
            const bool bounces = json ? message.json->value("_bounce", false) : *message.protobuf->bounce;
            heard.push_back(user + (bounces ? " bounces" : ""));
        });
    tell({lobby, bounce, bob});
    expect({"bob bounces"}, {{lobby, join, sender("")}, {lobby, join, sender("")}});
}

}  // namespace
}  // namespace halvard
