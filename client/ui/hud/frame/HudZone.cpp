/*
 * Twice a second the character's position is turned into a stage area, and a change is announced
 * by an event to which the frame around the minimap listens. The same tick offers a portal to a
 * character who comes near one. The frame reads the area's id from StageStore and not from the
 * event, so it can also fill itself when it is enabled. PlayerController holds the area and
 * StageStore its id; both are written before the event fires.
 */
#include "client/ui/hud/frame/HudZone.h"

#include <glm/geometric.hpp>

#include "client/base/EventListner.h"
#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/NetData.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/units.h"
#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "client/services/Leaving.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/field/HUDNpcCitizenPanel.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/overhead/Nameplate.h"
#include "client/ui/map/MapIcons.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/WorldEvents.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(AreaWatch)

void AreaWatch::onEnable() {
    // Without a former square the first tick looks up the area and fires the event even if the
    // area is the same as before, but offers no portal.
    PrevPos.reset();
    start(every(0.5f, [this] { ZoneNameUpdate(); }));
}

void AreaWatch::ZoneNameUpdate() {
    constexpr float walkedAway = npcEarshot + 0.5f;  // a talk may begin anywhere within
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero || UILogic::IsReconnectTrying()) return;  // it would close a portal's question
    const Vec3 here = hero->position();
    // Forgetting the place is what lets offerPortal run again. A teleport question of another type
    // stays open.
    if (Portalinfo && glm::distance(*Portalinfo, here) > walkedAway) {
        Portalinfo.reset();
        const auto offer = findOne<UITeleportCostPopup>();
        if (offer && offer->PopupType == eTeleportPopupType::Portal) offer->Close();
    }

    // The conversion cuts off the fraction, so x 12.3 and 12.9 both give 12, and a step within the
    // square costs no lookup.
    const glm::ivec2 square(here.x, here.z);
    const auto before = std::exchange(PrevPos, square);
    // A waiting portal has to be tried again even if he stands still, since neither his arrival
    // nor the closing of a screen changes the square.
    if (before == square && !isPortalWaiting_) return;
    const uint32_t stage = NetData::instance()->MainUserInfo->LastStageId;
    const uint32_t fixedArea = LowDataMgr::GetFixedStageAreaTid(stage);
    // A fixed area of the stage wins; the position counts only where there is none.
    const auto area =
        fixedArea ? LowDataMgr::GetStageAreaInfo(fixedArea) : LowDataMgr::GetStageAreaInfo(stage, here);
    // Cleared first, because offerPortal sets it again if the offer must still wait. If he has
    // left the portal's range meanwhile, the wait ends here.
    isPortalWaiting_ = false;
    if (area && !Portalinfo && before) offerPortal(*hero);  // not to who stands there after a reconnect
    // The exchange stands on the left so that the new area is stored in either case.
    if (std::exchange(PlayerController::instance()->StageArea, area) == area && before) return;
    // 0 stands for no area. This comes before the event because showArea reads it.
    StageStore::instance()->MyStageAreaInfoTid = area ? area->TID : 0;
    fire(StageAreaChangeUpdateEvent);
}

void AreaWatch::offerPortal(const Unit& hero) {
    constexpr float near = 3;
    for (const auto& npc : CharacterMgr::instance()->InstantiatedNpcs()) {
        // Both sides are squared, which saves the root: 8 is within the range, 10 is not.
        if (!npc || hero.GetSqrDistanceBetweenUnit(*npc) > near * near) continue;
        const auto row = LowDataMgr::GetNpcInfoInfo(npc->MyUnitInfo->Cid);
        const auto type = row ? eNpcType(row->NpcType) : eNpcType::None;
        if (type != eNpcType::Portal && type != eNpcType::FieldBossPortal) continue;
        // The flag stays false here, so this portal is not tried again before he steps onto
        // another square.
        if (isQuestTalker(*npc)) return;  // who has something to say first
        const bool isUnderWay = hero.CurrentState() != UnitState::Idle || hero.FunctionNPCTargetSuid != 0;
        // An offer put off here is tried again by the next tick, half a second later. The first
        // portal in range ends the search, whether it is offered or has to wait.
        isPortalWaiting_ = UIMgr::isPlayerBusy() || isUnderWay;
        if (!isPortalWaiting_) npc->ShowNPCFunction();
        return;
    }
}

