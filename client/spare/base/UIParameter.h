#pragma once

#include "engine/objects/Arg.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

// A value that a template gives one of its objects.
struct UIParameter : Component {
    enum class Parameter { Int32, Float, Object, String };

    Parameter m_eType = Parameter::Int32;
    int32_t intValue = 0, subintValue = 0;
    float floatValue = 0;
    Ref<SceneObject> objectValue;
    std::string stringValue;
    FIELDS(UIParameter, m_eType, intValue, subintValue, floatValue, objectValue, stringValue)

    Arg value() const;  // the one that the type names

    static Ref<UIParameter> Get(const Ref<SceneObject>& go) { return go->getOrAdd<UIParameter>(); }
};
NAMES(UIParameter::Parameter, Int32, Float, Object, String)

}  // namespace halvard
