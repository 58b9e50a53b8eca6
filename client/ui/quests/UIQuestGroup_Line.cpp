/*
 * Shows a line of quests as a list of episodes that fold out into their quests, and beside it the
 * details and buttons of the selected quest. Refresh is the main path: it reloads the episodes,
 * chooses a first quest if none has been chosen yet, rebuilds the list and updates the right side.
 * Folding rebuilds just the list, while selecting a quest goes through Refresh. SelectQuestTid
 * ties the halves together: it marks the row, fills the details and is what the buttons act on.
 */
#include "client/ui/quests/UIQuestGroup_Line.h"

#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/ui/quests/QuestLogic.h"
#include "client/ui/quests/QuestTravel.h"
#include "client/ui/quests/UIQuestDetail.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIObjects.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

using Quest = QuestLowData::QuestInfo;

constexpr uint32_t finishedText = 91250024, notYetText = 91250025;

static UiBox episodeLayout() {
    using namespace hint;
    // The edges are gathered in StateObjects in the order in which they are listed below, and
    // SetData shows one by the episode's state. Their order therefore has to match that enum.
    const auto edge = [](std::string_view name, Color color) {
        return stack(name).look(theme::white).tint(color).as("StateObjects").hidden();
    };
    const UiBox edges =
        stack({edge("Current", theme::gold), edge("Next", theme::dim), edge("Complete", theme::good)})
            .width(5);
    return row({edges, column({note("IntroLabel"), label("TitleLabel")}).gap(0).centered(),
                icon("IsCompleteSprite", theme::tick, 24).hidden(), note("TargetCount").right().width(56),
                stack({icon("Unfolded", theme::upArrow, 20), icon("Folded", theme::downArrow, 20)})})
        .pad(6, 4)
        .look(theme::raised);
}

COMPONENT(UIQuestGroup_CommonItem)
HINTS(UIQuestGroup_CommonItem, episodeLayout())

COMPONENT(UIQuestGroup_CommonItemChild)
HINTS(UIQuestGroup_CommonItemChild,
      stack({highlight("SelectObject"),
             row({stack({icon("ProgressQuestIcon", theme::rightArrow, 18),
                         icon("IsClearObject", theme::tick, 20)})
                      .size(22),
                  label("TitleLabel"),
                  row("IsLockObject", {icon("Lock", theme::padlock, 18), note("LockLv").width(52)}).gap(4)})
                 .pad(16, 4)}))

SCREEN(UIQuestGroup_Row, "Popup/Quest/UIQuestGroup_Row")
HINTS(UIQuestGroup_Row, stack({part("Episode").height(56), part("Quest").height(56)}).touchable())

static UiBox questButtons() {
    using namespace hint;
    // These rows are gathered in QuestStatsObject in the order below, and UpdateQuestInfo shows
    // one by eQuestState. A new state needs its row at the matching place.
    const auto state = [](std::string_view name, const UiBoxes& content) {
        return row(name, content).as("QuestStatsObject").hidden();
    };
    // This group sits inside the row for NowQuest, so it appears just when the quest is under way
    // and UpdateQuestInfo also finds somewhere to go.
    const UiBox moves = row("IsMoveQuestObject", {button("AutoMoveButton", questCaption::walk),
                                                  mainButton("ImmediateMoveButton", questCaption::teleport)});
    return stack({state("Complete", {caption(finishedText).tint(theme::good)}), state("NowQuest", {moves}),
                  state("NowComplete", {mainButton("RewardGetButton", questCaption::claim)}),
                  state("PrevAccept", {mainButton("QuestAcceptButton", questCaption::accept)}),
                  state("NextQuest", {caption(notYetText).tint(theme::dim)})})
        .height(theme::buttonSize.y);
}

COMPONENT(UIQuestGroup_Line)
HINTS(UIQuestGroup_Line, row({well({paging<UIQuestGroup_Row>("CommonView", "CommonGrid")}).width(460),
                              well({column("InfoObject", {heading("InfoTitleLabel"),
                                                          label("InfoDescLabel").lines(2).tint(theme::dim),
                                                          part("Detail"), space(), questButtons()})
                                        .fill()})
                                  .fill()}))

