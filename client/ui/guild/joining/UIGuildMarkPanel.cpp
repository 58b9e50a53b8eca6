/*
 * Lets the player pick an emblem and a background, either to found a guild or to change the marks
 * of his own. Opened sets the mode, SetDefaultData fills chosen_ with a first choice, and Refresh
 * draws the list and the preview from it. A click on a mark writes to chosen_ and refreshes again,
 * so the rows hold no state of their own. Both final buttons ask isOpen first, since a locked mark
 * can be chosen and previewed but not used.
 */
#include "client/ui/guild/joining/UIGuildMarkPanel.h"

#include "client/data/ConfigLookups.h"
#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/requests/GuildRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/items/Price.h"
#include "client/game/rules/texts/NameRules.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/joining/UIGuildCreatePanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/services/Random.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"

namespace halvard {

using UIGuildHelper::GuildMarkType;
using enum UIGuildHelper::GuildMarkType;
using enum UIGuildMarkPanel::ePanelType;

SCREEN(UIGuildMarkItem, "Popup/Guild/UIGuildMarkItem")
HINTS(UIGuildMarkItem,
      stack({picture("IconSprite", 72), highlight("SelectObject"),
             stack("LockObject", {icon("Lock", theme::padlock, 28).at(Pivot::TopRight, 4),
                                  note("OpenLvLabel").outlined().centered().at(Pivot::Bottom, 4).width(92)})
                 .over()})
          .size(100)
          .look(theme::slot)
          .touchable())

void UIGuildMarkItem::Init(const GuildLowData::GuildMarkInfo& mark, bool isChosen) {
    constexpr uint32_t needsItem = 10000758;
    UIMgr::SetSprite(IconSprite, mark.IconResouce);
    SelectObject->setActive(isChosen);
    LockObject->setActive(!UIGuildHelper::isMarkOpen(mark));
    // Set for open marks too, which does no harm as the label sits inside LockObject and is hidden
    // with it. A mark tied to an item names that need, another the level it opens at.
    OpenLvLabel->setText(mark.MarkOpenItem ? GetLocale(needsItem) : GetLocale(texts::level, mark.MarkOpenLv));
}

static UiBox markPanel() {
    using namespace hint;
    constexpr uint32_t emblemText = 91400060, backgroundText = 91400061, nameText = 91400062,
                       introductionText = 91400020, foundText = 91400063, changeText = 91400010;
    const UiBox mark = stack({picture("BackgroundIconSprite", 140).mayBeEmpty(),
                              picture("FrontIconSprite", 98).mayBeEmpty()})
                           .size(156)
                           .look(theme::sunken);
    const UiBox marks = column({row({tabs("MarkTab", {emblemText, backgroundText})}),
                                well({paging<UIGuildMarkItem>("ScrollView", "Grid", 5)}).fill()})
                            .width(572);
    const UiBox introduction =
        stack("GuildDescInput", {label("label").verbatim().lines(3).align(Pivot::TopLeft)})
            .pad(14, 10)
            .look(theme::sunken);
    const UiBox founding =
        column("FoundingGroup", {caption(nameText), inputField("GuildNameInput"), caption(introductionText),
                                 introduction.height(96), tabs("JoinMethodToggle", {91400024, 91400025})})
            .gap(4);
    return popup({1060, 660},
                 {header(title("TitleLabel"), "CloseButton"),
                  row({marks, column({row({space(), mark, space()}), note("NoticeLabel").lines(2).centered(),
                                      founding})
                                  .gap(8)})
                      .gap(theme::margin)
                      .fill(),
                  footer({part("CostIcon"), stack({mainButton("CreateGuildButton", foundText),
                                                   mainButton("ChangeMarkButton", changeText)})})});
}

SCREEN(UIGuildMarkPanel, "Popup/Guild/UIGuildMarkPanel")
HINTS(UIGuildMarkPanel, markPanel())

void UIGuildMarkPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UIGuildMarkPanel::Close>(this));
    onClick(CreateGuildButton, eUISoundCommon::Confirm, bind<&UIGuildMarkPanel::OnEventCreateGuild>(this));
    onClick(ChangeMarkButton, eUISoundCommon::Confirm,
            bind<&UIGuildMarkPanel::OnEventChangeMarkButton>(this));
    // list_ is made only after this call, and the handler reaches it only if the tab differs from
    // CurrentMarkTab.
    MarkTab->Init(0, bind(this, [this](int32_t tab) {
                      if (std::exchange(CurrentMarkTab, GuildMarkType(tab)) == GuildMarkType(tab)) return;
                      // The other tab has its own marks, so its list begins at the top. A click on
                      // a mark refreshes without this and doesn't send the player back.
                      list_->StartOver();
                      Refresh();
                  }));
    list_ = UIPaging::Create<UIGuildMarkItem>(ScrollView, Grid);
}

