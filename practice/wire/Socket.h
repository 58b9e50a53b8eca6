#pragma once

#include <netinet/in.h>

#include <cstdint>

namespace halvard::server {

// Raises an error for a negative result of a system call.
int check(int result);

// A file descriptor that closes itself.
class Socket {
public:
    explicit Socket(int handle) : handle_(check(handle)) {}
    // Bound to a port of the loopback device; 0 takes a free one.
    Socket(int type, uint16_t port);
    Socket(const Socket&) = delete;
    ~Socket();

    operator int() const { return handle_; }
    uint16_t port() const;

private:
    int handle_;
};

}  // namespace halvard::server
