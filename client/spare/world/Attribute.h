#pragma once

// A number that is built up of bonuses, with a total for each depth.

#include <map>
#include <string>
#include <vector>

#include "engine/objects/Action.h"

namespace halvard {

class BaseAttribute;
using ValueChangedHandler = Action<BaseAttribute&>;

class BaseAttribute {
public:
    BaseAttribute(float value, float multiplier, std::string name, int32_t depth = 0)
        : Name(std::move(name)), Depth(depth), _value(value), _multiplier(multiplier) {}
    BaseAttribute(const BaseAttribute&) = delete;
    virtual ~BaseAttribute() = default;

    std::string Name;
    int32_t Depth;
    std::vector<ValueChangedHandler> ValueChanged;  // after each setting, also to the same value

    float Value() const { return _value; }
    float Multiplier() const { return _multiplier; }  // only printed
    void SetValue(float value);
    void SetMultiplier(float multiplier);
    void OnValueChanged();

    virtual bool isCounted() const { return true; }

private:
    float _value, _multiplier;
};

using RawValue = BaseAttribute;
using OrderAttribute = BaseAttribute;

// As a bonus it is listened to, but adds nothing.
struct FinalValue : BaseAttribute {
    using BaseAttribute::BaseAttribute;
    bool isCounted() const override { return false; }
};

class Attribute : public BaseAttribute {
public:
    Attribute(float value, float multiplier, std::string name, int32_t depth);
    ~Attribute() override;

    std::vector<ValueChangedHandler> FinalValueChanged;

    // The bonus loses its multiplier. Of another Attribute only the own value counts.
    void Add(const std::shared_ptr<BaseAttribute>& bonus);
    std::shared_ptr<BaseAttribute> Find(std::string_view name) const;  // among those that count

    float CalculateValue();
    float GetFinalValue(int32_t depth) const;
    float GetTotalFinalValue() const;
    std::string Print() const;

private:
    void ChangeAttribute(BaseAttribute&) { CalculateValue(); }

    std::vector<std::shared_ptr<BaseAttribute>> bonuses_;
    std::map<int32_t, float> _FinalValue;
};

}  // namespace halvard
