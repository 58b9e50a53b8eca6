#include "engine/core/Arg.h"

#include <boost/core/demangle.hpp>

#include "engine/core/Log.h"

namespace halvard {

void Arg::reportOtherKind(const std::type_info& asked) const {
    const auto* object = std::get_if<Ref<Object>>(&value_);
    if (empty() || (object && !*object)) return;
    const auto* other = std::get_if<std::any>(&value_);
    const char* held =
        other ? other->type().name() : std::visit([](auto& value) { return typeid(value).name(); }, value_);
    logError("An argument is asked for as " + boost::core::demangle(asked.name()) + " but holds " +
             boost::core::demangle(held));
}

}  // namespace halvard
