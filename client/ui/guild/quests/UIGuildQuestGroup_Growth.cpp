/*
 * Lists the growth quests and shows the aims, shares, rewards and buttons of the chosen one beside
 * them. Everything hangs on SelectQuestTid: a tap on a row sets it, Refresh redraws list and
 * details from it, and the buttons read it when pressed. State and progress are asked of
 * UIGuildHelper on every redraw and not kept here. OnChange can clear the choice, and the next
 * Refresh then picks a quest itself.
 */
#include "client/ui/guild/quests/UIGuildQuestGroup_Growth.h"

#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/GuildQuests.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/net/protocol/quests.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/guild/quests/UIGuildQuestContributionPanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/ui/quests/QuestTravel.h"
#include "client/ui/quests/UIQuestDetail.h"
#include "client/ui/quests/UIQuestDonationPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

using enum GuildQuestState;
using eUISoundCommon::Confirm;
static constexpr auto kGrowth = GuildQuestType::Growth;

SCREEN(UIGuildQuestGroup_GrowthItem, "Popup/Guild/UIGuildQuestGroup_GrowthItem")
HINTS(UIGuildQuestGroup_GrowthItem,
      hint::stack({hint::highlight("SelectSprite"),
                   hint::row({hint::stack({hint::icon("CompleteSprite", theme::tick, 22),
                                           hint::icon("NowSprite", theme::rightArrow, 20),
                                           hint::icon("NextSprite", theme::padlock, 20)})
                                  .size(24),
                              hint::label("TitleLabel"), hint::note("LimiteLabel").right().width(150)})
                       .pad(12, 4),
                   hint::badge("RedDotObjectPaging")})
          .height(52)
          .look(theme::raised)
          .touchable())

void UIGuildQuestGroup_GrowthItem::SetData(const QuestLowData::QuestInfo& quest, bool isSelected) {
    const auto state = UIGuildHelper::stateOf(quest, kGrowth);
    TitleLabel->setText(GetLocale(quest.Title));
    TitleLabel->color = state == Next ? theme::dim : theme::plain;
    CompleteSprite->setActive(state == Complete);
    // Both running states share this mark: a quest whose reward still waits to be claimed counts
    // as the current one in the list.
    NowSprite->setActive(state == NowPlaying || state == NowComplete);
    NextSprite->setActive(state == Next);
    LimiteLabel->setText(state == Next ? GetLocale(texts::fromLevel, quest.OpenGuildLv) : "");
    SelectSprite->setActive(isSelected);
    RedDotObjectPaging->Init(ERedDotPoints::HUD_MENU_GUILD_TAB_SUBTAB_QUEST_ITEM, quest.TID);
}

COMPONENT(UIGuildQuestGroup_GrowthTargetItem)
HINTS(UIGuildQuestGroup_GrowthTargetItem,
      hint::row({hint::label("TargetDesc"), hint::smallButton("DonationButton", 91400303)}).height(44))

void UIGuildQuestGroup_GrowthTargetItem::SetData(const QuestLowData::QuestInfo& quest, size_t aim) {
    // The aim is an index into aimsOf and is not checked, so it must be below the number of aims.
    // Refresh keeps to that by asking for one row per aim.
    const auto objective = UIGuildHelper::aimsOf(quest, kGrowth)[aim];
    const auto state = UIGuildHelper::stateOf(quest, kGrowth);
    const uint32_t progress = UIGuildHelper::progressOf(quest, kGrowth, aim);
    // Progress beyond the goal still counts as met: for a Value of 10, both 10 and 12 pass, 9 does
    // not.
    const bool isMet = progress >= objective->Value, isPlaying = state == NowPlaying || state == NowComplete;
    TargetDesc->setText(UIQuestHelper::GetQuestTargetStr(*objective, progress));
    TargetDesc->color = isMet ? theme::good : theme::plain;
    // Donating is offered only while the quest runs, this aim is unmet and the aim is of the
    // donation type.
    DonationButton->setActive(isPlaying && !isMet &&
                              eQuestCompleteType(objective->ObjectiveType) ==
                                  eQuestCompleteType::eQuestCompleteType_DonationItem);
    // The ids and the progress are copied, as the references end with this call. Each SetData sets
    // the handler anew, so the donation panel starts from the progress shown in the row.
    onClick(DonationButton, Confirm, [quest = quest.TID, aim = objective->TID, progress] {
        UIMgr::Open<UIQuestDonationPanel>({quest, aim, uint64_t(progress)});
    });
}

static UiBox growthPage() {
    using namespace hint;
    constexpr uint32_t objectivesText = 91250001, rewardsText = 91250002, sharesText = 91400237;
    constexpr int rewards = 8, aims = 3;
    const auto heads = [](uint32_t text) { return caption(text).font(theme::smallFont).tint(theme::gold); };
    // The two rows of buttons lie on top of each other. That works because ShowButtons needs
    // NowPlaying for the first and NowComplete for the second, so they do not appear together.
    const UiBox buttons = stack({row({space(), button("AutoMoveButton", questCaption::walk),
                                      mainButton("ImmediateMoveButton", questCaption::teleport)}),
                                 row({space(), mainButton("RewardGetButton", questCaption::claim)})});
    return row(
        {well({paging<UIGuildQuestGroup_GrowthItem>("ScrollView", "Grid")}).width(460),
         well({column("InfoObject",
                      {heading("IntroTitle"), label("IntroDesc").lines(2).tint(theme::dim),
                       heads(objectivesText),
                       list<UIGuildQuestGroup_GrowthTargetItem>("TargetList", 1, Pivot::TopLeft, aims),
                       row({note("TargetContribution"), smallButton("ContributionButton", sharesText)}),
                       heads(rewardsText), row({list<UIItemIcon>("RewardList", rewards).scaled(0.8f)}),
                       space(), buttons})
                   .fill()})
             .fill()});
}

