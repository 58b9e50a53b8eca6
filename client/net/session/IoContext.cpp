#include "client/net/session/IoContext.h"

#include <openssl/ssl.h>

#include <boost/asio/executor_work_guard.hpp>
#include <thread>

namespace halvard {
namespace {

struct IoThread {
    IoThread() {
        // Libraries end in the reverse order of their start, and TLS must outlast the thread.
        OPENSSL_init_ssl(0, nullptr);
        thread = std::jthread([this] {
            auto work = boost::asio::make_work_guard(context);
            context.run();
        });
    }
    ~IoThread() { context.stop(); }

    // Never destroyed: that would wait for a name server, and links may end after the thread.
    boost::asio::io_context& context = *new boost::asio::io_context(1);
    std::jthread thread;
};

}  // namespace

boost::asio::io_context& ioContext() {
    static IoThread io;
    return io.context;
}

}  // namespace halvard
