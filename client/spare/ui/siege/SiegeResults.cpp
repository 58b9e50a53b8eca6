/*
 * Drives the screens around a siege: the four guilds matched for the duke's castle, the change of
 * owner, the victory and the way into a castle. The first two build on SiegeNotice, which ignores
 * its close button for a second and then calls a hook. The others close at once. Guild signs all
 * go through showSiegeGuild, and the matching and victory screens fill themselves with samples as
 * they are set up.
 */
#include "client/spare/ui/siege/SiegeResults.h"

#include "client/spare/ui/siege/SiegeGuild.h"
#include "client/ui/guild/GuildSign.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

COMPONENT(SiegeNotice)

void SiegeNotice::Init() {
    onClick(CloseButton, bind(this, [this] {
                // A tap that comes too early is dropped, not remembered; the player has to tap
                // again.
                if (isSkip) Close();
            }));
    after(1, [this] {
        // The flag is set before the hook runs, so whatever the hook announces already holds.
        isSkip = true;
        onSkippable();
    });
}

// Each of the four columns adds one sign and one master label, so the two lists keep the same
// length and order.
SCREEN(SiegeWarfareDukeCastleMatchingPanel, "Popup/SiegeWarfare/SiegeWarfareDukeCastleMatchingPanel")
HINTS(SiegeWarfareDukeCastleMatchingPanel,
      popup(760,
            {header(title("TitleLabel", "공작성 공성전").noField(), "CloseButton"),
             grid(2,
                  times(4, column({part("Guild_{0}").as("GuildInfoList"),
                                   note("GuildMasterNameLabel_{0}").as("GuildMasterNameLabels").verbatim()})
                               .width(340)
                               .pad(16)
                               .look(theme::raised)))}))

void SiegeWarfareDukeCastleMatchingPanel::LateInit() {
    UIBasePanel::LateInit();
    // Guilds count from 1 and positions from 0: guild 1 goes to position 0 with icon 1 and
    // background 1001, guild 4 to position 3 with icon 4 and background 1004.
    for (uint32_t guild = 1; guild <= 4; ++guild)
        SetGuildInfo(guild - 1, formatText("길드네임테스트{0}", guild), formatText("길드장{0}", guild), guild,
                     1000 + guild);
}

void SiegeWarfareDukeCastleMatchingPanel::SetGuildInfo(size_t idx, const std::string& GuildName,
                                                       const std::string& GuildMasterName, uint32_t GuildIcon,
                                                       uint32_t GuildBg) {
    // A position past the end is ignored. One check serves both lists, because the layout fills
    // them in pairs.
    if (idx >= GuildInfoList.size()) return;
    showSiegeGuild(GuildInfoList[idx], GuildIcon, GuildBg, GuildName);
    GuildMasterNameLabels[idx]->setText(GuildMasterName);
}

// The hint at the bottom starts hidden and appears through onSkippable, at the moment the close
// button begins to work.
SCREEN(SiegeWarfareWindResultPanel, "Popup/SiegeWarfare/SiegeWarfareWindResultPanel")
HINTS(SiegeWarfareWindResultPanel,
      popup(600, {header(title("TitleLabel", "공성전 결과").noField(), "CloseButton"),
                  row({label("PrevGuildName").verbatim().centered().tint(theme::dim),
                       icon("", theme::rightArrow), part("GuildInfo").width(260)}),
                  stack({note("TouchInfomationObj", "X").centered().hidden()}).height(30)}))

void SiegeWarfareWindResultPanel::OnGuildInfoSetting(const std::string& PrevGuild,
                                                     const std::string& CurrentGuild, uint32_t GuildIcon,
                                                     uint32_t GuildBg) {
    // The former owner appears by name alone, the new one with its full sign.
    PrevGuildName->setText(PrevGuild);
    showSiegeGuild(GuildInfo, GuildIcon, GuildBg, CurrentGuild);
}

SCREEN(SiegeWarfareWinPanel, "Popup/SiegeWarfare/SiegeWarfareWinPanel")
HINTS(SiegeWarfareWinPanel, popup(600, {header(title("TitleLabel", "공성전 승리").noField(), "CloseButton"),
                                        row({part("Guild").width(300)}).centered(),
                                        paragraph("ContentsLabel"), note("RemainTimeLabel").centered()}))

void SiegeWarfareWinPanel::Init() {
    onClick(CloseButton, bind<&SiegeWarfareWinPanel::Close>(this));
    // Samples fill the panel from the start; a later call of OnInit replaces them all.
    OnInit(1, 1001, "이긴길드 테스트", 1);
}

void SiegeWarfareWinPanel::OnInit(uint32_t GuildIcon, uint32_t GuildBg, const std::string& WinGuildName,
                                  uint32_t CastleID) {
    showSiegeGuild(Guild, GuildIcon, GuildBg, WinGuildName);
    // Labels read codes in square brackets as markup, so the guild's name is escaped to show as
    // written. The castle appears as its bare id.
    ContentsLabel->setText(
        formatText("[{0}] 길드가 [{1}] 권위를 획득했습니다.", escapeTags(WinGuildName), CastleID));
    // A fixed text, not a countdown; no timer updates it.
    RemainTimeLabel->setText("남은시간 : 아직은 테스트");
}

SCREEN(SiegeWarfareCastleTeleportPanel, "Popup/SiegeWarfare/SiegeWarfareCastleTeleportPanel")
HINTS(SiegeWarfareCastleTeleportPanel,
      popup(700, {header(title("TitleLabel", "성으로 이동").noField(), "CloseButton"),
                  row({button("ButtonLeft", "왼쪽").noField(), button("ButtonCenter", "중앙").noField(),
                       button("ButtonRight", "오른쪽").noField()})
                      .centered()}))

void SiegeWarfareCastleTeleportPanel::Init() {
    onClick(CloseButton, bind<&SiegeWarfareCastleTeleportPanel::Close>(this));
}

}  // namespace halvard
