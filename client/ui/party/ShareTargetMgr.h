#pragma once

// The units that the leaders of the party and of the raid have pointed out: their names on the HUD, and the
// marks over them.

#include <array>
#include <string>

#include "client/base/Singletons.h"
#include "client/net/protocol/forward/party.h"

namespace halvard {

class Unit;

enum ShareKind : int32_t { PartyShare = 1, RaidShare = 2 };

// What the HUD has for them.
class ShareTargetPanel {
public:
    virtual void ShowEffect(ShareKind kind, const std::string& name) = 0;
    virtual void DisableTarget(ShareKind kind) = 0;

protected:
    ~ShareTargetPanel() = default;
};

class ShareTargetMgr : public Immortal<ShareTargetMgr> {
public:
    // 0 for none. A target that is out of view, or in another stage, is kept and shows when it comes.
    uint32_t targetOf(ShareKind kind) const { return shares_[size_t(kind - PartyShare)].suid; }
    static std::string nameOf(const Ref<Unit>& target);  // of a player or a monster

    void RegisterUIPanel(const Ref<ShareTargetPanel>& panel);  // when it shows
    void RemoveUIPanel();
    void UpdateData();  // after the party or the raid has changed
    void ClearData();

protected:
    void Init() override;

private:
    struct Share {
        uint32_t suid = 0, stage = 0;
        bool operator==(const Share&) const = default;
    };
    Share& shareOf(ShareKind kind) { return shares_[size_t(kind - PartyShare)]; }
    void set(ShareKind kind, Share share);
    void ShowShareTarget(ShareKind kind);

    void onShared(const Rec<NotiTargetShare>& notice);
    void onDied(const Rec<NotiTargetShareDie>& notice);
    void onCame(uint32_t suid);
    void onLeft(uint32_t suid);

    std::array<Share, 2> shares_;
    Ref<ShareTargetPanel> UIShareTarget;
};

// A mark on the board of the field. It follows its unit, and hides when that goes.
class ShareTargetUI : public Component {
public:
    Ref<SceneObject> ShareTargetParty, ShareTargetRaid;
    FIELDS(ShareTargetUI, ShareTargetParty, ShareTargetRaid)

    Ref<Unit> OwnerUnit;

    void Show(const Ref<SceneObject>& owner, ShareKind kind);
    void ShowShareTargetIcon(ShareKind kind, bool active);  // without any icon it hides

    void onLateFrame() override;
};

}  // namespace halvard
