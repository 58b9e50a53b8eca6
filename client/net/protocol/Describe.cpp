#include "client/net/protocol/Describe.h"

#include <cstring>

#include "client/net/protocol/MessageSchema.h"
#include "engine/data/Base64.h"
#include "engine/data/Json.h"

namespace halvard {
namespace {

void write(JsonWriter& out, const Message& message) {

}

}  // namespace

std::string describe(const Message& message) {
    JsonWriter out(true);
    write(out, message);
    return out.take();
}

}  // namespace halvard
