/*
 * Counts down a time for each awaited type by the seconds handed to Update, and reports a type
 * once its remainder is 0 or less, so 1 s is over after two updates of 0.5.
 */
#include "client/net/session/ResponseTimeout.h"

#include <vector>

namespace halvard {

bool ResponseTimeout::Add(std::string type, float seconds) {
    return !type.empty() && waiting_.emplace(std::move(type), seconds).second;
}

void ResponseTimeout::Update(float seconds, const std::function<void(const std::string&)>& expired) {
    std::vector<std::string> over;
    for (auto& [type, left] : waiting_)
        if ((left -= seconds) <= 0) over.push_back(type);
    // Erasing comes before the reports, so expired may add or clear types without disturbing a
    // loop over waiting_.
    for (const std::string& type : over) waiting_.erase(type);
    for (const std::string& type : over) expired(type);
}

}  // namespace halvard
