/*
 * Gives the readable name of a type known at run time, or its raw name if the demangler returns
 * null.
 */
#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>

namespace halvard {

std::string typeName(const std::type_info& type) {
    int status = 0;
    char* plain = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string name = plain ? plain : type.name();
    std::free(plain);
    return name.starts_with("halvard::") ? name.substr(9) : name;
}

}  // namespace halvard
