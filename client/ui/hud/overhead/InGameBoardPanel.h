#pragma once

// The layer behind the HUD on which everything lies that follows a unit. It keeps the widgets that it has
// made; a hidden one is free for the next use. What finds no widget within its limit is not shown.

#include <string>
#include <vector>

#include "client/net/protocol/forward/party.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class DamageUI_New;
class ShareTargetUI;
class Unit;
class UnitChattingUI;
class UnitNameUI;
struct DropCountAniUI;
struct DropItemAniUI;

class InGameBoardPanel : public Component {
public:
    // There is no limit for NPCs, holy things and the main character.
    Ref<UnitNameUI> ShowUnitName(const Ref<Unit>& unit);
    void DisableName(const Ref<SceneObject>& owner);

    // Only critical hits, and misses on the main character, get a mark; no amount is shown.
    void ShowDamage(const Ref<Unit>& unit, uint32_t damage, bool isCri, bool isMiss);
    void ShowResist(const Ref<Unit>& unit);

    Ref<UnitChattingUI> ShowChatting(const Ref<Unit>& speaker, const std::string& text);  // a unit has one
    void hideChatBubbles();

    void ShowDropCountExp(const Unit& owner, uint64_t count);
    void ShowDropCountFlorin(const Unit& owner, uint64_t count);
    void ShowDropCountDungeonCoin(const Unit& owner, uint32_t tid, uint64_t count);

    // The kind is 1 for the party's target and 2 for the raid's; each has one mark.
    void ShowShareTarget(const Ref<SceneObject>& owner, int32_t kind);

    void onWake() override;
    void onEnable() override;
    void onLateFrame() override;

private:
    template <class T>
    Ref<T> freeWidget(std::vector<Ref<T>>& pool, size_t limit);
    void forShownPlates(void (UnitNameUI::*update)());
    void refreshPlates();
    void refreshPlateOf(uint32_t suid);
    void followShape(uint32_t suid);
    void showMemberPoints(const Rec<PartyPlayerInfo>& member);

    std::vector<Ref<UnitNameUI>> plates_;
    std::vector<Ref<DamageUI_New>> marks_;
    std::vector<Ref<UnitChattingUI>> bubbles_;
    std::vector<Ref<DropCountAniUI>> expCounters_;
    std::vector<Ref<DropItemAniUI>> coinCounters_;
    Ref<ShareTargetUI> shareMarks_[2];
    bool platesAreStale_ = false;
};

}  // namespace halvard
