#pragma once

// Values that come to screens in another form.

#include "engine/data/Json.h"
#include "engine/text/DateTime.h"

namespace halvard::UILogic {

// A new record for an empty text, and with a line in the log for one that cannot be read.
template <class T>
T LoadJsonData(std::string_view json) {
    return json.empty() ? T() : fromJson<T>(json, json).value_or(T());
}

// The record's float of that name; 0 if it has none.
float GetEquipmentValue(std::string_view name, const HasFields auto& record) {
    float found = 0;
    eachField(record, [&]<class Field>(std::string_view member, const Field& value) {
        if constexpr (std::is_same_v<Field, float>)
            if (fieldName(member) == name) found = value;
    });
    return found;
}

inline DateTime UnixTimestampToDateTime(uint64_t seconds) {
    return DateTime(1970, 1, 1) + TimeSpan::fromSeconds(double(seconds));
}

}  // namespace halvard::UILogic
