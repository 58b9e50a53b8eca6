/*
 * Puts the HUD into five situations for the gallery: chat, a fight, the open menu, the casting and
 * pop-up parts, and the hero's death. The setups work on the practice hero and on client
 * singletons, so the world named in .in() has to be ready before they run. Monsters are spawned on
 * the practice stage, and the client's own unit for one is found through its suid.
 */
#include "client/data/Codes.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/UnitStore.h"
#include "client/net/protocol/chat.h"
#include "client/services/HUDPanel.h"
#include "client/ui/hud/field/DeathPanel.h"
#include "client/ui/hud/field/HUDPanel_Spell.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "client/ui/hud/overhead/InGameBoardPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"
#include "practice/server/Combat.h"

namespace halvard::gallery {

static practice::Character& hudHero() {
    return practice::Play::instance()->me();
}

// The offset counts from where the hero stands now, so {-2, 0, -3} lowers the first coordinate by
// two and the third by three wherever the world placed the hero.
static practice::Unit& hudMonster(uint32_t monster, Vec3 offset) {
    return hudHero().stage->spawn(eUnitType::Enemy, monster, hudHero().position + offset);
}

static void talkInTheVillage() {
    const auto chat = ChatStore::instance();
    const std::string words =
        "Who's coming to the cave? We still need a healer, and someone to hold the torch.";
    chat->AddSystemChatting("Obtained [19aa5a]Wolf pelt[-] x1.");
    chat->AddChatInfo(
        {.Cuid = 7, .eChattingType = EChattingType::EChattingType_Normal, .NickName = "Mira", .Msg = words});
    chat->AddChatInfo({.Cuid = 8,
                       .eChattingType = EChattingType::EChattingType_Party,
                       .NickName = "Bea",
                       .Msg = "On my way!"});
    GameInfoBase::board()->ShowChatting(CharacterMgr::instance()->MainPlayer, "Good morning, Alder Village!");
}

static Routine fightInTheMeadow() {
    constexpr uint32_t wolf = 14001;
    // Only the suid is kept over the wait. SetTarget and ShowDamage need the client's unit, not
    // the practice one, and the two seconds give the client time to have it.
    const uint32_t suid = hudMonster(wolf, {-2, 0, -2.5f}).suid;
    co_await seconds(2);
    const auto foe = CharacterMgr::instance()->GetUnit(suid);
    PlayerController::instance()->SetTarget(foe, false, false);
    hudHero().hp = hudHero().maxHp / 8;
    HUDPanel::part<HUDPanel_Spell>()->SetPresetSpell(uint32_t(eMagicBulletType::ATTACK));
    co_await seconds(0.6f);
    GameInfoBase::board()->ShowDamage(foe, 0, true, false);
}

static void unfoldEverything() {
    // The casting data goes into the store before the casting event, so that whatever handles the
    // event finds it there.
    UnitStore::instance()->CurrentPlayerCastingData = {eCastingType::eCastingType_UseReturnItem, {}, 3};
    HUDPanel::OnEnableCastingEvent(true);
    HUDPanel::part<HUDPanel_Spell>()->setOpen(true);
    HUDPanel::HolyBibleInfoPopupEnable(true);
    UILogic::SetHudSubMoneyAdd(ePanelType::ShopPanel, 0, {901000004, 901000005});
}

static Routine fallToTheTroll() {
    constexpr uint32_t troll = 14004;
    practice::Unit& killer = hudMonster(troll, {-2, 0, -3});
    // The blow is as large as the hp the hero has at this moment, so it needs no change when the
    // hero's level or health does. No DeathPanel is opened here; it has to come from the death
    // itself.
    practice::hurt(killer, hudHero(), hudHero().hp);
    co_await seconds(3);
}

GALLERY(Hud, state<HUDPanel>("village", talkInTheVillage).in(village),
        state<HUDPanel>("fight", fightInTheMeadow).in(meadow),
        state<HUDPanel>("menu", [] { HUDPanel::MenuButtonnEvent(true); }).in(meadow),
        state<HUDPanel>("popups", unfoldEverything).in(meadow),
        state<DeathPanel>("", fallToTheTroll).in(meadow))

}  // namespace halvard::gallery
