/*
 * Runs the speech of a quest and reports the quest as accepted when the speech finishes. Opened
 * starts the lines and, beside them, a routine that watches the character and the stage. Only
 * finish fires the quest events; a speech that can't start or that a change of stage cuts short
 * just closes the panel.
 */
#include "client/ui/quests/UIQuestDirectPanel.h"

#include "client/base/EventListner.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/widgets/layout/Hints.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIQuestDirectPanel, "Popup/Quest/UIQuestDirectPanel")

void UIQuestDirectPanel::Opened(const Arguments& asked) {
    QuestTid = asked.quest;
    if (!speak(LowDataMgr::GetQuestDirectInfo(asked.lines))) return Close();
    // Reopening would otherwise leave two checks running, the older one still comparing with its
    // own first stage.
    stop(castingCheck_);
    castingCheck_ = start(CastingCheck());
}

void UIQuestDirectPanel::finish() {
    Close();
    if (!QuestTid) return;
    fire(TutorialUpdateEvent, QuestTid);
    fire(QuestAcceptEvent, QuestTid);
}

// The character neither casts while somebody speaks, nor does the speech go on in another stage.
Routine UIQuestDirectPanel::CastingCheck() {
    const auto stage = [] { return uint32_t(NetData::instance()->MainUserInfo->LastStageId); };
    for (const uint32_t first = stage(); stage() == first;) {
        // The first check comes at once and the next ones every half second.
        if (CharacterMgr::instance()->IsMainPlayerCasting()) {
            CharacterMgr::instance()->MainPlayerChangeState(UnitState::Idle);
            MClient::ChangeState(UnitState::Idle);
        }
        co_await seconds(0.5f);
    }
    Close();
}

}  // namespace halvard
