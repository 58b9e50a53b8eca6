/*
 * Shows the lists of mail and letters under their tabs, with buttons that act on a whole list.
 * Choosing a tab sets CurrentTabs, and Refresh then rebuilds everything from serialsIn for that
 * tab: rows, tab names, notices and buttons. MailUpdateEvent and the callbacks of rows and
 * requests lead to the same Refresh, so no handler mends the display by itself. Init has to create
 * list_ before LateInit picks the first tab, because the tab handler uses it.
 */
#include "client/ui/mail/UIMailPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/mail/MailLogic.h"
#include "client/services/Popups.h"
#include "client/services/RedDotManager.h"
#include "client/ui/mail/UIMailItem.h"
#include "client/ui/mail/UIUnitMessageInfoPanel.h"
#include "client/ui/mail/UIUnitMessagePanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox mailPage() {
    using namespace hint;
    constexpr uint32_t mailText = 10000042, emptyText = 91371003, takeAllText = 91371004,
                       writeText = 91371005, deleteAllText = 91371006;
    const UiBox rows = well({paging<UIMailItem>("ScrollPanel", "Grid", 2)});
    const UiBox empty = heading("NoticeCenterLabel", emptyText).centered().tint(theme::dim);
    const UiBox forLetters = row({dangerButton("AllDeleteButton", deleteAllText).with<UISimpleWidgetColor>(),
                                  mainButton("WriteButton", writeText)});
    const UiBox forMail =
        mainButton("AllGetButton", takeAllText).with<UISimpleWidgetColor>().holding({badge("AllGetRedDot")});
    // The captions are left blank because RefreshTabs writes them with current counts. The two
    // sets of buttons share one place, as Refresh shows either those for letters or the one for
    // mail.
    return page(title(mailText), "CloseButton",
                {tabs("tabGroup", std::vector<Caption>(size_t(MailTab::Max))).with<Grid>(),
                 stack({rows, empty}).fill(),
                 row({note("NoticeLabel"), stack({forLetters, forMail.at(Pivot::Right)})})});
}

SCREEN(UIMailPanel, "Popup/Mail/UIMailPanel")
HINTS(UIMailPanel, mailPage())

void UIMailPanel::Init() {
    constexpr uint32_t hasCashTab = 10000832;
    closeSound = "UI_CloseBtn";
    tabGroup->Init(0, bind<&UIMailPanel::OnEventTab>(this));
    const auto cashTab = tabGroup->ToggleDatas[size_t(MailTab::Cash)].Button->parent();
    // The whole parent of the button is hidden unless the setting is 1, and the grid is laid out
    // again so that the other tabs close up.
    cashTab->setActive(LowDataMgr::GetConfigValue(hasCashTab) == 1);
    tabGroup->object()->get<halvard::Grid>()->reposition();
    onClick(CloseButton, bind<&UIMailPanel::Close>(this));
    onClick(AllGetButton, eUISoundCommon::Confirm, bind<&UIMailPanel::OnEventAllGet>(this));
    onClick(WriteButton, eUISoundCommon::Confirm, bind<&UIMailPanel::OnEventWrite>(this));
    onClick(AllDeleteButton, "UI_listoff", bind<&UIMailPanel::AskToDeleteAll>(this));
    list_ = UIPaging::Create<UIMailItem>(ScrollPanel, Grid);
    onEvent<&UIMailPanel::Refresh>(this, MailUpdateEvent);
}

void UIMailPanel::LateInit() {
    UIPage::LateInit();
    // Goes through the tab group rather than straight to Refresh, so that the marked tab and
    // CurrentTabs agree.
    tabGroup->OnEventClickToggle(int32_t(MailTab::Normal));
    RedDotManager::OnEventMailPanelOpen();
}

// What it shows

void UIMailPanel::OnEventTab(int32_t tab) {
    CurrentTabs = MailTab(tab);
    // Only a change of tab starts the list over. A refresh after an update or a deletion does not
    // ask for that.
    list_->StartOver();
    Refresh();
}

