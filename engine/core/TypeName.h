#pragma once

// Class names for logs, preference keys and the names of managers.

#include <string>
#include <string_view>
#include <typeinfo>

namespace halvard {

std::string typeName(const std::type_info& type);  // without the project's namespace

// "UIMgr" for UIMgr; nested classes keep their outer class.
template <class T>
constexpr std::string_view typeName() {
    std::string_view text = __PRETTY_FUNCTION__;
    size_t begin = text.find("T = ") + 4;
    text = text.substr(begin, text.find_first_of(";]", begin) - begin);
    constexpr std::string_view space = "halvard::";
    return text.starts_with(space) ? text.substr(space.size()) : text;
}

}  // namespace halvard
