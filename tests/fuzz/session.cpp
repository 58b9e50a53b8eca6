// Whatever a server sends in sound frames, and whatever the game does meanwhile, the session comes to a stop.
// The first byte chooses the options; the others are steps, each an action and a text, parted by 0xff.

#include <cstdlib>

#include "client/net/session/Frame.h"
#include "client/net/session/OrvexSession.h"
#include "engine/core/Log.h"

using namespace halvard;

namespace {

struct ScriptedLink : Link {
    explicit ScriptedLink(News& script) : news(script) { news = {true, "VER:1\nLEN:0\nENC:HELLO!-\n\n", {}}; }

    News poll() override { return std::exchange(news, {}); }
    void send(std::string) override {}
    bool sending() const override { return false; }

    News& news;
};

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size == 0) return 0;
    setDevelopmentBuild(false);
    auto chosen = [&](int bit) { return (data[0] >> bit & 1) != 0; };
    const OrvEncoding encoding = chosen(0) ? OrvEncoding::kJson : OrvEncoding::kProtobuf;
    const SessionOption sessionOption = {.sessionReliability = chosen(1),
                                         .delayedAckInterval = float(chosen(2)),
                                         .useRedirectQueue = chosen(3),
                                         .encryptionPublicKey = {}};
    const TransportOption option = {.AutoReconnect = chosen(4), .EnablePing = chosen(5)};

    Link::News news;
    OrvexSession session("host", sessionOption,
                         [&](auto&&...) { return std::make_unique<ScriptedLink>(news); });
    session.Connect(TransportProtocol::kTcp, encoding, 1, option);
    session.OnUpdate(0);

    int commands = 2;  // with the stop at the end
    for (std::string_view steps(reinterpret_cast<const char*>(data) + 1, size - 1); !steps.empty();) {
        const uint8_t action = uint8_t(steps[0]);
        const std::string_view text = steps.substr(1, steps.find('\xff', 1) - 1);
        steps.remove_prefix(std::min(text.size() + 2, steps.size()));
        switch (action % 8) {
            case 0:
                news.error = TransportError{TransportError::kDisconnected, ""};
                break;
            case 1:
                session.SendMessage(std::string(text), makeEmpty(encoding));
                break;
            case 2:
                session.Stop();
                ++commands;
                break;
            case 3:
                session.Connect(TransportProtocol::kTcp, encoding, uint16_t(1 + text.size() % 2), option);
                commands += 2;  // it may stop the transport before
                break;
            case 4:
                session.OnPause(text.empty());
                break;
            default:
                news.bytes.append(writeFrameHeader({.length = text.size()}, false)).append(text);
        }
        if (action >= 32) session.OnUpdate(float(action / 32) / 2);
    }

    // Every command before the stop may take its 3 s.
    session.Stop();
    for (int i = 0; i < 2 * commands + 2; ++i) session.OnUpdate(3);
    if (session.Started()) abort();
    return 0;
}
