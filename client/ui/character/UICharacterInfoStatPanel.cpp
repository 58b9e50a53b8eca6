/*
 * Shows one of three pages beside the character and slides the panel in and out. Open and Close
 * keep isOpen_ in step with the slide and fire StatPanelUpdateEvent, with None once the panel is
 * closing. The object is switched off after the slide has ended, and onDisable then drops the
 * points that were not confirmed.
 */
#include "client/ui/character/UICharacterInfoStatPanel.h"

#include "client/base/EventListner.h"
#include "client/ui/character/StatListPages.h"
#include "client/ui/character/StatPoints.h"
#include "client/ui/character/UICharacterInfoStatGroup_StatAdd.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/tweens/Tweens.h"

namespace halvard {

static UiBox sidePanelLayout() {
    using namespace hint;
    constexpr uint32_t detailsText = 91230004, pointsText = 91230005, runesText = 91230006;
    const auto named = [](uint32_t text) { return caption(text).font(18).centered(); };
    const UiBox top =
        row({stack({row("PageTabs", {tab(0, {named(detailsText)}), tab(1, {named(pointsText)})}).gap(4),
                    heading("RuneTitle", runesText)}),
             closeButton("CloseButton")});
    // Added to Groups in the order of eStatPage, because Open uses the page as the index.
    const UiBox pages = stack({part<UICharacterInfoStatGroup_StatDetail>("Details").as("Groups").over(),
                               part<UICharacterInfoStatGroup_StatAdd>("Points").as("Groups").over(),
                               part<UICharacterInfoStatGroup_RuneDetail>("Runes").as("Groups").over()});
    return column({top, pages.fill()}).pad(14, 16).gap(10).look(theme::window).touchable();
}

COMPONENT(UICharacterInfoStatPanel)
HINTS(UICharacterInfoStatPanel, sidePanelLayout())

void UICharacterInfoStatPanel::onWake() {
    // The tab numbers are cast straight to eStatPage, so 0 and 1 must stay StatDetail and StatAdd.
    PageTabs->Init_NoChangeInit(0, bind(this, [this](int32_t page) { Open(eStatPage(page)); }));
    onClick(CloseButton, eUISoundCommon::Close, bind<&UICharacterInfoStatPanel::Close>(this));
}

void UICharacterInfoStatPanel::Open(eStatPage page) {
    // A Close shortly before may still be waiting to hide the object. Without this the panel would
    // vanish just after it was opened again.
    cancel("Close");
    object()->setActive(true);
    // The slide plays when the panel was closed, not when an open one changes its page.
    if (!std::exchange(isOpen_, true)) UILogic::ActiveUITweeners(object(), 0, true);
    // The rune page has no tab, so its title takes the place of the tabs.
    PageTabs->object()->setActive(page != eStatPage::RuneDetail);
    RuneTitle->setActive(page == eStatPage::RuneDetail);
    PageTabs->VisualSet(int32_t(page));
    showPage(Groups, size_t(page));
    fire(StatPanelUpdateEvent, page);
}

void UICharacterInfoStatPanel::Close() {
    if (!std::exchange(isOpen_, false)) return;
    UILogic::ActiveUITweeners(object(), 1, false);
    after(hint::slideTime, "Close", [this] { object()->setActive(false); });
    fire(StatPanelUpdateEvent, eStatPage::None);
}

void UICharacterInfoStatPanel::onDisable() {
    // Also covers a panel that is disabled without Close; otherwise the next Open would skip its
    // slide.
    isOpen_ = false;
    StatPoints::reset();
}

}  // namespace halvard