void UIMailPanel::Refresh() {
    constexpr uint32_t aboutMail = 10002902, aboutLetters = 10002905;
    const bool isLetters = hasLetters(CurrentTabs);
    // Read once, so that the rows, the notice for an empty list and the colour of the buttons rest
    // on the same serials.
    const auto listed = serialsIn(CurrentTabs);
    list_->Show(listed, bind<&UIMailPanel::ShowMail>(this));
    RefreshTabs();
    NoticeLabel->setText(GetLocale(isLetters ? aboutLetters : aboutMail));
    NoticeCenterLabel->object()->setActive(listed.empty());
    AllGetButton->setActive(!isLetters);
    for (const auto& button : {WriteButton, AllDeleteButton}) button->setActive(isLetters);
    for (const auto& button : {AllGetButton, AllDeleteButton})
        button->get<UISimpleWidgetColor>()->SetOnOffColor(!listed.empty());
}

// Both arrays are indexed by the value of MailTab, so a new tab needs an entry at the same place
// in each. Tab 2, for instance, takes text 10002903 with the number of its letters and the limit
// PersonalMailSaveMaxCount.
void UIMailPanel::RefreshTabs() {
    constexpr uint32_t texts[] = {10002919, 10002901, 10002903, 10002904};
    constexpr std::string_view limits[] = {"", "", "PersonalMailSaveMaxCount", "GuildMailSaveMaxCount"};
    using enum ERedDotPoints;
    for (size_t tab = 0; tab < std::size(texts); ++tab) {
        tabGroup->SetName(int32_t(tab), GetLocale(texts[tab], serialsIn(MailTab(tab)).size(),
                                                  LowDataMgr::GetConfigValue(limits[tab])));
        tabGroup->SetNewSprite(int32_t(tab), RedDotManager::IsShowRedDot(HUD_MENU_MAIL_TAB, tab));
    }
    AllGetRedDot->Init(HUD_MENU_MAIL_TAB_ALLGET, uint64_t(CurrentTabs));
}

// Rows get their handlers anew whenever they are filled. The click holds the serial by value, so
// it opens the letter this row was filled with.
void UIMailPanel::ShowMail(UIMailItem& row, uint64_t gsn) {
    row.Init(gsn, CurrentTabs);
    row.RefreshPanelFunc = bind<&UIMailPanel::Refresh>(this);
    onClick(row.object(), bind(this, [this, gsn] { OnEventSelectItem(gsn); }));
}

// What the player does

void UIMailPanel::OnEventAllGet() {
    UILogic::takeMails(serialsIn(CurrentTabs), bind<&UIMailPanel::Refresh>(this));
}

void UIMailPanel::AskToDeleteAll() {
    constexpr uint32_t title = 10000117, question = 10002921;
    // The list is fixed before the question is put. Letters that arrive while it is open are not
    // deleted with the others.
    const auto letters = serialsIn(CurrentTabs);
    if (letters.empty()) return;
    const auto remove = [this, letters] {
        UILogic::deleteLetters(letters, bind<&UIMailPanel::Refresh>(this));
    };
    askPlayer(GetLocale(question), bind(this, remove), GetLocale(title));
}

void UIMailPanel::OnEventSelectItem(uint64_t gsn) {
    // Mail has nothing more to open. Leaving before the sound keeps such rows silent, which is why
    // ShowMail gives the click no sound of its own.
    if (!hasLetters(CurrentTabs)) return;
    SoundMgr::PlayUISound(eUISoundCommon::Confirm);
    UIMgr::Open<UIUnitMessageInfoPanel>({gsn});
}

void UIMailPanel::OnEventWrite() {
    // WriteButton shows only on tabs with letters, so the tab has a letter type. Serial 0 opens a
    // blank letter instead of an answer.
    UIMgr::Open<UIUnitMessagePanel>({letterTypeOf(CurrentTabs), uint64_t(0)});
}

}  // namespace halvard
