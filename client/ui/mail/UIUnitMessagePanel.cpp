/*
 * Lets the player write a letter to a character or a guild and pick the receiver from lists.
 * Opened chooses the type, and InitUI clears the fields, writes the texts and selects the first
 * list, which OnEventSubTab fills through Offer. The name in ReceiverInput alone decides the
 * receiver: clicking a row only writes it there, and rows are highlighted by comparing with it.
 * Sending gathers the fields into a draft, has prepare check it and closes the panel once the
 * server confirms.
 */
#include "client/ui/mail/UIUnitMessagePanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/game/requests/MailRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/mail/LetterRules.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/net/protocol/mail.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/mail/UIUnitMessageItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Controls.h"

namespace halvard {

namespace {

constexpr uint32_t kWriteText = 91371010;

// What differs between letters to characters and to guilds. Numbers are ids of texts.
struct LetterKind {
    uint32_t caption, notice, receiver, receiverHint;
    const char* longestName;  // in the configuration
    // Indexed by the number of the lower tab, and listNames goes with it place by place.
    ReceiverList lists[2];
    uint32_t listNames[2];
};

// Indexed by the value of LetterType, so the entries have to follow its order: characters first,
// then guilds.
const LetterKind& kindOf(LetterType type) {
    using enum ReceiverList;
    static constexpr LetterKind kinds[] = {
        {10002903, 10002917, 10002911, 10002913, "Name_Character_Max", {Friend, Alert}, {10000035, 10000118}},
        {10002904,
         10002918,
         10002912,
         10002914,
         "Name_Guild_Max",
         {GuildRank, AlertGuild},
         {10004717, 10000113}}};
    return kinds[size_t(type)];
}

// The limit comes from the configuration, with usualLimit handed over as the default. It is set
// before the hint, which quotes it: a title limited to 30 gets a hint made with 30.
void begin(InputField& field, uint32_t hint, std::string_view limitName, int32_t usualLimit) {
    field.characterLimit = int32_t(LowDataMgr::GetConfigValue(limitName, usualLimit));
    field.setPlaceholder(GetLocale(hint, field.characterLimit));
    field.setValue("");
}

UiBox letterBox() {
    using namespace hint;
    constexpr uint32_t titleText = 91371011, sendText = 91371012;
    const UiBox receiver =
        row({label("ReceiveNameLabel").tint(theme::dim).width(120), inputField("ReceiverInput").fill()});
    const UiBox title =
        row({caption(titleText).tint(theme::dim).width(120), inputField("TitleInput").fill()});
    const UiBox body = stack("DescInput", {label("label").verbatim().lines(5).align(Pivot::TopLeft)})
                           .pad(14, 10)
                           .look(theme::sunken);
    return column({tabs("ToggleTab", {{}, {}}), receiver, title, body.fill(), note("NoticeLabel").lines(2),
                   row({space(), part("CostIcon"), mainButton("SendButton", sendText)})})
        .gap(12)
        .fill(3);
}

UiBox receiversBox() {
    using namespace hint;
    return column({tabs("SubTab", {{}, {}}), stack({well({paging<UIUnitMessageItem>("ScrollPanel", "Grid")}),
                                                    label("EmptyNotice").centered().tint(theme::dim)})
                                                 .fill()})
        .gap(12)
        .width(364);
}

}  // namespace

SCREEN(UIUnitMessagePanel, "Popup/Mail/UIUnitMessagePanel")
HINTS(UIUnitMessagePanel, popup({1080, 640}, {header(title(kWriteText), "CloseButton"),
                                              row({letterBox(), receiversBox()}).gap(theme::margin).fill()}))

void UIUnitMessagePanel::Init() {
    closeSound = "UI_CloseBtn";
    // Tabs count from 0, so -1 marks none. Opened and InitUI make the choice later.
    ToggleTab->Init(-1, bind<&UIUnitMessagePanel::OnEventTab>(this));
    SubTab->Init(-1, bind<&UIUnitMessagePanel::OnEventSubTab>(this));
    onClick(SendButton, eUISoundCommon::Confirm, bind<&UIUnitMessagePanel::OnEventSendMessage>(this));
    onClick(CloseButton, bind<&UIUnitMessagePanel::Close>(this));
    list_ = UIPaging::Create<UIUnitMessageItem>(ScrollPanel, Grid);
    // Set after list_ exists, because ShowReceivers draws into it. Each change of the name redraws
    // the rows, which moves the highlight.
    ReceiverInput->onChange = bind<&UIUnitMessagePanel::ShowReceivers>(this);
    onEvent<&UIUnitMessagePanel::UIUpdate>(this, UpdateTimeEvent);  // letters are counted by the day
}

void UIUnitMessagePanel::Opened(const Arguments& asked) {
    const bool toGuild = asked.receiver == LetterType::Guild;
    ToggleTab->VisualSet(toGuild);
    InitUI(toGuild ? LetterType::Guild : LetterType::Personal);
    // Has to follow InitUI, which empties the fields that the answer fills. Serial 0 means a new
    // letter.
    if (const auto answered = asked.answered) ResendSet(answered);
}

void UIUnitMessagePanel::OnEventTab(int32_t tab) {
    // Choosing the current tab again would otherwise wipe what the player has written.
    if (LetterType(tab) != CurrentTabs) InitUI(LetterType(tab));
}

void UIUnitMessagePanel::InitUI(LetterType type) {
    constexpr uint32_t titleHint = 10002915, bodyHint = 10002916;
    // Set first, since kindOf, UIUpdate and the handler of the lower tabs depend on it.
    CurrentTabs = type;
    begin(*ReceiverInput, kindOf(CurrentTabs).receiverHint, kindOf(CurrentTabs).longestName, 8);
    begin(*TitleInput, titleHint, "MailTitleInputLimit", 30);
    begin(*DescInput, bodyHint, "MailTextInputLimit", 100);
    UIUpdate();
    SubTab->OnEventClickToggle(0);
}

// Writes only texts, counts and the price and leaves the input fields alone, so the time event can
// call it while a letter is being written.
void UIUnitMessagePanel::UIUpdate() {
    const LetterKind& kind = kindOf(CurrentTabs);
    NoticeLabel->setText(GetLocale(kind.notice));
    ReceiveNameLabel->setText(GetLocale(kind.receiver));
    CostIcon->SetPrice(GlobalValue::G_GOLDITEM_TID, costOf(CurrentTabs));
    // One counter serves both tab rows, as there are two lists for the chosen type and two types
    // of letter. The upper names are made from the letters sent today and the daily limit, such as
    // 2 and 10.
    for (int32_t i = 0; i < 2; ++i) {
        const auto type = LetterType(i);
        SubTab->SetName(i, GetLocale(kind.listNames[i]));
        ToggleTab->SetName(i, GetLocale(kindOf(type).caption, sentToday(type), dailyLimitOf(type)));
    }
}

// Receivers

void UIUnitMessagePanel::OnEventSubTab(int32_t index) {
    CurrentSubTab = kindOf(CurrentTabs).lists[index];
    // Ranked guilds are offered twice: first what is at hand, then the ranking from the server
    // once it arrives.
    Offer(receiversIn(CurrentSubTab));
    if (CurrentSubTab != ReceiverList::GuildRank) return;
    UIGuildHelper::ServerGuildGetTotalRanking(bind(this, [this](const Records<GuildRankingInfo>& ranking) {
        // The player may have moved to another list before the reply, which must not replace what
        // is shown now.
        if (CurrentSubTab == ReceiverList::GuildRank) Offer(rankedGuilds(ranking));
    }));
}

// Keeps the receivers in the panel, because ShowReceivers draws them again whenever the name
// changes. Only a new list starts over, not a redraw while typing.
void UIUnitMessagePanel::Offer(std::vector<LetterReceiver> receivers) {
    receivers_ = std::move(receivers);
    list_->StartOver();
    ShowReceivers();
}

void UIUnitMessagePanel::ShowReceivers() {
    // Indexed by the value of ReceiverList, so each kind of list needs its entry here in the same
    // order.
    constexpr uint32_t nobody[] = {91371013, 91371014, 91371015, 91371016};
    list_->Show(receivers_, bind<&UIUnitMessagePanel::ShowReceiver>(this));
    EmptyNotice->setText(receivers_.empty() ? GetLocale(nobody[size_t(CurrentSubTab)]) : "");
}

void UIUnitMessagePanel::ShowReceiver(UIUnitMessageItem& row, const LetterReceiver& receiver) {
    // Only the exact name counts, so typing it in full highlights the row just as a click does.
    row.SetData(receiver, receiver.Name == ReceiverInput->value());
    onClick(row.object(), eUISoundCommon::Tab,
            bind(this, [this, name = receiver.Name] { ReceiverInput->setValue(name); }));
}

// The letter

void UIUnitMessagePanel::ResendSet(uint64_t gsn) {
    constexpr uint32_t answer = 10002923;
    const auto letter = MailStore::instance()->GetLetter(gsn);
    if (!letter) return;
    ReceiverInput->setValue(letter->SenderNickName);
    TitleInput->setValue(GetLocale(answer, *letter->TitleMsg));
    // The old text is only the hint of the empty field, so it is not sent along. The receiver and
    // title are real values that the player can change.
    DescInput->setPlaceholder(GetLocale(answer, *letter->InfoMsg));
}

void UIUnitMessagePanel::OnEventSendMessage() {
    constexpr uint32_t sent = 10002928;
    LetterDraft letter{CurrentTabs, ReceiverInput->value(), TitleInput->value(), DescInput->value()};
    // What goes out below is read from the draft after this call, not from the fields again.
    const LetterFault fault = prepare(letter);
    // The value of a fault is also the id of the text that explains it, so a new fault needs no
    // table here. With None the text goes unused.
    const std::string text = GetLocale(uint32_t(fault));
    if (fault == LetterFault::BadCharacters) return UIMgr::ShowToastErrorMessagePanel(text);
    if (fault != LetterFault::None)
        return void(UIMgr::ShowPopupPanel(fault == LetterFault::TooExpensive ? GetLocale(texts::notice) : "",
                                          text, {}));
    // The panel closes only on confirmation, so until then the written letter stays in its fields.
    const Action<> confirm = bind(this, [this] {
        UIMgr::ShowPopupPanel("", GetLocale(sent), {});
        Close();
    });
    MClient::UnitSendMessage(uint32_t(letter.type), letter.receiver, letter.title, letter.body,
                             UILogic::replyTo(confirm, UILogic::Wait::Unchecked));
}

}  // namespace halvard
