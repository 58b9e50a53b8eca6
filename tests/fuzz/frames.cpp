// Whatever bytes arrive, and however they are cut, the frame reader takes the same frames from them.

#include <cstdlib>

#include "client/net/session/Frame.h"

using namespace halvard;

namespace {

std::string readAll(std::string_view bytes, size_t step) {
    FrameReader reader;
    std::string frames;
    for (; !bytes.empty(); bytes.remove_prefix(std::min(step, bytes.size()))) {
        reader.append(bytes.substr(0, step));
        for (Frame frame; reader.next(frame);) {
            frames.append(frame.header.encryption).append(std::to_string(frame.header.uncompressed));
            frames.append(frame.body.data(), frame.body.size());
        }
    }
    return frames.append(reader.fault());
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    std::string_view bytes(reinterpret_cast<const char*>(data), size);
    if (size > 0 && readAll(bytes, size) != readAll(bytes, 1 + data[0] % 64)) abort();
    return 0;
}
