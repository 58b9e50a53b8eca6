/*
 * Checks the link that openTcpLink returns against real sockets on the loopback device, with each
 * test playing the server by hand. The fixture listens on a port the system picks; a test opens a
 * link, usually accepts the other end, and gathers what the link reports by polling it until
 * enough bytes or an error has come. The replaced getaddrinfo gives one name two addresses, so
 * that moving on from a silent address can be tried out. For TLS, certificates are made on the
 * spot and put into a temporary package folder.
 */
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>
#include <poll.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/write.hpp>
#include <deque>
#include <fstream>
#include <thread>

#include "client/net/session/Frame.h"
#include "client/net/session/Link.h"
#include "tests/support/TemporaryPackage.h"

// Takes the place of the system's. This name has two addresses.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    // RTLD_NEXT finds the next definition after this one, the system's. Calling getaddrinfo by its
    // name would come back here.
    static const auto usual = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    if (!name || std::string_view(name) != "two.example") return usual(name, service, hints, found);
    const int error = usual("127.0.0.2", service, hints, found);
    return error ? error : usual("127.0.0.1", service, hints, &(*found)->ai_next);
}

namespace halvard {
namespace {

using boost::asio::ip::tcp;
namespace ssl = boost::asio::ssl;

struct TcpLinkTest : testing::Test {
    boost::asio::io_context context;
    tcp::acceptor acceptor{context, {boost::asio::ip::address_v4::loopback(), 0}};
    // Members are set up in the order of their declaration, so the acceptor already has its port
    // here.
    HostAddr address{"127.0.0.1", acceptor.local_endpoint().port()};

