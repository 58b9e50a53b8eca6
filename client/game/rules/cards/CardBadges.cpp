// The badges of the card screens: cards that can be composed, new ones that wait to be kept, and souls.

#include <array>
#include <vector>

#include "client/base/EventListner.h"
#include "client/game/rules/cards/CardLists.h"
#include "client/game/rules/cards/CardSouls.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/MarkingRule.h"

namespace halvard {
namespace {

using UILogic::eCardType;

// Places within the badges of the screen's tabs.
constexpr uint64_t composeTab = 1, soulTab = 3, exchangeTab = 5;

// Holds what the badges of both kinds share: the card kind, the place of the tab, and the bindings
// that lead from the main menu down to that tab. The classes derived from it decide when a mark is
// due.
class CardBadge : public MarkingRule {
public:
    // This assigns the whole list, so a derived Init has to call it before it appends bindings of
    // its own; afterwards it would throw them away.
    void Init() override { BindingList = {{HUD_MENU}, {kind_.badges.menu}, {kind_.badges.tab, tab_}}; }

protected:
    // CardKind::of returns one of two constants, so the reference in kind_ stays valid for as long
    // as the program runs.
    CardBadge(eCardType type, uint64_t tab) : kind_(CardKind::of(type)), tab_(tab) {}

    bool isOpen() const { return UILogic::IsContentsOpenLevelCheck(kind_.button); }
    bool areSoulsOpen() const { return UIContentsDefineSetting::IsOpenContents(kind_.soulFlag); }
    // The slot that the soul of a card fits; none if there is no such soul.
    std::optional<uint32_t> slotOf(uint32_t cardTid) const {
        // A card without a row reads as one whose Soul is 0, so an unknown id needs no test of its
        // own here.
        const CardSoulRow soul = kind_.soul(kind_.card(cardTid).Soul);
        return soul && soul.Slot <= kSoulSlots ? std::optional(soul.Slot) : std::nullopt;
    }

    const CardKind& kind_;

private:
    const uint64_t tab_;
};

// The grades with enough spare cards for a composition.
class ComposeBadge : public CardBadge {
public:
    // Reads the table once, so UpdateAction can compare counts without looking up the mix rows
    // again.
    void Init() override {
        constexpr uint32_t usualCount = 4;
        CardBadge::Init();
        BindingList.push_back({kind_.badges.gradeTab});
        BindingList.push_back({kind_.badges.registerButton});
        highestGrade_ = SettingMaxGrade(kind_);
        for (uint32_t grade = 0; grade < needed_.size(); ++grade) {
            const CardMixRow mix = kind_.mix(grade);
            // A grade without a row gives a NeedCount of 0. Left at 0, it would be marked even
            // with no spare card at all, as no count is below 0.
            needed_[grade] = mix.NeedCount ? mix.NeedCount : usualCount;
        }
    }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (!isOpen()) return;
        std::array<uint64_t, grades> spare{};
        for (const HeldCard& held : kind_.held()) {
            // One copy of each card stays with the character, so a single one is skipped before
            // its row is looked up.
            const CardRow card = held.Cnt > 1 ? kind_.card(held.Tid) : CardRow();
            // Lent cards do not count. The limit leaves out the highest grade and what lies above
            // it, and keeps the index within the array: with a highestGrade_ of 5, grades 0 to 4
            // count.
            if (card && card.UseLimitTime == 0 && card.Grade < std::min(highestGrade_, grades))
                spare[card.Grade] += held.Cnt - 1;
        }
        Marks marks;
        for (uint32_t grade = 0; grade < grades; ++grade) {
            // Spare copies of different cards add up within a grade. Three of one card and two of
            // another give 2 + 1 = 3, which is too few where 4 are needed.
            if (spare[grade] < needed_[grade]) continue;
            marks.emplace(kind_.badges.gradeTab, grade);
            marks.emplace(kind_.badges.registerButton, grade);
        }
        show(std::move(marks));
    }
    void AddAction(ERedDotPoints, uint64_t) override {
        // Counts again only while no mark shows; otherwise the marks stay as they are until the
        // next UpdateAction.
        if (!showsAny()) UpdateAction(NONE, 0);
    }

protected:
    explicit ComposeBadge(eCardType type) : CardBadge(type, composeTab) {}

private:
    static constexpr uint32_t grades = 7;

    // Indexed by grade, from 0 to 6.
    std::array<uint32_t, grades> needed_{};
    uint32_t highestGrade_ = 0;  // which cannot rise
};

// A new card that waits to be kept or exchanged.
class ExchangeBadge : public CardBadge {
public:
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (isOpen()) UpdateBindingList(!kind_.pending().empty());
    }

protected:
    explicit ExchangeBadge(eCardType type) : CardBadge(type, exchangeTab) {}
};

