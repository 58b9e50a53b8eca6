#pragma once

#include <string>

#include "engine/core/Math.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;

// A row with a name and its value, in lists of stats and other facts.
class UICommonNameValueItem : public Component {
public:
    struct Data {
        std::string NameStr, ValueStr;
        uint32_t StateType = 0;  // for the list's owner; not shown
    };

    Ref<Label> NameLabel, ValueLabel;
    FIELDS(UICommonNameValueItem, NameLabel, ValueLabel)

    void SetData(const Data& data) { SetData(data.NameStr, data.ValueStr); }
    void SetData(const std::string& name, const std::string& value);
    void SetName(const std::string& name);
    void SetValue(const std::string& value);
    void SetNameColor(Color color);
    void SetValueColor(Color color);
    void SetDefaultColor();
    void ClearData();                       // no texts, in their first colours
    void SetDragScrollView(bool isActive);  // whether the row hands its drags to the list

    void onWake() override;

private:
    Color NameDefaultColor, ValueDefaultColor;
};

}  // namespace halvard
