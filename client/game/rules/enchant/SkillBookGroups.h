#pragma once

// Skill books of one grade, laid into groups that are mixed together. The books fill the groups from the
// first.

#include <cstddef>
#include <cstdint>
#include <map>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/game/rules/items/Price.h"

namespace halvard {

struct SendSkillBookData;

class SkillBookGroups {
public:
    static constexpr size_t SkillBookCount = 4, SkillBookTab = 10;  // slots of a group, and groups

    int32_t grade = -1;            // of all that is placed, or what the bag lists; -1: any
    std::vector<uint32_t> placed;  // ids, each copy

    size_t groupSize() const;  // 0 without a grade that can be mixed
    size_t fullGroups() const;
    Price price() const;  // of the full groups
    std::map<uint32_t, uint64_t> counts() const;

    void clear() { *this = {}; }
    bool add(uint32_t book);  // false if it cannot be placed
    void remove(size_t place);
    // As many as fill whole groups, of this grade or of the lowest that can be mixed. False if there are
    // none.
    bool fill(bool onlyBound);

    std::vector<SendSkillBookData> mixes() const;

private:
    std::vector<uint32_t> booksToAdd(int32_t ofGrade, bool onlyBound) const;  // each copy that is left
};

}  // namespace halvard
