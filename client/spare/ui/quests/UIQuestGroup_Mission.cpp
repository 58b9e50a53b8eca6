/*
 * Turns the quest store into a paged list of missions with a detail pane and the buttons that fit
 * the selected one. Refresh is the hub: it rebuilds the entries, settles selected_, redraws the
 * rows and then fills the pane. A tap on a row changes selected_ and refreshes; a button sends a
 * request for selected_ and refreshes once the server reports success. Init has to run before the
 * first Refresh, because it creates list_.
 */
#include "client/spare/ui/quests/UIQuestGroup_Mission.h"

#include <algorithm>

#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"
#include "client/ui/quests/QuestLogic.h"
#include "client/ui/quests/UIQuestDetail.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIObjects.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

constexpr uint32_t kNoMissionText = 91245009;

SCREEN(UIQuestGroup_MissionItem, "Popup/Quest/UIQuestGroup_MissionItem")
HINTS(UIQuestGroup_MissionItem,
      stack("ClickButton", {row({label("TitleLabel").fill(2), note("IntroLabel").right(),
                                 icon("IsCompleteSprite", theme::tick, 28)})
                                .height(56)
                                .pad(12, 0),
                            highlight("SelectSprite")})
          .look(theme::raised)
          .touchable())

static UiBox missionButtons() {
    using namespace hint;
    // All three rows are gathered in StateObjects in this order, which has to match eQuestState:
    // PrevAccept 0, Playing 1, Complete 2. Moving a row without moving its enum value would show
    // the wrong buttons.
    return stack(
        {row("PrevAccept", {mainButton("QuestAccept_Button", questCaption::accept)}).as("StateObjects"),
         row("Playing", {button("AutoMove_Button", questCaption::walk),
                         mainButton("ImmediateMove_Button", questCaption::teleport)})
             .as("StateObjects"),
         row("Complete", {mainButton("RewardGet_Button", questCaption::claim)}).as("StateObjects")});
}

// The whole content row is registered in EmptyGroupArr, so Refresh can swap it for the notice,
// which starts hidden.
COMPONENT(UIQuestGroup_Mission)
HINTS(UIQuestGroup_Mission,
      row("Content",
          {column({note("ListCountLabel"), paging<UIQuestGroup_MissionItem>("ScrollPanel", "MissionGrid")})
               .width(420),
           column("MissionDescObject",
                  {heading("MissionTitleLabel").left(), label("MissionDescLabel").lines(3), part("Detail"),
                   space(), missionButtons()})
               .pad(theme::wideGap)
               .look(theme::sunken)})
          .as("EmptyGroupArr"),
      note("EmptyNoticeLabel", kNoMissionText).centered().hidden())

namespace {

using Entry = UIQuestGroup_MissionItem::Data;

// Their first objective alone decides.
bool isMissionComplete(const Entry& entry) {
    // An unknown quest gives a null objective, and so does an objective missing from the tables.
    // Both count as not complete, and the null test comes before anything is dereferenced.
    const auto quest = LowDataMgr::GetQuestInfo(entry.Questid);
    const auto objective = quest ? LowDataMgr::GetQuestObjectiveInfo(quest->Objective) : nullptr;
    // Progress past the target still counts: with a Value of 10, progress of 10 or 12 is complete
    // and 9 is not.
    return objective && UIQuestHelper::GetProgress(*quest, *objective, entry.QuestSlot) >= objective->Value;
}

// Missions in slots come first and event quests after them. This order is also that of the list,
// and its first entry becomes the default selection.
std::vector<Entry> presentMissions() {
    std::vector<Entry> missions;
    const auto quests = QuestStore::instance();
    for (const auto& mission : quests->QuestMissionInfos)
        missions.push_back({mission->quest_id, mission->slot_id});
    // Only the id is given, so QuestSlot keeps its default of 0.
    for (const auto& quest : quests->QuestEventInfos) missions.push_back({quest->quest_id});
    // Ids without a table row are dropped here because SetData uses the row without a null check.
    std::erase_if(missions, [](const Entry& entry) { return !LowDataMgr::GetQuestInfo(entry.Questid); });
    return missions;
}

}  // namespace

// The quest must exist in the tables; presentMissions sees to that for the entries of the list.
// Each property is set for both outcomes, so nothing of an earlier entry stays when a row is
// filled again.
void UIQuestGroup_MissionItem::SetData(const Data& data, bool isSelected) {
    const auto quest = LowDataMgr::GetQuestInfo(data.Questid);
    const bool isComplete = isMissionComplete(data);
    IntroLabel->setText(UIQuestHelper::GetQuestTypeStr(eQuestType(quest->QuestType)));
    TitleLabel->setText(GetLocale(quest->Title));
    TitleLabel->color = isComplete ? UIConstants::GrayColor : Color{};
    IsCompleteSprite->setActive(isComplete);
    SelectSprite->setActive(isSelected);
}

