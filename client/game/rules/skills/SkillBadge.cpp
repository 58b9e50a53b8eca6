/*
 * Keeps the tids of new skills in a set and gives each a dot; the bound point of the skill button
 * stays lit while the set has entries.
 */
#include <set>

#include "client/game/rules/reddot/RedDotEventBase.h"

namespace halvard {

// Marks each new skill until the player has selected it on the skill screen.
struct RedDotEvent_NewSkillLearn : RedDotEventBase {
    void Init() override { BindingList = {{HUD_SKILL}}; }
    void AddAction(ERedDotPoints point, uint64_t skillTid) override {
        // The set changes before show reads it, and a repeated tid changes nothing, so no update
        // is sent.
        if (point == HUD_SKILL_ITEM && SubList.insert(skillTid).second) show(skillTid, true);
    }
    void RemoveAction(ERedDotPoints point, uint64_t skillTid) override {
        if (point == HUD_SKILL_ITEM && SubList.erase(skillTid)) show(skillTid, false);
    }

private:
    void show(uint64_t skillTid, bool isNew) const {
        RedDotManager::UpdateRedDotPoint(EventType, HUD_SKILL_ITEM, skillTid, isNew);
        UpdateBindingList(!SubList.empty());
    }

    std::set<uint64_t> SubList;
};
RED_DOT_RULE(RedDotEvent_NewSkillLearn, NEW_SKILL_LEARN)

}  // namespace halvard
