/*
 * Picks the one stored field that m_eType names and wraps it as an Arg.
 */
#include "client/spare/base/UIParameter.h"

namespace halvard {

COMPONENT(UIParameter)

Arg UIParameter::value() const {
    switch (m_eType) {
        case Parameter::Int32:
            return intValue;
        case Parameter::Float:
            return floatValue;
        case Parameter::Object:
            return objectValue;
        case Parameter::String:
            return stringValue;
    }
    // Reached only if m_eType holds a number outside the enumeration; the result is then a default
    // Arg.
    return {};
}

}  // namespace halvard
