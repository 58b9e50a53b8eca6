/*
 * Keeps a total for each depth and works it out afresh whenever the own value or a bonus changes.
 * The setters call OnValueChanged, and among its listeners is ChangeAttribute, both of the
 * attribute itself and of those that it was added to. That leads to CalculateValue, which refills
 * _FinalValue before it tells FinalValueChanged.
 */
#include "client/spare/world/Attribute.h"

#include "client/base/Logger.h"

namespace halvard {

void BaseAttribute::SetValue(float value) {
    _value = value;
    OnValueChanged();
}

void BaseAttribute::SetMultiplier(float multiplier) {
    _multiplier = multiplier;
    OnValueChanged();
}

void BaseAttribute::OnValueChanged() {
    // Runs over a copy, so that a listener may change ValueChanged without upsetting the loop.
    for (const auto& listener : std::vector(ValueChanged)) listener(*this);
}

Attribute::Attribute(float value, float multiplier, std::string name, int32_t depth)
    : BaseAttribute(value, multiplier, std::move(name), depth) {
    ValueChanged.push_back(bind<&Attribute::ChangeAttribute>(this));
    CalculateValue();
}

Attribute::~Attribute() {
    const ValueChangedHandler mine = bind<&Attribute::ChangeAttribute>(this);
    // Bonuses are shared and can outlive this attribute. If its handler stayed in their lists, a
    // later SetValue would call a destroyed object.
    for (const auto& bonus : bonuses_) std::erase(bonus->ValueChanged, mine);
}

void Attribute::Add(const std::shared_ptr<BaseAttribute>& bonus) {
    if (!bonus) return;
    if (bonus->Multiplier() > 0)
        Logger::WarningFormat(">>>>> attribute.Multiplier 값이 0보다 큼!! [{0}] <<<<<", bonus->Name);
    // Comes before the handler is registered, so that a first Add recalculates once, through
    // OnValueChanged below.
    bonus->SetMultiplier(0);
    bonus->ValueChanged.push_back(bind<&Attribute::ChangeAttribute>(this));
    bonuses_.push_back(bonus);
    OnValueChanged();
}

std::shared_ptr<BaseAttribute> Attribute::Find(std::string_view name) const {
    for (const auto& bonus : bonuses_)
        if (bonus->isCounted() && bonus->Name == name) return bonus;
    return nullptr;
}

float Attribute::CalculateValue() {
    // Starting anew drops the old sums. An own value of 10 at depth 0 with bonuses of 5 at depth 0
    // and 3 at depth 1 gives {0: 15, 1: 3}, in total 18.
    _FinalValue = {{Depth, Value()}};
    for (const auto& bonus : bonuses_)
        if (bonus->isCounted()) _FinalValue[bonus->Depth] += bonus->Value();
    for (const auto& listener : std::vector(FinalValueChanged)) listener(*this);
    return GetTotalFinalValue();
}

float Attribute::GetFinalValue(int32_t depth) const {
    const auto found = _FinalValue.find(depth);
    return found == _FinalValue.end() ? 0 : found->second;
}

float Attribute::GetTotalFinalValue() const {
    float sum = 0;
    for (const auto& [depth, total] : _FinalValue) sum += total;
    return sum;
}

std::string Attribute::Print() const {
    std::string text;
    for (const auto& bonus : bonuses_)
        if (bonus->isCounted())
            text += "\n\t\t" + bonus->Name +
                    formatText(".[RAW] Val : {0}, Mul : {1}", bonus->Value(), bonus->Multiplier());
    return text;
}

}  // namespace halvard
