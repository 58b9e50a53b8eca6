/*
 * Runs the character window: a row of tabs, one page for each, and a side panel that pages open
 * through OnEventStatPanelOpen. Opened handles both a fresh opening and a request to a window that
 * is already in, told apart by isIn_. Tab clicks and OpenAt on an open window go through
 * OnClickTab, which ignores the current tab; Opened calls ShowTab directly. ShowTab is the one
 * place that changes tab_, and it closes the side panel when the tab changes.
 */
#include "client/ui/character/CharacterInfoPanel.h"

#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/ui/character/CharacterInfoGroup_Equip.h"
#include "client/ui/character/CharacterInfoGroup_Rune.h"
#include "client/ui/character/CharacterInfoGroup_Stat.h"
#include "client/ui/character/UICharacterInfoStatPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/tweens/Tweens.h"
#include "client/widgets/tweens/UIEase.h"
#include "engine/ui/Grid.h"

namespace halvard {

static UiBox characterLayout() {
    using namespace hint;
    constexpr uint32_t equipmentText = 91230001, runesText = 91230002, statsText = 91230003;
    constexpr float width = 460, sideWidth = 296, height = 616;  // as high as the inventory beside it
    const auto named = [](uint32_t text) { return caption(text).font(18).centered(); };
    const UiBox top =
        row({row("Tabs", {tab(0, {named(equipmentText)}), tab(1, {named(runesText)}),
                          tab(2, {named(statsText), badge(ERedDotPoints::HUD_CHARACTERINFO_STATTAB)})})
                 .gap(4)
                 .with<Grid>()
                 .fill(),
             closeButton("CloseButton")});
    // The three pages are collected into Groups in this order, and ShowTab uses the number of an
    // eTab as index. A new page must take the same position in both.
    const UiBox pages = stack({part<CharacterInfoGroup_Equip>("Equipment").as("Groups").over().hidden(),
                               part<CharacterInfoGroup_Rune>("Runes").as("Groups").over().hidden(),
                               part<CharacterInfoGroup_Stat>("Stats").as("Groups").over().hidden()});
    const UiBox all = column("TweenPositionObj_Groups", {top, pages.fill()})
                          .size(width, height)
                          .pad(18, 16)
                          .gap(10)
                          .look(theme::window)
                          .touchable();
    return anchored("Anchor_TL", Pivot::TopLeft,
                    {row({sliding(all, {-width, 0}),
                          sliding(part("CharacterInfoStatPanel").size(sideWidth, height).hidden(), {-60, 0})
                              .with<UIEaseAlpha>()})
                         .gap(4)})
        .pad(8);
}

// The closing delay is set from slideTime, so it stays as long as the slide if that is changed.
SCREEN(CharacterInfoPanel, "Popup/CharacterInfoPanel")
HINTS(CharacterInfoPanel, characterLayout(), set(&CharacterInfoPanel::closeDelayTime, slideTime))

void CharacterInfoPanel::Init() {
    // The tab sound comes from ShowTab, which also covers tabs opened without a click.
    Tabs->InitNoSound(0, bind(this, [this](int32_t tab) { OnClickTab(eTab(tab)); }));
    onClick(CloseButton, bind<&CharacterInfoPanel::DelayedHide>(this));
}

void CharacterInfoPanel::Opened(const Arguments& asked) {
    // There are three cases. A window that was out slides in with its side panel hidden; one that
    // is in and asked for a tab skips the slide but shows the tab; one that is in and asked for
    // nothing stays untouched.
    if (!std::exchange(isIn_, true)) {
        UILogic::ActiveUITweeners(TweenPositionObj_Groups, 0, true);
        CharacterInfoStatPanel->object()->setActive(false);
    } else if (!asked.tab) {
        return;
    }
    // Asked at each opening that gets this far, since the rune contents may have opened up in the
    // meantime.
    Tabs->ActiveTab(int32_t(eTab::Rune),
                    UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::UIRune));
    UIPanelCloser::Leave(
        {"CrimeInfoHelpPanel", "TendencyInfoHelpPanel", "PopupBuffPanel", "PopupBuffDetailPanel"});
    // ShowTab and not OnClickTab: tab_ keeps its value from the last time, and OnClickTab would do
    // nothing if the same tab were asked for again.
    ShowTab(asked.tab.value_or(eTab::Equip));
    // Must follow ShowTab, which closes the side panel on a change of tab and would shut the page
    // just opened.
    if (tab_ == eTab::Stat) OnEventStatPanelOpen(eStatPage::StatAdd);
}

void CharacterInfoPanel::OpenAt(eTab tab) {
    // An open window only turns its tab; the page for spending points is opened by Opened, so not
    // on this path.
    if (const auto screen = findOne<CharacterInfoPanel>()) return screen->OnClickTab(tab);
    UIMgr::Open<CharacterInfoPanel>({tab});
}

void CharacterInfoPanel::OnClickTab(eTab tab) {
    if (tab != tab_) ShowTab(tab);
}

void CharacterInfoPanel::ShowTab(eTab tab) {
    // The exchange returns the old tab, so showing the same tab again leaves the side panel as it
    // is.
    if (std::exchange(tab_, tab) != tab) CharacterInfoStatPanel->Close();
    Tabs->VisualSet(int32_t(tab));
    showPage(Groups, size_t(tab));
    SoundMgr::PlayUISound(eUISoundCommon::Tab);
}

void CharacterInfoPanel::OnEventStatPanelOpen(eStatPage page) {
    CharacterInfoStatPanel->Open(page);
}

void CharacterInfoPanel::Hide() {
    SoundMgr::PlayTableSound("UI_CloseBtn", eSoundLayer::All);
    UIBasePanel::Hide();
}

void CharacterInfoPanel::onDisable() {
    // Covers ways out that do not pass through DelayedHide, so that the next Opened slides the
    // window in again.
    isIn_ = false;
}

void CharacterInfoPanel::DelayedHide() {
    // Cleared as the slide out begins, not when it ends. An Opened that comes in between then
    // counts as a fresh opening and slides the window back in.
    isIn_ = false;
    UILogic::ActiveUITweeners(TweenPositionObj_Groups, 1, false);
    UIBasePanel::DelayedHide();
}

}  // namespace halvard
