/*
 * Answers HTTP or HTTPS requests for tests, one request to a connection and one connection after
 * the other. The constructor prepares the state and then starts a thread, which accepts a client,
 * reads its whole request and writes what the handler returns. The destructor sets a flag, ends
 * the blocking accept with a connection of its own and joins the thread. The handler runs on that
 * thread, so data it shares with the test needs its own protection.
 */
#include "tests/support/WebServer.h"

#include <openssl/pem.h>

#include <utility>  // before Boost.Asio, which forgets it

#include <atomic>
#include <boost/asio/buffer.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/write.hpp>
#include <thread>
#include <vector>

namespace halvard {
namespace {

namespace asio = boost::asio;
using asio::ip::tcp;

const asio::ip::address loopback = asio::ip::address_v4::loopback();

// Gives the context a fresh key and returns its certificate.
std::string certify(asio::ssl::context& context) {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    X509_set_version(certificate, X509_VERSION_3);
    // Begins an hour ago, so that it is already valid when first used.
    X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_NAME* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("localhost"), -1,
                               -1, 0);
    X509_set_issuer_name(certificate, name);
    X509_sign(certificate, key, EVP_sha256());
    // The context takes its own references to the certificate and the key, so both can be freed
    // below.
    SSL_CTX_use_certificate(context.native_handle(), certificate);
    SSL_CTX_use_PrivateKey(context.native_handle(), key);

    BIO* out = BIO_new(BIO_s_mem());
    PEM_write_bio_X509(out, certificate);
    const char* text = nullptr;
    const long size = BIO_get_mem_data(out, &text);
    std::string result(text, size_t(size));
    BIO_free(out);
    X509_free(certificate);
    EVP_PKEY_free(key);
    return result;
}

}  // namespace

struct WebServer::State {
    Handler handler;
    asio::io_context io;
    // Listens as soon as it is constructed, so a client that comes before the thread runs waits in
    // the queue.
    tcp::acceptor acceptor{io, tcp::endpoint(loopback, 0)};
    std::unique_ptr<asio::ssl::context> tls;
    std::string certificate;
    // Plain connections with an empty answer. They stay open here as long as the state lives, so
    // the client sees silence and not an end.
    std::vector<tcp::socket> unanswered;
    std::atomic<bool> stopping = false;
    std::thread thread;

    void run() {
        for (;;) {
            tcp::socket socket = acceptor.accept();
            if (stopping) return;
            try {
                if (tls) {
                    asio::ssl::stream<tcp::socket&> stream(socket, *tls);
                    stream.handshake(asio::ssl::stream_base::server);
                    serve(stream);
                    // Waits for the client's own end of TLS and throws if the connection is simply
                    // dropped, which the catch below takes.
                    stream.shutdown();
                } else if (!serve(socket)) {
                    unanswered.push_back(std::move(socket));
                }
            } catch (const boost::system::system_error&) {
                // The client has gone, which is its right.
            }
        }
    }

    template <class Stream>
    bool serve(Stream& stream) {
        std::string request;
        // This can read beyond the empty line, while head counts only up to its end. With a head
        // of 100 bytes, a length of 50 and 120 bytes read, 30 are still to come.
        const size_t head = asio::read_until(stream, asio::dynamic_buffer(request), "\r\n\r\n");
        // Without the header, find gives npos, which is not below head; nor is a match within the
        // body. The name, colon and space are 16 characters.
        if (const size_t at = request.find("Content-Length: "); at < head) {
            const size_t size = head + std::stoul(request.substr(at + 16));
            if (size > request.size())
                asio::read(stream, asio::dynamic_buffer(request),
                           asio::transfer_exactly(size - request.size()));
        }
        const std::string answer = handler(request);
        asio::write(stream, asio::buffer(answer));
        return !answer.empty();
    }
};

WebServer::WebServer(Handler handler, bool secure) : state_(std::make_unique<State>()) {
    state_->handler = std::move(handler);
    if (secure) {
        state_->tls = std::make_unique<asio::ssl::context>(asio::ssl::context::tls_server);
        state_->certificate = certify(*state_->tls);
    }
    // Comes last, as the thread uses the handler and the TLS context without waiting for them.
    state_->thread = std::thread([this] { state_->run(); });
}

WebServer::~WebServer() {
    // Must be set before the connection is made, or the thread could take that for a client and
    // wait for its request.
    state_->stopping = true;
    tcp::socket(state_->io).connect(state_->acceptor.local_endpoint());  // wakes it up
    state_->thread.join();
}

std::string WebServer::address(const std::string& path) const {
    // The name and not the IP address, because the certificate is made out to localhost.
    return (state_->tls ? "https://localhost:" : "http://localhost:") +
           std::to_string(state_->acceptor.local_endpoint().port()) + path;
}

const std::string& WebServer::certificate() const {
    return state_->certificate;
}

std::string webAnswer(const std::string& body, const std::string& status, const std::string& headers) {
    // The server reads one request from a connection, so clients are told not to use it again. The
    // last line break ends the head even without further headers.
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
           "\r\n" + headers + "\r\n" + body;
}

}  // namespace halvard
