#pragma once

// The tabs at the left of the field: the quests that the character follows, or the targets nearby.

#include "client/ui/hud/field/UIQuestItem_HUD.h"

namespace halvard {

class UISimpleList;
class UIToggleTab;

class UIQuestAndParyPanel : public Component {
public:
    static constexpr int32_t QuestTab = 0, TargetTab = 1;

    Ref<UIToggleTab> ToggleTab;
    Ref<UISimpleList> QuestItems;
    FIELDS(UIQuestAndParyPanel, ToggleTab, QuestItems)

    int32_t CurrentTabType = QuestTab;

    void OnEventToggleTab(int32_t tab);
    void OnSettingInfinityTower();                                  // where there are only targets
    Ref<UIQuestItem_HUD> GetQuestItemHud(uint32_t questTid) const;  // none unless it shows

    void onWake() override;
    void onEnable() override;

private:
    void Refresh();
    void OnEventTargetList();
    void CreateQuestItems();
    void closeGaps();
    void beginFirstQuest();

    void onQuests();
    void onTalkEnded(uint32_t npcTid);
    void onArea();
    void onItem(uint32_t itemTid);
    void onScenery(bool isShown);
};

}  // namespace halvard
