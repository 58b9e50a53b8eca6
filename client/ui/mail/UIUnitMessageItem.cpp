/*
 * Fills one row in the list of receivers. The layout holds one part for a character and one for a
 * guild in the same place, and SetData shows just the one that fits, with the highlight if that
 * receiver is chosen.
 */
#include "client/ui/mail/UIUnitMessageItem.h"

#include "client/ui/guild/GuildTexts.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIUnitMessageItem, "Popup/Mail/UIUnitMessageItem")
HINTS(UIUnitMessageItem,
      stack({row("NormalObject", {picture("NormalSprite", 36), label("NormalNameLabel").verbatim()}),
             row("GuildObject",
                 {stack({picture("RankBg", 36), label("GuildRankLabel").font(18).centered()}).size(40, 36),
                  stack({picture("IconBg", 36).mayBeEmpty(), picture("IconFg", 30).mayBeEmpty()}).size(36),
                  label("GuildNameLabel").verbatim()}),
             highlight("SelectSprite")})
          .height(52)
          .pad(10, 6)
          .look(theme::raised)
          .touchable())

void UIUnitMessageItem::SetData(const LetterReceiver& receiver, bool isChosen) {
    // A receiver without a character id is a guild. For a character the same id also finds the
    // class icon.
    const bool isGuild = receiver.Cid == 0;
    SelectSprite->setActive(isChosen);
    NormalObject->setActive(!isGuild);
    GuildObject->setActive(isGuild);
    if (!isGuild) {
        UILogic::SetClassIcon(receiver.Cid, NormalSprite);
        return NormalNameLabel->setText(receiver.Name);
    }
    UIGuildHelper::SetGuildMark(receiver.MarkFgId, IconFg);
    UIGuildHelper::SetGuildMark(receiver.MarkBgId, IconBg);
    UIGuildHelper::SetGuilRankBg(receiver.Ranking, RankBg);
    // Rank 0 means the guild has none and shows as "-", while rank 3 shows as "3".
    GuildRankLabel->setText(receiver.Ranking ? std::to_string(receiver.Ranking) : "-");
    GuildNameLabel->setText(receiver.Name);
}

}  // namespace halvard
