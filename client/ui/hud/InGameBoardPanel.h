#pragma once

// The name plates of units, and what floats up from them.

#include "engine/core/Component.h"

namespace halvard {

class Unit;
class UnitNameUI;

class InGameBoardPanel : public Component {
public:
    Ref<UnitNameUI> ShowUnitName(const Ref<Unit>& unit);  // a shown one; none if there are too many
    void DisableName(const Ref<SceneObject>& owner);

    void ShowDamage(const Ref<Unit>& unit, uint32_t damage, bool isCri, bool isMiss);
    void ShowResist(const Ref<Unit>& unit);
    void ShowDropCountExp(const Ref<SceneObject>& owner, uint64_t count);
    void ShowDropCountFlorin(const Ref<SceneObject>& owner, uint64_t count);
    void ShowDropCountDungeonCoin(const Ref<SceneObject>& owner, uint32_t tid, uint64_t count);
    void ShowShareTarget(const Ref<SceneObject>& owner, int32_t kind);

    void ShowChatting(const Ref<Unit>& speaker, const std::string& text);
    void hideChatBubbles();
};

}  // namespace halvard
