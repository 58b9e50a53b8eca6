/*
 * Lights up the widget that one tutorial row names and waits for the touch the row asks for.
 * SetData takes the row and hides everything; the owner then calls Find until isThere holds, and
 * Place on later frames to follow the widget as it moves. A touch looks the target up once more
 * and hands it to done, whose receiver passes the touch on. The row and the target found last are
 * the state that all of these share.
 */
#include "client/ui/tutorial/TutorialHighlight.h"

#include <glm/common.hpp>
#include <glm/vector_relational.hpp>

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/tables/TutorialLowData.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/ui/UiRoot.h"

namespace halvard {
namespace {

constexpr float arrowSize = 64;

struct Side {
    Vec2 towards;
    float turn;  // of an arrow that points up, so that it points at the target
};
// By eTutorialObjectPosition
constexpr Side kSides[] = {{{0, 1}, 180}, {{1, 0}, 90}, {{0, -1}, 0}, {{-1, 0}, -90}};

// Any other value means that the row wants no arrow or no text, and it must not be used as an
// index into kSides.
bool isOnASide(uint8_t position) {
    return position < std::size(kSides);
}

// Of the light to what can be touched.
float maskScale(float width) {
    // Up to a width of 80 the light is 1.06 times the target; at 1080 it is 1.06 + 1000 * 0.0001 =
    // 1.16 times.
    constexpr float usualWidth = 80;
    return 1.06f + std::max(width - usualWidth, 0.f) * 0.0001f;
}

Vec2 within(Rect view, Vec2 center, Vec2 size) {
    constexpr float margin = 8;
    // How far the center may lie from the view's. In a view 1280 wide a box of 64 gets (1280 - 64)
    // / 2 - 8 = 600 to either side; one too big for the view gets 0 and is centered.
    const Vec2 room = glm::max((view.size() - size) * 0.5f - margin, Vec2(0));
    return glm::clamp(center, view.center() - room, view.center() + room);
}

}  // namespace

COMPONENT(TutorialHighlight)
HINTS(TutorialHighlight,
      stack({stack("MaskSprite").look("tutorial_square").size(100),
             stack("TouchObject").size(100).touchable(), stack("DescSprite").look(theme::raised).size(100),
             label("DescLabel").centered().grows().width(600),
             icon("ArrowSprite", "tutorial_arrow", arrowSize)}))

void TutorialHighlight::onWake() {
    onClick(TouchObject, bind<&TutorialHighlight::Tap>(this), 0);
    onDragEnd(TouchObject, bind<&TutorialHighlight::Swipe>(this));
}

void TutorialHighlight::SetData(Row<TutorialLowData::TutorialInfo> row) {
    row_ = row;
    target_ = {};
    isTapped_ = false;
    object()->setActive(false);
    const bool isRound = eMaskType(row->MaskType) == eMaskType::Cricle;
    UIMgr::SetSprite(MaskSprite, isRound ? "tutorial_circle" : "tutorial_square");
    const bool hasText = isOnASide(row->DescPos) && row->LocalTid != 0;
    if (hasText) DescLabel->setText(GetLocale(row->LocalTid));
    DescSprite->object()->setActive(hasText);
    DescLabel->object()->setActive(hasText);
    ArrowSprite->setActive(isOnASide(row->ArrowPos));
    // A row that is only to be read takes no touches here.
    TouchObject->setActive(row->TutorialButtonType != uint8_t(eTutorialButtonType::None));
}

bool TutorialHighlight::takesTouch() const {
    return target_.object && target_.object->activeInHierarchy() && takesClicks(*target_.object);
}

// Nobody could follow a light beyond the edge of the screen.
bool TutorialHighlight::isThere() const {
    const Vec2 edge = UIMgr::UICamera()->viewSize() * 0.5f;
    return takesTouch() && glm::all(glm::lessThan(glm::abs(targetRect().center()), edge));
}

bool TutorialHighlight::Find() {
    const auto found = findTarget(*row_);
    // A failed search also drops the old target, so nothing stale is lit or touched.
    target_ = found.value_or(TutorialTarget());
    return found.has_value();
}

// Needs a target object, so takesTouch has to hold before this is called.
Rect TutorialHighlight::targetRect() const {
    const auto space = object()->parent();
    const auto inSpace = [&](const SceneObject& object, Vec2 point) {
        return Vec2(space->pointToLocal(object.pointToWorld({point, 0})));
    };
    const Rect area = target_.object->get<TouchArea>()->rect();
    // Both corners go through world space, because the target may hang under another parent with
    // another scale.
    const Rect rect{inSpace(*target_.object, area.min), inSpace(*target_.object, area.max)};
    const Vec2 size{row_->Width > 0 ? row_->Width : rect.size().x,
                    row_->Height > 0 ? row_->Height : rect.size().y};
    const Vec2 center = target_.place ? inSpace(*target_.place, Vec2(0)) : rect.center();
    return Rect::around(center + Vec2(row_->AddPosX, row_->AddPosY), size);
}

Rect TutorialHighlight::Place(Rect view, float pixel) {
    const auto put = [](const Ref<SceneObject>& object, Vec2 center) {
        object->setLocalPosition({center, 0});
    };
    const Rect target = targetRect();
    // Rounded up to whole pixels, so that the light never gets smaller than asked. A width of 100
    // at 0.6 units a pixel gives 53.1, or 88.5 pixels, so 89 pixels and 53.4 units.
    const Vec2 half = glm::ceil(target.size() * maskScale(target.size().x) * 0.5f / pixel) * pixel;
    const Vec2 center = glm::round(target.center() / pixel) * pixel;
    put(TouchObject, center);
    TouchObject->get<Widget>()->setSize(int(target.size().x), int(target.size().y));
    put(MaskSprite->object(), center);
    const Vec2 size = glm::round(half * 2.f);
    MaskSprite->setSize(int(size.x), int(size.y));
    // Sprites take whole sizes only, so the scale makes up the rest: 106.8 is set as 107 and
    // scaled by 106.8 / 107.
    MaskSprite->object()->setLocalScale({half * 2.f / size, 1});

    // The arrow nods towards the target.
    constexpr float gap = 6, textGap = 12, textPad = 18;
    float beside = textGap;
    if (isOnASide(row_->ArrowPos)) {
        const Side& side = kSides[row_->ArrowPos];
        // Swings between 0 and 8. The remainder keeps the number small enough for a float to move
        // smoothly however long the game has run.
        const float nod = 8 * std::abs(std::sin(float(std::fmod(Time::now(), 100.)) * 4));
        const Vec2 place = center + side.towards * (half + arrowSize / 2 + gap + nod);
        put(ArrowSprite, within(view, place, Vec2(arrowSize)));
        ArrowSprite->setLocalEuler({0, 0, side.turn});
        // The text then starts 64 + 6 + 12 = 82 from the light instead of 12, which clears the
        // arrow even at its farthest, 6 + 8 + 64 = 78.
        if (row_->ArrowPos == row_->DescPos) beside = arrowSize + gap + textGap;
    }
    // SetData shows the label only for a valid DescPos, which makes the index below good.
    if (DescLabel->object()->activeSelf()) {
        const Vec2 text = Vec2(DescLabel->width(), DescLabel->height()) + Vec2(textPad * 2);
        const Vec2 place = center + kSides[row_->DescPos].towards * (half + text * 0.5f + beside);
        DescSprite->setSize(int(text.x), int(text.y));
        for (const auto& part : {DescSprite->object(), DescLabel->object()})
            put(part, glm::round(within(view, place, text)));
    }
    return Rect::around(center, half * 2.f);
}

// The target may show something else by now, as the rows of lists do.
void TutorialHighlight::Tap() {
    const auto type = eTutorialButtonType(row_->TutorialButtonType);
    if (type == eTutorialButtonType::Drag) return;
    Find();
    if (!takesTouch()) return;
    // The first tap goes straight to the widget and the step stays; the second goes through done,
    // which ends it.
    if (type == eTutorialButtonType::DoubleClick && !std::exchange(isTapped_, true)) return target_.touch();
    done(target_);
}

void TutorialHighlight::Swipe(Ref<SceneObject>) {
    if (eTutorialButtonType(row_->TutorialButtonType) != eTutorialButtonType::Drag) return;
    Find();
    if (takesTouch()) done(target_);
}

}  // namespace halvard
