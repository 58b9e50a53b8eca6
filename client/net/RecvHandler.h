#pragma once

// Hands the game server's messages to those who wait for them.

#include <string>
#include <vector>

namespace halvard::RecvHandler {

// The latest requests and answers, in development mode.
std::vector<std::string> CallResNames();

}  // namespace halvard::RecvHandler
