// A stream of enciphered frames through the session's reader and cipher, and libsodium alone on the same
// bodies; and what a session keeps of its former connections.

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <sodium.h>

#include <boost/asio/post.hpp>
#include <future>

#include "client/net/session/Frame.h"
#include "client/net/session/IoContext.h"
#include "client/net/session/OrvexEncryptor.h"
#include "client/net/session/OrvexSession.h"
#include "practice/wire/SessionServer.h"

namespace halvard {
namespace {

constexpr size_t kStream = 4 << 20;  // bytes of bodies
constexpr size_t kRead = 65536;      // what arrives at once
constexpr std::array<uint8_t, 32> kKey = {1};
constexpr std::array<uint8_t, 8> kNonce = {2};

void framesAndCipher(benchmark::State& state) {
    const std::string frame =
        writeFrameHeader({.length = size_t(state.range(0)), .encryption = "104-"}, false) +
        std::string(size_t(state.range(0)), 'x');
    std::string stream;
    for (size_t bodies = 0; bodies < kStream; bodies += size_t(state.range(0))) stream += frame;

    OrvexEncryptor encryptor{TransportOption()};
    encryptor.agree({EncryptionType::kChaCha20Encryption}, std::string(64, '9'));
    FrameReader reader;
    for (auto _ : state) {
        for (size_t at = 0; at < stream.size(); at += kRead) {
            reader.append(std::string_view(stream).substr(at, kRead));
            for (Frame next; reader.next(next);)
                if (!encryptor.decrypt(next.header.encryption, next.body))
                    return state.SkipWithError("refused");
        }
    }
    state.SetBytesProcessed(int64_t(state.iterations() * kStream));
}
BENCHMARK(framesAndCipher)->Arg(200)->Arg(16384);

void libsodiumAlone(benchmark::State& state) {
    if (sodium_init() < 0) return state.SkipWithError("libsodium does not start");
    const size_t size = size_t(state.range(0));
    std::string bodies(kStream, 'x');
    auto* bytes = reinterpret_cast<uint8_t*>(bodies.data());
    for (auto _ : state)
        for (size_t at = 0; at + size <= kStream; at += size)
            crypto_stream_chacha20_xor_ic(bytes + at, bytes + at, size, kNonce.data(), at, kKey.data());
    state.SetBytesProcessed(int64_t(state.iterations() * kStream));
}
BENCHMARK(libsodiumAlone)->Arg(200)->Arg(16384);

// Over loopback, to a server that agrees a cipher, knows the session again and hangs up.
void reconnect(benchmark::State& state) {
    server::SessionServer server({.offer = "104", .reliable = true});
    int64_t now = 1;
    OrvexMono::setClock([&] { return now; });

    SessionOption sessionOption;
    sessionOption.encryptionPublicKey = server.publicKey();
    auto session = OrvexSession::Create("127.0.0.1", sessionOption);
    int connected = 0, lost = 0;
    session->SessionEventCallback.add([&](SessionEventType type, const std::string&) {
        connected += type == SessionEventType::kConnected;
    });
    session->TransportEventCallback.add([&](TransportProtocol, TransportEventType type) {
        lost += type == TransportEventType::kReconnecting;
    });
    TransportOption option;
    option.AutoReconnect = true;
    session->Connect(TransportProtocol::kTcp, OrvEncoding::kProtobuf, server.port(), option);

    const auto updateUntil = [&](int& count) {
        const int before = count;
        while (count == before) {
            server.poll();
            OrvexMono::Update();
        }
    };
    const auto once = [&] {
        now += 10'000'000;  // what a session waits before it tries again
        updateUntil(connected);
        server.drop();
        updateUntil(lost);
    };
    // The last link goes when the thread that moved its bytes lets go of it.
    const auto bytesInUse = [] {
        std::promise<void> idle;
        boost::asio::post(ioContext(), [&] { idle.set_value(); });
        idle.get_future().wait();
        return double(mallinfo2().uordblks);
    };
    for (int i = 0; i < 100; ++i) once();
    const double before = bytesInUse();
    for (auto _ : state) once();
    state.counters["bytes kept"] = bytesInUse() - before;

    OrvexSession::Destroy(session);
    OrvexMono::Update();
    OrvexMono::setClock({});
}
BENCHMARK(reconnect)->Iterations(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace halvard
