/*
 * Carries the session's bytes in binary websocket messages over a TCP or TLS connection. The base
 * class calls the virtual receive and send, these go to web_, and web_ reaches the network through
 * Wire, which calls the base class's own versions. Nothing but the handshake passes through web_
 * until greet has succeeded.
 */
#include <boost/asio/post.hpp>
#include <boost/beast/core/bind_handler.hpp>
#include <boost/beast/websocket/stream.hpp>

#include "client/net/session/TcpConnection.h"
#include "client/net/session/WebAddress.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

namespace asio = boost::asio;
namespace websocket = boost::beast::websocket;

// A server's code is cast to this type and may have no name here, as 4000; the fixed int32_t keeps
// its value intact.
enum class CloseCode : int32_t {
    Normal = 1000,
    Away = 1001,
    ProtocolError = 1002,
    UnsupportedData = 1003,
    Undefined = 1004,
    NoStatus = 1005,
    Abnormal = 1006,
    InvalidData = 1007,
    PolicyViolation = 1008,
    TooBig = 1009,
    MandatoryExtension = 1010,
    ServerError = 1011,
    TlsHandshakeFailure = 1015
};
NAMES(CloseCode, Normal, Away, ProtocolError, UnsupportedData, Undefined, NoStatus, Abnormal, InvalidData,
      PolicyViolation, TooBig, MandatoryExtension, ServerError, TlsHandshakeFailure)

TransportError closed(TransportError::Type type, CloseCode code, std::string_view reason) {
    return {type, formatText("[Websocket] Failure: {0}({1}) : {2}", code, int32_t(code), reason)};
}

class WebsocketConnection : public TcpConnection {
public:
    using TcpConnection::TcpConnection;

private:
    // What Beast takes for its socket. One kind for TCP and TLS, and plain callbacks, halve the time to
    // compile it.
    struct Wire {
        using executor_type = asio::ip::tcp::socket::executor_type;
        executor_type get_executor() { return connection.socket_.get_executor(); }

        template <class Buffers, class Handler>
        void async_read_some(const Buffers& buffers, Handler handler) {
            // Qualified because receive is virtual: the override would lead back into web_ and
            // never reach the socket. Filling only the first buffer is enough, as a read_some may
            // return less than was asked.
            connection.TcpConnection::receive(*asio::buffer_sequence_begin(buffers),
                                              share(std::move(handler)));
        }
        template <class Buffers, class Handler>
        void async_write_some(const Buffers& buffers, Handler handler) {
            // In one piece, or a message's header would be a packet of its own.
            leaving.resize(asio::buffer_size(buffers));
            // The copy is a member because it must last until the handler runs. Beast has one
            // write under way at a time, so the next resize does not disturb it.
            asio::buffer_copy(asio::buffer(leaving), buffers);
            connection.TcpConnection::send(asio::buffer(leaving), share(std::move(handler)));
        }
        template <class Handler>
        static Done share(Handler handler) {
            // Beast's handlers may be movable only; behind a shared pointer the callback can be
            // copied.
            return [shared = std::make_shared<Handler>(std::move(handler))](
                       const error_code& error, size_t size) { (*shared)(error, size); };
        }

        template <class Handler>
        void tearDown(Handler handler) {
            // The override would start the websocket close again. The handler is posted because it
            // must not run inside the call that began the teardown.
            connection.TcpConnection::takeLeave();
            asio::post(get_executor(), boost::beast::bind_front_handler(std::move(handler), error_code()));
        }
        void close() {
            error_code ignored;
            connection.socket_.close(ignored);
        }
        template <class Handler>
        friend void async_teardown(boost::beast::role_type, Wire& wire, Handler handler) {
            wire.tearDown(std::move(handler));
        }
        friend void beast_close_socket(Wire& wire) { wire.close(); }

        WebsocketConnection& connection;
        std::string leaving = {};
    };

    std::shared_ptr<WebsocketConnection> self() {
        return std::static_pointer_cast<WebsocketConnection>(shared_from_this());
    }

    void greet() override {
        web_.binary(true);
        // Each send leaves as one websocket frame. Below, zero means no limit on a message's size.
        web_.auto_fragment(false);
        web_.read_message_max(0);
        web_.async_handshake(hostAndPort(address_), "/", [self = self()](const error_code& error) {
            if (!error) return self->begin();
            // Straight to the base class: the override would wrap this kStartingFailed in a close
            // code a second time.
            self->TcpConnection::fail(
                closed(TransportError::kStartingFailed, CloseCode::Abnormal, error.message()));
        });
    }

    void receive(asio::mutable_buffer into, Done done) override {
        web_.async_read_some(into, [this, done = std::move(done)](const error_code& error, size_t size) {
            // A message may end with a read of zero bytes. If 10 bytes came before, inMessage_ is
            // true and the empty read merely ends the message. If none came, the message itself is
            // empty and becomes no_data, which whyLost reports as a disconnection.
            const bool empty = !error && size == 0 && !inMessage_ && web_.is_message_done();
            inMessage_ = (inMessage_ || size > 0) && !web_.is_message_done();
            done(empty ? asio::error::no_data : error, size);
        });
    }
    void send(asio::const_buffer bytes, Done done) override { web_.async_write(bytes, std::move(done)); }
    void takeLeave() override {
        web_.async_close(websocket::close_code::normal, [self = self()](const error_code&) {});
    }

    // What goes wrong before the greeting has a close code too.
    void fail(TransportError error) override {
        const CloseCode code = reachedTls() ? CloseCode::TlsHandshakeFailure : CloseCode::Abnormal;
        if (error.type == TransportError::kStartingFailed) error = closed(error.type, code, error.message);
        TcpConnection::fail(std::move(error));
    }

    TransportError whyLost(const error_code& error) const override {
        if (error == asio::error::no_data)
            return {TransportError::kDisconnected,
                    "[Websocket] Can't receive messages. Maybe the socket is closed."};
        // Tested before the category below, to which closed belongs as well. A normal close, or
        // one without a code, gives an empty error; 1001 gives a disconnection with Away and the
        // server's reason.
        if (error == websocket::error::closed) {
            const websocket::close_reason& reason = web_.reason();
            if (reason.code == websocket::close_code::normal || reason.code == websocket::close_code::none)
                return {};
            return closed(TransportError::kDisconnected, CloseCode(reason.code),
                          {reason.reason.data(), reason.reason.size()});
        }
        if (error.category() == make_error_code(websocket::error::closed).category())
            return {TransportError::kWebsocketError, "[Websocket] Error: " + error.message()};
        return closed(TransportError::kDisconnected, CloseCode::Abnormal, error.message());
    }

    // Wire only stores the reference here, as the connection is still being built. The false
    // leaves out message compression.
    websocket::stream<Wire, false> web_{Wire{*this}};
    bool inMessage_ = false;  // some of its bytes have come
};

}  // namespace

std::unique_ptr<Link> openWebsocketLink(const HostAddr& address, const TransportOption& option) {
    return TcpConnection::open(std::make_shared<WebsocketConnection>(address, option.WSS, true));
}

}  // namespace halvard
