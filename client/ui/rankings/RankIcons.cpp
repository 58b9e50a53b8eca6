/*
 * Picks the medal sprite for a rank, or hides the sprite where there is none.
 */
#include "client/ui/rankings/RankIcons.h"

#include "client/data/UIConstants.h"
#include "client/widgets/frame/Sprites.h"
#include "engine/ui/Sprite.h"

namespace halvard {

void UILogic::SetPvPRanker(uint32_t rank, const Ref<Sprite>& sprite, bool isPlayerSetting) {
    constexpr UIConstants::Table medals{std::string_view(), "rank_01", "rank_02", "rank_03"};
    if (!sprite) return;
    // The own row is asked for first, so it gets rank_04 even at rank 1. Rank 0 meets the empty
    // first entry.
    const std::string_view medal = isPlayerSetting ? "rank_04" : medals[rank];
    sprite->object()->setActive(!medal.empty());
    if (!medal.empty()) UIMgr::SetSprite(sprite, medal);
}

}  // namespace halvard
