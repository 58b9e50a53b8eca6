#pragma once

// The base of all rows that show a member of the guild.

#include "client/net/protocol/forward/guild_records.h"
#include "engine/objects/Component.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Grid;
class Label;
class Sprite;

class GuildMemberRow : public Component {
public:
    Ref<Sprite> ClassSprite;
    Ref<Grid> Words;  // the name, and the comment if there is one
    Ref<Label> CharInfoLabel, RemainCommentLabel, PositionLabel, LegionLabel, PlayingLabel;
    Ref<Label> WeekContributeLabel, TotalContributeLabel, WeekDonationLabel, TotalDonationLabel;
    FIELDS(GuildMemberRow, ClassSprite, Words, CharInfoLabel, RemainCommentLabel, PositionLabel, LegionLabel,
           PlayingLabel, WeekContributeLabel, TotalContributeLabel, WeekDonationLabel, TotalDonationLabel)

    void Show(const GuildMemberInfo& member);
};

// The boxes of its fields, with a mark at the right end, and the titles above them.
UiBox memberRow(const UiBox& mark);
UiBox memberTitles();

}  // namespace halvard
