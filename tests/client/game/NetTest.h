#pragma once

// A fixture that is connected to a server played by the test. Messages go through their bytes both ways.
//
//     TEST_F(NetTest, AsksForTheChannels) {
//         MClient::GetStageChannelInfos(7, notes("channels"));
//         EXPECT_EQ(lastSent<ReqGetStageChannelInfos>()->StageTid, 7u);
//         receive(ResGetStageChannelInfos());
//         EXPECT_EQ(called, "channels:ok ");
//     }

#include "client/base/EventListner.h"
#include "client/game/connection/GameSession.h"
#include "client/game/connection/OnReply.h"
#include "client/net/protocol/Message.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

// A record, filled in place: record<ItemInfo>([](auto& item) { item.Tid = 7; })
template <class T>
Rec<T> record(auto fill) {
    auto made = makeRec<T>();
    fill(*made);
    return made;
}

struct NetTest : ScreenTest {
    NetTest();
    ~NetTest() override;

    // The server sends a message.
    template <class T>
    void receive(const T& message) {
        receive(message, T::kind);
    }
    template <class T>
    void receive(const Rec<T>& message) {
        receive(*message, T::kind);
    }
    void receive(const Message& message, MessageType kind);
    // The server sends an error in place of a Res.
    template <class Res>
    void refuse(int32_t code = 1) {
        refuse(Res::kind, code);
    }
    void refuse(MessageType awaited, int32_t code);

    // What the client has sent, oldest first.
    std::vector<Rec<Message>> sent;
    template <class T>
    std::vector<Rec<T>> allSent() const {
        std::vector<Rec<T>> all;
        for (const auto& message : sent)
            if (auto one = messageAs<T>(message)) all.push_back(one);
        return all;
    }
    template <class T>
    Rec<T> lastSent() const {  // none if there was none
        const auto all = allSent<T>();
        return all.empty() ? nullptr : all.back();
    }

    // A callback for any request. It adds "name:ok ", "name:refused " or "name:failed " to `called`.
    Action<const AnyOutcome&> notes(std::string name);
    // Adds the names of these events to `called` when they are fired.
    void hear(const auto&... events) {
        (EventListner::instance().RegisterListner(
             events, [this, name = events.name](const auto&...) { called += std::string(name) + " "; }),
         ...);
    }

    // The session that the client has asked for last, and what can happen to it.
    HostAddr address;
    int sessions = 0, restarts = 0;
    void openSession();
    void loseSession();
    std::shared_ptr<GameSession::Listener> client() const { return client_.lock(); }

private:
    struct Session;
    std::weak_ptr<GameSession::Listener> client_;
    bool isOpen_ = false;
};

}  // namespace halvard
