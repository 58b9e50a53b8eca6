#pragma once

// The quests of the guild: missions of the week, and those by which it grows.

#include "client/ui/guild/window/UIGuildGroup_Base.h"

namespace halvard {

class UIToggleTab;

class UIGuildGroup_Quest : public UIGuildGroup_Base {
public:
    enum class eSubTabs { GroupMission, GuildGrowth };

    Ref<UIToggleTab> SubTabs;
    std::vector<Ref<UIGuildGroup_Base>> SubGroups;  // by eSubTabs
    FIELDS(UIGuildGroup_Quest, SubTabs, SubGroups)

    void Init() override;
    void Refresh() override;

private:
    void OnEventTabButton(int32_t inIdx);

    eSubTabs CurrentSubTabs = eSubTabs::GroupMission;
};

}  // namespace halvard