// Empty slots for which a held card has a soul. Slot 0 stands for all.
class FreeSoulBadge : public CardBadge {
public:
    void Init() override {
        if (areSoulsOpen()) CardBadge::Init();
    }
    // Goes through the held cards until each free slot has found a soul, and marks such a slot
    // once, however many cards fit it.
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (!areSoulsOpen()) return;
        std::set<uint32_t> free;
        for (uint32_t slot = 1; slot <= kSoulSlots; ++slot)
            if (wornCard(kind_, slot) == 0) free.insert(slot);
        Marks marks;
        for (const HeldCard& card : kind_.held()) {
            if (free.empty()) break;
            const uint32_t slot = slotOf(card.Tid).value_or(0);
            // Erasing both tests whether the slot is free and takes it out, so a second card for
            // it is skipped. The 0 of a card without a fitting soul is not in the set, which
            // starts at 1.
            if (free.erase(slot) == 0) continue;
            marks.emplace(kind_.badges.soulTab, 0);
            marks.emplace(kind_.badges.soulTab, slot);
            marks.emplace(kind_.badges.soulSlot, slot);
        }
        show(std::move(marks));
    }

protected:
    explicit FreeSoulBadge(eCardType type) : CardBadge(type, soulTab) {}
};

// Cards that the character has got for the first time, until the player has looked at their souls.
class NewSoulBadge : public CardBadge {
public:
    // The list has to go together with the marks, or AddAction would take a card for known and not
    // mark it again.
    void Clear() override {
        cards_.clear();
        CardBadge::Clear();
    }
    void InitAction() override {}
    void AddAction(ERedDotPoints, uint64_t card) override {
        const auto slot = slotOf(uint32_t(card));
        // Only cards with a slot get into cards_, and each just once; RemoveAction relies on the
        // slot.
        if (!slot || std::ranges::count(cards_, card)) return;
        cards_.push_back(card);
        add({{kind_.badges.soulCard, card}, {kind_.badges.soulTab, 0}, {kind_.badges.soulTab, *slot}});
        fire(kind_.soulBadge, uint32_t(card));
    }
    void RemoveAction(ERedDotPoints, uint64_t seen) override {
        if (!std::erase(cards_, seen)) return;
        // The marks are built anew from the cards that remain, since several can share the mark of
        // a slot and all share that of slot 0. Removing those of the seen card alone could hide
        // another one.
        Marks marks;
        for (uint64_t card : cards_) {
            marks.emplace(kind_.badges.soulCard, card);
            marks.emplace(kind_.badges.soulTab, 0);
            marks.emplace(kind_.badges.soulTab, *slotOf(uint32_t(card)));
        }
        show(std::move(marks));
        fire(kind_.soulBadge, uint32_t(seen));
    }
    void DisableRedDotPoint() override {
        // Empties the list first and calls show only if there was something in it.
        if (!std::exchange(cards_, {}).empty()) show({});
    }

protected:
    explicit NewSoulBadge(eCardType type) : CardBadge(type, soulTab) {}

private:
    std::vector<uint64_t> cards_;
};

// Gives a rule the constructor without arguments that it lacks, by fixing the card type at compile
// time.
template <class Rule, eCardType type>
struct BadgeOf : Rule {
    BadgeOf() : Rule(type) {}
};

using RedDotEvent_PolymorphyMix = BadgeOf<ComposeBadge, eCardType::Polymorph>;
using RedDotEvent_PolymorphyChange = BadgeOf<ExchangeBadge, eCardType::Polymorph>;
using RedDotEvent_PolymorphySoulWear = BadgeOf<FreeSoulBadge, eCardType::Polymorph>;
using RedDotEvent_GetNewPolymorphySoul = BadgeOf<NewSoulBadge, eCardType::Polymorph>;
using RedDotEvent_PetMix = BadgeOf<ComposeBadge, eCardType::Puppet>;
using RedDotEvent_PetChange = BadgeOf<ExchangeBadge, eCardType::Puppet>;
using RedDotEvent_PetSoulWear = BadgeOf<FreeSoulBadge, eCardType::Puppet>;
using RedDotEvent_GetNewPetSoul = BadgeOf<NewSoulBadge, eCardType::Puppet>;

// The aliases are needed because the comma in a template's argument list would split it into two
// macro arguments.
RED_DOT_RULE(RedDotEvent_PolymorphyMix, POLYMORPHY_MIX)
RED_DOT_RULE(RedDotEvent_PolymorphyChange, POLYMORPHY_CHANGE)
RED_DOT_RULE(RedDotEvent_PolymorphySoulWear, POLYMORPHY_SOUL_WEAR)
RED_DOT_RULE(RedDotEvent_GetNewPolymorphySoul, GET_NEW_POLYMORPHY_SOUL)
RED_DOT_RULE(RedDotEvent_PetMix, PET_MIX)
RED_DOT_RULE(RedDotEvent_PetChange, PET_CHANGE)
RED_DOT_RULE(RedDotEvent_PetSoulWear, PET_SOUL_WEAR)
RED_DOT_RULE(RedDotEvent_GetNewPetSoul, GET_NEW_PET_SOUL)

}  // namespace
}  // namespace halvard
