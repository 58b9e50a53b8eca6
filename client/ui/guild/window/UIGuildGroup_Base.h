#pragma once

// A tab of the guild's screen. It is worked out anew from the store at every change of the guild.

#include <utility>

#include "client/game/rules/guild/UIGuildHelper.h"
#include "engine/objects/Component.h"

namespace halvard {

class UIGuildGroup_Base : public Component {
public:
    // Before each Refresh. The first one calls Init.
    void BaseInit(bool inIsInterServer) {
        if (std::exchange(IsInit, true)) return;
        IsInterServer = inIsInterServer;
        Init();
    }

    virtual void Init() {}                     // before the first Refresh
    virtual void Refresh() {}                  // shows the present state
    virtual void OnChange(bool /*inFlag*/) {}  // the player has come to this tab; Refresh follows

protected:
    eGuildPosition MyCurrentPosition() const { return UIGuildHelper::GetGuildMyPosition(); }
    bool IsMaster() const { return MyCurrentPosition() == eGuildPosition::Master; }

    bool IsInterServer = false;  // where most of the guild cannot be changed

private:
    bool IsInit = false;
};

}  // namespace halvard
