/*
 * Logs an error when an Arg is asked for as a kind it does not hold, naming both types. Empty
 * values and references without a living object stay silent.
 */
#include "engine/objects/Arg.h"

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"

namespace halvard {

void Arg::reportOtherKind(const std::type_info& asked) const {
    const auto* object = std::get_if<Ref<Object>>(&value_);
    if (empty() || (object && !*object)) return;
    const auto* other = std::get_if<std::any>(&value_);
    const std::type_info& held =
        other ? other->type()
              : std::visit([](auto& value) -> const std::type_info& { return typeid(value); }, value_);
    logError("An argument is asked for as " + typeName(asked) + " but holds " + typeName(held));
}

}  // namespace halvard
