#pragma once

// The types of message that somebody waits for, and how long still.

#include <functional>
#include <map>
#include <string>

namespace halvard {

class ResponseTimeout {
public:
    // False if this type is waited for already, which changes nothing, or empty.
    bool Add(std::string type, float seconds);
    bool Remove(const std::string& type) { return waiting_.erase(type) > 0; }
    void Clear() { waiting_.clear(); }

    // Reports each type whose time is over once; it may be added again from there.
    void Update(float seconds, const std::function<void(const std::string&)>& expired);

private:
    std::map<std::string, float> waiting_;
};

}  // namespace halvard
