/*
 * Puts names, old values and new values of stats into three labels side by side. They share a
 * single scroll view, so the columns move together.
 */
#include "client/ui/enchant/EnchantStatView.h"

#include "client/game/rules/enchant/EnchantStats.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

static UiBox statView() {
    using namespace hint;
    const auto column = [](std::string_view name) {
        // All columns use the same font and spacing, which keeps their lines level with each
        // other.
        return label(name).font(18).wraps().touchable().with<Label>(
            [](Label& label) { label.setSpacingY(7); });
    };
    return well({scroll("View", {row({column("BeforeInfoLabel").fill(1.4f), column("BeforeValueLabel"),
                                      column("AfterValueLabel")})})});
}

COMPONENT(EnchantStatView)
HINTS(EnchantStatView, statView())

void EnchantStatView::Show(const ComparedStats& stats) {
    // Without lines the view hides, but the labels are still set, so no older stats stay in them.
    object()->setActive(stats.lines > 0);
    BeforeInfoLabel->setText(stats.names);
    BeforeValueLabel->setText(stats.before);
    AfterValueLabel->setText(stats.after);
    View->resetPosition();
}

}  // namespace halvard
