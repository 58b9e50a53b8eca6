#include "client/ui/hud/field/UIMinimapPanel.h"

#include <glm/geometric.hpp>

#include "client/base/EventListner.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/quest/UIQuestHelper.h"
#include "client/game/rules/warpossession/WarPossessionHelper.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "client/ui/frame/Buttons.h"
#include "client/ui/frame/Sprites.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static constexpr int mapDotSize = 12, mapSignSize = 20;

static UiBox zoomButton(std::string_view name, std::string_view sign, Pivot corner) {
    return hint::roundButton(name, sign, 30).at(corner, 2);
}

static void turnAround(SceneObject& object) {
    object.setLocalEuler({0, 0, 180});
}

// South is up, as the camera begins looking there; only the markers stay upright.
static UiBox turnedMap() {
    using namespace hint;
    const UiBox marker = icon("Marker", "minimap_party", mapDotSize).as("Items").hidden().placed(turnAround);
    return stack("Map", {texture("UITex").over(), stack("Grid", {marker}).at(Pivot::Center),
                         icon("PlayerIconObject", "minimap_player", 22).at(Pivot::Center)})
        .over()
        .placed(turnAround);
}

COMPONENT(UIMinimapPanel)
HINTS(UIMinimapPanel, stack({turnedMap(), zoomButton("PlusButton", theme::plus, Pivot::TopRight),
                             zoomButton("MinusButton", theme::minus, Pivot::TopLeft)})
                          .size(196, 130))
HUD_PART(UIMinimapPanel, HudPlace::Minimap)

static float numberAt(const JsonCustomData& cell, int32_t index) {
    return index < cell.Count() ? std::strtof(cell[index].c_str(), nullptr) : 0;
}

void UIMinimapPanel::onWake() {
    onClick(PlusButton, "UI_ZoomIn", bind(this, [this] { OnEventMinimapSize(-1); }));
    onClick(MinusButton, "UI_ZoomOut", bind(this, [this] { OnEventMinimapSize(1); }));
    onEvent<&UIMinimapPanel::CachingHolyThingData>(this, UpdateGuildLevelOpenContents);
}

void UIMinimapPanel::onEnable() {
    constexpr float RepetTime = 0.1f;
    const bool hasMap = Init();
    for (const auto& part : {Ref(UITex->object()), PlayerIconObject, PlusButton, MinusButton})
        part->setActive(hasMap);
    if (hasMap) start(every(RepetTime, [this] { UpdateMinimap(); }));
}

bool UIMinimapPanel::Init() {
    const auto user = NetData::instance()->MainUserInfo;
    StageTId = user ? *user->LastStageId : 0;
    const auto stage = LowDataMgr::GetStageInfoInfo(StageTId);
    if (!stage || stage->MiniMapResource.empty()) return false;
    MapSize = {numberAt(stage->MapXZSize, 0), numberAt(stage->MapXZSize, 1)};
    Offset = {numberAt(stage->MapXZCenter, 0), numberAt(stage->MapXZCenter, 1)};
    DefaultSize = stage->MiniMapSize;
    if (MapSize.x <= 0 || MapSize.y <= 0 || DefaultSize <= 0) return false;
    if (!UITex->texture) UITex->texture = UIMgr::LoadUITexture(stage->MiniMapResource);
    CashingPortalData();
    CachingHolyThingData();
    return bool(UITex->texture);
}

void UIMinimapPanel::CashingPortalData() {
    PortalList.clear();
    const auto area = LowDataMgr::GetStageAreaInfo_StageInfoId(StageTId);
    if (!area) return;
    for (uint32_t id : area->PortalIconPoint.ids()) {
        const auto portal = LowDataMgr::GetTelelportInfo(id);
        const auto point = portal ? LowDataMgr::GetTeleportPointInfo(portal->TeleportPoint) : nullptr;
        if (!point || point->TeleportPoint.Count() < 3) continue;
        PortalList.push_back({portal->PortalImage.empty() ? "minimap_portal" : portal->PortalImage,
                              {numberAt(point->TeleportPoint, 0), 0, numberAt(point->TeleportPoint, 2)}});
    }
}

