#pragma once

// The web service at which a client signs in and learns where the game server is.

#include <optional>
#include <string>

namespace halvard::practice {

class Server;

bool isLoginPath(std::string_view path);
// The JSON of the answer; nothing for a path that it does not know or a body that it cannot read.
std::optional<std::string> answerLogin(Server& server, std::string_view path, std::string_view body);

}  // namespace halvard::practice
