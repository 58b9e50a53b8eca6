#pragma once

#include <string>

#include "client/net/protocol/Message.h"

namespace halvard {

// For logs: indented JSON with every field and what reading it gives, enumerations by name. Credentials are
// left out.
std::string describe(const Message& message);

}  // namespace halvard
