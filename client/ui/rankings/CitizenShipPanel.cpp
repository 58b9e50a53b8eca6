/*
 * Shows the cities a player can belong to and lets the player register with one or move there. One
 * field, chosen_, drives the screen: a tap on a city changes it and Refresh redraws the rows, the
 * right side and the issue button from it. Without a choice the right side explains citizenship,
 * with one it lists that city's rewards by rank. Both footer buttons need a choice and refuse
 * without it.
 */
#include "client/ui/rankings/CitizenShipPanel.h"

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/CitizenShipListLowData.h"
#include "client/data/tables/RankingLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/rankings/RankingCalls.h"
#include "client/game/rules/rankings/RankingRewards.h"
#include "client/game/rules/stats/EffectTexts.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/quests.h"
#include "client/services/Toasts.h"
#include "client/ui/itemuse/ItemUseRules.h"
#include "client/ui/rankings/RankingPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/tweens/UIEase.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using CitizenShipListLowData::CitizenShipListInfoList;

// Cast to the type of ApplyRankingType, which is compared with it to find the player's own city.
// RefreshIssueButton takes 0 as having no city.
static uint32_t myCity() {
    return uint32_t(NetData::instance()->MainUserInfo->city_id);
}

COMPONENT(CitizenShipItem)
HINTS(CitizenShipItem, row({picture("CityzenShipSprite", 52).mayBeEmpty(), label("CityName"),
                            icon("CurrentCityObj", theme::tick, 26), highlight("SelectObj")})
                           .pad(12, 8)
                           .gap(12)
                           .look(theme::raised))

void CitizenShipItem::InitCitizenShipItem(City city, City chosen, Action<> choose) {
    showSprite(CityzenShipSprite, UIRankingHelper::GetCitizenShipIconName(city->ApplyRankingType));
    CityName->setText(GetLocale(city->CitizenShipName));
    // The tick marks the city the player belongs to and the highlight the one chosen on this
    // screen, so they may be on different rows. With nothing chosen, no row is highlighted.
    CurrentCityObj->setActive(city->ApplyRankingType == myCity());
    SelectObj->setActive(city == chosen);
    onClick(object(), std::move(choose));
}

COMPONENT(CitizenShipRankingItem)
HINTS(
    CitizenShipRankingItem,
    row({label("RankingText").width(150), label("RankingBuffText").lines(2)}).pad(14, 8).look(theme::raised))

void CitizenShipRankingItem::AddRankingInfo(Row<RankingLowData::RankingRewardInfo> reward) {
    constexpr RankTexts texts{
        .one = 10000262, .range = 10000453, .from = 10000517, .upTo = 10000455, .none = 0};
    // The ids are texts for a single rank, for a range and for its open forms; the reward's own
    // rank ids decide the wording.
    RankingText->setText(ranksText(reward->Ranking.ids(), texts));
    RankingBuffText->setText(UIFormula::GetSkillContinuanceTextValueColor(
        UIFormula::SkillContinuanceIDProcess(reward->SkillContinuanceID), eSkillContinuanceTextType::Slash2,
        eGetSkillContinuanceType::TendencyInfo));
}

static UiBox citizenshipWindow() {
    using namespace hint;
    constexpr uint32_t titleText = 91520020, aboutTitle = 10005370, aboutText = 10005202,
                       rankingText = 91520021;
    // This and the rewards lie on top of each other in one stack. The rewards start hidden, and
    // Refresh shows one of the two.
    const UiBox about =
        column("MainContents", {heading("AboutTitle", aboutTitle),
                                scroll("View", {paragraph("AboutText", aboutText).left().wraps()})});
    const UiBox rewards =
        column("CitizenShipRankingContents",
               {heading("CityLabel"),
                scroll("RankingView", {list<CitizenShipRankingItem>("CitizenShipRankingItemList")})});
    return popup(
        {960, 560},
        {header(title(titleText), "CloseButton"),
         row({column({list<CitizenShipItem>("CitizenShipItemList", 1, Pivot::TopLeft, 4)}).width(300),
              well({stack({about, rewards.hidden()}).fill()}).fill()})
             .gap(theme::wideGap)
             .fill(),
         footer({button("RankingLinkButton", rankingText),
                 mainButton("CitizenShipIssueButton", byCode("IssueLabel")).width(260)})},
        "CloseButton2");
}

SCREEN(CitizenShipPanel, "Popup/Ranking/CitizenShipPanel")
HINTS(CitizenShipPanel, set(&CitizenShipPanel::closeDelayTime, 0.2f),
      stack("TweenObject", {citizenshipWindow()}).with<Panel>().with<UIEaseAlpha>().over())