COMPONENT(HudZone)
HINTS(HudZone, column({hudLabel("ZoneNameLabel", 17).tint(theme::gold).centered().height(26),
                       place(HudPlace::Minimap).as("MapButton"),
                       stack("ZoneSprite", {hudLabel("ZoneSafeLabel", 13).centered()})
                           .pad(6, 0)
                           .size(96, 20)
                           .look("map_zone_01_bg")
                           .at(Pivot::BottomRight, 5),
                       stack("NpcCitizenButton", {icon("NpcSprite", "npc_searching_01", 28)})
                           .size(40)
                           .look(theme::roundFace)
                           .at(Pivot::BottomLeft, 2)
                           .hidden(),
                       place(HudPlace::NpcList).at(Pivot::TopLeft).moved(-208, 0).layer()})
                   .gap(0)
                   .pad(2)
                   .look(theme::glass))

void HudZone::onWake() {
    const auto openMap = [] {
        SoundMgr::PlayTableSound("UI_MapOpen", eSoundLayer::All);
        HUDPanel::MenuButtonnEvent(false);
        UIMgr::Open<UIWorldMapPanelNew>();
    };
    onClick(MapButton, openMap, 0.5f);
    onClick(NpcCitizenButton, eUISoundCommon::Confirm, bind<&HudZone::toggleNpcList>(this));
    onEvent<&HudZone::showArea>(this, StageAreaChangeUpdateEvent);
}

void HudZone::showArea() {
    const auto area = LowDataMgr::GetStageAreaInfo(StageStore::instance()->MyStageAreaInfoTid);
    const auto stage = LowDataMgr::GetStageInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
    // Without an area the stage's own name stands in, and without either the label is empty.
    ZoneNameLabel->setText(area ? GetLocale(area->AreaName) : stage ? GetLocale(stage->Name) : "");
    ZoneSafeLabel->setText(area ? GetLocale(area->AreaTypeName) : "");
    ZoneSprite->object()->setActive(bool(area));
    UILogic::SetStageAreaTypeSprite(ZoneSprite, area ? area->AreaTypeNameBG : 0);

    const auto list = object()->inChildren<HUDNpcCitizenPanel>(true);
    if (!list) return;
    // The decltype only names the type of the empty list and evaluates nothing, so a null area is
    // not touched.
    const auto npcs = area ? area->AppearNPCList.ids() : decltype(area->AppearNPCList.ids()){};
    // A list that begins with 0 counts as empty.
    NpcCitizenButton->setActive(!npcs.empty() && npcs.front() != 0);
    // With no NPCs the list is shut and its old entries stay; the button is hidden, so its sprite
    // needs no update.
    if (!NpcCitizenButton->activeSelf()) return list->OnActiveGrid(false);
    list->EndPlayerMoveToNpc();
    list->CreateNpcCitizenList(area->TID);
    SettingNpcButtonSprite(*list);
}

void HudZone::toggleNpcList() {
    constexpr uint32_t nobodyHere = 19000525;
    const auto list = object()->inChildren<HUDNpcCitizenPanel>(true);
    // The list itself knows whether it has something to open; if not, the player only gets the
    // message.
    if (!list->IsNpcListButtonOpen()) return refuseWith(nobodyHere);
    list->OnActiveGrid(!list->isClickNpcList());
    // Sent on closing as well as on opening.
    UIQuestHelper::SendQuestProgress(eQuestCompleteType::eQuestCompleteType_SearchNpcList, 0);
    SettingNpcButtonSprite(*list);
}

// The sprite follows the state that the list holds, so this has to be called after each change of
// it.
void HudZone::SettingNpcButtonSprite(const HUDNpcCitizenPanel& list) {
    UIMgr::SetSprite(NpcSprite, list.isClickNpcList() ? "npc_searching_02" : "npc_searching_01");
}

}  // namespace halvard
