/*
 * Lays out the two buttons for a party and a guild raid and decides what a click leads to. A party
 * and a raid exclude each other here, so starting one while in the other first asks the player.
 * Both paths go through callbacks: the question, then the request, then the panel that follows.
 * The icon and colour of the raid button follow the state of the guild, read on being enabled and
 * at each guild or raid update.
 */
#include "client/ui/hud/frame/HudPartyButtons.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/guild/GuildRaidCalls.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/GuildRaidLooks.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/login/characters/NicknameInputPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox groupButton(std::string_view name, const UiBox& sign, const UiBox& caption) {
    return hint::row(name, {sign, caption}).gap(4).pad(8, 0).size(98, 36).look(theme::glass);
}

COMPONENT(HudPartyButtons)
HINTS(HudPartyButtons,
      row({groupButton("PartyButton", icon("PartySprite", "hud_friends", 26),
                       hudLabel("Caption", 15, 91220007)),
           groupButton("AttackPartyButton", icon("AttackPartySprite", "icon_addfireteam", 26),
                       hudLabel("AttackPartyLabel", 15, 91220008))})
          .gap(4))

void askWhomToInvite() {
    constexpr uint32_t prompt = 10004217;
    UIMgr::Open<NicknameInputPanel>({UILogic::PartyInvitation, GetLocale(prompt)});
}

static void inviteToParty() {
    constexpr uint32_t leaveRaidQuestion = 10004934;
    const auto guild = GuildStore::instance();
    // Someone already in a party gets no prompt from this button.
    if (PartyStore::instance()->m_PartyInfo) return;
    if (!guild->m_sGuildRaidInfo || !guild->m_GuildInfo) return askWhomToInvite();
    // The prompt is handed on as what follows leaving the raid, so it does not open if the player
    // declines the question.
    askPlayer(GetLocale(leaveRaidQuestion), [] { UIGuildHelper::leaveRaid(askWhomToInvite); });
}

static void openOrFoundRaid() {
    constexpr uint32_t noGuild = 19000526, title = 10000003, question = 10004931, questionInParty = 10004932,
                       leftParty = 10004208;
    const auto guild = GuildStore::instance();
    // The guild is needed below for its GuildGsn, so this check must stay ahead of the capture.
    if (!guild->m_GuildInfo) return refuseWith(noGuild);
    if (guild->m_sGuildRaidInfo) return void(openScreen("UIAttackPartyPanel"));
    // The number is copied now, since the guild's data may change or go while the question is
    // open.
    const auto found = [gsn = uint64_t(guild->m_GuildInfo->GuildGsn)] {
        // Looked up again, because a raid may have come about while the player was deciding; then
        // it is opened instead of a second one being requested.
        if (GuildStore::instance()->m_sGuildRaidInfo) return void(openScreen("UIAttackPartyPanel"));
        UILogic::ServerGuildRaidCreate(
            gsn, [wasInParty = bool(PartyStore::instance()->m_PartyInfo)](bool isFounded) {
                // A refused request ends here, with neither the message nor the panel.
                if (!isFounded) return;
                if (wasInParty) ChatStore::instance()->AddSystemChatting(GetLocale(leftParty));
                openScreen("UIAttackPartyPanel");
            });
    };
    // The party decides the wording alone; either question leads to the same callback.
    askPlayer(GetLocale(PartyStore::instance()->m_PartyInfo ? questionInParty : question), found,
              GetLocale(title));
}

void HudPartyButtons::onWake() {
    onClick(PartyButton, eUISoundCommon::Confirm, inviteToParty);
    onClick(AttackPartyButton, eUISoundCommon::Confirm, openOrFoundRaid);
    onEvent<&HudPartyButtons::UpdateGuildRaidIcon>(this, GuildDataUpdateEvent, GuildRaidUpdateEvent);
}

void HudPartyButtons::UpdateGuildRaidIcon() {
    const auto guild = GuildStore::instance();
    // 0 without a guild, 1 in a guild without a raid, 2 with a raid. The guild is checked first,
    // so raid data without a guild still gives 0.
    const int32_t state = !guild->m_GuildInfo ? 0 : guild->m_sGuildRaidInfo ? 2 : 1;
    UIMgr::SetSprite(AttackPartySprite, UILogic::GetHudGuildRaidSpriteName(state));
    AttackPartyLabel->color = UILogic::GetHudGuildRaidFontColor(state);
}

}  // namespace halvard
