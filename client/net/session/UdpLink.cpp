#include <array>
#include <atomic>
#include <boost/asio/ip/udp.hpp>
#include <boost/asio/post.hpp>
#include <mutex>

#include "client/net/session/Frame.h"
#include "client/net/session/IoContext.h"
#include "client/net/session/Link.h"

namespace halvard {
namespace {

namespace asio = boost::asio;
using asio::ip::udp;
using boost::system::error_code;

// A frame never goes on in the next datagram. A broken one is passed on for the transport to refuse.
std::string_view wholeFrames(std::string_view datagram) {
    FrameReader reader;
    reader.append(datagram);
    for (Frame frame; reader.next(frame);) continue;
    return reader.fault().empty() ? datagram.substr(0, datagram.size() - reader.rest()) : datagram;
}

// The I/O thread's side of a link. It receives also during a long frame, when the system would drop
// datagrams. The socket is not connected, so it outlasts a change of the device's own address.
class UdpSocket : public std::enable_shared_from_this<UdpSocket> {
public:
    void open(const HostAddr& address) {
        resolver_.async_resolve(address.host, std::to_string(address.port),
                                [self = shared_from_this()](const error_code& error, const auto& endpoints) {
                                    if (self->closed_) return;
                                    error ? self->fail(TransportError::kStartingFailed, "onStart", error)
                                          : self->begin(*endpoints.begin());
                                });
    }

    void send(std::string frame) {
        const auto bytes = std::make_shared<std::string>(std::move(frame));
        socket_.async_send_to(asio::buffer(*bytes), server_,
                              [self = shared_from_this(), bytes](const error_code& error, size_t) {
                                  if (error) self->fail(TransportError::kSendingFailed, "sendBytesCb", error);
                                  --self->unsent;
                              });
    }

    void close() {
        closed_ = true;
        resolver_.cancel();
        error_code ignored;
        socket_.close(ignored);
    }

    Link::News takeNews() {
        std::lock_guard guard(lock_);
        return std::exchange(news_, {});
    }

    std::atomic<size_t> unsent = 0;  // frames

private:
    void begin(const udp::endpoint& server) {
        server_ = server;
        error_code error;
        socket_.open(server.protocol(), error);
        if (!error) socket_.bind({server.protocol(), 0}, error);
        if (error) return fail(TransportError::kStartingFailed, "onStart", error);
        receive();
        std::lock_guard guard(lock_);
        news_.connected = true;
    }

    void receive() {
        socket_.async_receive_from(asio::buffer(input_), sender_,
                                   [self = shared_from_this()](const error_code& error, size_t size) {
                                       self->onReceived(error, size);
                                   });
    }

    void onReceived(const error_code& error, size_t size) {
        if (error) return fail(TransportError::kReceivingFailed, "receiveBytesCb", error);
        if (sender_ != server_) return receive();
        if (size == 0)
            return fail(
                {TransportError::kDisconnected, "UDP can't receive messages. Maybe the socket is closed."});
        const std::string_view frames = wholeFrames({input_.data(), size});
        {
            // A program that is busy elsewhere for too long loses datagrams; its memory does not grow.
            std::lock_guard guard(lock_);
            if (news_.bytes.size() < kMaxBody) news_.bytes += frames;
        }
        receive();
    }

    void fail(TransportError::Type type, const std::string& step, const error_code& error) {
        fail({type, "[UDP] Failure in " + step + ": " + error.message()});
    }
    void fail(TransportError error) {
        std::lock_guard guard(lock_);
        news_.error = std::move(error);
    }

    udp::resolver resolver_{ioContext()};
    udp::socket socket_{ioContext()};
    udp::endpoint server_, sender_;
    bool closed_ = false;
    std::array<char, 65536> input_;

    std::mutex lock_;
    Link::News news_;  // guarded by lock_
};

// Each frame travels in a datagram of its own, and only the server's datagrams count.
class UdpLink : public Link {
public:
    explicit UdpLink(const HostAddr& address) {
        asio::post(ioContext(), [socket = socket_, address] { socket->open(address); });
    }
    ~UdpLink() override {
        asio::post(ioContext(), [socket = socket_] { socket->close(); });
    }

    News poll() override { return socket_->takeNews(); }

    void send(std::string frame) override {
        ++socket_->unsent;
        asio::post(ioContext(), [socket = socket_, frame = std::move(frame)]() mutable {
            socket->send(std::move(frame));
        });
    }

    bool sending() const override { return socket_->unsent > 0; }

private:
    const std::shared_ptr<UdpSocket> socket_ = std::make_shared<UdpSocket>();
};

}  // namespace

std::unique_ptr<Link> openUdpLink(const HostAddr& address, const TransportOption&) {
    return std::make_unique<UdpLink>(address);
}

}  // namespace halvard
