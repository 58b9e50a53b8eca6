/*
 * Lets a client session and a test server exchange messages and compares the texts that arrive
 * with those sent. A test first sets sessionOption, option and json, then starts the server and
 * opens the session, since the settings are read on the way. Arrivals gather in atServer and
 * atClient and session events in events.text, while run keeps both sides going until a condition
 * holds. The server's trouble settings break the connection in chosen ways.
 */
#include <malloc.h>

#include <array>
#include <filesystem>
#include <random>
#include <thread>

#include "client/net/session/OrvexCompressor.h"
#include "tests/session/EndToEnd.h"

namespace halvard {
namespace {

struct Delivery : EndToEnd {};

TEST_F(Delivery, WorksInEveryForm) {
    using enum EncryptionType;
    using enum OrvCompressionType;
    using enum server::Compression;
    // Members after the name have defaults, so a case names only what differs from a plain
    // connection.
    struct Case {
        std::string name;
        server::Settings settings = {};
        TransportOption option = {};
        bool json = false;
        bool reliable = false;
        bool idOnce = false;
        std::string label = {};  // of what the client sends
        // The default of 1 MiB is larger than any text here, while 1 forces frames to be put
        // together from single bytes.
        size_t slice = 1 << 20;
    };
    const std::string dictionary = "0123456789 a text that both sides know in advance";
    const std::vector<Case> cases = {
        {.name = "plain"},
        {.name = "JSON, byte by byte", .json = true, .slice = 1},
        {.name = "dummy", .settings = {.offer = "101"}, .label = "101-"},
        {.name = "ChaCha20", .settings = {.offer = "104"}, .label = "104-", .slice = 777},
        {.name = "AES", .settings = {.offer = "105"}, .reliable = true, .label = "105-"},
        {.name = "the client's choice",
         .settings = {.offer = "104,105"},
         .option = {.Encryption = kAes128Encryption},
         .json = true,
         .reliable = true,
         .label = "105-"},
        {.name = "the client's choice alone",
         .option = {.Encryption = kChaCha20Encryption, .SequenceValidation = true},
         .idOnce = true,
         .label = "104-"},
        {.name = "Deflate",
         .settings = {.offer = "105", .compression = Deflate},
         .option = {.CompressionType = kDeflate},
         .label = "105-"},
        {.name = "Zstd",
         .settings = {.compression = Zstd},
         .option = {.CompressionType = kZstd},
         .json = true},
        {.name = "Zstd with a dictionary",
         .settings = {.offer = "104", .compression = Zstd, .dictionary = dictionary},
         .option = {.CompressionType = kZstd},
         .reliable = true,
         .label = "104-"},
    };
    Texts texts = {"short", "", "once more", std::string(120, 'x')};
    for (size_t size : {150, 4000, 100'000}) {
        std::string& text = texts.emplace_back();
        while (text.size() < size) text += std::to_string(text.size()) + " a text ";
    }

    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        sessionOption.sessionReliability = each.reliable;
        sessionOption.sendSessionIdOnlyOnce = each.idOnce;
        option = each.option;
        // Set after the copy above, which would otherwise overwrite them.
        option.ConnectionTimeout = 0;
        option.DisableNagle = true;
        json = each.json;
        server = serve(each.settings);
        server->trouble.slice = each.slice;
        server::Message last;
        server->onFrame = [&](const server::Frame& frame, const server::Message& message) {
            EXPECT_EQ(frame.encryption, each.label);
            // Bodies below 100 bytes go out as they are, with an uncompressed size of 0. From 100
            // bytes on, the announced size must exceed the packed one, as with the text of 120
            // equal letters.
            if (each.settings.compression == None || message.body.size() < 100)
                EXPECT_EQ(frame.uncompressed, 0u);
            else
                EXPECT_GT(frame.uncompressed, frame.body.size());
            // Messages without a type are passed over, so last is a text that the test itself
            // sent.
            if (!message.type.empty()) last = message;
        };
        create(server->publicKey());
        // The session must exist before this can be set, and it has to be set before connecting. A
        // null answer supplies no compressor, and the cases without a dictionary must compress all
        // the same.
        session->CreateCompressorCallback = [&](TransportProtocol) {
            return each.settings.dictionary.empty() ? nullptr
                                                    : std::make_shared<OrvexZstdCompressor>(dictionary);
        };
        connect();
        runUntil("kConnected");

        auto exchange = [&](const Texts& sent) {
            for (const std::string& text : sent) {
                sendFromClient(text);
                sendFromServer(text);
            }
            runUntilArrived(sent.size());
            // Taking the texts out leaves both lists empty for the next exchange.
            EXPECT_EQ(std::exchange(atServer, {}), sent);
            EXPECT_EQ(std::exchange(atClient, {}), sent);
        };
        // Byte by byte, the two longest texts are left out.
        exchange({texts.begin(), texts.end() - (each.slice == 1 ? 2 : 0)});
        // By now the session id has been sent before, so with idOnce this message must come
        // without it.
        exchange({"the last"});
        EXPECT_EQ(events.text, "kOpened tcp.kStarted kConnected");
        EXPECT_EQ(last.session.empty(), each.idOnce);
        EXPECT_EQ(last.seq.has_value(), each.reliable || each.option.SequenceValidation);
        close();
    }
}

// Whatever the network does, reliable messages arrive once and in order.
TEST_F(Delivery, SurvivesTheNetwork) {
    sessionOption.sessionReliability = true;
    // The seed fixes the random choices, and its remainders spread the settings: seeds 0, 3 and 6
    // run without encryption and with delayed acknowledgements, 0 and 5 use JSON.
    for (uint32_t seed = 0; seed < 8; ++seed) {
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        auto chance = [&](uint32_t in) { return random() % in == 0; };
        json = seed % 5 == 0;
        sessionOption.delayedAckInterval = seed % 3 == 0 ? 0.5f : 0;
        const std::string offer = std::array{"", "104", "105"}[seed % 3];
        server = serve({.offer = offer});
        open();

        auto add = [&](Texts& texts) {
            // About one text in twenty has 60,000 dots, the others fewer than 200. Each starts
            // with its index, so a lost or swapped one shows.
            const size_t size = chance(20) ? 60'000 : random() % 200;
            return texts.emplace_back(std::to_string(texts.size()) + std::string(size, '.'));
        };
        Texts fromClient, fromServer;
        server::Trouble& trouble = server->trouble;
        for (int step = 0; step < 150; ++step) {
            if (chance(2)) sendFromClient(add(fromClient));
            if (chance(2)) sendFromServer(add(fromServer));
            if (chance(20)) server->drop();
            if (chance(40)) session->Stop();
            // Likelier than Stop, so that a stopped session soon gets going again.
            if (chance(15)) session->Connect(TransportProtocol::kTcp);
            if (chance(40)) session->OnPause(true);
            if (chance(10)) session->OnPause(false);
            if (chance(20)) server->refuse(chance(2));
            if (chance(10)) trouble.silent = !trouble.silent;
            if (chance(10)) trouble.deaf = !trouble.deaf;
            if (chance(10)) trouble.forgetful = !trouble.forgetful;
            if (chance(10)) trouble.slice = chance(2) ? 1 + random() % 100 : 1 << 20;
            // The kind is drawn once per step and holds for all frames of that step. Frames are
            // emptied only without encryption.
            trouble.damage = [kind = random() % 20, &offer](std::string& frame) {
                if (kind == 0) frame[0] = 'W';
                if (kind == 1 && offer.empty()) frame.clear();
            };
            int updates = int(random() % 20);
            // Ends after the drawn number of rounds: with 3 the condition is false three times and
            // true at the fourth check.
            run([&] { return updates-- == 0; });
        }
        // All trouble ends before the final wait, and the drop replaces a connection that may
        // still be spoiled.
        server->refuse(false);
        server->drop();
        trouble = {};
        session->OnPause(false);
        run([&] {
            if (!session->Started()) session->Connect(TransportProtocol::kTcp);
            // Uses at least instead of exactly, so a message delivered twice fails the comparison
            // below and does not keep the loop waiting.
            return atServer.size() >= fromClient.size() && atClient.size() >= fromServer.size();
        });
        EXPECT_TRUE(atServer == fromClient) << atServer.size() << " of " << fromClient.size();
        EXPECT_TRUE(atClient == fromServer) << atClient.size() << " of " << fromServer.size();
        close();
    }
}

TEST_F(Delivery, LosesNothingButWhatItReportsWithoutReliability) {
    option.SequenceValidation = true;
    server = serve();
    open();
    for (const char* text : {"one", "two"}) sendFromClient(text);
    // Both must have arrived before the drop, which could otherwise take them along.
    run([&] { return atServer.size() == 2; });
    server->drop();
    // The session has to notice the loss first. Only then is "three" sent without a connection, so
    // that it is dropped and reported.
    runUntil("kReconnecting");
    sendFromClient("three");
    runUntil("kConnected");
    sendFromClient("four");
    run([&] { return atServer.size() == 3; });
    EXPECT_EQ(atServer, (Texts{"one", "two", "four"}));
    EXPECT_EQ(events.text, "!kDisconnected tcp.kReconnecting dropped:three tcp.kStarted kConnected");
}

TEST_F(Delivery, TakesMessagesFromAnyThread) {
    sessionOption.sessionReliability = true;
    server = serve({.offer = "104"});
    open();
    std::vector<std::jthread> threads;
    for (const char* name : {"a", "b", "c", "d"})
        threads.emplace_back([this, name] {
            for (int i = 100; i < 200; ++i) sendFromClient(name + std::to_string(i));
        });
    // Waits for some arrivals so that the drop falls into the middle of the traffic.
    run([&] { return atServer.size() > 20; });
    server->drop();
    run([&] { return atServer.size() >= 400; });
    for (std::jthread& thread : threads) thread.join();
    // Groups the texts by thread while keeping their order of arrival within each. The numbers 100
    // to 199 all have three digits, so sorted text means sorted numbers.
    std::ranges::stable_sort(atServer, {}, [](const std::string& text) { return text[0]; });
    EXPECT_EQ(atServer.size(), 400u);
    EXPECT_TRUE(std::ranges::is_sorted(atServer)) << "each thread's messages stay in order";
}

TEST_F(Delivery, ThousandReconnectsLeaveNothingBehind) {
    setDevelopmentBuild(false);  // the log would grow
    sessionOption.sessionReliability = true;
    pace = 1;
    server = serve({.offer = "104"});
    int introductions = 0;
    server->onFrame = [&](const server::Frame& frame, const server::Message&) {
        introductions += frame.introduces;
    };
    open();
    auto reconnect = [&](int times) {
        for (int i = 0; i < times; ++i) {
            server->drop();
            // Alternates between a server that forgets and one that does not.
            server->trouble.forgetful = i % 2 == 0;
            sendFromClient("up");
            sendFromServer("down");
            runUntilArrived(1);
            EXPECT_EQ(atServer.size() + atClient.size(), 2u);
            EXPECT_EQ(events.text.find("kStopped"), std::string::npos);
            // Emptied each time, or the collected texts would count as growing memory.
            atServer.clear();
            atClient.clear();
            events.text.clear();
        }
    };
    auto count = [](const char* folder) {
        return std::distance(std::filesystem::directory_iterator(folder),
                             std::filesystem::directory_iterator());
    };
    // A first round lets lasting buffers and files come into being before they are counted.
    reconnect(20);
    const auto files = count("/proc/self/fd"), threads = count("/proc/self/task");
    const size_t memory = mallinfo2().uordblks;
    reconnect(1000);
    // What earlier tests have left may end meanwhile.
    EXPECT_LE(count("/proc/self/fd"), files);
    EXPECT_LE(count("/proc/self/task"), threads);
    // 50,000 bytes over 1,000 reconnects allow 50 bytes each, so even a small leak per connection
    // shows.
    EXPECT_LT(mallinfo2().uordblks, memory + 50'000);
    EXPECT_LE(introductions, 1) << "the library names its version once";
    // The setting is global and would otherwise carry over into later tests.
    setDevelopmentBuild(true);
}

}  // namespace
}  // namespace halvard