void UIGuildMarkPanel::Opened(const Arguments& asked) {
    // Comes first because SetDefaultData and Refresh both depend on the mode.
    CurrentPanelType = asked.type;
    SetDefaultData();
    Refresh();
}

// Rows of the configuration
constexpr uint32_t costItem = 10001206, costCount = 10001207, longestName = 10001208,
                   usualJoinMethod = 10001209;
constexpr std::string_view longestIntroduction = "GuildIntroductionCharMaxCount";

// Takes a row by number or by name, as the configuration is asked in both ways here.
static int32_t configured(auto row) {
    return int32_t(LowDataMgr::GetConfigValue(row));
}

static Price foundingPrice() {
    // The count is converted straight to 64 bits and doesn't pass through configured(), which
    // would narrow it to 32.
    return {uint32_t(configured(costItem)), uint64_t(LowDataMgr::GetConfigValue(costCount))};
}

void UIGuildMarkPanel::SetDefaultData() {
    const bool isFounding = CurrentPanelType == Create;
    const auto guild = GuildStore::instance()->m_GuildInfo;
    FoundingGroup->setActive(isFounding);
    CostIcon->SetPrice(isFounding ? foundingPrice().item : 0, foundingPrice().count);
    CreateGuildButton->setActive(isFounding);
    ChangeMarkButton->setActive(!isFounding);
    // A change starts from the marks the guild has now. Either lookup may find nothing, and isOpen
    // then refuses the choice.
    if (!isFounding && guild) {
        chosen(FrontIcon) = LowDataMgr::GetGuildMarkInfo(guild->MarkIconId);
        chosen(BackgroundIcon) = LowDataMgr::GetGuildMarkInfo(guild->MarkBackId);
    }
    if (!isFounding) return;
    // Founding starts from a random open mark of each kind, so the player can go on without
    // choosing.
    for (const auto type : {FrontIcon, BackgroundIcon}) {
        auto marks = UIGuildHelper::marksOf(type);
        std::erase_if(marks, [](auto mark) { return !UIGuildHelper::isMarkOpen(*mark); });
        // The index relies on randomInt leaving out its upper bound: with 4 marks it may be 0 to
        // 3. Without an open mark the choice is null, the preview is skipped and isOpen holds back
        // the founding.
        chosen(type) = marks.empty() ? nullptr : marks[size_t(randomInt(0, int32_t(marks.size())))];
    }
    GuildNameInput->characterLimit = configured(longestName);
    GuildDescInput->characterLimit = configured(longestIntroduction);
    // Set before the toggle is started, so the usual method is sent even if the player never
    // touches it.
    CurrentJoinMethod = configured(usualJoinMethod);
    JoinMethodToggle->Init(CurrentJoinMethod,
                           bind(this, [this](int32_t method) { CurrentJoinMethod = method; }));
}

void UIGuildMarkPanel::Refresh() {
    CreateItems();
    GuildMarkUpdate();
}

void UIGuildMarkPanel::CreateItems() {
    list_->Show(UIGuildHelper::marksOf(CurrentMarkTab), bind<&UIGuildMarkPanel::ShowMark>(this));
}

void UIGuildMarkPanel::ShowMark(UIGuildMarkItem& row, const Mark& mark) {
    // The highlight compares pointers, not ids, so chosen_ must hold the very records that marksOf
    // hands out.
    row.Init(*mark, mark == chosen(CurrentMarkTab));
    // Locked marks can be clicked as well, which lets the player see them in the preview. Refresh
    // then draws the rows anew, and the highlight moves from the old mark to this one.
    onClick(row.object(), eUISoundCommon::Tab, bind(this, [this, mark] {
                chosen(CurrentMarkTab) = mark;
                Refresh();
            }));
}

