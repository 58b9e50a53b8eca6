#pragma once

// The web service at which a client looks through the players' market. The trades themselves are requests to
// the game server (features/Trade.cpp).

#include <optional>
#include <string>

namespace halvard::practice {

class Server;

bool isMarketPath(std::string_view path);
// The JSON of the answer; nothing for a path that it does not know or a body that it cannot read.
std::optional<std::string> answerMarket(Server& server, std::string_view path, std::string_view body);

}  // namespace halvard::practice
