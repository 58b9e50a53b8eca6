// Decodes bytes as any of the message classes; what decodes must encode, and come out the same from then on.

#include <cstdint>
#include <cstdlib>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/Describe.h"
#include "client/net/protocol/MessageSchema.h"
#include "client/net/protocol/MessageTable.h"

using namespace halvard;

static void require(bool condition) {
    if (!condition) std::abort();
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size < 2) return 0;
    const auto classes = MessageTable::classes();
    const MessageSchema& type = *classes[(data[0] << 8 | data[1]) % classes.size()];
    const std::string_view bytes(reinterpret_cast<const char*>(data) + 2, size - 2);

    const auto message = type.create();
    const CodecError error = decode(*message, bytes);
    describe(*message);
    Rec<Message> body;
    (void)decodeField(1, &type, bytes, body);
    if (error) return 0;

    std::string first, second;
    if (const CodecError refusal = encode(*message, first)) {
        // Only a port's enumerations have no presence and no value for 0.
        require(refusal->starts_with("OrvRedirectMessage::ServerPort."));
        return 0;
    }
    const auto copy = type.create();
    require(!decode(*copy, first));
    require(!encode(*copy, second) && first == second);
    return 0;
}