void UIQuestGroup_CommonItem::SetData(const QuestEpisode& episode, bool isShowChild) {
    UILogic::showOnly(StateObjects, episode.QuestState);
    IsCompleteSprite->setActive(episode.isFinished());
    Unfolded->setActive(isShowChild);
    Folded->setActive(!isShowChild);
    IntroLabel->setText(UIQuestHelper::GetQuestTypeStr(eQuestType(episode.row->QuestType)));
    TitleLabel->setText(GetLocale(episode.row->EpisodeName));
    TitleLabel->color = episode.isFinished() ? UIConstants::GrayColor : UIConstants::white;
    // An episode with two of its five quests finished shows (2/5).
    TargetCount->setText(formatText("({0}/{1})", episode.finished, episode.quests.size()));
}

void UIQuestGroup_CommonItemChild::SetData(const Quest& quest, bool isSelected) {
    using enum eQuestState;
    const eQuestState state = UIQuestHelper::GetQuestState(quest.TID);
    // Here a quest that can be accepted counts as present too, unlike in UpdateQuestInfo, where
    // the flag decides whether a reward may be picked.
    const bool isPresent = state == NowQuest || state == NowComplete || state == PrevAccept;
    TitleLabel->setText(GetLocale(quest.Title));
    TitleLabel->color = isPresent           ? theme::gold
                        : state == Complete ? UIConstants::GrayColor
                                            : UIConstants::white;
    ProgressQuestIcon->setActive(isPresent);
    IsClearObject->setActive(state == Complete);
    SelectObject->setActive(isSelected);
    IsLockObject->setActive(UIQuestHelper::isLevelTooLow(quest));
    LockLv->setText(GetLocale(texts::level, quest.OpenLv));
}

void UIQuestGroup_Line::Init() {
    const auto close = [] { UIPanelCloser::Close<UIQuestPanel>(); };
    list_ = UIPaging::Create<UIQuestGroup_Row>(CommonView, CommonGrid);
    onClick(QuestAcceptButton, "UI_ConfirmBtn", bind<&UIQuestGroup_Line::OnEventQuestAcceptButton>(this));
    // SelectQuestTid is read through this when the button is pressed, so the handlers set once in
    // Init follow later selections. The same action serves the teleport button and is handed to
    // AutoTargetMove.
    const auto teleport = bind(this, [=, this] { UIQuestHelper::QuestTeleport(SelectQuestTid, close); });
    onClick(AutoMoveButton, "UI_ConfirmBtn",
            bind(this, [=, this] { UIQuestHelper::AutoTargetMove(SelectQuestTid, close, teleport); }));
    onClick(ImmediateMoveButton, "UI_ConfirmBtn", teleport);
    onClick(RewardGetButton, "UI_ConfirmBtn", bind<&UIQuestGroup_Line::OnEventGetRewardButton>(this));
}

void UIQuestGroup_Line::Refresh() {
    episodes_ = GetQuestEpisodes(Line);
    // The first choice is made once. Later calls keep what the player selected, until a claimed
    // reward clears InitData again.
    if (!std::exchange(InitData, true)) InitDataSet();
    listEntries();
    UpdateQuestInfo();
}

// The present quest of the line, in its episode.
void UIQuestGroup_Line::InitDataSet() {
    auto quest = UIQuestHelper::GetLineQuest(Line).quest;
    // A line with no present quest, or with a hidden one, starts at the first quest of its first
    // episode. This relies on an episode having at least one quest.
    if ((!quest || quest->Hide) && !episodes_.empty()) quest = episodes_.front().quests.front();
    if (!quest) return;
    SelectQuestTid = quest->TID;
    // The episode of the selected quest is unfolded so that its row can be seen. Episodes that the
    // player unfolded before stay so.
    for (const QuestEpisode& episode : episodes_)
        if (std::ranges::count(episode.quests, quest)) unfolded_.insert(episode.row->TID);
}

void UIQuestGroup_Line::listEntries() {
    std::vector<Entry> entries;
    // An entry without a quest is the episode's own row. Two episodes of three and four quests,
    // the second unfolded, give six entries: one for the first episode, one for the second and
    // four for its quests.
    for (size_t i = 0; i < episodes_.size(); ++i) {
        entries.push_back({i, {}});
        if (unfolded_.contains(episodes_[i].row->TID))
            for (const auto quest : episodes_[i].quests) entries.push_back({i, quest});
    }
    // Entries hold indexes into episodes_, so each reload of the episodes must be followed by a
    // new list, as Refresh does.
    list_->Show(std::move(entries), bind<&UIQuestGroup_Line::ShowEntry>(this));
}

