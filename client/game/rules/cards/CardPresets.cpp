/*
 * Reads the card of a kind in each preset through the member pointer of that kind, and proposes
 * held cards for the presets that have none. It only returns choices; storing them is up to the
 * caller.
 */
#include "client/game/rules/cards/CardPresets.h"

#include <algorithm>
#include <tuple>

#include "client/game/rules/items/UseRules.h"
#include "client/game/store/MyCharacter.h"

namespace halvard {

uint32_t cardInPreset(const CardKind& kind, uint32_t preset) {
    return PresetStore::instance()->preset(preset).*kind.presetCard;
}

std::vector<PresetChoice> cardsForEmptyPresets(const CardKind& kind) {
    std::vector<CardRow> cards;
    for (const HeldCard& held : kind.held())
        if (const CardRow card = kind.card(held.Tid); card && kind.isUsable(card)) cards.push_back(card);
    const uint32_t myClass = UILogic::GetMyClassType2();
    std::ranges::sort(cards, {}, [=](const CardRow& card) {
        return std::tuple(~card.Grade, !UILogic::GetLimitedUseType(card.ClassType, myClass), card.Tid);
    });

    std::vector<PresetChoice> choices;
    for (uint32_t preset = 0; preset < cardPresetCount; ++preset)
        if (!cards.empty() && cardInPreset(kind, preset) == 0) choices.push_back({preset});
    // With three empty presets and two cards missing is 1, and the indices become 0, 0 and 1: the
    // best card is the one that repeats. No choice is made without cards, so the index stays
    // valid.
    const size_t missing = choices.size() - std::min(choices.size(), cards.size());
    for (size_t i = 0; i < choices.size(); ++i) choices[i].card = cards[i - std::min(i, missing)].Tid;
    return choices;
}

}  // namespace halvard