void UIQuestGroup_Mission::Init() {
    list_ = UIPaging::Create<UIQuestGroup_MissionItem>(ScrollPanel, MissionGrid);
    onClick(QuestAccept_Button, bind<&UIQuestGroup_Mission::OnEventQuestAccept>(this));
    // The handlers read selected_ when the tap comes, not when they are set up, so they need no
    // new binding as the selection changes.
    onClick(AutoMove_Button, bind(this, [this] { UILogic::ServerQuestMove(selected_.Questid, ServerCb()); }));
    onClick(ImmediateMove_Button,
            bind(this, [this] { UILogic::ServerQuestTeleport(selected_.Questid, ServerCb()); }));
    onClick(RewardGet_Button, bind(this, [this] {
                UILogic::ServerQuestComplete(selected_.Questid, selected_.QuestSlot, 0, ServerCb());
            }));
    SetStateButtons(eQuestState::PrevAccept);
}

void UIQuestGroup_Mission::OnEventQuestAccept() {
    // Without a table row nothing is sent, which also covers a quest that was never selected.
    const auto quest = LowDataMgr::GetQuestInfo(selected_.Questid);
    if (!quest) return;
    UILogic::ServerQuestAccept(quest->TID, ServerCb());
    // The quest panel closes right after the request is sent, without waiting for the reply.
    if (quest->AcceptDirect) UIPanelCloser::Close<UIQuestPanel>();
}

// A failed request changes nothing on the page; a successful one rereads the store through
// Refresh.
Action<bool> UIQuestGroup_Mission::ServerCb() {
    return bind(this, [this](bool success) {
        if (success) Refresh();
    });
}

void UIQuestGroup_Mission::Refresh() {
    const auto missions = presentMissions();
    // An id of 0 means that nothing is selected yet. Only then is the first entry taken, so a
    // refresh keeps the player's choice.
    if (!selected_.Questid && !missions.empty()) selected_ = missions.front();
    // The selection has to be settled by now, since ShowMission compares each entry with it to
    // highlight the row.
    list_->Show(missions, bind<&UIQuestGroup_Mission::ShowMission>(this));
    for (const auto& part : EmptyGroupArr) part->setActive(!missions.empty());
    EmptyNoticeLabel->object()->setActive(missions.empty());
    // Max lies one past the last button row, so it matches none of them. The count and the details
    // need no update here, as they sit in the hidden content row.
    if (missions.empty()) return SetStateButtons(eQuestState::Max);
    // The first number counts missions still to be finished: with five missions, two of them
    // complete, the label reads 3/5.
    const auto open = std::ranges::count_if(missions, std::not_fn(isMissionComplete));
    ListCountLabel->setText(formatText("MISSION : [ffffff]{0}/{1}[-]", open, missions.size()));
    UpdateSelectMissionInfo();
}

void UIQuestGroup_Mission::ShowMission(UIQuestGroup_MissionItem& item, const Entry& entry) {
    item.SetData(entry, entry == selected_);
    // The entry is captured by value, because the vector it comes from is local to Refresh and
    // gone by the time of a tap.
    onClick(item.ClickButton, bind(this, [this, entry] { Select(entry); }));
}

void UIQuestGroup_Mission::Select(const Entry& entry) {
    // Id and slot must both match for the tap to be ignored.
    if (entry == selected_) return;
    selected_ = entry;
    // The whole list is redrawn, so that the old row loses its highlight as the new one gains it.
    Refresh();
}

void UIQuestGroup_Mission::UpdateSelectMissionInfo() {
    const auto quest = LowDataMgr::GetQuestInfo(selected_.Questid);
    MissionDescObject->setActive(bool(quest));
    if (!quest) return;
    MissionTitleLabel->setText(GetLocale(quest->Title));
    MissionDescLabel->setText(GetLocale(quest->Des));
    Detail->Show(quest, selected_.QuestSlot, true);
    // Only these two states can follow for a selected mission; the test is the same one that greys
    // its row.
    SetStateButtons(isMissionComplete(selected_) ? eQuestState::Complete : eQuestState::Playing);
}

void UIQuestGroup_Mission::SetStateButtons(eQuestState state) {
    UILogic::showOnly(StateObjects, state);
}

}  // namespace halvard
