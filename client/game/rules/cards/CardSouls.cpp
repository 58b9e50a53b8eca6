/*
 * Links the cards of a kind to their souls and to the slots of the current preset. What is worn is
 * read from the preset store on each call, so the answers follow a change of preset. A slot maps
 * to the id of a card, not of a soul, and the soul is looked up through that card.
 */
#include "client/game/rules/cards/CardSouls.h"

#include <algorithm>
#include <tuple>
#include <unordered_set>

#include "client/game/store/NetData.h"

namespace halvard {

std::vector<CardSoul> soulsOf(const CardKind& kind, uint32_t slot) {
    std::unordered_set<uint32_t> held;
    for (const HeldCard& card : kind.held()) held.insert(card.Tid);
    const uint32_t worn = wornCard(kind, slot);

    std::vector<CardSoul> souls;
    // Cards whose soul has no row are left out along with those of other slots.
    for (const CardRow& card : kind.cards())
        if (const CardSoulRow soul = kind.soul(card.Soul); soul && soul.Slot == slot)
            souls.push_back({card.Tid, soul, held.contains(card.Tid), card.Tid == worn});
    std::ranges::sort(souls, {}, [](const CardSoul& soul) {
        return std::tuple(!soul.isHeld, !soul.isWorn, ~soul.soul.Grade, ~soul.soul.SortNum, ~soul.card);
    });
    return souls;
}

// A slot that is not in the map and one that stores 0 both read as empty.
uint32_t wornCard(const CardKind& kind, uint32_t slot) {
    const auto& souls = PresetStore::instance()->current().*kind.presetSouls;
    const auto found = souls.find(slot);
    return found == souls.end() ? 0 : found->second;
}

CardSoul wornSoul(const CardKind& kind, uint32_t slot) {
    const uint32_t worn = wornCard(kind, slot);
    // A worn card is taken to be held without looking it up among the held ones.
    return {.card = worn, .soul = kind.soul(kind.card(worn).Soul), .isHeld = worn != 0, .isWorn = worn != 0};
}

void forgetBonusesWithoutSouls() {
    const auto check = [](const PresetMainInfo::Souls& souls, NetData::StatusDic& bonuses) {
        // Slots that store 0 count as empty, so a map of zeros clears the bonuses just as an empty
        // map does.
        if (std::ranges::none_of(souls, [](const auto& slot) { return slot.second != 0; })) bonuses.clear();
    };
    const PresetMainInfo& preset = PresetStore::instance()->current();
    const auto data = NetData::instance();
    check(preset.PolymorphSoulPresetDic, data->PolymorphSoulStatusDic);
    check(preset.PetSoulPresetDic, data->PetSoulStatusDic);
}

}  // namespace halvard
