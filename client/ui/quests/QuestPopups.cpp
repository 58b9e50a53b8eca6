/*
 * Holds quest popups back until the screen is free for them. AddQueueQuest puts offers in a queue,
 * leaving out duplicates and those already marked in the preferences. While the queue has entries,
 * a fixed step looks at the front one about once a second, takes it out, marks it as offered and
 * opens it if it is still wanted. Whether an offer to accept is wanted depends on the reward popup
 * before it, through the flag IsPrevQuestNpcTalk, so the order of the queue matters.
 */
#include "client/ui/quests/QuestPopups.h"

#include <algorithm>
#include <deque>

#include "client/base/EventListner.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/quests.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "client/widgets/frame/Opening.h"
#include "engine/objects/Time.h"
#include "engine/services/Preferences.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

using UIMgr::QueueData;
using State = UIQuestSelectPopup::eState;

constexpr uint32_t talkObjective = 2;

// The panel state is part of the key, so the offer to accept a quest and the reward of the same
// quest are remembered apart.
std::string offeredKey(const QueueData& quest) {
    const auto user = NetData::instance()->MainUserInfo;
    return formatText("{0}_Quest_{1}_{2}", *user->Cuid, quest.QuestTid, int(quest.PanelState));
}

bool endsWithTalk(uint32_t questTid) {
    auto quest = LowDataMgr::GetQuestInfo(questTid);
    auto objective = quest ? LowDataMgr::GetQuestObjectiveInfo(quest->Objective) : nullptr;
    return objective && objective->ObjectiveType == talkObjective;
}

// The player has accepted it or claimed its reward elsewhere, while the popup waited.
bool isDone(const QueueData& offer) {
    const auto quest = LowDataMgr::GetQuestInfo(offer.QuestTid);
    const auto line = quest ? UIQuestHelper::GetQuestNormalInfo(eQuestGroup(quest->QuestGroup)) : nullptr;
    // A line keeps only the number it has reached. At quest_level 5, quest 6 is not done and quest
    // 4 is; quest 5 is done for an Accept popup, but for a reward only once the line is finished.
    if (!line || quest->QuestNo > line->quest_level) return false;
    return offer.PanelState == State::Accept || quest->QuestNo < line->quest_level ||
           UIQuestHelper::isFinished(*line);
}

struct QuestQueue : Immortal<QuestQueue> {
    std::deque<QueueData> quests;
    bool IsPrevQuestNpcTalk = false;  // the last popup was a reward for talking
    float updateTime = 1;

    void Clear() {
        quests.clear();
        // After a reconnect the HUD asks for the same offers again.
        if (!UILogic::IsReconnectTrying()) IsPrevQuestNpcTalk = false;
    }

    void onFixedStep() override {
        // The countdown stands still meanwhile, so the first offer in an idle queue may wait less
        // than a second.
        if (quests.empty() || UILogic::IsReconnectTrying()) return;
        updateTime -= Time::fixedStep;
        if (updateTime > 0) return;
        updateTime = 1;
        DeQueueQuest();
    }

    void DeQueueQuest() {
        // A copy, because the entry is still needed after pop_front has destroyed it.
        const QueueData quest = quests.front();
        auto open = UIMgr::GetUI<UIQuestSelectPopup>();
        const bool isBusy = open && open->IsOpen;
        if (!isBusy && (UIMgr::isShowingQueued() || UIMgr::isPlayerBusy() || UIMgr::IsShowIndicator()))
            return;
        // If the open popup already shows this very quest and state, the entry is used up without
        // opening it again; any other one waits.
        if (isBusy && (open->QuestTid != quest.QuestTid || open->CurrentState != quest.PanelState)) return;
        quests.pop_front();
        // Marked before isWanted decides, so an offer that is dropped now is not queued again
        // later.
        preferences().setInt(offeredKey(quest), 1);
        if (!isBusy && isWanted(quest))
            UIMgr::Open<UIQuestSelectPopup>(quest.PanelType,
                                            {quest.QuestTid, quest.PanelState, quest.MissionSlotId});
    }

    // Changes IsPrevQuestNpcTalk, so it may be asked only once for each entry taken out.
    bool isWanted(const QueueData& quest) {
        if (quest.PanelState == State::Accept)
            return std::exchange(IsPrevQuestNpcTalk, false) && !isDone(quest);
        if (!endsWithTalk(quest.QuestTid) || isDone(quest)) return false;
        return IsPrevQuestNpcTalk = true;
    }

protected:
    void Init() override {
        Immortal::Init();
        onEvent<&QuestQueue::Clear>(this, ScreensReset);
    }
};

}  // namespace

void UIMgr::AddQueueQuest(const QueueData& inData) {
    auto& quests = QuestQueue::instance()->quests;
    const bool isQueued = std::any_of(quests.begin(), quests.end(), [&](const QueueData& quest) {
        return quest.QuestTid == inData.QuestTid && quest.PanelState == inData.PanelState;
    });
    if (!isQueued && !preferences().getInt(offeredKey(inData))) quests.push_back(inData);
}

}  // namespace halvard
