/*
 * Asks which legion a member is to lead and appoints him as commander. Opened finds the member,
 * offers the legions that legionsToLead returns and picks the first; the tabs change chosen_, and
 * the yes button sends the choice to the server. chosen_ is a tab number, turned into a legion by
 * adding kFirst.
 */
#include "client/ui/guild/members/UIGuildLegionAppointPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/members/UIGuildManagerPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/text/Text.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// Tab 0 stands for this legion, so the four tabs run from Legion2 to Legion5, and the enum has to
// number them without gaps.
static constexpr auto kFirst = eGuildLegion::Legion2;

SCREEN(UIGuildLegionAppointPanel, "Popup/Guild/UIGuildLegionAppointPanel")
HINTS(UIGuildLegionAppointPanel,
      popup(760, {paragraph("TitleLabel").lines(2),
                  stack({tabs("Legions", {10004747, 10004748, 10004749, 10004750}).with<Grid>().centered(),
                         label("NoticeLabel", 91400115).centered().tint(theme::dim)})
                      .height(60),
                  answers("NoButton", "YesButton")}))

void UIGuildLegionAppointPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(NoButton, bind<&UIGuildLegionAppointPanel::Close>(this));
    onClick(YesButton, eUISoundCommon::Confirm, bind<&UIGuildLegionAppointPanel::OnEventAppoint>(this));
}

void UIGuildLegionAppointPanel::Opened(const Arguments& asked) {
    constexpr uint32_t question = 10004771;
    TargetGsn = asked.member;
    const auto member = GuildStore::instance()->GetGuildMemberInfo(TargetGsn);
    if (!member) return Close();
    // Escaped, so that a name containing tags is shown as plain text.
    TitleLabel->setText(GetLocale(question, escapeTags(member->nickname)));

    // Holds tab numbers, not legions. With Legion3 and Legion5 to lead it is {1, 3} and chosen_
    // starts at 1. With none, chosen_ is -1, the notice shows and the yes button does nothing.
    std::vector<int32_t> free;
    for (const auto legion : UIGuildHelper::legionsToLead())
        free.push_back(int32_t(legion) - int32_t(kFirst));
    chosen_ = free.empty() ? -1 : free[0];
    Legions->Init(chosen_, bind(this, [this](int32_t legion) { chosen_ = legion; }));
    Legions->SetButtonActive(free);
    NoticeLabel->setActive(free.empty());
}

void UIGuildLegionAppointPanel::OnEventAppoint() {
    if (chosen_ < 0) return;
    // Takes the number by value and looks the member up again, as he may have gone when the reply
    // comes; the message is then left out, but both panels still close.
    const auto appointed = [cuid = TargetGsn] {
        constexpr uint32_t isCommander = 19000076;
        if (const auto member = GuildStore::instance()->GetGuildMemberInfo(cuid))
            tellPlayer(isCommander, escapeTags(member->nickname));
        UIPanelCloser::Close<UIGuildManagerPanel, UIGuildLegionAppointPanel>();
    };
    UIGuildHelper::ServerGuildMemberAppoint(TargetGsn, eGuildPosition::Commander,
                                            eGuildLegion(int32_t(kFirst) + chosen_), appointed);
}

}  // namespace halvard
