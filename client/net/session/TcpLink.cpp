/*
 * Gives the program a link that sends and receives bytes over TCP or TLS without waiting for the
 * network. TcpLink posts steps to a single background thread, where Connection resolves the name,
 * connects, secures the stream if asked to and then reads and writes in loops of completions.
 * Received bytes, errors and frames to send cross between the threads in the public fields of
 * Connection, under its lock. The two flags there keep at most one read and one write under way.
 */
#include <array>
#include <boost/asio/connect.hpp>
#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>
#include <mutex>
#include <thread>

#include "client/net/session/Frame.h"
#include "client/net/session/Link.h"
#include "engine/platform/Folders.h"

namespace halvard {
namespace {

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

// One thread moves the bytes of all connections. It lives until the program ends.
asio::io_context& ioContext() {
    // The first call starts the thread, once even if several threads call together. The context is
    // not deleted, as the detached thread may still run in it while the program ends.
    static asio::io_context* context = [] {
        auto* made = new asio::io_context(1);
        std::thread([made] {
            // Without it run() would return as soon as nothing is pending, and steps posted later
            // would not run.
            auto work = asio::make_work_guard(*made);
            made->run();
        }).detach();
        return made;
    }();
    return *context;
}

// Outlives its TcpLink until the last completion has run; nothing of it then reaches a later connection.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    explicit Connection(const TransportOption& option) : option_(option) {}

    // On the I/O thread.
    void open(const HostAddr& address);
    void close();
    void read();
    void write();

    std::mutex lock;
    // Guarded by lock.
    Link::News news;
    std::string unsent;
    // True from the first frame sent until write() finds nothing left; after a failed write it
    // stays true, and no further write starts.
    bool writing = false;
    // True while no read is pending because the program has not fetched its bytes.
    bool readingPaused = false;

private:
    void connect(const tcp::resolver::results_type& endpoints, const std::string& host);
    void secure(const std::string& host);
    void greet();
    void onReceived(error_code error, size_t size);
    void fail(TransportError::Type type, std::string what, const error_code& error);

    // The TLS stream and the bare socket are different types, so operations come as generic
    // lambdas, compiled for both.
    template <class Operation>
    void onStream(Operation operation) {
        tls_ ? operation(*tls_) : operation(socket_);
    }

