/*
 * Stores a skill that was learned or upgraded and takes its price, in the same way for both
 * replies.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/store/Gain.h"
#include "client/game/store/SkillStore.h"
#include "client/net/protocol/skills.h"

namespace halvard {
namespace {

// A template, since the two replies are separate types with the same field names. The event comes
// last, when skill and costs are settled.
void learnSkill(const auto& reply) {
    SkillStore::instance()->AddCharacterSkillInfo(reply.CharacterSkillinfo);
    spendItem(reply.CostItemId_1, reply.CostItemCnt_1);
    spendItem(reply.CostItemId_2, reply.CostItemCnt_2);
    spendItem(reply.CostItemId_3, reply.CostItemCnt_3);
    fire(SkillDataUpdateEvent);
}

}  // namespace

HANDLER(OnGetSkill, ResGetSkill) {
    learnSkill(*message);
}

HANDLER(OnUpgradeSkill, ResUpgradeSkill) {
    learnSkill(*message);
}

}  // namespace halvard
