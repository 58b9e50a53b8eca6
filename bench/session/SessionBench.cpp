// A stream of enciphered frames through the session's reader and cipher, and libsodium alone on the same
// bodies; and what a session keeps of its former connections.

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <sodium.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/write.hpp>

#include "client/net/session/Frame.h"
#include "client/net/session/OrvexEncryptor.h"
#include "client/net/session/OrvexSession.h"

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

// Over loopback, to a peer that greets and hangs up.
void reconnect(benchmark::State& state) {
    using boost::asio::ip::tcp;
    boost::asio::io_context context;
    tcp::acceptor acceptor(context, {boost::asio::ip::address_v4::loopback(), 0});
    int64_t now = 1;
    OrvexMono::setClock([&] { return now; });

    auto session = OrvexSession::Create("127.0.0.1");
    TransportOption option;
    option.AutoReconnect = true;
    session->Connect(TransportProtocol::kTcp, OrvEncoding::kProtobuf, acceptor.local_endpoint().port(),
                     option);
    int connected = 0, lost = 0;
    session->SessionEventCallback.add([&](SessionEventType type, const std::string&) {
        connected += type == SessionEventType::kConnected;
    });
    session->TransportEventCallback.add([&](TransportProtocol, TransportEventType type) {
        lost += type == TransportEventType::kReconnecting;
    });
    auto updateUntil = [](int& count) {
        for (const int before = count; count == before;) OrvexMono::Update();
    };

    auto once = [&] {
        now += 10'000'000;  // what a session waits before it tries again
        OrvexMono::Update();
        {
            tcp::socket peer = acceptor.accept();
            const std::string greeting =
                "VER:1\nLEN:0\nENC:HELLO!-\n\nVER:1\nLEN:18\n\n\n\x10" + std::string(16, 's');
            boost::asio::write(peer, boost::asio::buffer(greeting));
            updateUntil(connected);
        }
        updateUntil(lost);
    };
    for (int i = 0; i < 100; ++i) once();
    const size_t before = mallinfo2().uordblks;
    for (auto _ : state) once();
    state.counters["bytes kept"] = double(mallinfo2().uordblks) - double(before);

    OrvexSession::Destroy(session);
    OrvexMono::Update();
    OrvexMono::setClock({});
}
BENCHMARK(reconnect)->Iterations(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace halvard
