#pragma once

// The web service with the ranking of the small game.

#include <optional>
#include <string>

namespace halvard::practice {

class Server;

bool isRankPath(std::string_view path);
// The JSON of the answer; nothing for a body that it cannot read.
std::optional<std::string> answerRank(Server& server, std::string_view path, std::string_view body);

}  // namespace halvard::practice