void UIQuestGroup_Line::ShowEntry(UIQuestGroup_Row& row, const Entry& entry) {
    const QuestEpisode& episode = episodes_[entry.episode];
    // Both parts lie on top of each other in one row, so one is switched off whenever the other is
    // shown.
    row.Episode->object()->setActive(!entry.quest);
    row.Quest->object()->setActive(bool(entry.quest));
    if (entry.quest)
        row.Quest->SetData(*entry.quest, entry.quest->TID == SelectQuestTid);
    else
        row.Episode->SetData(episode, unfolded_.contains(episode.row->TID));
    // The click keeps the quest and the episode's id by value. An index or a reference into
    // episodes_ could be stale by then, since Refresh replaces that vector.
    onClick(row.object(), bind(this, [this, quest = entry.quest, episodeTid = episode.row->TID] {
                quest ? OnEventClickCommonItemChild(quest->TID) : OnEventClickCommonItem(episodeTid);
            }));
}

void UIQuestGroup_Line::OnEventClickCommonItem(uint32_t episodeTid) {
    // Erasing tells at once whether the episode was unfolded; if nothing was erased it is unfolded
    // now.
    const bool wasUnfolded = unfolded_.erase(episodeTid) > 0;
    if (!wasUnfolded) unfolded_.insert(episodeTid);
    SoundMgr::PlayTableSound(wasUnfolded ? "UI_listoff" : "UI_Liston", eSoundLayer::All);
    listEntries();
}

void UIQuestGroup_Line::OnEventClickCommonItemChild(uint32_t questTid) {
    SoundMgr::PlayTableSound("UI_Tab", eSoundLayer::All);
    SelectQuestTid = questTid;
    // The full refresh moves the mark in the list, rereads the states of the quests and fills the
    // right side. The selection survives it as long as InitData is set.
    Refresh();
}

void UIQuestGroup_Line::UpdateQuestInfo() {
    const auto quest = LowDataMgr::GetQuestInfo(SelectQuestTid);
    // With no valid selection the right side is hidden whole, and its old texts and buttons can't
    // be used.
    InfoObject->setActive(bool(quest));
    if (!quest) return;
    const eQuestState state = UIQuestHelper::GetQuestState(quest->TID);
    // Rewards can be picked while the quest is under way or ready to claim, but not before it is
    // accepted or after it is finished.
    const bool isPresent = state == eQuestState::NowQuest || state == eQuestState::NowComplete;
    InfoTitleLabel->setText(GetLocale(quest->Title));
    InfoDescLabel->setText(GetLocale(quest->Des));
    Detail->Show(quest, 0, isPresent);
    UILogic::showOnly(QuestStatsObject, state);
    const auto objective = UIQuestHelper::GetCurrentQuestObjectInfo(quest->TID);
    // The move buttons need an objective that names a teleport or a panel to open.
    IsMoveQuestObject->setActive(objective && (objective->Teleport || objective->OpenUIPanel));
}

void UIQuestGroup_Line::OnEventQuestAcceptButton() {
    const auto quest = LowDataMgr::GetQuestInfo(SelectQuestTid);
    if (!quest) return;
    UILogic::ServerQuestAccept(quest->TID, {});
    // Quests with AcceptDirect also close the quest panel, without waiting for the server's
    // answer.
    if (quest->AcceptDirect) UIPanelCloser::Close<UIQuestPanel>();
}

void UIQuestGroup_Line::OnEventGetRewardButton() {
    // An open choice of reward stops the claim here, after isReadyToClaim has told the player.
    // Otherwise the pick is sent, or 0 if there was none to make.
    if (!Detail->isReadyToClaim()) return;
    const Action<bool> chooseNext = bind(this, [this](bool isDone) {
        // The claimed quest is no longer the one to show, so the next Refresh selects the line's
        // present quest afresh. If the claim fails the selection stays.
        if (isDone) InitData = false;
    });
    UILogic::ServerQuestComplete(SelectQuestTid, 0, Detail->SelectRewardTid, chooseNext);
}

}  // namespace halvard
