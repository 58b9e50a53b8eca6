#include "client/ui/guild/members/GuildMemberRow.h"

#include "client/data/Locale.h"
#include "client/game/rules/shared/DateTexts.h"
#include "client/game/rules/shared/Numbers.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_records.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/layout/Hints.h"
#include "client/ui/logic/ClassIcons.h"
#include "engine/text/Trimmed.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(GuildMemberRow)

// Both the rows and the line above them. The first column takes what is left.
static UiBox inColumns(const UiBoxes& boxes) {
    constexpr float widths[] = {0, 130, 110, 80, 80, 80, 80, 150};
    UiBoxes columns;
    for (const UiBox& box : boxes)
        columns.push_back(columns.empty() ? box.fill() : box.width(widths[columns.size()]));
    return hint::row(columns).pad(12, 4).gap(8);
}

UiBox memberRow(const UiBoxes& more) {
    using namespace hint;
    const UiBox words =
        column({label("CharInfoLabel").verbatim(), note("RemainCommentLabel").verbatim()}).gap(0).centered();
    return inColumns({row({picture("ClassSprite", 40), words}), label("PositionLabel"), note("LegionLabel"),
                      note("WeekContributeLabel").right(), note("TotalContributeLabel").right(),
                      note("WeekDonationLabel").right(), note("TotalDonationLabel").right(),
                      note("PlayingLabel").right()})
        .holding(more)
        .height(56)
        .look(theme::raised);
}

UiBox memberTitles() {
    using namespace hint;
    constexpr uint32_t name = 91400080, rank = 91400017, legion = 91400092, thisWeek = 91400081,
                       inAll = 91400082, donatedThisWeek = 91400083, donated = 91400093, lastSeen = 91400084;
    UiBoxes titles;
    for (uint32_t text : {name, rank, legion, thisWeek, inAll, donatedThisWeek, donated, lastSeen}) {
        const UiBox title = caption(text).font(theme::smallFont).tint(theme::gold);
        titles.push_back(titles.size() < 3 ? title : title.right());
    }
    constexpr float sides = 10, tick = 24;
    return row({inColumns(titles).holding({blank().width(tick)})}).pad(sides, 0);
}

void GuildMemberRow::Show(const GuildMemberInfo& member) {
    constexpr uint32_t online = 10000208;
    const bool isThere = member.gameplay || member.unit_gsn == NetData::instance()->MainUserInfo->Cuid;
    const auto number = [](const Ref<Label>& label, uint64_t value) {
        label->setText(UILogic::GetCommaCount(value));
    };
    UILogic::SetClassIcon(member.cid, ClassSprite);
    CharInfoLabel->setText(member.nickname);
    RemainCommentLabel->setText(member.guild_member_comment);
    PositionLabel->setText(trimmed(UIGuildHelper::GetPositionStr(member.guild_position)));
    LegionLabel->setText(UIGuildHelper::GetLegionStr(*member.guild_legion));
    number(WeekContributeLabel, member.weekly_contribution);
    number(TotalContributeLabel, member.total_contribution);
    number(WeekDonationLabel, member.weekly_donation_contribution);
    number(TotalDonationLabel, member.total_donation_contribution);
    PlayingLabel->setText(isThere ? GetLocale(online) : UILogic::GetDateLastLogin(member.LastConnDT));
}

}  // namespace halvard
