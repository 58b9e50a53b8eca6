/*
 * Keeps the cards of the main and sub quests up to date, or gives way to the target search screen
 * when the other tab is chosen. CurrentTabType decides between them, and Refresh brings the
 * display in line with it. The handlers bound in onWake react to quests, talks, areas and items;
 * they may call CreateQuestItems under either tab, since it does nothing while targets are shown.
 * Quest progress is sent from here too, for a finished talk and for opening the target tab.
 */
#include "client/ui/hud/field/UIQuestAndParyPanel.h"

#include "client/base/EventListner.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/quests/QuestLogic.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/world/WorldEvents.h"
#include "engine/ui/Grid.h"

namespace halvard {

constexpr uint32_t questsText = 91250011, targetsText = 91250012;

COMPONENT(UIQuestAndParyPanel)
HINTS(UIQuestAndParyPanel, column({tabs("ToggleTab", {questsText, targetsText}).with<Grid>().scaled(0.8f),
                                   list<UIQuestItem_HUD>("QuestItems", 1, Pivot::TopLeft, 2)})
                               .gap(4))
HUD_PART(UIQuestAndParyPanel, HudPlace::QuestTabs)

void UIQuestAndParyPanel::onWake() {
    ToggleTab->Init(CurrentTabType, bind<&UIQuestAndParyPanel::OnEventToggleTab>(this));
    QuestItems->Grid->onReposition = bind<&UIQuestAndParyPanel::closeGaps>(this);
    onEvent<&UIQuestAndParyPanel::onQuests>(this, QuestUpdateEvent);
    onEvent<&UIQuestAndParyPanel::onTalkEnded>(this, NpcUpdateEvent);
    onEvent<&UIQuestAndParyPanel::onArea>(this, StageAreaChangeUpdateEvent);
    onEvent<&UIQuestAndParyPanel::onItem>(this, ItemDataUpdateEvent);
    onEvent<&UIQuestAndParyPanel::onScenery>(this, SetNaturalEventOption);
}

void UIQuestAndParyPanel::onEnable() {
    Refresh();
    UIQuestHelper::UpdateCurrentQuestMonsterList();
}

void UIQuestAndParyPanel::Refresh() {
    if (CurrentTabType == TargetTab) return OnEventTargetList();
    UIPanelCloser::OnEanbleUITargetSearchPanel(false);
    CreateQuestItems();
}

// The tab's look is set even if it is already chosen, but the contents are rebuilt only on a real
// change: from 0 to 1 calls Refresh, from 1 to 1 does not.
void UIQuestAndParyPanel::OnEventToggleTab(int32_t tab) {
    ToggleTab->VisualSet(tab);
    if (std::exchange(CurrentTabType, tab) != tab) Refresh();
}

// Moves to the targets first, so that the tab being disabled is not the one in use.
void UIQuestAndParyPanel::OnSettingInfinityTower() {
    OnEventToggleTab(TargetTab);
    ToggleTab->SetButtonDisable(QuestTab);
}

void UIQuestAndParyPanel::OnEventTargetList() {
    QuestItems->DisableList();
    if (UIPanelCloser::shownScreen("UITargetSearchPanel"))
        UIPanelCloser::OnEanbleUITargetSearchPanel(true);
    else
        openScreen("UITargetSearchPanel");
    // Turning to the targets is itself a goal of some quests, so it is reported as progress.
    UIQuestHelper::SendQuestProgress(eQuestCompleteType::eQuestCompleteType_UseSearch);
}

void UIQuestAndParyPanel::CreateQuestItems() {
    // Quest and item events also arrive while targets are shown; without this they would bring
    // back the cards that OnEventTargetList has put away.
    if (CurrentTabType != QuestTab) return;
    std::vector<UIQuestHelper::LineQuest> quests;
    // Main comes before Sub, and a line without a quest is skipped. The numbers follow what is
    // left: a lone sub quest gets number 1, not 2.
    for (const auto line : {eQuestGroup::Main, eQuestGroup::Sub})
        if (const auto current = UIQuestHelper::GetLineQuest(line); current.quest) quests.push_back(current);
    const auto entries = QuestItems->Refresh<UIQuestItem_HUD>(quests.size(), false);
    for (size_t i = 0; i < entries.size(); ++i) entries[i]->SetData(quests[i], int32_t(i) + 1);
    // Comes after SetData, because closeGaps hangs on the grid's reposition and reads the heights
    // that SetData has given the cards.
    QuestItems->RefreshGrid();
    beginFirstQuest();
}

// The list has equal cells, but each card is as high as its text.
void UIQuestAndParyPanel::closeGaps() {
    // Begins at the prefab's place and goes down by each card's real height: after a card 54 high,
    // the next one lies 54 plus the gap lower.
    Vec3 place = QuestItems->Prefab->localPosition();
    for (const auto& entry : QuestItems->GetItemList<UIQuestItem_HUD>()) {
        entry->object()->setLocalPosition(place);
        place.y -= float(entry->ClickObject->get<Widget>()->height()) + theme::gap;
    }
}

// A new character has accepted it already, and only its opening is missing.
void UIQuestAndParyPanel::beginFirstQuest() {
    constexpr uint32_t firstQuest = 1;
    const auto [quest, isAccept] = UIQuestHelper::GetLineQuest(eQuestGroup::Main);
    // A reference into the store, so the mark outlasts this panel, and later rebuilds of the list
    // do not show the opening again. In spite of its name, true means that the opening has been
    // shown.
    bool& hasOpened = QuestStore::instance()->IsFirstQuest;
    if (!quest || quest->TID != firstQuest || isAccept || hasOpened ||
        UIQuestHelper::GetQuestNormalInfo(eQuestGroup::Main)->quest_progress_1 != 0)
        return;
    hasOpened = true;
    UILogic::ShowQuestOpening(*quest);
}

Ref<UIQuestItem_HUD> UIQuestAndParyPanel::GetQuestItemHud(uint32_t questTid) const {
    for (const auto& entry : QuestItems->GetItemList<UIQuestItem_HUD>())
        if (questTid != 0 && entry->GetQuestTid() == questTid) return entry;
    // A card without a quest reports 0, so asking for 0 has to find nothing rather than such a
    // card.
    return nullptr;
}

void UIQuestAndParyPanel::onQuests() {
    CreateQuestItems();
    UIQuestHelper::UpdateCurrentQuestMonsterList();
}

void UIQuestAndParyPanel::onTalkEnded(uint32_t npcTid) {
    if (UIQuestHelper::GetTalkQuestObjectiveInfo())
        UIQuestHelper::SendQuestProgress(eQuestCompleteType::eQuestCompleteType_NpcTalk, npcTid);
}

// The monsters of the new area come later than the character.
void UIQuestAndParyPanel::onArea() {
    CreateQuestItems();
    // Asks twice, after 2 and after 4 seconds, so that monsters missed by the first look can still
    // be found by the second.
    for (const float delay : {2.f, 4.f}) after(delay, UIQuestHelper::UpdateCurrentQuestMonsterList);
}

// Items change often, so the cards are rebuilt only if an objective of the main or sub quest names
// this item and asks for items at all.
void UIQuestAndParyPanel::onItem(uint32_t itemTid) {
    const auto isAskedFor = [=](eQuestGroup line) {
        const auto quest = UIQuestHelper::GetLineQuest(line).quest;
        return quest && std::ranges::any_of(LowDataMgr::GetQuestObjectiveInfos(quest->Objective),
                                            [=](Row<QuestLowData::QuestObjectiveInfo> objective) {
                                                return objective->Item == itemTid &&
                                                       UIQuestHelper::asksForItems(*objective);
                                            });
    };
    if (isAskedFor(eQuestGroup::Main) || isAskedFor(eQuestGroup::Sub)) CreateQuestItems();
}

void UIQuestAndParyPanel::onScenery(bool isShown) {
    if (isShown) Refresh();
}

}  // namespace halvard
