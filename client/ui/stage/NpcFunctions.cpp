/*
 * Takes a talk with an NPC from the walk up to him to the panel he opens. walkToTalk notes his
 * Suid in the hero and sets off if he is too far away. NpcFunctionOpen uses that Suid up, checks
 * the distance and calls ShowTalking on the NPC, which opens either the quest panel or, through
 * ShowNPCFunction, the function for his type. The functions stand in a table of type and opener,
 * and the opener's result is handed back to the caller.
 */
#include <glm/geometric.hpp>

#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/quests.h"
#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/death/UIRecoverPanel.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/frame/HudZone.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/ui/pvp/PrisonPanel.h"
#include "client/ui/rankings/CitizenShipPanel.h"
#include "client/ui/shop/npc/NPCPurchaseShopPanel.h"
#include "client/ui/shop/npc/NPCShopPanel.h"
#include "client/ui/storage/StoragePanel.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

// Holds the NPC by reference, so it is good only during the opener's call. Whatever runs later has
// to copy what it needs, as offerTeleport does with the Suid.
struct Talk {
    const Unit& npc;
    std::vector<uint32_t> values;  // of its function
};

// The common end of both shop openers, to be called once the panel is open.
template <class Shop>
void afterOpeningShop(const Talk& talk) {
    UIPanelCloser::OnOpenNpcFunction<Shop>();
    // Progress is reported with the first value only. A sell shop may come without values and then
    // reports nothing, while openShop has already turned that case away.
    if (!talk.values.empty())
        UIQuestHelper::SendQuestProgress(eQuestCompleteType::eQuestCompleteType_NpcOpenPanel, talk.values[0]);
}

// The first value goes to the panel together with the shop type, so an NPC without values cannot
// open one. A shop panel that is already up gives false as well.
bool openShop(const Talk& talk) {
    if (findOne<NPCShopPanel>() || talk.values.empty()) return false;
    UIMgr::Open<NPCShopPanel>({uint32_t(eNpcType::Shop), talk.values[0]});
    afterOpeningShop<NPCShopPanel>(talk);
    return true;
}

bool openSellShop(const Talk& talk) {
    if (findOne<NPCPurchaseShopPanel>()) return false;
    UIMgr::Open<NPCPurchaseShopPanel>();
    afterOpeningShop<NPCPurchaseShopPanel>(talk);
    return true;
}

// An open recovery panel counts as success here, unlike in the shop openers. The menu call comes
// first and so runs in both cases.
bool openRecovery(const Talk&) {
    HUDPanel::MenuButtonnEvent(false);
    if (findOne<UIRecoverPanel>()) return true;
    UIPanelCloser::OnCloseHudPopupList(eHudButton::RecoverButton);
    UIMgr::Open<UIRecoverPanel>();
    return true;
}

bool openStorage(const Talk&) {
    HUDPanel::ShowStoragePanel();
    UIPanelCloser::OnOpenNpcFunction<StoragePanel>();
    return true;
}

bool openCitizenship(const Talk&) {
    if (findOne<CitizenShipPanel>()) return false;
    UIMgr::Open<CitizenShipPanel>();
    UIPanelCloser::OnCloseHUDFrontPanels();
    if (const auto jewels = findOne<JewelEquipPopupPanel>()) {
        jewels->CloseInfoPanel();
        UIPanelCloser::Leave({"ItemInfoPopup"});
    }
    return true;
}

bool openPrison(const Talk&) {
    if (findOne<PrisonPanel>()) return true;
    UIMgr::Open<PrisonPanel>();
    UIPanelCloser::OnCloseHUDFrontPanels();
    return true;
}

// dungeon is null for a stage that uses none, and hasNoTimeLeftIn accepts that.
struct Destination {
    Row<TeleportLowData::TelelportInfoInfo> teleport;
    Row<TeleportLowData::TeleportPointInfo> point;
    Row<StageLowData::StageInfoInfo> stage;
    Row<StageLowData::DungeonInfoInfo> dungeon;
};

// The first that is no dungeon, else the last dungeon that is open.
std::optional<Destination> chooseDestination(const std::vector<uint32_t>& teleports) {
    std::optional<Destination> chosen;
    for (const uint32_t tid : teleports) {
        const auto point = UILogic::teleportPointOf(tid);
        const auto stage = point ? LowDataMgr::GetStageInfoInfo(point->StageID) : nullptr;
        // An id without a teleport point, or whose point has no stage, is passed over.
        if (!stage) continue;
        const auto dungeon =
            stage->UseDungeonTID ? LowDataMgr::GetDungeonInfoInfo(stage->UseDungeonTID) : nullptr;
        const Destination place{LowDataMgr::GetTelelportInfo(tid), point, stage, dungeon};
        if (!stage->UseDungeonTID) return place;
        // Later open dungeons replace earlier ones. With an open dungeon A, a locked B and an open
        // C the choice is C, but a stage without a dungeon anywhere in the list wins, as it
        // returns at once. A dungeon whose row is not found is not chosen.
        if (dungeon && dungeon->DungeonLock == 0) chosen = place;
    }
    return chosen;
}

