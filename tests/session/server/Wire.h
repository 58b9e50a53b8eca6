#pragma once

// How bytes travel between the server and its clients. A protocol is one pair of small classes here.

#include <cstdint>
#include <memory>
#include <string>

namespace halvard::server {

// The connection to one client; closed when destroyed.
class Wire {
public:
    virtual ~Wire() = default;

    // Appends what has arrived. False once the client has closed the connection.
    virtual bool read(std::string& bytes) = 0;
    // Sends from the beginning of the bytes and returns how many have gone.
    virtual size_t write(std::string_view bytes) = 0;
};

class Listener {
public:
    virtual ~Listener() = default;

    virtual uint16_t port() const = 0;
    virtual void refuse(bool refusing) = 0;
    // The next client, if one is there.
    virtual std::unique_ptr<Wire> accept() = 0;
    // Waits until something arrives, but only for a moment.
    virtual void wait() = 0;
};

// On a free port of the loopback device.
std::unique_ptr<Listener> listenTcp();

}  // namespace halvard::server
