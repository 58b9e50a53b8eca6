#include "client/ui/guild/GuildCard.h"

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/rules/guild/GuildEntry.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(GuildCard)

UiBox guildMark(float size) {
    using namespace hint;
    return stack(
               {picture("IconbgSprite", size).mayBeEmpty(), picture("IconSprite", size * 0.7f).mayBeEmpty()})
        .size(size);
}

UiBox guildRow(const UiBoxes& more) {
    using namespace hint;
    const UiBox rank = stack({picture("RankBgSprite", 48), label("RankLabel").centered()}).size(56, 48);
    const UiBox mark = guildMark(52).holding({icon("AlertMark", "hud_alert", 24).at(Pivot::BottomRight, -4)});
    const UiBox name = column({label("GuildNameLabel").verbatim(), note("LeaderNicnameLabel").verbatim()})
                           .gap(2)
                           .width(270)
                           .centered();
    return row({rank, mark, name, label("CountLabel").width(80).centered(),
                note("GuildDescLabel").verbatim().lines(2)})
        .holding(more)
        .pad(12, 8)
        .gap(12)
        .look(theme::raised);
}

void GuildCard::Show(const GuildEntry& guild) {
    constexpr uint32_t unrankedText = 10000633, membersText = 10000618, medals = 3;
    const auto level = LowDataMgr::GetGuildLevelInfo(guild.Exp);
    if (!level) return;
    UIGuildHelper::SetGuildMark(guild.MarkBackId, IconbgSprite);
    UIGuildHelper::SetGuildMark(guild.MarkIconId, IconSprite);
    GuildNameLabel->setText(GetLocale(texts::levelAndName, level->GuildLevel, guild.GuildName));
    CountLabel->setText(GetLocale(membersText, guild.MemberCnt, level->GuildMemberCount));
    if (LeaderNicnameLabel) LeaderNicnameLabel->setText(guild.MasterNickName);
    if (GuildDescLabel) GuildDescLabel->setText(guild.InfoMsg);
    if (AlertMark) AlertMark->setActive(UIGuildHelper::IsAlertGuild(guild.GuildGsn));
    if (!RankLabel) return;
    UIGuildHelper::SetGuilRankBg(guild.Ranking, RankBgSprite);
    const bool hasMedal = guild.Ranking > 0 && guild.Ranking <= medals;
    RankLabel->setText(guild.Ranking == 0 ? GetLocale(unrankedText)
                       : hasMedal         ? ""
                                          : std::to_string(guild.Ranking));
}

}  // namespace halvard