// Matters only for dungeons with TimeUse 1. The times are looked up by DungeonGroup and not by the
// dungeon's own id. Without a record the answer is false, and free and charged time must both be
// 0, so 0 free and 600 charged seconds still let him in.
bool hasNoTimeLeftIn(Row<StageLowData::DungeonInfoInfo> dungeon) {
    if (!dungeon || dungeon->TimeUse != 1) return false;
    const auto times = findBy(DungeonStore::instance()->UnitDungeonInfos, &UnitDungeonInfo::dungeon_id,
                              dungeon->DungeonGroup);
    return times && times->free_duration_sec == 0 && times->charge_duration_sec == 0;
}

// Called from the popup, so the price is checked against what the player holds when he answers and
// not when the offer was made.
void travel(const Destination& to, uint32_t npcSuid) {
    if (InventoryStore::instance()->GetItemCount(to.teleport->PriceItemID) < to.teleport->PriceItemCount)
        return refuseWith(texts::tooExpensive);
    // For a guild dungeon no request is sent from here, even if the price can be paid.
    if (eMapType(to.stage->MapType) != eMapType::GuildDungeon)
        UILogic::ServerNpcTeleport(to.teleport->TID, npcSuid, {});
}

bool offerTeleport(const Talk& talk) {
    constexpr uint32_t timeIsUp = 19000172;
    if (findOne<UITeleportCostPopup>()) return false;
    // Nor does it ask again before he has walked away.
    if (const auto watch = findOne<AreaWatch>()) watch->Portalinfo = talk.npc.position();
    const auto to = chooseDestination(talk.values);
    // Gives true although nothing opens. Only a cost popup that is already up gives false.
    if (!to) return true;
    if (hasNoTimeLeftIn(to->dungeon)) {
        UIMgr::OpenPopup(GetLocale(timeIsUp), {});
        return true;
    }
    UIPanelCloser::OnCloseHUDFrontPanels();
    UIMgr::Open<UITeleportCostPopup>({GetLocale(to->point->TeleportName), GetLocale(texts::travelThere),
                                      to->teleport->PriceItemID, to->teleport->PriceItemCount,
                                      [to, npc = talk.npc.Suid] { travel(*to, npc); },
                                      eTeleportPopupType::Portal});
    return true;
}

constexpr auto citizenship = eNpcType(10), prison = eNpcType(15);
// ShowNPCFunction takes the first row whose type matches. Three kinds of teleport share one
// opener, and a type that is not listed opens nothing.
constexpr struct {
    eNpcType type;
    bool (*open)(const Talk&);
} npcFunctions[] = {{eNpcType::Shop, openShop},
                    {eNpcType::SellShop, openSellShop},
                    {eNpcType::Recover, openRecovery},
                    {eNpcType::Storage, openStorage},
                    {eNpcType::Teleport, offerTeleport},
                    {eNpcType::Portal, offerTeleport},
                    {eNpcType::FieldBossPortal, offerTeleport},
                    {citizenship, openCitizenship},
                    {prison, openPrison}};

}  // namespace

// Gives false if the NPC has no table row or no listed type, otherwise whatever the opener
// returns.
bool Unit::ShowNPCFunction() {
    const auto npc = LowDataMgr::GetNpcInfoInfo(MyUnitInfo->Cid);
    for (const auto& [type, open] : npcFunctions)
        if (npc && eNpcType(npc->NpcType) == type) return open({*this, npc->NpcFunctionValue.ids()});
    return false;
}

// Runs on the NPC and turns the hero towards him. An NPC with a plate opens the quest panel, and
// his own function is then not opened from here.
void Unit::ShowTalking() {
    constexpr float turnSpeed = 10;
    if (const auto hero = CharacterMgr::instance()->MainPlayer)
        hero->movement.LookAtPosition(position(), turnSpeed);
    const auto plate = marks.plate();
    if (!plate) {
        ShowNPCFunction();
        return;
    }
    plate->OpenQuestPanel();
    NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::None);
}

void walkToTalk(Unit& hero, const Unit& npc) {
    constexpr float talkingDistance = 3;
    // Noted before the distance is checked, so that NpcFunctionOpen finds it whether or not he has
    // to walk.
    hero.FunctionNPCTargetSuid = npc.Suid;
    const Vec3 here = hero.position(), there = npc.position();
    if (glm::distance(here, there) <= npcEarshot) return;
    // A fight or a quest that went on would call him away.
    stopAutoPlay();
    hero.targets.ResetTargetInfo(true);
    NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::None);
    // Aims at a point 3 short of the NPC on the line to the hero. With the hero at x 0 and the NPC
    // at x 10 he walks to x 7. The two cannot stand on the same spot here, which normalize could
    // not handle, because near distances have returned above.
    MClient::SetMoveTarget(there + glm::normalize(here - there) * talkingDistance, false);
}

void Unit::NpcFunctionOpen() {
    // While the player is busy the Suid is kept, so a later call can still open the talk.
    if (FunctionNPCTargetSuid == 0 || UIMgr::isPlayerBusy()) return;
    // The Suid is taken out before the checks below, so a talk that fails them is dropped and not
    // tried again.
    const auto npc = CharacterMgr::instance()->GetUnit(std::exchange(FunctionNPCTargetSuid, 0));
    // The distance comes squared, so the limit is squared too.
    if (!npc || GetSqrDistanceBetweenUnit(*npc) >= npcEarshot * npcEarshot) return;
    npc->ShowTalking();
}

}  // namespace halvard