void CitizenShipPanel::Init() {
    easedParts = {TweenObject};
    // The popup has two ways to close, the header's button and CloseButton2, and both take the
    // delayed path.
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&CitizenShipPanel::DelayedClose>(this));
    onClick(RankingLinkButton, eUISoundCommon::Confirm,
            bind<&CitizenShipPanel::OnClickButtonRankingLink>(this));
    onClick(CitizenShipIssueButton, eUISoundCommon::Confirm,
            bind<&CitizenShipPanel::OnClickButtonCitizenShipIssue>(this));
}

void CitizenShipPanel::LateInit() {
    UIBasePanel::LateInit();
    // Drops an earlier choice before the first drawing, so that the screen begins with the
    // explanation.
    chosen_ = {};
    Refresh();
}

void CitizenShipPanel::Refresh() {
    // Gives one row for each city of the table, in the table's order, so that index i means the
    // same city in both lists.
    const auto cities = CitizenShipItemList->Refresh<CitizenShipItem>(CitizenShipListInfoList.size());
    for (size_t i = 0; i < cities.size(); ++i) {
        const City city = CitizenShipListInfoList[i];
        // The click keeps the city itself and not its index, and the choice then redraws all rows,
        // which moves the highlight.
        cities[i]->InitCitizenShipItem(city, chosen_, bind(this, [this, city] { OnClickItem(city); }));
    }
    MainContents->setActive(!chosen_);
    CitizenShipRankingContents->setActive(bool(chosen_));
    // Must come before the return below, because the button's text and state also change when a
    // choice is taken back.
    RefreshIssueButton();
    // Everything after this reads from chosen_, which is empty here.
    if (!chosen_) return;
    CityLabel->setText(GetLocale(chosen_->CitizenShipName));
    CitizenShipRankingItemList->Show(LowDataMgr::GetRankingReward(chosen_->ApplyRankingType),
                                     &CitizenShipRankingItem::AddRankingInfo);
    // Back to the top, or a city chosen after scrolling would show its rewards from the middle.
    CitizenShipRankingItemList->object()->inParents<ScrollView>()->resetPosition();
}

void CitizenShipPanel::RefreshIssueButton() {
    constexpr uint32_t isMineText = 10000516, moveText = 10000004, registerText = 10000345;
    constexpr float faint = 0.4f;
    // For a player of city 3, choosing 3 gives the text for one's own city on a faint, dead
    // button, and choosing 5 offers a move. A player whose city is 0 is offered registration. With
    // nothing chosen the button stays live, so that a tap can say what is lacking.
    const bool isMine = chosen_ && chosen_->ApplyRankingType == myCity();
    IssueLabel->setText(GetLocale(isMine ? isMineText : myCity() ? moveText : registerText));
    UILogic::SetAlpha(CitizenShipIssueButton, isMine ? faint : 1);
    // The faint look alone would still let taps through to the handler.
    CitizenShipIssueButton->get<TouchArea>()->setEnabled(!isMine);
}

void CitizenShipPanel::OnClickItem(City city) {
    // A second tap on the same city takes the choice back, which brings the explanation up again.
    chosen_ = chosen_ == city ? City() : city;
    Refresh();
}

// Shared by both footer buttons, which stay visible and can be tapped before a city is chosen.
static constexpr uint32_t chooseFirst = 19000158;

void CitizenShipPanel::OnClickButtonRankingLink() {
    if (!chosen_) return refuseWith(chooseFirst);
    if (!UILogic::hasLevelFor(eHudButton::RankingButton)) return;
    // The ranking is told the city by its place in the table, counted from 1: the third city opens
    // it with 3.
    for (size_t i = 0; i < CitizenShipListInfoList.size(); ++i)
        if (CitizenShipListInfoList[i] == chosen_) UIMgr::Open<RankingPanel>({int32_t(i + 1)});
}

void CitizenShipPanel::OnClickButtonCitizenShipIssue() {
    constexpr uint32_t isCitizen = 19000576;
    if (!chosen_) return refuseWith(chooseFirst);
    // The quest counts it even if the screen has closed meanwhile.
    UILogic::ServerCityRegistration(chosen_->ApplyRankingType, [](bool isRegistered) {
        // After a failure the panel stays open with its choice, and no progress is sent.
        if (!isRegistered) return;
        UIQuestHelper::SendQuestProgress(eQuestCompleteType::eQuestCompleteType_OpenDungeonUI);
        UIMgr::ShowToastInfoMessagePanel(GetLocale(isCitizen), true);
        // Closes by type, as this callback holds no pointer to the panel.
        UIPanelCloser::Close<CitizenShipPanel>();
    });
}

}  // namespace halvard
