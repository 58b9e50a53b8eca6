/*
 * Shows one party member as a small HUD row and offers a teleport to them. SetData takes only a
 * status and an id and reads the rest from PartyStore. The id it keeps is what the teleport button
 * later acts on, once the player has confirmed a question.
 */
#include "client/spare/ui/hud/UIPartyItem_HUD.h"

#include "client/data/Locale.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/party.h"
#include "client/services/Popups.h"
#include "client/ui/hud/CharacterDisplay.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/party/HUDPanel_PartyItem.h"
#include "client/ui/hud/party/MemberSign.h"
#include "client/widgets/parts/ClassIcons.h"
#include "client/widgets/parts/UIObjects.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

// The two parts marked PartyStatusObjects fill that list in the order they stand here, and SetData
// picks one by status, so swapping them would swap what each status shows.
SCREEN(UIPartyItem_HUD, "HUD/UIPartyItem_HUD")
HINTS(UIPartyItem_HUD,
      row({memberSign(28, "ClassIconSprite", "LeaderSprite"),
           column({hudLabel("NameLabel", 13).verbatim().height(16),
                   stack({filledSprite("HpSprite", theme::health).height(8).as("PartyStatusObjects"),
                          stack("BuffObject").as("PartyStatusObjects")})
                       .height(8)})
               .gap(0),
           icon("TeleportButton", "party_teleport", 24).touchable()})
          .gap(3)
          .pad(2)
          .size(150, 30)
          .look(theme::glass))

void UIPartyItem_HUD::onWake() {
    onClick(TeleportButton, bind<&UIPartyItem_HUD::OnEventTeleportButton>(this));
}

void UIPartyItem_HUD::SetData(const Data& data) {
    UILogic::showOnly(PartyStatusObjects, data.StatusType);
    UserCuid = data.PartyCuid;
    TeleportButton->setActive(UserCuid != NetData::instance()->MainUserInfo->Cuid);
    const auto member = PartyStore::instance()->member(UserCuid);
    // A member missing from the store leaves health, icon, name and leader sign as they were; the
    // status part and the button are already set.
    if (!member) return;
    HpSprite->setFill(UILogic::HpFillAmount(member->CurrentHpinfo));
    UILogic::SetClassIcon(member->Cid, ClassIconSprite);
    NameLabel->setText(member->NickName);
    LeaderSprite->setActive(UserCuid == PartyStore::instance()->m_PartyInfo->ullPartyMasterCuid);
}

void UIPartyItem_HUD::OnEventTeleportButton() {
    constexpr uint32_t questionText = 10004109, unknownText = 3904;
    if (UserCuid == NetData::instance()->MainUserInfo->Cuid) return;
    const auto member = PartyStore::instance()->member(UserCuid);
    // Escaping keeps a nickname with tag characters from being read as markup in the question.
    const std::string name = member ? escapeTags(member->NickName) : GetLocale(unknownText);
    // The id is copied, so a SetData while the question is open doesn't change whom it is about.
    askPlayer(GetLocale(questionText, name),
              [cuid = UserCuid] { UILogic::ServerPartyMemberTeleport(cuid, {}); });
}

}  // namespace halvard
