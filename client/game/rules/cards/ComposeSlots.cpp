/*
 * Keeps the cards that are laid in as one part for each card, together with their grade, and
 * spreads them over groups for display. Adding, removing and filling change the parts; arranging
 * works on a copy, so asking for groups leaves them as they are. ComposeGains stands apart: it is
 * created before the held and pending cards change, and asked afterwards what is new.
 */
#include "client/game/rules/cards/ComposeSlots.h"

#include <algorithm>
#include <numeric>

namespace halvard {
namespace {

using Part = ComposeSlots::Part;

uint32_t sumOf(auto first, auto last) {
    return std::accumulate(first, last, 0u, [](uint32_t sum, const auto& part) { return sum + part.Cnt; });
}

}  // namespace

std::vector<CardData> ComposeSlots::offered(uint32_t grade) const {
    auto cards = GetComposeCardDatas(kind_, {.grade = grade, .isHeld = true});
    std::erase_if(cards, [](const CardData& card) { return card.Cnt == 0; });
    // Comes after the cards without spares are dropped, so a card whose spares are all laid in
    // stays in the list with a Cnt of 0.
    for (const Part& part : parts_)
        if (const auto card = std::ranges::find(cards, part.Tid, &CardData::Tid); card != cards.end())
            card->Cnt -= std::min(card->Cnt, part.Cnt);
    return cards;
}

void ComposeSlots::add(uint32_t tid, uint32_t grade) {
    grade_ = grade;
    const auto part = std::ranges::find(parts_, tid, &Part::Tid);
    if (part == parts_.end())
        parts_.push_back({tid, 1});
    else
        ++part->Cnt;
}

void ComposeSlots::remove(uint32_t tid) {
    const auto part = std::ranges::find(parts_, tid, &Part::Tid);
    if (part == parts_.end()) return;
    if (--part->Cnt == 0) parts_.erase(part);
    // Clearing also resets the grade, so that the next card may be of another one.
    if (parts_.empty()) clear();
}

void ComposeSlots::clear() {
    parts_.clear();
    grade_ = 0;
}

bool ComposeSlots::fill(const std::vector<CardData>& offered) {
    constexpr uint32_t highest = uint32_t(eGrade::Myth);
    // With a grade laid in the loop runs once, for that grade alone.
    for (uint32_t grade = grade_ ? grade_ : 1; grade <= (grade_ ? grade_ : highest); ++grade) {
        std::vector<CardData> cards = offered;
        std::erase_if(cards, [=](const CardData& card) { return card.Grade != grade || card.Cnt == 0; });
        // The offered counts must already lack what is laid in, as those from offered() do, or
        // copies would count twice. The test comes before the first add, so a grade that falls
        // short leaves no trace.
        if (total() + sumOf(cards.begin(), cards.end()) < neededOf(grade)) continue;

        for (const CardData& card : cards) {
            add(card.Tid, grade);
            // add() has laid in one copy and set the grade; this brings the rest.
            std::ranges::find(parts_, card.Tid, &Part::Tid)->Cnt += card.Cnt - 1;
        }
        // What does not fill a whole composition goes back, latest parts first. If 4 are needed
        // and 10 are laid in, 2 are taken off. The total is at least what is needed, so the parts
        // never run out.
        for (uint32_t excess = total() % needed(); excess > 0;) {
            const uint32_t taken = std::min(parts_.back().Cnt, excess);
            excess -= taken;
            if ((parts_.back().Cnt -= taken) == 0) parts_.pop_back();
        }
        return true;
    }
    return false;
}

uint32_t ComposeSlots::total() const {
    return sumOf(parts_.begin(), parts_.end());
}

uint32_t ComposeSlots::neededOf(uint32_t grade) const {
    // Never 0, since the result serves as a divisor.
    const uint32_t count = kind_.mix(grade).NeedCount;
    return count ? count : MixCount;
}

// Splits copies off, so that each full group holds what some compositions take.
std::vector<Part> ComposeSlots::arranged() const {
    // A group has no more slots than copies needed, and at most MixCount: if 10 are needed, four
    // slots share them.
    const uint32_t needed = this->needed();
    const size_t size = std::min(needed, MixCount);
    std::vector<Part> all = parts_;

    // From the parts up to `last`, the later ones first: at most `each` copies of a part at once.
    const auto split = [&](size_t first, size_t last, uint32_t copies, uint32_t each) {
        // Counts down from last to first without going below zero. Each part keeps one copy, so
        // its slot stays filled, and the split copies go to the end, into free slots or later
        // groups. Parts are reached by index because push_back may move them.
        for (size_t i = last + 1; i-- > first && copies > 0;)
            while (copies > 0 && all[i].Cnt > 1) {
                const uint32_t moved = std::min({all[i].Cnt - 1, copies, each});
                all[i].Cnt -= moved;
                copies -= moved;
                all.push_back({all[i].Tid, moved});
            }
    };
    // The size is read anew each round, so parts that a split appends are arranged as well.
    for (size_t last = 0; last < all.size(); ++last) {
        const size_t first = last / size * size;
        const bool closesGroup = last + 1 == first + size;
        const uint32_t sum = sumOf(all.begin() + ptrdiff_t(first), all.begin() + ptrdiff_t(last) + 1);
        if (closesGroup) {
            if (sum < needed) break;
            // Moves the surplus of a full group on. If 4 are needed, counts of 3, 1, 1 and 1 make
            // 6; the first part gives up 2, which open the next group.
            split(first, last, sum % needed, needed);
        } else if (last + 1 == all.size()) {
            if (sum < needed) break;
            // Fills the free slots of the last group with single copies and moves its surplus out
            // too. If 4 are needed, one part of 5 gives 3 for the slots and 1 as surplus, which
            // leaves five parts of one copy.
            split(first, last, uint32_t(first + size - all.size()) + sum % needed, 1);
        }
    }
    return all;
}

std::vector<ComposeSlots::Group> ComposeSlots::groups() const {
    const size_t size = std::min(needed(), MixCount);
    std::vector<Group> groups;
    for (const Part& part : arranged()) {
        if (groups.empty() || groups.back().parts.size() == size) {
            if (groups.size() == GroupCount) break;
            groups.emplace_back();
        }
        groups.back().parts.push_back(part);
    }
    for (Group& group : groups) {
        const uint32_t sum = sumOf(group.parts.begin(), group.parts.end());
        // Enough copies are not sufficient: each slot must be filled and no copy left over. With 4
        // needed, 8 copies in four slots are complete.
        group.isComplete = group.parts.size() == size && sum >= needed() && sum % needed() == 0;
    }
    return groups;
}

ComposeGains::ComposeGains(const CardKind& kind, const std::vector<Part>& spent) : kind_(kind) {
    for (const HeldCard& card : kind.held()) held_.emplace(card.Tid, card.Cnt);
    // What would be left after the composition is the base to compare with. A card that is not
    // held gets an entry of 0, and the count cannot fall below that.
    for (const Part& part : spent) held_[part.Tid] -= std::min(held_[part.Tid], part.Cnt);
    for (const PendingCard& card : kind.pending()) pending_.insert(card.Gsn);
}

std::vector<HeldCard> ComposeGains::now() const {
    std::vector<HeldCard> gained;
    // Of 5 held and 3 spent the base is 2, so 3 held later mean 1 gained. This holds only once the
    // spent copies are gone from the held cards; until then they would show as gains.
    for (const HeldCard& card : kind_.held()) {
        const auto before = held_.find(card.Tid);
        const uint32_t count = before == held_.end() ? 0 : before->second;
        if (card.Cnt > count) gained.push_back({card.Tid, card.Cnt - count});
    }
    // Pending cards are told apart by Gsn, as several may share a Tid; each adds one copy to the
    // entry of its card.
    for (const PendingCard& card : kind_.pending()) {
        if (pending_.contains(card.Gsn)) continue;
        const auto listed = std::ranges::find(gained, card.Tid, &HeldCard::Tid);
        if (listed == gained.end())
            gained.push_back({card.Tid, 1});
        else
            ++listed->Cnt;
    }
    return gained;
}

}  // namespace halvard