    const TransportOption option_;
    tcp::resolver resolver_{ioContext()};
    tcp::socket socket_{ioContext()};
    // Refers to socket_ and is declared after it, so that it is destroyed first.
    std::optional<asio::ssl::stream<tcp::socket&>> tls_;
    asio::steady_timer farewell_{ioContext()};
    bool closed_ = false;
    std::array<char, 65536> input_;
    std::string output_;
};

void Connection::open(const HostAddr& address) {
    resolver_.async_resolve(
        address.host, std::to_string(address.port),
        [self = shared_from_this(), host = address.host](error_code error, auto endpoints) {
            // A result that was already queued when close() cancelled must not lead to a
            // connection.
            if (self->closed_) return;
            if (error) return self->fail(TransportError::kStartingFailed, "resolving", error);
            self->connect(endpoints, host);
        });
}

void Connection::connect(const tcp::resolver::results_type& endpoints, const std::string& host) {
    asio::async_connect(socket_, endpoints, [self = shared_from_this(), host](error_code error, auto) {
        if (error) return self->fail(TransportError::kStartingFailed, "connecting", error);
        self->socket_.set_option(tcp::no_delay(self->option_.DisableNagle), error);
        self->option_.UseTLS ? self->secure(host) : self->greet();
    });
}

void Connection::secure(const std::string& host) {
    // The server needs a certificate for its name from a root of the system or of the package.
    asio::ssl::context context(asio::ssl::context::tls_client);
    // Either source of roots may be missing; without a fitting root the handshake fails.
    error_code missing;
    context.set_default_verify_paths(missing);
    context.load_verify_file(packageFolder() + "/certificates.pem", missing);
    tls_.emplace(socket_, context);
    tls_->set_verify_mode(asio::ssl::verify_peer);
    // verify_peer alone would accept a valid certificate of another host.
    tls_->set_verify_callback(asio::ssl::host_name_verification(host));
    SSL_set_tlsext_host_name(tls_->native_handle(), host.c_str());
    tls_->async_handshake(asio::ssl::stream_base::client, [self = shared_from_this()](error_code error) {
        if (error) return self->fail(TransportError::kStartingFailed, "securing", error);
        self->greet();
    });
}

void Connection::greet() {
    {
        std::lock_guard guard(lock);
        news.connected = true;
    }
    read();
}

void Connection::read() {
    onStream([this](auto& stream) {
        stream.async_read_some(
            asio::buffer(input_),
            [self = shared_from_this()](error_code error, size_t size) { self->onReceived(error, size); });
    });
}

void Connection::onReceived(error_code error, size_t size) {
    if (error) {
        // An orderly end by the server counts as a disconnect, anything else, such as a reset, as
        // a failure to receive.
        fail(error == asio::error::eof ? TransportError::kDisconnected : TransportError::kReceivingFailed,
             "receiving", error);
        socket_.close(error);
        farewell_.cancel();
        return;
    }
    if (!closed_) {
        std::lock_guard guard(lock);
        news.bytes.append(input_.data(), size);
        // A program that is busy elsewhere makes the server wait, not the memory grow.
        readingPaused = news.bytes.size() > kMaxBody;
        // The next read is left to poll() or close().
        if (readingPaused) return;
    }
    read();
}

void Connection::write() {
    {
        std::lock_guard guard(lock);
        output_.clear();
        // What has gathered since the last write goes out at once. output_ must then stay
        // unchanged until the write completes, since Asio does not copy it.
        output_.swap(unsent);
        writing = !output_.empty();
        if (!writing) return;
    }
    onStream([this](auto& stream) {
        // A failure shows on the reading side, after what the server still had to say.
        asio::async_write(stream, asio::buffer(output_),
                          [self = shared_from_this()](error_code error, size_t) {
                              if (!error) self->write();
                          });
    });
}

void Connection::fail(TransportError::Type type, std::string what, const error_code& error) {
    std::lock_guard guard(lock);
    news.error = TransportError{type, std::move(what) + " failed: " + error.message()};
}

// A socket that closes on unread bytes takes back what it sent last. So the server may close first, and what
// it still says is passed over.
void Connection::close() {
    error_code error;
    closed_ = true;
    resolver_.cancel();
    socket_.shutdown(tcp::socket::shutdown_send, error);
    if (error) {  // not connected, or no longer
        socket_.close(error);
        return;
    }
    // A server that does not close in this time is cut off.
    farewell_.expires_after(std::chrono::seconds(3));
    farewell_.async_wait([self = shared_from_this()](error_code error) { self->socket_.close(error); });
    // A paused connection would miss the server's closing; closed_ makes onReceived() drop the
    // bytes from now on.
    if (readingPaused) read();
}

class TcpLink : public Link {
public:
    TcpLink(const HostAddr& address, const TransportOption& option)
        : connection_(std::make_shared<Connection>(option)) {
        // The lambda copies the address, because the reference may have ended before the step
        // runs.
        asio::post(ioContext(), [connection = connection_, address] { connection->open(address); });
    }

    ~TcpLink() override {
        asio::post(ioContext(), [connection = connection_] { connection->close(); });
    }

    News poll() override {
        std::lock_guard guard(connection_->lock);
        // Clearing the flag together with posting starts one read per pause, not one per poll.
        if (std::exchange(connection_->readingPaused, false))
            asio::post(ioContext(), [connection = connection_] { connection->read(); });
        return std::exchange(connection_->news, {});
    }

    void send(std::string frame) override {
        std::lock_guard guard(connection_->lock);
        connection_->unsent += frame;
        // A write already under way picks up the frame when it completes.
        if (std::exchange(connection_->writing, true)) return;
        asio::post(ioContext(), [connection = connection_] { connection->write(); });
    }

    bool sending() const override {
        std::lock_guard guard(connection_->lock);
        return connection_->writing;
    }

private:
    std::shared_ptr<Connection> connection_;
};

}  // namespace

std::unique_ptr<Link> openTcpLink(const HostAddr& address, const TransportOption& option) {
    return std::make_unique<TcpLink>(address, option);
}

}  // namespace halvard
