/*
 * Lists the NPCs of an area and walks the character to the one that is tapped.
 * CreateNpcCitizenList fills the rows and gives each a click handler that calls choose. That marks
 * the row and, if the NPC can be reached on this stage, sets the move target. The mark stays until
 * EndPlayerMoveToNpc, which unmarkNpc calls from outside the panel.
 */
#include "client/ui/hud/field/HUDNpcCitizenPanel.h"

#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/services/Hud.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

COMPONENT(HUDNpcCitizenItem)
HINTS(HUDNpcCitizenItem,
      row({rowGround(), highlight("SelectObject"), picture("IconSprite", 28), hudLabel("NpcNameLabel", 16)})
          .pad(8, 2)
          .height(40)
          .look(theme::raised)
          .touchable())

COMPONENT(HUDNpcCitizenPanel)
HINTS(HUDNpcCitizenPanel, scroll("NpcGridParent", {list<HUDNpcCitizenItem>("NpcInfoList")}).pad(4).hidden())
HUD_PART(HUDNpcCitizenPanel, HudPlace::NpcList)

void HUDNpcCitizenItem::Init(Row<NpcLowData::NpcInfoInfo> npc) {
    // Both an empty name and the word "None" mean no icon. The sprite is also hidden when
    // SetSprite reports failure.
    const bool hasIcon = !npc->NpcIcon.empty() && npc->NpcIcon != "None";
    SelectObject->setActive(false);
    // The title is preferred, and the name is used when the title is 0.
    NpcNameLabel->setText(GetLocale(npc->NpcTitle ? npc->NpcTitle : npc->NpcName));
    IconSprite->object()->setActive(hasIcon && UIMgr::SetSprite(IconSprite, npc->NpcIcon));
}

void HUDNpcCitizenPanel::CreateNpcCitizenList(uint32_t areaTid) {
    // The exchange stores the new area and yields the old one. Going from 7 to 8 hides the list,
    // while 7 again leaves it as the player had it.
    if (std::exchange(PrevStageAreaTId, areaTid) != areaTid) OnActiveGrid(false);
    const auto area = LowDataMgr::GetStageAreaInfo(areaTid);
    // An unknown area gives an empty list of ids, and so no rows.
    const auto npcs =
        LowDataMgr::GetNpcInfoInfoList(area ? area->AppearNPCList.ids() : std::vector<uint32_t>());
    isOpenNpcList = !npcs.empty();
    const auto rows = NpcInfoList->Refresh<HUDNpcCitizenItem>(npcs.size());
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->Init(npcs[i]);
        onClick(rows[i]->object(), bind(this, [this, row = rows[i], npc = npcs[i]] { choose(*row, npc); }));
    }
}

void HUDNpcCitizenPanel::OnActiveGrid(bool show) {
    NpcGridParent->setActive(show);
}

bool HUDNpcCitizenPanel::isClickNpcList() const {
    return NpcGridParent->activeSelf();
}

void HUDNpcCitizenPanel::choose(const HUDNpcCitizenItem& row, Row<NpcLowData::NpcInfoInfo> npc) {
    clearSelection();
    row.SelectObject->setActive(true);
    const auto point = UILogic::teleportPointOf(npc->TeleportID);
    // A position needs three numbers; without them, or without a teleport point, there is nowhere
    // to walk to.
    if (!point || point->TeleportPoint.Count() < 3) return;
    if (point->StageID != *NetData::instance()->MainUserInfo->LastStageId)
        return refuseWith(texts::onAnotherMap);
    // The flag is down while the old action is stopped. Should that end an earlier walk and call
    // EndPlayerMoveToNpc, the row just marked keeps its mark. It goes up again before the new walk
    // starts.
    isMovingToNpc_ = false;
    stopAutoPlay();  // the next monster would hold it back
    PlayerController::instance()->ResetTarget(true);
    isMovingToNpc_ = true;
    MClient::SetMoveTargetNpcPlayer(UILogic::positionOf(*point), npc->TID);
}

void HUDNpcCitizenPanel::EndPlayerMoveToNpc() {
    // Only the first call after a walk began clears the mark; further calls find the flag down.
    if (std::exchange(isMovingToNpc_, false)) clearSelection();
}

void HUDNpcCitizenPanel::clearSelection() {
    for (const auto& row : NpcInfoList->GetItemList<HUDNpcCitizenItem>()) row->SelectObject->setActive(false);
}

void unmarkNpc() {
    if (const auto list = findOne<HUDNpcCitizenPanel>()) list->EndPlayerMoveToNpc();
}

}  // namespace halvard
