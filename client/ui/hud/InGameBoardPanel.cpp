/*
 * Registers the board as a component and gives its methods their bodies. They keep no state
 * between calls, so the board prescribes no order among them, and ShowUnitName is the only one
 * with a result.
 */
#include "client/ui/hud/InGameBoardPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

COMPONENT(InGameBoardPanel)

Ref<UnitNameUI> InGameBoardPanel::ShowUnitName(const Ref<Unit>&) {
    NOT_BUILT("InGameBoardPanel.ShowUnitName");
    // An empty reference is also the answer when there are too many name plates, so callers have
    // to test for it before use.
    return {};
}

void InGameBoardPanel::DisableName(const Ref<SceneObject>&) {
    NOT_BUILT("InGameBoardPanel.DisableName");
}

void InGameBoardPanel::ShowDamage(const Ref<Unit>&, uint32_t, bool, bool) {
    NOT_BUILT("InGameBoardPanel.ShowDamage");
}

void InGameBoardPanel::ShowResist(const Ref<Unit>&) {
    NOT_BUILT("InGameBoardPanel.ShowResist");
}

void InGameBoardPanel::ShowDropCountExp(const Ref<SceneObject>&, uint64_t) {
    NOT_BUILT("InGameBoardPanel.ShowDropCountExp");
}

void InGameBoardPanel::ShowDropCountFlorin(const Ref<SceneObject>&, uint64_t) {
    NOT_BUILT("InGameBoardPanel.ShowDropCountFlorin");
}

void InGameBoardPanel::ShowDropCountDungeonCoin(const Ref<SceneObject>&, uint32_t, uint64_t) {
    NOT_BUILT("InGameBoardPanel.ShowDropCountDungeonCoin");
}

void InGameBoardPanel::ShowShareTarget(const Ref<SceneObject>&, int32_t) {
    NOT_BUILT("InGameBoardPanel.ShowShareTarget");
}

void InGameBoardPanel::ShowChatting(const Ref<Unit>&, const std::string&) {
    NOT_BUILT("InGameBoardPanel.ShowChatting");
}

void InGameBoardPanel::hideChatBubbles() {
    // The text says AllHide, so a search for hideChatBubbles does not find it.
    NOT_BUILT("InGameBoardPanel.AllHide");
}

}  // namespace halvard
