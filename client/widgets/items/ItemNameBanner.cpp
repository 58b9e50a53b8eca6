/*
 * Puts the name of a slot's thing, in the colour of its grade, at a fixed height above that slot
 * and runs a routine that fades it in, holds it and hides it again.
 */
#include "client/widgets/items/ItemNameBanner.h"

#include <algorithm>

#include "client/game/rules/iteminfo/ItemLines.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

namespace halvard {

COMPONENT(ItemNameBanner)
HINTS(ItemNameBanner, stack({label("ItemNameLabel").centered()}).size(ItemGrid::kWidth, 36).look(theme::slot))

void ItemNameBanner::ShowFor(const InvenObject& slot) {
    constexpr float aboveSlot = 58;
    ItemNameLabel->setText(UIItemInfoHelper::ItemNameLabel(slot.lowMainObject));
    ItemNameLabel->color = UILogic::GetGradeFontColor(slot.lowMainObject.ItemGrade());
    Vec3 place = object()->localPosition();
    // The slot may lie under another parent, so its height goes through world space; the banner
    // keeps its own x.
    place.y = object()->parent()->pointToLocal(slot.object()->position()).y + aboveSlot;
    object()->setLocalPosition(place);
    object()->setActive(true);
    // A fade still running from an earlier tap would hide the new name too soon.
    stop(fading_);
    fading_ = start(FadeInAndOut());
}

Routine ItemNameBanner::FadeInAndOut() {
    constexpr float fadeTime = 0.2f, readingTime = 3;
    for (float time = 0; time < readingTime + fadeTime; time += Time::frame()) {
        // Opacity follows the nearer end of the 3.2 seconds: 0.5 at 0.1 and again at 3.1, and full
        // from 0.2 to 3.0.
        const float nearestEnd = std::min(time, readingTime + fadeTime - time);
        object()->get<Panel>()->setAlpha(std::min(nearestEnd / fadeTime, 1.f));
        co_await nextFrame();
    }
    Hide();
}

}  // namespace halvard
