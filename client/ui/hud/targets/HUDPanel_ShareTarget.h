#pragma once

// The buttons by which the leaders of the party and of the guild raid point out their target, and the others
// attack it.

#include <array>

#include "client/ui/party/ShareTargetMgr.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
enum class eGuildRaidEvent;
enum class ePartyEvent;

class HUDPanel_ShareTarget : public Component, public ShareTargetPanel {
public:
    struct Side {
        Ref<SceneObject> Button, NameObject, LeaderIcon, MemberIcon;
        Ref<SceneObject> Effect;  // around a new target that waits for the member
        Ref<Label> Name;
        FIELDS(Side, Button, NameObject, LeaderIcon, MemberIcon, Effect, Name)
    };
    std::vector<Side> Sides;  // of the party, and of the raid
    FIELDS(HUDPanel_ShareTarget, Sides)

    void ShowEffect(ShareKind kind, const std::string& name) override;
    void DisableTarget(ShareKind kind) override;

    void onWake() override;
    void onEnable() override;
    void onDisable() override;

private:
    enum class Role { None, Member, Leader };
    struct State {
        Role role{};
        double nextShare = 0;
    };

    State& stateOf(ShareKind kind) { return states_[size_t(kind - PartyShare)]; }
    Side& sideOf(ShareKind kind) { return Sides.at(size_t(kind - PartyShare)); }
    void StateUpdate();
    void Refresh();
    void showName(ShareKind kind, const std::string& name);  // none hides it
    void press(ShareKind kind);
    void ServerTargetShare(ShareKind kind);
    void attackTarget(ShareKind kind);
    void TargetUnitUpdateEvent(uint32_t suid);
    void GuildRaidUpdateEvent(eGuildRaidEvent event);
    void UpdateParty(ePartyEvent event);

    std::array<State, 2> states_;
};

}  // namespace halvard
