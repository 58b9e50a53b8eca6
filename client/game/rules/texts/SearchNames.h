#pragma once

// Finds things by the names that players know: collections by what they need, goods of the trade market by
// their own.

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace halvard {

enum class eSearchType { PolymorphCollection, PetCollection, ItemCollection, TradeMarket, Max };

class SearchNames {
public:
    using Ids = std::vector<uint32_t>;
    struct Entry {
        std::string name;
        Ids ids;  // of collections, or of goods
    };

    SearchNames() = default;  // knows no name
    explicit SearchNames(eSearchType type);

    // In the order of the tables, each name once. Upper and lower case are the same.
    std::vector<const Entry*> containing(std::string_view text) const;
    const Entry* find(const std::string& name) const;  // that very name
    // Of all names with this text, each once. None for an empty text.
    Ids idsOf(std::string_view text) const;

private:
    void add(uint32_t name, uint32_t id);
    void add(std::string text, uint32_t id);

    std::vector<Entry> entries_;
    std::unordered_map<std::string, size_t> places_;
};

}  // namespace halvard
