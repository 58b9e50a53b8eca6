#include "client/net/RecvHandler.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

std::vector<std::string> RecvHandler::CallResNames() {
    NOT_BUILT("RecvHandler.CallResNames");
    return {};
}

}  // namespace halvard
