/*
 * Draws the part of the stage's map around the hero, with markers for quest monsters, npcs,
 * portals, companions and relics. Enabling loads the map and the fixed places; if that succeeds,
 * UpdateMinimap runs ten times a second. It first sets the centre and the scale, which mark then
 * uses to place each marker. The markers are a pool that grows as needed and is filled from the
 * front in every round, and those left over are hidden.
 */
#include "client/ui/hud/field/UIMinimapPanel.h"

#include <glm/geometric.hpp>

#include "client/base/EventListner.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/map/MapMarks.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static constexpr int mapDotSize = 12, mapSignSize = 20;

static UiBox zoomButton(std::string_view name, std::string_view sign, Pivot corner) {
    return hint::roundButton(name, sign, 30).at(corner, 2);
}

// Used for the map and again for each marker in it: 180 and 180 degrees make a full turn, which
// leaves the marker upright.
static void turnAround(SceneObject& object) {
    object.setLocalEuler({0, 0, 180});
}

// South is up, as the camera begins looking there; only the markers stay upright.
static UiBox turnedMap() {
    using namespace hint;
    // The first entry of Items, from which mark clones the others. The pool must therefore not be
    // empty.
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

static Vec2 planeOf(const Unit& unit) {
    return {unit.position().x, unit.position().z};
}

void UIMinimapPanel::onWake() {
    // Plus hands over -1, because a smaller window on the map makes things look larger.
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
    MapSize = planeOf(stage->MapXZSize);
    Offset = planeOf(stage->MapXZCenter);
    DefaultSize = stage->MiniMapSize;
    // UpdateMinimap divides by these sizes, so a stage without proper ones counts as having no
    // map.
    if (MapSize.x <= 0 || MapSize.y <= 0 || DefaultSize <= 0) return false;
    if (!UITex->texture) UITex->texture = UIMgr::LoadUITexture(stage->MiniMapResource);
    CashingPortalData();
    CachingHolyThingData();
    return bool(UITex->texture);
}

void UIMinimapPanel::CashingPortalData() {
    PortalList.clear();
    for (const Gate& gate : gatesOf(StageTId))
        PortalList.push_back({gate.picture.empty() ? "minimap_portal" : gate.picture, gate.place});
}

void UIMinimapPanel::CachingHolyThingData() {
    // Emptied first, since the guild event calls this again while the list is filled.
    HolythingList.clear();
    for (const RelicPlace& place : relicsIn(StageTId))
        HolythingList.push_back(
            {place.relic->HolyThingIcon, {place.circle.CenterPos_X, place.circle.CenterPos_Z}});
}

void UIMinimapPanel::OnEventMinimapSize(int32_t inAddCnt) {
    constexpr float step = 0.01f, most = 0.04f;
    // Allows four steps either way: a DefaultSize of 0.1 ranges from 0.06 to 0.14.
    SizeValue = std::clamp(SizeValue + float(inAddCnt) * step, -most, most);
}

void UIMinimapPanel::UpdateMinimap() {
    constexpr float leastWindow = 0.01f;
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    if (!hero) return;
    centre_ = planeOf(*hero);
    const Vec2 view(UITex->width(), UITex->height());
    // The share of the texture in view, flattened to the shape of the panel: 0.1 in a view of 196
    // by 130 gives about 0.1 by 0.066. The lower bound keeps the share above zero when the zoom
    // exceeds DefaultSize, as it is divided by below.
    const Vec2 window =
        std::max(DefaultSize + SizeValue, leastWindow) * Vec2(1, std::min(view.y / view.x, 1.f));
    // A hero at Offset is at 0.5, the middle of the texture; 100 units further along a map 400
    // wide it is 0.75.
    UITex->uvRect = Rect::around(0.5f + (centre_ - Offset) / MapSize, window);
    PlayerIconObject->setLocalEuler({0, 0, -hero->object()->euler().y});

    // Pixels for each unit of the world: 196 pixels, a window of 0.1 and a map 400 wide make 4.9.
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
            mark("minimap_enemy", planeOf(*monster), mapDotSize);
    // A missing npc, one that is not usable and one without a table row all end up as null here
    // and get no marker.
    for (const auto& npc : units->InstantiatedNpcs())
        if (const auto row = npc && npc->Usable() && npc->isNpc()
                                 ? LowDataMgr::GetNpcInfoInfo(npc->MyUnitInfo->Cid)
                                 : nullptr)
            mark(row->NpcIcon, planeOf(*npc), mapSignSize);
}

void UIMinimapPanel::markCompanions() {
    // Indexed by the kind of companion, so the order must match that enumeration, and a new kind
    // needs its sprite here.
    constexpr std::string_view sprites[] = {"minimap_party", "minimap_raid_party", "minimap_raid"};
    for (const Companion& companion : companionsIn(StageTId))
        mark(sprites[size_t(companion.kind)], companion.place, mapDotSize);
}

// Nothing for what would reach beyond the window, or has no picture ("none").
void UIMinimapPanel::mark(std::string_view sprite, Vec2 place, int size) {
    const Vec2 away = place - centre_;
    const Vec2 spot = away * TargetPerRate;
    // The whole marker has to fit, not just its middle: in a width of 196 one of size 12 may be up
    // to 92 pixels from the centre.
    if (glm::length(away) > SearchDistance || 2 * std::abs(spot.x) > float(UITex->width() - size) ||
        2 * std::abs(spot.y) > float(UITex->height() - size))
        return;
    if (marked_ == Items.size()) {
        const auto first = Items.front()->object();
        Items.push_back(clone(first, first->parent())->get<Sprite>());
    }
    const auto& marker = Items[marked_];
    // The name is compared first, so a marker that keeps its picture from the last round is not
    // set again. If setting fails, marked_ stays as it is and the next mark takes this entry.
    if (marker->spriteName != sprite && !UIMgr::SetSprite(marker, sprite)) return;
    marker->setSize(size, size);
    marker->object()->setLocalPosition(Vec3(spot, 0));
    ++marked_;
}

}  // namespace halvard
