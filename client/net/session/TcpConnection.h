#pragma once

// A connection over TCP, with TLS if asked for, as the I/O thread drives it. What lies on top of TCP derives
// from it.

#include <array>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/asio/steady_timer.hpp>
#include <deque>
#include <functional>
#include <mutex>

#include "client/net/session/IoContext.h"
#include "client/net/session/Link.h"

namespace halvard {

// Outlives its link until the last completion has run; nothing of it then reaches a later connection.
class TcpConnection : public std::enable_shared_from_this<TcpConnection> {
public:
    TcpConnection(HostAddr address, bool secure, bool noDelay)
        : address_(std::move(address)), secure_(secure), noDelay_(noDelay) {}
    virtual ~TcpConnection() = default;

    static std::unique_ptr<Link> open(std::shared_ptr<TcpConnection> connection);

protected:
    using error_code = boost::system::error_code;
    using Done = std::function<void(error_code, size_t)>;

    // Once connected; frames travel from begin() on.
    virtual void greet() { begin(); }
    virtual void receive(boost::asio::mutable_buffer into, Done done);
    virtual void send(boost::asio::const_buffer bytes, Done done);  // all of them
    virtual void takeLeave();                                       // the server closes then
    virtual TransportError whyLost(const error_code& error) const;
    virtual void fail(TransportError error);

    void begin();
    bool reachedTls() const { return tls_.has_value(); }

    const HostAddr address_;
    boost::asio::ip::tcp::socket socket_{ioContext()};

private:
    class TcpLink;

    void resolve();
    void connect(const boost::asio::ip::tcp::resolver::results_type& endpoints);
    void secure();
    void read();
    void onReceived(const error_code& error, size_t size);
    void write();
    void close();

    const bool secure_, noDelay_;
    boost::asio::ip::tcp::resolver resolver_{ioContext()};
    std::optional<boost::asio::ssl::stream<boost::asio::ip::tcp::socket&>> tls_;
    boost::asio::steady_timer patience_{ioContext()}, farewell_{ioContext()};
    bool begun_ = false;
    bool closed_ = false;
    std::array<char, 65536> input_;
    std::string output_;

    std::mutex lock_;  // guards what follows
    Link::News news_;
    std::deque<std::string> unsent_;
    bool writing_ = false;
    bool readingPaused_ = false;
};

}  // namespace halvard
