/*
 * Lets an NPC speak for the talk objective that concerns it and tells the caller how it went.
 * Opened goes from NPC to objective to speech, and if there is no objective or speak refuses the
 * speech, it answers false and closes at once.
 */
#include "client/ui/hud/field/UINpcTalkPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UINpcTalkPanel, "Popup/HUD/UINpcTalkPanel")

void UINpcTalkPanel::Opened(const Arguments& asked) {
    NpcTid = asked.npc;
    NPCEventCallBack = asked.talked;
    const auto npc = LowDataMgr::GetNpcInfoInfo(NpcTid);
    NpcJobLabel->setText(npc && npc->NpcTitle ? GetLocale(npc->NpcTitle) : "");
    const auto talk = UIQuestHelper::GetTalkQuestObjectiveInfo(NpcTid);
    if (!talk || !speak(LowDataMgr::GetQuestDirectInfo(talk->TalkDirect))) leave(false);
}

// UIQuestAndParyPanel::onTalkEnded hears this event and reports the talk as progress; a talk that
// could not start fires nothing.
void UINpcTalkPanel::finish() {
    fire(NpcUpdateEvent, NpcTid);
    leave(true);
}

void UINpcTalkPanel::leave(bool hasTalked) {
    NPCEventCallBack(hasTalked);
    Close();
}

}  // namespace halvard
