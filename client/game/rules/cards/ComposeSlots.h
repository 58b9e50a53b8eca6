#pragma once

// Spare cards of one grade that are laid in to be composed, and how they fill the groups. Each full group
// gives one new card.

#include <map>
#include <set>

#include "client/game/rules/cards/CardLists.h"

namespace halvard {

class ComposeSlots {
public:
    static constexpr uint32_t GroupCount = 12, MixCount = 4;  // groups that show, and slots of each

    struct Part {
        uint32_t Tid = 0, Cnt = 0;
    };
    struct Group {
        std::vector<Part> parts;  // at most MixCount
        bool isComplete = false;  // its copies are what one or more compositions take
    };

    explicit ComposeSlots(const CardKind& kind) : kind_(kind) {}

    // Cards with spare copies, of a grade or of all; `Cnt` is what is not laid in yet.
    std::vector<CardData> offered(uint32_t grade) const;

    void add(uint32_t tid, uint32_t grade);  // one copy; the grade must fit
    void remove(uint32_t tid);               // one copy
    void clear();
    // All spare copies that are offered of the grade that is laid in, or else of the lowest that can be
    // composed, as many as fill whole groups. False, and no change, if there are too few.
    bool fill(const std::vector<CardData>& offered);

    const std::vector<Part>& parts() const { return parts_; }
    uint32_t grade() const { return grade_; }  // 0: nothing is laid in
    uint32_t total() const;
    uint32_t needed() const { return neededOf(grade_); }  // for one composition
    uint32_t neededOf(uint32_t grade) const;
    // The first ones: what lies in the others is composed unseen.
    std::vector<Group> groups() const;

private:
    std::vector<Part> arranged() const;

    const CardKind& kind_;
    std::vector<Part> parts_;  // one for each card
    uint32_t grade_ = 0;
};

// Tells what a composition has brought: it remembers what the character would have without.
class ComposeGains {
public:
    ComposeGains(const CardKind& kind, const std::vector<ComposeSlots::Part>& spent);

    std::vector<HeldCard> now() const;  // each card once, with the number gained

private:
    const CardKind& kind_;
    std::map<uint32_t, uint32_t> held_;
    std::set<uint32_t> pending_;
};

}  // namespace halvard
