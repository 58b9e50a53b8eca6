// The badges of achievements and daily missions: they show while a reward waits.

#include <algorithm>

#include "client/data/GameDefine.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/quests/RewardQuests.h"
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/ui/quests/UIQuestPanel.h"

namespace halvard {
namespace {

// Lights the quest menu and one of its tabs together. A derived badge chooses the tab and supplies
// the quests, and show does the rest.
class RewardBadges : public RedDotEventBase {
public:
    void Init() override { BindingList = {{HUD_MENU_QUEST}, {HUD_MENU_QUEST_TAB, uint64_t(tab_)}}; }
    // The arguments are only fillers: both versions of UpdateAction below ignore theirs and look
    // through the quests again.
    void InitAction() override { UpdateAction(NONE, 0); }

protected:
    explicit RewardBadges(UIQuestPanel::eTab tab) : tab_(tab) {}

    void show(const std::vector<RewardQuest>& quests) const {
        // An empty list gives false, the same as a list in which no reward waits.
        UpdateBindingList(std::ranges::any_of(quests, &RewardQuest::isRewardWaiting));
    }

private:
    const UIQuestPanel::eTab tab_;
};

struct RedDotEvent_NewAchievement : RewardBadges {
    RedDotEvent_NewAchievement() : RewardBadges(UIQuestPanel::eTab::Achieve) {}

    void UpdateAction(ERedDotPoints, uint64_t) override {
        // Below the required level show is not called at all, so the bindings are left as they
        // are.
        if (UILogic::IsContentsOpenLevelCheck(eHudButton::QuestButton)) show(openAchievements());
    }
    void AddAction(ERedDotPoints, uint64_t) override { UpdateAction(NONE, 0); }  // some ask for items
};

struct RedDotEvent_DailymissionComplete : RewardBadges {
    RedDotEvent_DailymissionComplete() : RewardBadges(UIQuestPanel::eTab::DailyMission) {}

    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (UILogic::IsContentsOpenLevel(eContentsType::DailyMission)) show(dailyMissions());
    }
    void AddAction(ERedDotPoints, uint64_t item) override {
        // Gaining other items does not start a new look through the missions.
        if (item == GlobalValue::G_GOLDITEM_TID) UpdateAction(NONE, 0);
    }
    // Looks again instead of simply switching off, since the reward of another mission may still
    // be waiting.
    void DisableRedDotPoint() override { UpdateAction(NONE, 0); }
};

}  // namespace

RED_DOT_RULE(RedDotEvent_NewAchievement, NEW_ACHIEVEMENT)
RED_DOT_RULE(RedDotEvent_DailymissionComplete, DAILYMISSION_COMPLETE)

}  // namespace halvard
