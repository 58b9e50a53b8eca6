#include <array>
#include <boost/asio/ip/udp.hpp>
#include <deque>
#include <future>

#include "client/net/session/Frame.h"
#include "client/net/session/IoContext.h"
#include "client/net/session/Link.h"

namespace halvard {
namespace {

namespace asio = boost::asio;
using asio::ip::udp;
using boost::system::error_code;

// A frame never goes on in the next datagram.
std::string_view wholeFrames(std::string_view datagram) {
    FrameReader reader;
    reader.append(datagram);
    for (Frame frame; reader.next(frame);) continue;
    return reader.fault().empty() ? datagram.substr(0, datagram.size() - reader.rest()) : datagram;
}

// Each frame travels in a datagram of its own, and only the server's count.
class UdpLink : public Link {
public:
    explicit UdpLink(const HostAddr& address) {
        auto resolved = std::make_shared<std::promise<Resolved>>();
        resolved_ = resolved->get_future();
        resolver_.async_resolve(address.host, std::to_string(address.port),
                                [resolved](const error_code& error, const auto& endpoints) {
                                    resolved->set_value({error, endpoints});
                                });
    }

    News poll() override {
        if (!socket_.is_open()) {
            if (resolved_.valid() && resolved_.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
                connect(resolved_.get());
        } else {
            write();
            read();
        }
        return std::exchange(news_, {});
    }

    void send(std::string frame) override {
        unsent_.push_back(std::move(frame));
        write();
    }

    bool sending() const override { return !unsent_.empty(); }

private:
    using Resolved = std::pair<error_code, udp::resolver::results_type>;

    void connect(const Resolved& resolved) {
        auto [error, endpoints] = resolved;
        if (!error) socket_.connect(*endpoints.begin(), error);
        if (!error) socket_.non_blocking(true, error);
        news_.connected = !error;
        if (error) fail(TransportError::kStartingFailed, "connecting", error);
    }

    void read() {
        error_code error;
        while (!news_.error) {
            const size_t size = socket_.receive(asio::buffer(input_), 0, error);
            if (error == asio::error::would_block) return;
            if (isLoss(error)) continue;
            if (error)
                fail(TransportError::kReceivingFailed, "receiving", error);
            else if (size == 0)
                news_.error = {TransportError::kDisconnected,
                               "UDP can't receive messages. Maybe the socket is closed."};
            else
                news_.bytes += wholeFrames({input_.data(), size});
        }
    }

    void write() {
        error_code error;
        for (; !unsent_.empty(); unsent_.pop_front()) {
            socket_.send(asio::buffer(unsent_.front()), 0, error);
            if (error == asio::error::would_block) return;
            if (error && !isLoss(error)) fail(TransportError::kSendingFailed, "sending", error);
        }
    }

    // Nobody listens there yet, which anybody can claim.
    static bool isLoss(const error_code& error) { return error == asio::error::connection_refused; }

    void fail(TransportError::Type type, const std::string& what, const error_code& error) {
        news_.error = TransportError{type, what + " failed: " + error.message()};
    }

    udp::resolver resolver_{ioContext()};
    std::future<Resolved> resolved_;
    udp::socket socket_{ioContext()};
    std::array<char, 65536> input_;
    std::deque<std::string> unsent_;
    News news_;
};

}  // namespace

std::unique_ptr<Link> openUdpLink(const HostAddr& address, const TransportOption&) {
    return std::make_unique<UdpLink>(address);
}

}  // namespace halvard
