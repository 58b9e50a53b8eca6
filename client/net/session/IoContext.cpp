#include "client/net/session/IoContext.h"

#include <boost/asio/executor_work_guard.hpp>
#include <thread>

namespace halvard {

boost::asio::io_context& ioContext() {
    static boost::asio::io_context* context = [] {
        auto* made = new boost::asio::io_context(1);
        std::thread([made] {
            auto work = boost::asio::make_work_guard(*made);
            made->run();
        }).detach();
        return made;
    }();
    return *context;
}

}  // namespace halvard
