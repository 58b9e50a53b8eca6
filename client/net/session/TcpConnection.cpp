/*
 * Carries frames over a TCP connection, with TLS on top if asked for, as a chain of steps on the
 * I/O thread: resolve, connect, perhaps a TLS handshake, greet, then a read loop and a write loop
 * that go on from their completions. The program holds a TcpLink, which posts steps to that thread
 * and shares news_, unsent_ and two flags with it under lock_. Completions keep the connection
 * alive through shared_from_this(), so it must be owned by a shared_ptr. Dropping the link posts
 * close(), which lets the server finish first.
 */
#include "client/net/session/TcpConnection.h"

#include <netinet/tcp.h>

#include <boost/asio/connect.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/write.hpp>

#include "client/net/session/Frame.h"
#include "engine/platform/Folders.h"

namespace halvard {

namespace asio = boost::asio;
using asio::ip::tcp;

// Frames are joined into one write up to this size; a longer frame still goes, alone. With 20000
// and 10000 bytes waiting both go together, and a third of 5000 waits, as 35000 is too much.
constexpr size_t kSendBufferMax = 32768;

// Where nothing comes through any more, nobody closes the connection. It ends once the other side has
// confirmed nothing for 20 s; while there is nothing to confirm, probes ask for it.
static void noticeDeadLine(tcp::socket& socket) {
    constexpr std::pair<int, int> limits[] = {
        {TCP_USER_TIMEOUT, 20'000}, {TCP_KEEPIDLE, 10}, {TCP_KEEPINTVL, 5}};  // the first in milliseconds
    for (const auto& [name, value] : limits)
        setsockopt(socket.native_handle(), IPPROTO_TCP, name, &value, sizeof value);
    boost::system::error_code ignored;
    socket.set_option(tcp::socket::keep_alive(true), ignored);
}

void TcpConnection::resolve() {
    // An address need not wait behind names that others ask for.
    error_code isName;
    const tcp::endpoint endpoint(asio::ip::make_address(address_.host, isName), address_.port);
    // A literal address becomes a list of one entry, so that connect() serves both ways.
    if (!isName) return connect(tcp::resolver::results_type::create(endpoint, address_.host, ""));

    resolver_.async_resolve(
        address_.host, std::to_string(address_.port),
        [self = shared_from_this()](const error_code& error, const auto& endpoints) {
            // Cancelling does not recall a completion that is already queued, so a result may
            // still come after close(); connecting then would open the socket again.
            if (self->closed_) return;
            if (!error) return self->connect(endpoints);
            self->fail({TransportError::kStartingFailed, "[TCP] Failure in onStart: " + error.message()});
        });
}

// The transport gives up after 5 s: addresses where nobody answers, mostly of IPv6, have to leave time for
// the last.
void TcpConnection::connect(const tcp::resolver::results_type& endpoints) {
    using Clock = std::chrono::steady_clock;
    constexpr Clock::duration forAllButTheLast = std::chrono::seconds(3);
    // Four addresses give the first three 1 s each. A single one divides by 1 instead of 0, and
    // its share is not used.
    const Clock::duration share = forAllButTheLast / std::max<size_t>(endpoints.size() - 1, 1);
    const auto next = [self = shared_from_this(), left = endpoints.size(), share](
                          const error_code&, const tcp::endpoint&) mutable {
        self->patience_.expires_at(--left ? Clock::now() + share : Clock::time_point::max());
        self->patience_.async_wait([self](error_code ignored) {
            // Moving the expiry also completes the wait of the attempt before, hence the look at
            // the clock instead of the error. The socket is cancelled and not closed, because a
            // closed one would end the attempts at the remaining addresses.
            if (Clock::now() >= self->patience_.expiry()) self->socket_.cancel(ignored);
        });
        return true;
    };
    asio::async_connect(socket_, endpoints, next, [self = shared_from_this()](error_code error, const auto&) {
        // A wait that has run out but is not yet handled must not cancel operations on the
        // connected socket.
        self->patience_.expires_at(Clock::time_point::max());
        if (error)
            return self->fail(
                {TransportError::kStartingFailed, "[TCP] Failure in startCb: " + error.message()});
        self->socket_.set_option(tcp::no_delay(self->noDelay_), error);
        noticeDeadLine(self->socket_);
        self->secure_ ? self->secure() : self->greet();
    });
}

void TcpConnection::secure() {
    // The server needs a certificate for its name from a root of the system or of the package.
    asio::ssl::context context(asio::ssl::context::tls_client);
    error_code missing;
    context.set_default_verify_paths(missing);
    context.load_verify_file(packageFolder() + "/certificates.pem", missing);
    // From here on receive() and send() go through TLS. The context may end with this function,
    // since OpenSSL keeps it as long as the stream's handle refers to it.
    tls_.emplace(socket_, context);
    tls_->set_verify_mode(asio::ssl::verify_peer);
    tls_->set_verify_callback(asio::ssl::host_name_verification(address_.host));
    SSL_set_tlsext_host_name(tls_->native_handle(), address_.host.c_str());
    tls_->async_handshake(asio::ssl::stream_base::client, [self = shared_from_this()](error_code error) {
        if (!error) return self->greet();
        std::string reason = error.message();
        if (const long verdict = SSL_get_verify_result(self->tls_->native_handle()); verdict != X509_V_OK)
            reason = std::string("Invalid certificate : ") + X509_verify_cert_error_string(verdict);
        self->fail({TransportError::kStartingFailed, "TCP Failure in authenticateCb: " + reason});
    });
}

void TcpConnection::begin() {
    // Tells close() that frames may have travelled, so that it takes leave instead of closing at
    // once.
    begun_ = true;
    {
        std::lock_guard guard(lock_);
        news_.connected = true;
    }
    read();
}

void TcpConnection::read() {
    receive(asio::buffer(input_), [self = shared_from_this()](const error_code& error, size_t size) {
        self->onReceived(error, size);
    });
}

void TcpConnection::receive(asio::mutable_buffer into, Done done) {
    tls_ ? tls_->async_read_some(into, std::move(done)) : socket_.async_read_some(into, std::move(done));
}

void TcpConnection::onReceived(const error_code& error, size_t size) {
    if (error) {
        fail(whyLost(error));
        error_code ignored;
        socket_.close(ignored);
        farewell_.cancel();
        return;
    }
    if (!closed_) {
        std::lock_guard guard(lock_);
        news_.bytes.append(input_.data(), size);
        // A program that is busy elsewhere makes the server wait, not the memory grow.
        readingPaused_ = news_.bytes.size() > kMaxBody;
        // No read is pending now, so poll() or close() has to start the next one. The size is
        // checked after appending, so the bytes can exceed kMaxBody by up to one input buffer.
        if (readingPaused_) return;
    }
    read();
}

TransportError TcpConnection::whyLost(const error_code& error) const {
    if (error == asio::error::eof || error == asio::ssl::error::stream_truncated)
        return {TransportError::kDisconnected, "TCP can't receive messages. Maybe the socket is closed."};
    return {TransportError::kReceivingFailed, "[TCP] Failure in receiveBytesCb: " + error.message()};
}

void TcpConnection::write() {
    output_.clear();
    {
        std::lock_guard guard(lock_);
        // Decided under the same lock as in send(): a frame pushed later finds writing_ false and
        // posts a new write, so none is left lying.
        writing_ = !unsent_.empty();
        while (!unsent_.empty() &&
               (output_.empty() || output_.size() + unsent_.front().size() <= kSendBufferMax)) {
            output_ += unsent_.front();
            unsent_.pop_front();
        }
    }
    if (output_.empty()) return;
    // A failure shows on the reading side, after what the server still had to say.
    send(asio::buffer(output_), [self = shared_from_this()](const error_code& error, size_t) {
        if (!error) self->write();
    });
}

void TcpConnection::send(asio::const_buffer bytes, Done done) {
    tls_ ? asio::async_write(*tls_, bytes, std::move(done))
         : asio::async_write(socket_, bytes, std::move(done));
}

void TcpConnection::fail(TransportError error) {
    std::lock_guard guard(lock_);
    news_.error = std::move(error);
}

// A socket that closes on unread bytes takes back what it sent last. So the server may close first, and what
// it still says is passed over.
void TcpConnection::close() {
    closed_ = true;
    resolver_.cancel();
    // Before begin() there is no leave to take; closing ends a pending connect or handshake with
    // an error.
    if (!begun_ || !socket_.is_open()) {
        error_code ignored;
        socket_.close(ignored);
        return;
    }
    farewell_.expires_after(std::chrono::seconds(3));
    farewell_.async_wait([self = shared_from_this()](error_code error) { self->socket_.close(error); });
    takeLeave();
    // Without a pending read the server's closing would go unnoticed. With closed_ set the bytes
    // are dropped and reading does not pause again.
    if (readingPaused_) read();
}

void TcpConnection::takeLeave() {
    error_code ignored;
    socket_.shutdown(tcp::socket::shutdown_send, ignored);
}

class TcpConnection::TcpLink : public Link {
public:
    explicit TcpLink(std::shared_ptr<TcpConnection> connection) : connection_(std::move(connection)) {
        post(&TcpConnection::resolve);
    }
    ~TcpLink() override { post(&TcpConnection::close); }

    News poll() override {
        std::lock_guard guard(connection_->lock_);
        if (std::exchange(connection_->readingPaused_, false)) post(&TcpConnection::read);
        return std::exchange(connection_->news_, {});
    }

    void send(std::string frame) override {
        std::lock_guard guard(connection_->lock_);
        connection_->unsent_.push_back(std::move(frame));
        // The flag is set here and not in write(), so that a second frame before write() runs does
        // not start another write over output_.
        if (!std::exchange(connection_->writing_, true)) post(&TcpConnection::write);
    }

    bool sending() const override {
        std::lock_guard guard(connection_->lock_);
        return connection_->writing_;
    }

private:
    void post(void (TcpConnection::*step)()) {
        asio::post(ioContext(), [connection = connection_, step] { (connection.get()->*step)(); });
    }

    const std::shared_ptr<TcpConnection> connection_;
};

std::unique_ptr<Link> TcpConnection::open(std::shared_ptr<TcpConnection> connection) {
    return std::make_unique<TcpLink>(std::move(connection));
}

std::unique_ptr<Link> openTcpLink(const HostAddr& address, const TransportOption& option) {
    return TcpConnection::open(std::make_shared<TcpConnection>(address, option.UseTLS, option.DisableNagle));
}

}  // namespace halvard
