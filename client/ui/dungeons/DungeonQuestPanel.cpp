/*
 * Lists the quests given by the floors of one stage group, with the state of each and a text on
 * what its reward has opened. Opened stores the group and calls Refresh; after that each
 * DungeonQuestUpdateEvent calls Refresh again, which builds the whole list from the tables and the
 * quest store. DungeonQuestItem adds the text about the next floor to a row that its base class
 * fills.
 */
#include "client/ui/dungeons/DungeonQuestPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t questsTitle = 91250011;

COMPONENT(DungeonQuestItem)

SCREEN(DungeonQuestPanel, "Popup/Dungeon/DungeonQuestPanel")
HINTS(DungeonQuestPanel, popup({1080, 600}, {header(title(questsTitle), "CloseButton"),
                                             scroll("View", {list<DungeonQuestItem>("QuestList")})}))

// A quest whose reward was taken has opened the next floor.
void DungeonQuestItem::SetData(const Data& data) {
    constexpr uint32_t isOpenText = 91320062, allDoneText = 91250024;
    UIQuestGroup_RewardItem::SetData(data.quest);
    const uint32_t next = data.floor->StageFloorStep + 1;
    const auto dungeon = LowDataMgr::GetDungeonInfo_StageGroup(data.floor->StageGroup);
    // The floor has to exist in the same group: a quest of floor step 4 looks for step 5. If there
    // is none, or the dungeon is not found, the row says that all is done.
    const bool hasNext = dungeon && LowDataMgr::GetStageInfo_StageFloorStep(data.floor->StageGroup, next);
    IsGetRewardObject->get<Label>()->setText(
        hasNext ? GetLocale(isOpenText, GetLocale(dungeon->DungeonName), next) : GetLocale(allDoneText));
}

void DungeonQuestPanel::Init() {
    onClick(CloseButton, bind<&DungeonQuestPanel::Close>(this));
    onEvent<&DungeonQuestPanel::Refresh>(this, DungeonQuestUpdateEvent);
}

void DungeonQuestPanel::Opened(const Arguments& asked) {
    // Kept in a member because the event calls Refresh without arguments.
    stageGroup_ = asked.stageGroup;
    Refresh();
}

void DungeonQuestPanel::Refresh() {
    std::vector<DungeonQuestItem::Data> quests;
    for (const auto floor : LowDataMgr::GetStageGroupInfo(stageGroup_)) {
        const auto record = findBy(QuestStore::instance()->QuestNormalInfos, &QuestNormalInfo::quest_group,
                                   floor->GiveQuestID);
        const auto quest =
            record ? LowDataMgr::GetQuestInfo(record->quest_group, record->quest_level) : nullptr;
        // A floor whose quest has no record, or no row in the table, asks with id 0. Only floors
        // with objectives get a row in the list.
        const auto objectives = UIQuestHelper::GetQuestObjectiveInfos(quest ? quest->TID : 0);
        if (!objectives.empty())
            quests.push_back(
                {{quest, 0, objectives.front().IsComplete, UIQuestHelper::isFinished(*record)}, floor});
    }
    // false sorts before true, hence the negation: complete quests come first, and within each
    // half the lower id leads. With 12 complete and 10 and 11 open, the order is 12, 10, 11.
    // Whether a quest counts as complete was taken from its first objective alone.
    std::ranges::sort(quests, {},
                      [](const auto& it) { return std::pair(!it.quest.IsComplete, it.quest.quest->TID); });
    QuestList->Show(quests, &DungeonQuestItem::SetData);
}

}  // namespace halvard
