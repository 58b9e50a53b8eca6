#pragma once

// Hours in which something is cheaper or brings more, as the table has them.

#include <cstdint>
#include <vector>

namespace halvard::practice {

class Server;

void startBonusHours(Server& server);  // all of them, for five minutes
std::vector<uint32_t> runningBonusHours(Server& server);

}  // namespace halvard::practice