void UIGuildMarkPanel::GuildMarkUpdate() {
    constexpr uint32_t changeTitle = 10004731, foundTitle = 10004705;
    TitleLabel->setText(GetLocale(CurrentPanelType == Change ? changeTitle : foundTitle));
    // Cleared first, because the loop only ever writes a notice and an old one would remain.
    NoticeLabel->setText("");
    for (const auto& [type, sprite] :
         {std::pair(FrontIcon, FrontIconSprite), {BackgroundIcon, BackgroundIconSprite}}) {
        const auto mark = chosen(type);
        if (!mark) continue;
        UIMgr::SetSprite(sprite, mark->IconResouce);
        // Tells how to get the item for a chosen mark, and only when changing marks. If both marks
        // lack theirs, the background's notice stands, as it comes second.
        if (CurrentPanelType == Change && mark->MarkOpenDes && !UIGuildHelper::hasMarkItem(*mark))
            NoticeLabel->setText(GetLocale(mark->MarkOpenDes));
    }
}

bool UIGuildMarkPanel::isOpen() const {
    // Checks for null before asking whether the mark is open. The two button handlers rely on this
    // when they read TID without a check of their own.
    return std::ranges::all_of(chosen_, [](Mark mark) { return mark && UIGuildHelper::isMarkOpen(*mark); });
}

void UIGuildMarkPanel::OnEventCreateGuild() {
    constexpr uint32_t nameTooLong = 10004708, textTooLong = 10004880, isFounded = 19000084;
    if (!isOpen()) return;
    if (!foundingPrice().isHeld()) return refuseWith(texts::tooExpensive);
    // The corrected name is the one that is checked and sent, not the raw input. It may come out
    // empty, and then nothing happens.
    const std::string name = UILogic::GetRightInputStr(GuildNameInput->value());
    const std::string introduction = GuildDescInput->value();
    if (name.empty()) return;
    // The input fields have a limit already, but the lengths are checked again against the same
    // configuration rows before the request goes out.
    if (!UILogic::StrCheck_CharCnt(name, 0, uint32_t(configured(longestName))))
        return refuseWith(nameTooLong);
    if (!UILogic::StrCheck_CharCnt(introduction, 0, uint32_t(configured(longestIntroduction))))
        return refuseWith(textTooLong);
    if (!UILogic::IsWhitePossibleChattingMecro(introduction)) return refuseWith(texts::badCharacters);
    MClient::GuildCreate(name, introduction, uint32_t(CurrentJoinMethod), chosen(FrontIcon)->TID,
                         chosen(BackgroundIcon)->TID,
                         UILogic::replyTo(
                             [] {
                                 tellPlayer(isFounded);
                                 // The joining panel is closed along with this one, since the
                                 // player now has a guild.
                                 UIPanelCloser::Close<UIGuildCreatePanel, UIGuildMarkPanel>();
                             },
                             UILogic::Wait::Unchecked));
}

void UIGuildMarkPanel::OnEventChangeMarkButton() {
    constexpr uint32_t isTheSame = 10004804, isChanged = 19000071;
    const auto guild = GuildStore::instance()->m_GuildInfo;
    if (!guild || !isOpen()) return;
    // Starts from the guild's present settings, so that the request changes nothing but the marks.
    UIGuildHelper::GuildSettings settings(*guild);
    const uint32_t icon = chosen(FrontIcon)->TID, back = chosen(BackgroundIcon)->TID;
    // Writes the new emblem while comparing the old one. The request is refused only if both are
    // the same: emblem 5 to 5 with background 7 to 8 goes on, and the new background is filled in
    // below.
    if (std::exchange(settings.MarkIconId, icon) == icon && settings.MarkBackId == back)
        return refuseWith(isTheSame);
    settings.MarkBackId = back;
    // The panel stays open until the answer is there, and only then is the change announced.
    UIGuildHelper::ServerGuildInfoModify(settings, [] {
        UIMgr::ShowPopupPanel("", GetLocale(isChanged), {});
        UIPanelCloser::Close<UIGuildMarkPanel>();
    });
}

}  // namespace halvard
