// The quick slots, and the potions that are drunk for as long as their slot is held.

#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/skills.h"
#include "practice/server/Feature.h"

namespace halvard::practice {
namespace {

constexpr uint32_t kQuickPotion = 301010021;

struct HeldPotion {
    uint32_t tid = 0, hold = 0;  // a count, by which the sips of an earlier hold end
};

// A sip spends one potion, heals a tenth of the maximum and books the next sip half a second later
// under the same hold number. The chain ends when the number has changed, the client is gone, the
// character is dead or the potions run out. Spending comes last in the test, so a sip that is no
// longer due costs nothing.
void sip(Character& me, uint32_t hold) {
    const HeldPotion held = me.extra<HeldPotion>();
    if (held.hold != hold || !me.client || !me.alive() || !me.spend(held.tid, 1)) return;
    me.hp = std::min(me.maxHp, me.hp + me.maxHp / 10);
    me.send(ResUseItem{.ItemId = held.tid, .UseCount = 1, .ItemCoolTimeinfo = makeRec<ItemCoolTimeInfo>()});
    me.tellWeight();
    me.server.after(0.5, [&me, hold] { sip(me, hold); });
}

void fillSlot(Character& me, uint32_t number, eQuickSlotType type, uint64_t gsn, bool isAuto = false) {
    const auto slot = makeRec<QuickSlotInfo>();
    slot->Slot = number;
    slot->ItemType = uint32_t(type);
    slot->Gsn = gsn;
    slot->AutoType = isAuto;
    replace(me.saved.listQuickSlotInfo, slot, &QuickSlotInfo::Slot);
}

}  // namespace

ON_REQUEST(ReqChangeQuickSlot) {
    ResChangeQuickSlot reply;
    reply.QuickSlotinfo = request.QuickSlotinfo;
    // The old record goes first, so the new one does not stand beside it; with a Gsn of 0 nothing
    // is put back and the slot stays empty.
    removeBy(me.saved.listQuickSlotInfo, &QuickSlotInfo::Slot, request.QuickSlotinfo->Slot);
    if (request.QuickSlotinfo->Gsn != 0u) me.saved.listQuickSlotInfo.push_back(request.QuickSlotinfo);
    me.send(reply);
}

ON_REQUEST(ReqUseQuickPotionStart) {
    if (request.UseItemTid != kQuickPotion) return;
    HeldPotion& held = me.extra<HeldPotion>();
    held.tid = request.UseItemTid;
    // The number rises before the first sip. A sip still waiting from hold 3 then finds 4 and
    // stops, so starting twice does not drink twice as fast.
    sip(me, ++held.hold);
}

ON_REQUEST(ReqUseQuickPotionEnd) {
    ++me.extra<HeldPotion>().hold;
}

// Hooks run in the order of their names, and this one needs the skills.
ON(gifts, usualQuickSlots, Character& me) {
    using enum eQuickSlotType;
    constexpr uint32_t kHealing = 901000001, kMana = 901000002, kReturn = 901000003, kPotionSlot = 9999;
    me.gain(kQuickPotion, 50);
    uint32_t next = 0;
    for (uint32_t item : {kQuickPotion, kMana, kReturn})
        if (me.count(item)) fillSlot(me, next++, eQuickSlotType_Item, item);
    if (me.count(kHealing)) fillSlot(me, kPotionSlot, eQuickSlotType_Item, kHealing, true);
    // Items take slots from 0 without gaps, at most up to 2; skills begin at 5 however few items
    // there are.
    next = 5;
    for (const auto& skill : me.saved.listCharacterSkillInfo)
        if (LowDataMgr::GetSkillInfoInfo(skill->SkillTid)->QuickSlotUse)
            fillSlot(me, next++, eQuickSlotType_Skill, skill->SkillTid);
}

}  // namespace halvard::practice