void UIMinimapPanel::CachingHolyThingData() {
    HolythingList.clear();
    if (!WarPossessionHelper::isPossibleWarPossessionGuildLevel() || !WarPossessionHelper::isContentsOpen())
        return;
    for (const auto relic : HolyThingLowData::HolyThingInfoInfoList) {
        const auto monster = LowDataMgr::GetEnemyInfo(relic->HolyThing);
        if (!monster || !monster->SpawnStageArea.IsVaild()) continue;
        const auto home = LowDataMgr::GetStageAreaInfo(monster->SpawnStageArea.GetUint(0));
        if (!home || home->StageTID != StageTId) continue;
        for (uint32_t id : monster->WorldMapArea.ids())
            for (const MapAreaData& area : LowDataMgr::GetMonsterAreaInfoList(id))
                HolythingList.push_back({relic->HolyThingIcon, {area.CenterPos_X, 0, area.CenterPos_Z}});
    }
}

void UIMinimapPanel::OnEventMinimapSize(int32_t inAddCnt) {
    constexpr float step = 0.01f, most = 0.04f;
    SizeValue = std::clamp(SizeValue + float(inAddCnt) * step, -most, most);
}

void UIMinimapPanel::UpdateMinimap() {
    constexpr float leastWindow = 0.01f;
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    if (!hero) return;
    centre_ = hero->position();
    const Vec2 view(UITex->width(), UITex->height());
    const Vec2 window =
        std::max(DefaultSize + SizeValue, leastWindow) * Vec2(1, std::min(view.y / view.x, 1.f));
    UITex->uvRect = Rect::around(0.5f + (Vec2(centre_.x, centre_.z) - Offset) / MapSize, window);
    PlayerIconObject->setLocalEuler({0, 0, -hero->object()->euler().y});

    TargetPerRate = view / window / MapSize;
    SearchDistance = 2 * window.y * float(UITex->texture->width());
    marked_ = 0;
    markUnits();
    for (const IconData& portal : PortalList) mark(portal.IconName, portal.Pos, mapSignSize);
    markCompanions();
    for (const IconData& relic : HolythingList) mark(relic.IconName, relic.Pos, mapSignSize);
    for (size_t i = 0; i < Items.size(); ++i) Items[i]->object()->setActive(i < marked_);
}

void UIMinimapPanel::markUnits() {
    const auto units = CharacterMgr::instance();
    for (const auto& monster : units->InstantiatedEnemies())
        if (monster && monster->isEnemy() && monster->Usable() &&
            UIQuestHelper::isQuestMonster(monster->MyUnitInfo->Cid))
            mark("minimap_enemy", monster->position(), mapDotSize);
    for (const auto& npc : units->InstantiatedNpcs())
        if (const auto row = npc && npc->Usable() && npc->isNpc()
                                 ? LowDataMgr::GetNpcInfoInfo(npc->MyUnitInfo->Cid)
                                 : nullptr)
            mark(row->NpcIcon, npc->position(), mapSignSize);
}

void UIMinimapPanel::markCompanions() {
    const uint64_t me = NetData::instance()->MainUserInfo->Cuid;
    const auto markAll = [&](const Records<PartyPlayerInfo>& members, std::string_view sprite) {
        for (const auto& member : members)
            if (const auto& at = member->Positioninfo;
                at && member->StageId == StageTId && member->Cuid != me)
                mark(sprite, {*at->x, 0, *at->z}, mapDotSize);
    };
    if (const auto raid = GuildStore::instance()->m_sGuildRaidInfo) {
        for (const auto& party : raid->sGuildRaidPartyInfoList) {
            const bool isOwn = bool(findBy(party->PartyPlayerInfoList, &PartyPlayerInfo::Cuid, me));
            markAll(party->PartyPlayerInfoList, isOwn ? "minimap_raid_party" : "minimap_raid");
        }
    } else if (const auto party = PartyStore::instance()->m_PartyInfo) {
        markAll(party->PartyPlayerInfoList, "minimap_party");
    }
}

// Nothing for what would reach beyond the window, or has no picture ("none").
void UIMinimapPanel::mark(std::string_view sprite, Vec3 place, int size) {
    const Vec2 away(place.x - centre_.x, place.z - centre_.z);
    const Vec2 spot = away * TargetPerRate;
    if (glm::length(away) > SearchDistance || 2 * std::abs(spot.x) > float(UITex->width() - size) ||
        2 * std::abs(spot.y) > float(UITex->height() - size))
        return;
    if (marked_ == Items.size()) {
        const auto first = Items.front()->object();
        Items.push_back(clone(first, first->parent())->get<Sprite>());
    }
    const auto& marker = Items[marked_];
    if (marker->spriteName != sprite && !UIMgr::SetSprite(marker, sprite)) return;
    marker->setSize(size, size);
    marker->object()->setLocalPosition(Vec3(spot, 0));
    ++marked_;
}

}  // namespace halvard
