#pragma once

// Tabs for all members, for each open legion and for the reserve.

#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/guild_records.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class LegionTabs : public UIToggleTab {
public:
    static UiBox box(std::string_view field);

    void Init(Action<> changed);
    void Refresh();                            // after a change of the guild
    Records<GuildMemberInfo> members() const;  // of the chosen tab

private:
    eGuildLegion shown_{};  // none: all
};

}  // namespace halvard
