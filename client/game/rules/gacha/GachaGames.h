#pragma once

// The games that a draw may bring: a bonus, whose turns each give up to five things, or a hidden award. The
// server has drawn everything before; it is only told what has been shown.

#include <optional>

#include "client/data/GachaLookups.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/forward/inventory.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

// While such an object lives, shows run without a server: whatever they ask for is granted.
inline Ref<SceneObject> GachaTestMode;

// One turn of a bonus
struct BonusTurn {
    uint32_t serial;
    bool isShown;
    Records<DropInfo> rewards;  // with empty ones
};

// Writes rewards into the record of a turn; the reverse of cardsOf.
void setCards(auto& draw, const std::array<BonusCard, 5>& cards) {
    draw.reward_item_id_1 = cards[0].id, draw.reward_item_cnt_1 = cards[0].count;
    draw.reward_item_id_2 = cards[1].id, draw.reward_item_cnt_2 = cards[1].count;
    draw.reward_item_id_3 = cards[2].id, draw.reward_item_cnt_3 = cards[2].count;
    draw.reward_item_id_4 = cards[3].id, draw.reward_item_cnt_4 = cards[3].count;
    draw.reward_item_id_5 = cards[4].id, draw.reward_item_cnt_5 = cards[4].count;
}

// What tells the bonuses of equipment, puppets and polymorphs apart
struct BonusKind {
    static const BonusKind* of(eGachaJackpotType type);  // none for what is no bonus

    std::vector<BonusTurn> (*turns)();
    void (*get)(Action<bool> isFetched);
    void (*end)(uint32_t serial, Action<bool> isTold);
};

// The turns of an equipment bonus depend on the emblem that the player picks.
bool hasEmblemToPick();
size_t emblemCount();
// The offer stays open if the server refuses.
void pickEmblem(size_t emblem, Action<bool> isPicked);

struct HiddenAward {
    uint32_t GachaType, Gsn;  // as the server names it
    uint32_t item, count;
    std::vector<JackpotPick> picks;  // the cards that lie open already, once the server has told

    static std::optional<HiddenAward> of(eGachaJackpotType type);

    void get(Action<bool> isFetched) const;
    void turn(size_t position, uint32_t design, Action<bool> isTurned) const;
    void complete(Action<bool> isDone) const;
};

namespace GachaCardWappenEventMgr {
inline int SelectGroupIdx = -1;  // the emblem of this show
}

}  // namespace halvard
