#pragma once

// Serial numbers have 64 bits, but many requests hold only 32. Cut off, one would name another piece, so a
// request fails if these give false.

#include <algorithm>
#include <span>
#include <utility>

#include "client/game/connection/Request.h"

namespace halvard {

inline bool narrowInto(Opt<uint32_t>& field, uint64_t serial) {
    field = uint32_t(serial);
    return std::in_range<uint32_t>(serial);
}

inline bool narrowInto(std::vector<uint32_t>& field, std::span<const uint64_t> serials) {
    for (uint64_t serial : serials) field.push_back(uint32_t(serial));
    return std::ranges::equal(field, serials);
}

// A request whose one field is a serial, or a list of them.
template <class Req, class Field, class Res>
void askAbout(Field Req::*field, const auto& serials, const OnReply<Res>& callback) {
    Req request;
    if (!narrowInto(request.*field, serials)) return callback({});
    MClient::ask(request, callback);
}

}  // namespace halvard
