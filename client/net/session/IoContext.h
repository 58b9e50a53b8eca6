#pragma once

#include <boost/asio/io_context.hpp>

namespace halvard {

// One thread moves the bytes of all connections. It ends with the program.
boost::asio::io_context& ioContext();

}  // namespace halvard
