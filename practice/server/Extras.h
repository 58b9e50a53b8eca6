#pragma once

// Room for what a feature keeps of the world, an account or a character, without a line in any central file.

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "client/net/protocol/Message.h"
#include "engine/core/TypeName.h"
#include "engine/data/Json.h"

namespace halvard::practice {

// A record of the protocol as a text for the saved world, and back.
std::string toSaved(const Message& record);
void fromSaved(const std::string& text, Message& record);

class Extras {
public:
    using Texts = std::map<std::string, std::string>;

    // The one T, made on first use. It outlasts a restart if it has FIELDS, is a class of the protocol, or
    // has save and restore as the server has.
    template <class T>
    T& extra() {
        const std::string name = typeName(typeid(T));
        Kept& kept = kept_[name];
        if (!kept.value) {
            const auto value = std::make_shared<T>();
            kept.value = value;
            const auto saved = saved_.find(name);
            if constexpr (std::derived_from<T, Message>) {
                if (saved != saved_.end()) fromSaved(saved->second, *value);
                kept.save = [value] { return toSaved(*value); };
            } else if constexpr (requires(const std::string& text) { value->restore(text); }) {
                if (saved != saved_.end()) value->restore(saved->second);
                kept.save = [value] { return value->save(); };
            } else if constexpr (HasFields<T>) {
                if (saved != saved_.end()) *value = fromJson<T>(saved->second, name).value_or(T());
                kept.save = [value] { return toJson(*value); };
            }
        }
        return *static_cast<T*>(kept.value.get());
    }

    Texts saveExtras() const;
    void restoreExtras(Texts saved) { saved_ = std::move(saved); }

private:
    struct Kept {
        std::shared_ptr<void> value;
        std::function<std::string()> save;
    };
    std::map<std::string, Kept> kept_;
    Texts saved_;
};

}  // namespace halvard::practice
