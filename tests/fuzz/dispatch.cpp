// Plays the game server to a whole client: a sequence of messages, with a frame after each. A message is two
// bytes for its kind, one for its filling, one for a length, and that many bytes of further fields.

#include <cstdio>
#include <cstdlib>

#include "client/game/boot/Auth.h"
#include "client/game/connection/GameSession.h"
#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/net/protocol/account.h"
#include "engine/core/Log.h"
#include "engine/platform/Folders.h"
#include "engine/services/Preferences.h"
#include "tests/client/PackagedFiles.h"
#include "tests/client/game/HostileMessages.h"
#include "tests/support/TemporaryFolder.h"

using namespace halvard;

namespace {

// Claims success for whatever the client sends and drops it, so the client hears only what the
// fuzz input says.
struct DeafSession : GameSession {
    bool Send(MessageType, const Rec<OrvMessage>&) override { return true; }
    void Reconnect() override {}
};

// Only a message about a failing handler ends the process, which libFuzzer then records as a
// crash; other log lines are ignored, since odd input may well cause them. The text need not end
// in a zero, hence the explicit length.
void abortAtFailure(LogLevel, std::string_view text) {
    if (!text.starts_with("The handler of")) return;
    std::fprintf(stderr, "%.*s\n", int(text.size()), text.data());
    std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    // Static, so that the folder lasts as long as the process and not just this call.
    static const TemporaryFolder data;
    setDataFolder(data.path);
    setLogListener(abortAtFailure);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const std::vector<MessageType> kinds = RecvHandler::handledKinds();
    std::weak_ptr<GameSession::Listener> client;
    Engine engine;
    usePackagedFiles();
    // Preferences and the log path outlive the Engine of a run. They are cleared so that an input
    // behaves the same alone as after others.
    preferences().clear();
    Auth::instance().ServerErrorCodeLogPath.clear();
    MClient::useSessions([&](const HostAddr&, std::weak_ptr<GameSession::Listener> listener) {
        client = std::move(listener);
        return std::make_unique<DeafSession>();
    });

    for (size_t at = 0; at + 4 <= size && !engine.quitting();) {
        // The two bytes form one number, high byte first: 1 and 2 give 258, which is then reduced
        // to an index into kinds.
        const MessageType kind = kinds[(data[at] << 8 | data[at + 1]) % kinds.size()];
        const auto filling = hostile::Filling(data[at + 2] % (int(hostile::Filling::Lowest) + 1));
        // The loop condition guarantees four bytes from here on, so the subtraction cannot wrap. A
        // length that reaches past the input is cut to what is left.
        const size_t length = std::min<size_t>(data[at + 3], size - at - 4);
        const std::string body = hostile::body(*MessageTable::GetType(kind), filling) +
                                 std::string(data + at + 4, data + at + 4 + length);
        at += 4 + length;

        MClient::StartGame("game", 1, EServerType::eST_Game, {});
        const auto listener = client.lock();
        // The opening events are played only to a client that is not connected, and before the
        // message, so that it arrives on a started session.
        if (!MClient::isConnect()) {
            listener->OnSessionEvent(SessionEventType::kOpened);
            listener->OnTransportEvent(TransportEventType::kStarted);
        }
        listener->OnMessage(MessageTable::Lookup(kind), hostile::envelope(kind, body));
        engine.frame(0.1f);
    }
    return 0;
}
