#pragma once

// The base of all rows that show somebody's place in a ranking.

#include "engine/objects/Component.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class GuildSign;
class Label;
class Sprite;
struct GrowthRankingInfo;

class RankingRow : public Component {
public:
    Ref<Sprite> RankingSprite, CharacterClassSprite, RankinGapScoreSprite;
    Ref<Label> RankingNumberLabel, CharacterNameLabel, RankGapScoreLabel;
    Ref<GuildSign> Guild;  // some rankings have neither this nor the change
    FIELDS(RankingRow, RankingSprite, CharacterClassSprite, RankinGapScoreSprite, RankingNumberLabel,
           CharacterNameLabel, RankGapScoreLabel, Guild)

protected:
    void ShowPlace(const GrowthRankingInfo& place, bool isMine);
    // Whoever has risen by so many places counts as new.
    void ShowChange(const GrowthRankingInfo& place, uint32_t newText, int64_t leap);
};

// Rank, class and name, and then further fields.
UiBox rankingRow(const UiBoxes& more);
UiBox guildOfRow();  // Guild
UiBox rankChange();  // RankinGapScoreSprite and RankGapScoreLabel

}  // namespace halvard
