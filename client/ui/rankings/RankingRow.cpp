/*
 * Holds what the rows of different rankings have in common, both the layout and the filling. A
 * derived row builds its layout with rankingRow, adding guildOfRow or rankChange where it wants
 * them, and then calls ShowPlace and ShowChange. The names in these layouts are those of the
 * fields in RankingRow.
 */
#include "client/ui/rankings/RankingRow.h"

#include "client/data/Locale.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/rankings/RankingLists.h"
#include "client/ui/guild/GuildSign.h"
#include "client/ui/rankings/RankIcons.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(RankingRow)

UiBox rankingRow(const UiBoxes& more) {
    using namespace hint;
    // The number lies over the medal, which is empty for ranks without one.
    UiBoxes boxes = {stack({picture("RankingSprite", 44).mayBeEmpty(),
                            label("RankingNumberLabel").centered().outlined().size(24, 24)})
                         .size(56, 48),
                     picture("CharacterClassSprite", 36).mayBeEmpty(),
                     label("CharacterNameLabel").verbatim()};
    boxes.insert(boxes.end(), more.begin(), more.end());
    return row(boxes).pad(12, 4).gap(10).look(theme::raised);
}

UiBox guildOfRow() {
    return hint::part("Guild").width(170);
}

UiBox rankChange() {
    using namespace hint;
    return row({picture("RankinGapScoreSprite", 18).mayBeEmpty(),
                label("RankGapScoreLabel").font(theme::smallFont)})
        .width(80);
}

void RankingRow::ShowPlace(const GrowthRankingInfo& place, bool isMine) {
    constexpr uint32_t mark = 2;
    // Rank 0 stands for no place and shows as a dash.
    RankingNumberLabel->setText(place.Ranking ? std::to_string(place.Ranking) : "-");
    UILogic::SetPvPRanker(place.Ranking, RankingSprite, isMine);
    CharacterNameLabel->setText(place.NickName);
    showSprite(CharacterClassSprite, UILogic::GetCharacterClassIcon(place.CharacterClassID, mark));
    // Only the guild may be absent from a row; the other fields are used unchecked, so each layout
    // must have them.
    if (Guild)
        Guild->Show(place.GuildIconTID, place.GuildIconBgTID, place.GuildName,
                    UIGuildHelper::IsAlertGuild(place.GuildName));
}

void RankingRow::ShowChange(const GrowthRankingInfo& place, uint32_t newText, int64_t leap) {
    const int64_t gap = place.RankingGap;
    // A leap is tested first, so a new entry with a gap of 0 is not taken for an unchanged one.
    // With a leap of 500, a gap of 500 shows newText, 12 shows "12" with the up sprite, -3 shows
    // "3" with the down sprite, and 0 shows a dash.
    const bool isLeap = place.isNew || gap >= leap, isStill = !isLeap && gap == 0;
    showSprite(RankinGapScoreSprite, isLeap || isStill ? "" : gap < 0 ? "ranking_down" : "ranking_up");
    RankGapScoreLabel->color = isLeap || isStill ? theme::gold : gap < 0 ? theme::bad : theme::good;
    // The sign is dropped because sprite and colour already tell the direction.
    RankGapScoreLabel->setText(isLeap ? GetLocale(newText) : isStill ? "-" : std::to_string(std::abs(gap)));
}

}  // namespace halvard
