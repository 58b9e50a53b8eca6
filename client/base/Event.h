#pragma once

// An event is declared once, with the values that it tells, in a small header of its subject:
//
//     EVENT(MoneyUpdate)
//     EVENT(UpdateTimeEvent, int32_t /*hour*/)
//
// Where a member of the same name hides one, it is events::MoneyUpdate. EventListner.h fires and hears them.

#include <string_view>

namespace halvard {

template <class... Values>
struct Event {
    constexpr explicit Event(std::string_view name) : name(name) {}
    Event(const Event&) = delete;  // it is known by its address

    std::string_view name;
};

}  // namespace halvard

#define EVENT(name, ...)                             \
    inline namespace events {                        \
    inline constexpr Event<__VA_ARGS__> name{#name}; \
    }
