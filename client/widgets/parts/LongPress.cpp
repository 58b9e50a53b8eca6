/*
 * Times a held finger with a routine. Press starts Hold if an action is bound and nothing forbids
 * it, while any other kind of touch, a disabling or an empty Bind stops it through Cancel. Hold
 * waits, plays the sound, fills the gauge and then calls the action.
 */
#include "client/widgets/parts/LongPress.h"

#include "client/services/SoundMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(LongPress)

UiBox LongPress::gauge(std::string_view field) {
    return hint::icon(field, "press_ring", 64).at(Pivot::Center).hidden().with<Sprite>([](Sprite& ring) {
        ring.filling = Filling::Clockwise;
    });
}

void LongPress::Bind(Action<> held, const Ref<Sprite>& gauge) {
    held_ = std::move(held);
    gauge_ = gauge;
    if (!held_) Cancel();
}

void LongPress::Press() {
    // Ends an earlier Hold first, so that two never run side by side.
    Cancel();
    if (held_ && running() && !(unless && unless())) hold_ = start(Hold());
}

void LongPress::Cancel() {
    stop(hold_);
    if (gauge_) gauge_->object()->setActive(false);
}

void LongPress::onTouch(const TouchEvent& event) {
    event.kind == TouchEvent::Press ? Press() : Cancel();
}

Routine LongPress::Hold() {
    co_await seconds(ClickWaitTime);
    SoundMgr::PlayTableSound("UI_Slot_Align", eSoundLayer::All);
    // Without a gauge this loop is skipped, and the action follows the 0.3 seconds of waiting
    // directly instead of after about 0.425.
    for (float time = 0; gauge_ && time < FillTime; time += Time::frame()) {
        gauge_->object()->setActive(true);
        gauge_->setFill(time / FillTime);
        co_await nextFrame();
    }
    if (gauge_) gauge_->object()->setActive(false);
    // The drag and the click are given up before the action runs, so the finger that is still down
    // does nothing more when it lifts.
    if (auto drag = object()->get<DragScroll>()) drag->release();
    cancelClick(object());
    const Action<> held = held_;  // it may bind another
    held();
}

}  // namespace halvard
