/*
 * Shows one stage at a time and turns world places into places on its picture. Show takes the
 * stage's data into map_ and sets zoom_; Resize derives the picture's size and scale_ from both.
 * ShowIcons places marks with the scale of that moment, so a caller must show them again after
 * Show or Zoom. The character's marker needs no such call, as it is placed anew at each late
 * frame.
 */
#include "client/ui/map/MapView.h"

#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UICenterOnClickAnchor.h"
#include "client/widgets/parts/ViewFitting.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/core/Log.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr float MapAngle = 180;

static UiBox turnedGround() {
    using namespace hint;
    // Half a turn of the ground reverses both axes, so a greater x lies further left and a greater
    // z lower. The mark prefab gets the same turn again and so stands upright, and its clones with
    // it.
    const auto turn = [](SceneObject& object) { object.setLocalEuler({0, 0, MapAngle}); };
    const UiBox marker = icon("PlayerIconObject", "minimap_player", 40).with<UICenterOnClickAnchor>();
    return stack("Ground",
                 {texture("WorldMapTexture").size(100).at(Pivot::Center),
                  part("IconPrefab").at(Pivot::Center).placed(turn).hidden(), marker.at(Pivot::Center)})
        .size(100)
        .placed(turn);
}

COMPONENT(MapView)
HINTS(MapView, scroll("WorldmapScrollView", {turnedGround()}))

void MapView::onWake() {
    WorldmapScrollView->start = Pivot::Center;
    WorldmapScrollView->movement = Movement::Unrestricted;
    WorldmapScrollView->onDragStart = bind(this, [this] { OnDragStart(); });
}

void MapView::Show(uint32_t stage, int32_t zoomStep) {
    const auto row = LowDataMgr::GetStageInfoInfo(stage);
    if (!row) return;
    // The same stage keeps its data and picture, but zoom and position are still set anew below.
    if (std::exchange(stage_, stage) != stage) {
        map_ = MapOffsetData(*row);
        WorldMapTexture->texture = UIMgr::LoadUITexture(map_.MapResourceName);
        // A missing picture is only logged; size and scale come from the table, so marks can still
        // be placed.
        if (!WorldMapTexture->texture) logMessage(formatText("The stage {0} has no picture", stage));
    }
    // With least 1 and most 3 a step is 0.5, so step 3 gives 2.5. The opening zoom of 0 need not
    // lie on a step, nor within the limits.
    zoom_ = zoomStep < 0 ? 0 : map_.least + map_.unit() * float(zoomStep);
    Resize();
    ResetPosition();
}

bool MapView::hasPlayer() const {
    return NetData::instance()->MainUserInfo->LastStageId == stage_;
}

void MapView::Resize() {
    const Vec2 size = map_.pictureSize(zoom_);
    // A stage without size ends here as well, which keeps the division below from a zero size. The
    // scale is then 0 and all places fall on the centre.
    const bool isEmpty = size.x < 1 || size.y < 1;
    WorldMapTexture->object()->setActive(!isEmpty);
    WorldMapTexture->setSize(int(size.x), int(size.y));
    // 400 pixels for 200 units give a ratio of 2, so a place 30 units from the centre lies 60
    // pixels from it.
    scale_ = {isEmpty ? Vec2(0) : size / map_.MapSize, map_.MapOffset};
    UILogic::ScrollViewRectCheck(WorldMapTexture);
}

std::optional<int32_t> MapView::Zoom(int32_t steps) {
    const float zoom = std::clamp(zoom_ + map_.unit() * float(steps), map_.least, map_.most);
    if (zoom == zoom_) return std::nullopt;
    // The old size must be taken before Resize; exchange hands over the old zoom while storing the
    // new one.
    const Vec2 before = map_.pictureSize(std::exchange(zoom_, zoom));
    Resize();
    UILogic::PanelRateExpention(WorldmapScrollView->object()->get<Panel>(), before, map_.pictureSize(zoom));
    // Rounds to the nearest step, since the opening zoom may lie between two: with least 1 and
    // unit 0.5, 2.5 gives 3. A range of no width has only step 0.
    return map_.unit() > 0 ? int32_t(std::lround((zoom - map_.least) / map_.unit())) : 0;
}

void MapView::ShowIcons(const std::vector<UIWorldMapIcon::Data>& icons) {
    // The prefab itself serves as the first mark. The pool grows by clones and never shrinks;
    // marks left over are hidden.
    if (IconList.empty()) IconList = {IconPrefab};
    while (IconList.size() < icons.size())
        IconList.push_back(
            clone(IconPrefab->object(), IconPrefab->object()->parent())->get<UIWorldMapIcon>());
    for (size_t i = 0; i < IconList.size(); ++i) {
        IconList[i]->OnClickAction = OnClickAction;
        if (i < icons.size())
            IconList[i]->SetData(icons[i], scale_);
        else
            IconList[i]->object()->setActive(false);
    }
}

// The character's marker has its anchor from the layout; getOrAdd supplies one to marks that lack
// it.
static void centreOn(const Ref<SceneObject>& object) {
    object->getOrAdd<UICenterOnClickAnchor>()->OnRefresh();
}

void MapView::ShowSelectIcon(uint32_t area, bool isCentred) {
    using enum UIWorldMapIcon::eIconType;
    for (const auto& icon : IconList) {
        // Hidden marks of the pool still hold the data of an earlier use and must not be matched.
        if (!icon->object()->activeSelf()) continue;
        icon->ShowSelectIcon(area);
        // Relics carry the id of their area too, so without this test the view could centre on a
        // relic instead of the area.
        const bool isArea = icon->data().IconType == Normal || icon->data().IconType == Rune;
        if (isCentred && isArea && area && icon->data().AreaTid == area) centreOn(icon->object());
    }
}

void MapView::CentreOnPlayer() {
    if (hasPlayer()) centreOn(PlayerIconObject);
}

void MapView::ResetPosition() {
    WorldmapScrollView->resetPosition();
}

void MapView::onLateFrame() {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    PlayerIconObject->setActive(hasPlayer());
    // With no character, or one on another stage, the marker keeps its last place.
    if (!hero || !hasPlayer()) return;
    const Vec3 place = hero->position();
    PlayerIconObject->setLocalPosition(Vec3(scale_.place({place.x, place.z}), 0));
    // A heading of 90 becomes -90 in the plane of the picture. The half turn of the ground is left
    // in, so that the marker points the right way on the turned map.
    PlayerIconObject->setLocalEuler({0, 0, -hero->object()->euler().y});
}

}  // namespace halvard
