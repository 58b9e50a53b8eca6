/*
 * Keeps the newest log text on screen while the component is enabled. A late frame makes the label
 * under the UI root if there is none yet, trying again on the next one while no root exists, and
 * then refreshes its text. Disabling destroys the label's object.
 */
#include "engine/ui/LogConsole.h"

#include <climits>

#include "engine/core/Log.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

namespace halvard {

COMPONENT(LogConsole)

void LogConsole::onLateFrame() {
    if (!label_) label_ = makeLabel();
    if (label_) label_->setText(recentLog());
}

void LogConsole::onDisable() {
    if (label_) destroyNow(label_->object());
}

Ref<Label> LogConsole::makeLabel() const {
    const auto root = findOne<UiRoot>();
    if (!root) return nullptr;
    const auto object = SceneObject::create("LogConsole", root->object());
    // Panels under one parent are drawn by rising depth, so the largest int puts this one last.
    object->add<Panel>()->depth = INT_MAX;
    const auto label = object->add<Label>();
    label->setTags(false);
    label->setFontSize(fontSize);
    label->setMaxWidth(root->width);
    label->setPivot(Pivot::BottomLeft);
    label->effect = TextEffect::Shadow;
    object->add<ScreenAnchor>()->side = Pivot::BottomLeft;
    return label;
}

}  // namespace halvard