    // Whatever comes until the link has this many bytes, or has failed.
    static Link::News wait(Link& link, size_t bytes) {
        Link::News all;
        // With 0 bytes this waits for the connection alone. Asking for more than the peer sends
        // makes it wait for the error.
        while (!all.error && (!all.connected || all.bytes.size() < bytes)) {
            Link::News news = link.poll();
            // The connection and the bytes can come in different polls, so each poll adds to what
            // is already there.
            all.connected |= news.connected;
            all.bytes += news.bytes;
            all.error = news.error;
            std::this_thread::yield();
        }
        return all;
    }
};

TEST_F(TcpLinkTest, CarriesBytesBothWaysAndReportsTheEndAfterThem) {
    auto link = openTcpLink(address, {});
    tcp::socket peer = acceptor.accept();
    EXPECT_TRUE(wait(*link, 0).connected);

    const std::string large(1 << 20, 'x');
    link->send("one");
    link->send(large);
    std::string received(3 + large.size(), '\0');
    boost::asio::read(peer, boost::asio::buffer(received));
    EXPECT_EQ(received, "one" + large);
    while (link->sending()) std::this_thread::yield();

    boost::asio::write(peer, boost::asio::buffer(large));
    peer.close();
    // The extra byte never comes, so only the error ends this wait, and the size then shows that
    // nothing was lost before it.
    Link::News news = wait(*link, large.size() + 1);
    EXPECT_EQ(news.bytes.size(), large.size());
    EXPECT_EQ(news.error->type, TransportError::kDisconnected);
}

TEST_F(TcpLinkTest, WhatWasSentArrivesThoughTheLinkClosesOnUnreadBytes) {
    auto link = openTcpLink(address, {});
    tcp::socket peer = acceptor.accept();
    // A TCP socket closed with unread bytes makes the system send a reset, and that can cost the
    // peer data it has not read yet. More than the link takes in brings this about.
    boost::asio::write(peer,
                       boost::asio::buffer(std::string(kMaxBody + 200'000, 'x')));  // more than it takes in
    std::string last(100'000, 'y');
    link->send(last);
    while (link->sending()) std::this_thread::yield();
    link.reset();

    // Room for one byte more makes the read go on to the end of the stream. An orderly end gives
    // eof, a reset another error.
    std::string received(last.size() + 1, '\0');
    boost::system::error_code end;
    received.resize(boost::asio::read(peer, boost::asio::buffer(received), end));
    EXPECT_EQ(received, last);
    EXPECT_EQ(end, boost::asio::error::eof);
}

TEST_F(TcpLinkTest, ReportsThatNobodyListens) {
    // Bound but not listening, so that a connection to it is refused at once.
    const tcp::socket deaf(context,
                           {boost::asio::ip::address_v4::loopback(), 0});  // keeps others off the port
    auto link = openTcpLink({"127.0.0.1", deaf.local_endpoint().port()}, {});
    EXPECT_EQ(wait(*link, 0).error->type, TransportError::kStartingFailed);
}

TEST_F(TcpLinkTest, AnAddressWhereNobodyAnswersLeavesTimeForTheNext) {
    const tcp::endpoint busy(boost::asio::ip::make_address("127.0.0.2"), address.port);
    tcp::acceptor full(context, busy.protocol());
    full.bind(busy);
    // The shortest queue, filled by 32 connections that nobody accepts. Linux then drops further
    // attempts without an answer, where a closed port would refuse them.
    full.listen(0);
    std::deque<tcp::socket> crowd;
    // Starting the connections is enough: nobody runs the context, so the handlers are not called.
    for (int i = 0; i < 32; ++i) crowd.emplace_back(context).async_connect(busy, [](auto) {});

    const auto link = openTcpLink({"two.example", address.port}, {});
    // Readable means that a connection is waiting, so the link has moved on to 127.0.0.1. Unlike a
    // blocking accept, this gives up after 30 seconds.
    pollfd arrival{acceptor.native_handle(), POLLIN, 0};
    EXPECT_EQ(poll(&arrival, 1, 30'000), 1) << "the system itself waits for minutes";
    // The system completes the connection while it is still in the queue, so no accept is needed.
    EXPECT_TRUE(wait(*link, 0).connected);
}

// A key and a certificate for this name that signs itself, both as PEM.
std::pair<std::string, std::string> makeCertificate(const std::string& name, long secondsLeft) {
    std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    std::unique_ptr<X509, void (*)(X509*)> certificate(X509_new(), X509_free);
    // X.509 counts versions from zero: 2 means version 3.
    X509_set_version(certificate.get(), 2);
    // Starts two hours back so that an expired certificate still has its end after its beginning:
    // -3600 gives one that was valid for an hour, until an hour ago.
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -7200);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), secondsLeft);
    X509_set_pubkey(certificate.get(), key.get());
    X509_NAME* subject = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(subject, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>(name.c_str()),
                               -1, -1, 0);
    X509_set_issuer_name(certificate.get(), subject);
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    auto text = [](auto write) {
        std::unique_ptr<BIO, int (*)(BIO*)> memory(BIO_new(BIO_s_mem()), BIO_free);
        write(memory.get());
        char* bytes = nullptr;
        // The bytes belong to the BIO, so they are copied before it is freed.
        long size = BIO_get_mem_data(memory.get(), &bytes);
        return std::string(bytes, size_t(size));
    };
    return {text([&](BIO* out) {
                PEM_write_bio_PrivateKey(out, key.get(), nullptr, nullptr, 0, nullptr, nullptr);
            }),
            text([&](BIO* out) { PEM_write_bio_X509(out, certificate.get()); })};
}

TEST_F(TcpLinkTest, TrustsOnlyTheNamedServerWithAKnownRoot) {
    struct Case {
        const char* name;
        bool packaged, trusted;
        long secondsLeft = 3600;
    };
    TransportOption option;
    option.UseTLS = true;
    address.host = "localhost";
    // The first case has the right name, a known root and a valid date. Each of the others lacks
    // exactly one of these.
    for (const Case& test : {Case{"localhost", true, true},
                             {"localhost", false, false},
                             {"other", true, false},
                             {"localhost", true, false, -3600}}) {
        const TemporaryPackage package;
        const auto [key, certificate] = makeCertificate(test.name, test.secondsLeft);
        // The stream is a temporary and closes at the end of the statement, so the file is
        // complete before the link opens.
        if (test.packaged) std::ofstream(package.path / "certificates.pem") << certificate;

        auto link = openTcpLink(address, option);
        ssl::context server(ssl::context::tls_server);
        server.use_certificate(boost::asio::buffer(certificate), ssl::context::pem);
        server.use_private_key(boost::asio::buffer(key), ssl::context::pem);
        ssl::stream<tcp::socket> peer(acceptor.accept(), server);
        // Keeps a refused handshake from throwing, as the link's own report decides the test.
        boost::system::error_code refused;
        peer.handshake(ssl::stream_base::server, refused);
        if (test.trusted) boost::asio::write(peer, boost::asio::buffer("hello", 5));
        const Link::News news = wait(*link, 5);
        EXPECT_EQ(news.bytes, test.trusted ? "hello" : "") << test.name;
        const std::string error = news.error ? news.error->message : "";
        EXPECT_EQ(error.find("Invalid certificate") == error.npos, test.trusted) << error;
    }
}

}  // namespace
}  // namespace halvard
