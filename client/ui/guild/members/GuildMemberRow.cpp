/*
 * Builds and fills the row for one guild member. memberRow and memberTitles lay out cells and
 * headings from one table of columns, so that the two line up. Show writes a member record into
 * the labels; a derived row can call it first and then replace single texts, as
 * UIGuildGroup_ManagerItem does.
 */
#include "client/ui/guild/members/GuildMemberRow.h"

#include "client/data/Locale.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_records.h"
#include "client/ui/guild/GuildColumns.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/text/Trimmed.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(GuildMemberRow)

static constexpr ListColumn kMemberColumns[] = {
    {0, 91400080},        {130, 91400094},       {110, 91400092},
    {92, 91400081, true}, {92, 91400082, true},  {92, 91400083, true},
    {92, 91400093, true}, {150, 91400084, true}, {24}};

UiBox memberRow(const UiBox& mark) {
    using namespace hint;
    const UiBox words =
        column("Words", {label("CharInfoLabel").verbatim(), note("RemainCommentLabel").verbatim()})
            .gap(0)
            .centered();
    // Cells belong to kMemberColumns by position: nine cells for nine columns, the last being the
    // mark. A cell added, dropped or moved here needs the same change in the table. The five cells
    // set to the right are those whose columns carry true.
    return inColumns(kMemberColumns,
                     {row({picture("ClassSprite", 40), words}), label("PositionLabel"), note("LegionLabel"),
                      note("WeekContributeLabel").right(), note("TotalContributeLabel").right(),
                      note("WeekDonationLabel").right(), note("TotalDonationLabel").right(),
                      note("PlayingLabel").right(), stack({mark})})
        .height(56)
        .look(theme::raised);
}

UiBox memberTitles() {
    return columnTitles(kMemberColumns, 2);
}

void GuildMemberRow::Show(const GuildMemberInfo& member) {
    constexpr uint32_t online = 10000208;
    // The player's own row counts as present even if gameplay is empty, so it shows the online
    // text and no last login.
    const bool isThere = member.gameplay || member.unit_gsn == NetData::instance()->MainUserInfo->Cuid;
    const auto number = [](const Ref<Label>& label, uint64_t value) {
        label->setText(UILogic::GetCommaCount(value));
    };
    UILogic::SetClassIcon(member.cid, ClassSprite);
    CharInfoLabel->setText(member.nickname);
    RemainCommentLabel->setText(member.guild_member_comment);
    RemainCommentLabel->object()->setActive(!member.guild_member_comment->empty());
    // Has to follow the line that shows or hides the comment, so that the layout fits the labels
    // that are left.
    Words->reposition();
    PositionLabel->setText(trimmed(UIGuildHelper::GetPositionStr(member.guild_position)));
    LegionLabel->setText(UIGuildHelper::GetLegionStr(*member.guild_legion));
    number(WeekContributeLabel, member.weekly_contribution);
    number(TotalContributeLabel, member.total_contribution);
    number(WeekDonationLabel, member.weekly_donation_contribution);
    number(TotalDonationLabel, member.total_donation_contribution);
    PlayingLabel->setText(isThere ? GetLocale(online) : UILogic::GetDateLastLogin(member.LastConnDT));
}

}  // namespace halvard