COMPONENT(UIGuildQuestGroup_Growth)
HINTS(UIGuildQuestGroup_Growth, growthPage())

void UIGuildQuestGroup_Growth::Init() {
    const Action<> close = [] { UIPanelCloser::Close<UIGuildPanel>(); };
    // The handlers copy the local actions, which end with Init, but read SelectQuestTid through
    // this at the press. Set once, they therefore follow every later choice.
    const Action<> teleport = bind(this, [=, this] { UIQuestHelper::QuestTeleport(SelectQuestTid, close); });
    // The walk is given the teleport action as well, so the helper can run it in place of walking.
    onClick(AutoMoveButton, Confirm,
            bind(this, [=, this] { UIQuestHelper::AutoTargetMove(SelectQuestTid, close, teleport); }));
    onClick(ImmediateMoveButton, Confirm, teleport);
    onClick(RewardGetButton, Confirm, bind(this, [this] { UIGuildHelper::claimReward(SelectQuestTid); }));
    onClick(ContributionButton, Confirm,
            bind(this, [this] { UIMgr::Open<UIGuildQuestContributionPanel>({SelectQuestTid}); }));
    // Refresh and its row filler depend on this list, so Init has to run before the first Refresh.
    list_ = UIPaging::Create<UIGuildQuestGroup_GrowthItem>(ScrollView, Grid);
}

void UIGuildQuestGroup_Growth::ShowQuest(UIGuildQuestGroup_GrowthItem& row,
                                         const Row<QuestLowData::QuestInfo>& quest) {
    row.SetData(*quest, quest->TID == SelectQuestTid);
    // Only the id is kept for the tap. The whole page is refreshed afterwards, because the row
    // chosen before must lose its mark and the details must change.
    onClick(row.object(), eUISoundCommon::Tab, bind(this, [this, tid = quest->TID] {
                SelectQuestTid = tid;
                Refresh();
            }));
}

void UIGuildQuestGroup_Growth::OnChange(bool inFlag) {
    // Zero makes the next Refresh choose again; UIGuildGroup_Quest calls this right before it
    // refreshes a newly opened tab.
    if (inFlag) SelectQuestTid = 0;
}

void UIGuildQuestGroup_Growth::Refresh() {
    // A choice already made survives updates; only an empty one is replaced. This comes before the
    // list is shown, so the right row is marked at once.
    if (SelectQuestTid == 0) SelectQuestTid = UIGuildHelper::presentGrowthQuest();
    list_->Show(UIGuildHelper::guildQuests(kGrowth), bind<&UIGuildQuestGroup_Growth::ShowQuest>(this));
    const auto quest = LowDataMgr::GetQuestInfo(SelectQuestTid);
    // A quest that is not found gives an empty list of aims. The one test for emptiness below thus
    // covers both cases, and quest can be used without a check after it.
    const auto aims =
        quest ? UIGuildHelper::aimsOf(*quest, kGrowth) : std::vector<Row<UIGuildHelper::Objective>>();
    // Without aims the whole detail side is hidden, so the old contents left in it are not seen.
    InfoObject->setActive(!aims.empty());
    if (aims.empty()) return;
    IntroTitle->setText(GetLocale(quest->Title));
    IntroDesc->setText(GetLocale(quest->Des));
    const auto rows = TargetList->Refresh<UIGuildQuestGroup_GrowthTargetItem>(aims.size());
    // The position of the row is the index of the aim, which SetData uses to find objective and
    // progress.
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->SetData(*quest, i);
    TargetContribution->setText(UIGuildHelper::GetQuestContributionStr(
        quest->TID, uint32_t(kGrowth), UIGuildHelper::totalOf(*quest, kGrowth)));
    showIcons(RewardList, questRewardIcons(quest->Reward));
    ShowButtons(*quest);
}

void UIGuildQuestGroup_Growth::ShowButtons(const QuestLowData::QuestInfo& quest) {
    const auto state = UIGuildHelper::stateOf(quest, kGrowth);
    // One aim with a Teleport is enough: for aims with 0, 0 and 7 both travel buttons can appear,
    // for three zeros neither does.
    const bool leadsSomewhere = std::ranges::any_of(UIGuildHelper::aimsOf(quest, kGrowth),
                                                    [](auto aim) { return aim->Teleport != 0; });
    AutoMoveButton->setActive(state == NowPlaying && leadsSomewhere);
    ImmediateMoveButton->setActive(state == NowPlaying && leadsSomewhere);
    // Others see no claim button here even when the quest is complete; the mission rows show them
    // a faded one instead.
    RewardGetButton->setActive(state == NowComplete && UIGuildHelper::GetIsLegionMaster());
}

}  // namespace halvard
