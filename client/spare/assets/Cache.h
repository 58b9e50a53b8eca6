#pragma once

// A map whose entries are written once: the first value of a key stays, also an empty one.

#include <map>
#include <string>

#include "engine/text/Format.h"

namespace halvard {

template <class TKey, class TValue>
class Cache {
public:
    TValue Get(const TKey& key) const {  // a default value if there is none
        const auto found = cachedDic.find(key);
        return found == cachedDic.end() ? TValue() : found->second;
    }
    void Put(TKey key, TValue value) { cachedDic.emplace(std::move(key), std::move(value)); }
    void Clear() { cachedDic.clear(); }

    std::string GetDebugInfo() const {
        std::string text;
        for (const auto& [key, value] : cachedDic) text += formatText("[ {0} : {1} ]", key, value);
        return text;
    }

private:
    std::map<TKey, TValue> cachedDic;
};

}  // namespace halvard
