/*
 * Shows one fight in full: who took part, what the loser lost, and whether the player can still
 * answer with a revenge or a tease. Opened stores the fight and fills the whole panel from it and
 * its details. Afterwards onFrame keeps the remaining time current. The follow-up buttons work
 * from the stored fight, and UIPVPHelper decides which of them applies and whether it is refused.
 * If nothing stands in the way, a confirmation panel opens with the same fight.
 */
#include "client/ui/pvp/PVPRecordDetailPanel.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/pvp.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/GuildColumns.h"
#include "client/ui/pvp/PVPRevengeYesNoPanel.h"
#include "client/ui/pvp/PvpFollowUps.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/ClassIcons.h"
#include "client/world/hero/Hindrances.h"
#include "engine/objects/Time.h"
#include "engine/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using UIPVPHelper::RevengeType;

static constexpr uint32_t damageText = 91520110, pointsText = 91520111, lootText = 91520112;
// Used for the column titles as well as the rows, which keeps them aligned. The seven entries
// match the seven children of PVPRecordDetailItem in order, so a new column needs a change in both
// places.
static constexpr ListColumn fighterColumns[] = {
    {36}, {80}, {36}, {0}, {90, damageText, true}, {70, pointsText, true}, {70, lootText, true}};

COMPONENT(PVPRecordDetailItem)
HINTS(PVPRecordDetailItem,
      inColumns(fighterColumns,
                {picture("ResultSprite", 36), label("ResultLabel"),
                 picture("CharacterClassSprite", 36).mayBeEmpty(), label("CharacterNameLabel").verbatim(),
                 label("DamageLabel").right(), label("RankingScoreLabel").right(),
                 stack({part("ItemIcon").scaled(0.6f)}).height(56)})
          .height(64)
          .look(theme::raised))

void PVPRecordDetailItem::InitItem(const UserHistoryDetailInfo& user) {
    constexpr uint32_t mark = 2;
    showSprite(ResultSprite, UIPVPHelper::GetPVPResultSpriteName(user.ePvpResult));
    ResultLabel->setText(UIPVPHelper::GetPVPResultText(user.ePvpResult));
    showSprite(CharacterClassSprite, UILogic::GetCharacterClassIcon(user.UnitID, mark));
    CharacterNameLabel->setText(user.UserName);
    DamageLabel->setText(UILogic::GetCommaCount(user.TotalDamage));
    RankingScoreLabel->setText(UILogic::GetMoneyCountToString(user.PVPPoint));
    // Fighters without loot hide the icon, and it is filled only when there is an amount to show.
    ItemIcon->object()->setActive(user.GetFlorinCnt != 0);
    if (user.GetFlorinCnt) ItemIcon->Init(UIMoneyIcon::Florin, user.GetFlorinCnt);
}

// Builds a button with its price and a dark cover that starts hidden. showCost and Opened look up
// CostLabel, CostSprite and BlindSprite by these names.
static UiBox followUpButton(std::string_view name, uint32_t text) {
    using namespace hint;
    return row(name, {caption(text).right(), picture("CostSprite", 28), label("CostLabel").width(50)})
        .size(220, theme::buttonSize.y)
        .pad(16, 4)
        .look(theme::mainFace)
        .touchable()
        .holding({stack("BlindSprite").look(theme::whitePlate).tint(rgb(14, 17, 26, 170)).over().hidden()});
}

// The fighters stand on the left and the losses on the right, with the time left and both
// follow-up buttons below. Both buttons remain in place for every fight, and Opened covers those
// that do not apply.
static UiBox fightBox() {
    using namespace hint;
    constexpr uint32_t titleText = 91520113, revengeText = 10000248, mockText = 10000247;
    const UiBox losses = card({label("LoseCharacterName").tint(theme::gold).lines(2),
                               list<UIItemIcon>("ItemDamageGrid", 3, Pivot::TopLeft, 2), space(),
                               label("ExpDamageLabel"), label("RankingPointLabel")});
    return popup({1080, 580},
                 {header(title(titleText), "CloseButton"),
                  row({column({columnTitles(fighterColumns),
                               well({list<PVPRecordDetailItem>("UserGrid", 1, Pivot::TopLeft, 4)}).fill()})
                           .fill(),
                       losses.width(310)})
                      .gap(theme::wideGap)
                      .fill(),
                  row({label("ResponseTimeLabel").tint(theme::dim), followUpButton("TeaseButton", mockText),
                       followUpButton("RevengeButton", revengeText)})},
                 "CloseButton2");
}

SCREEN(PVPRecordDetailPanel, "Popup/PVP/PVPRecordDetailPanel")
HINTS(PVPRecordDetailPanel, fightBox())

void PVPRecordDetailPanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&PVPRecordDetailPanel::Close>(this));
    for (const auto& button : {RevengeButton, TeaseButton})
        onClick(button, eUISoundCommon::Confirm,
                bind(this, [this, type = button == TeaseButton ? RevengeType::Tease : RevengeType::Revenge] {
                    if (PVPListInfo && UIPVPHelper::followUpOf(*PVPListInfo) == type) OnClickButtonFollowUp();
                }));
}

// The winner, and then those who helped, by what they did.
static std::vector<UserHistoryDetailInfo> fightersIn(const PvpDetailInfo& detail) {
    using enum EPvpResult;
    std::vector<UserHistoryDetailInfo> helpers = {
        {ePR_Assist, detail.assistor_nickname_1, detail.assistor_unit_id_1, detail.assistor_total_damage_1,
         detail.assistor_change_point_1},
        {ePR_Assist, detail.assistor_nickname_2, detail.assistor_unit_id_2, detail.assistor_total_damage_2,
         detail.assistor_change_point_2},
        {ePR_Assist, detail.assistor_nickname_3, detail.assistor_unit_id_3, detail.assistor_total_damage_3,
         detail.assistor_change_point_3}};
    // Only the helpers are sorted, by damage from high to low. The winner is put in front
    // afterwards and so stays first even with less damage than a helper.
    std::ranges::stable_sort(helpers, std::greater(), &UserHistoryDetailInfo::TotalDamage);
    helpers.insert(helpers.begin(),
                   {ePR_Win, detail.winner_nickname, detail.winner_unit_id, detail.winner_total_damage,
                    detail.winner_change_point, detail.WinnerGetItemCnt});
    // Unused helper places have no name and are dropped here. With helpers at 300 and 900 damage
    // and the third place empty, the list is the winner, 900, 300.
    std::erase_if(helpers, [](const auto& fighter) { return fighter.UserName.empty(); });
    return helpers;
}

// Writes the price of a follow-up on its button and colours it for the item it is paid with.
// Without an item for this type the button keeps its present look.
static void showCost(const Ref<SceneObject>& button, RevengeType type) {
    const auto item = UIPVPHelper::GetItemInfo(type);
    if (!item) return;
    const auto label = button->child("CostLabel")->get<Label>();
    label->setText(UILogic::GetCommaCount(UIPVPHelper::GetCost(type)));
    colorPrice(*label, item->TID, UIPVPHelper::GetCost(type));
    showItemSprite(button->child("CostSprite")->get<Sprite>(), item->TID);
}

void PVPRecordDetailPanel::Opened(const Arguments& asked) {
    constexpr uint32_t loserText = 10004626;
    // Stored before anything else, because ShowTimeLeft and the button handlers read the fight
    // from this field.
    const auto& fight = PVPListInfo = asked.fight;
    // The player's own name is used only if the player lost. After a win or an assist the loser is
    // the enemy.
    const std::string loser = fight->ePvpResult == EPvpResult::ePR_Lose
                                  ? *NetData::instance()->MainUserInfo->NickName
                                  : *fight->enemy_nickname;
    // The name is escaped so that tags typed into it are not read as markup in the label.
    LoseCharacterName->setText(GetLocale(loserText, escapeTags(loser)));
    UserGrid->Show(fightersIn(*asked.detail), &PVPRecordDetailItem::InitItem);
    ShowLosses(*asked.detail);
    ShowTimeLeft();
    const auto followUp = UIPVPHelper::followUpOf(*fight);
    for (const auto& [button, type] :
         {std::pair(RevengeButton, RevengeType::Revenge), std::pair(TeaseButton, RevengeType::Tease)}) {
        showCost(button, type);
        // The cover appears on a button of the wrong type, and on the right one too once the time
        // for it is over. A fight that calls for revenge therefore has TeaseButton covered from
        // the start.
        button->child("BlindSprite")->setActive(followUp != type || UIPVPHelper::isOver(*fight));
    }
}

void PVPRecordDetailPanel::ShowLosses(const PvpDetailInfo& detail) {
    constexpr uint32_t expText = 10004634, rankingText = 10004635, expRateRow = 10000002;
    // The label shows the rate from the config row, not the amount that was lost. The amount only
    // decides whether that rate or 0 appears, and a missing row also gives 0.
    const auto rate = detail.losser_loss_exp ? LowDataMgr::GetConfigInfo(expRateRow) : nullptr;
    ExpDamageLabel->setText(GetLocale(expText, rate ? rate->ConfigValuePer : 0.f));
    RankingPointLabel->setText(
        GetLocale(rankingText, formatText("{0:N0}", *detail.CitizenRankingPointDropCnt)));
    std::vector<UIItemIcon::Data> things;
    // Lost florin comes first and is left out at 0. The equipment follows in its stored order,
    // skipping empty places: ids 0, 12, 0, 0, 7 give two icons, 12 and 7.
    if (detail.DeathPenaltyFlorinDropCnt)
        things.push_back({.Tid = UIMoneyIcon::Florin, .Count = detail.DeathPenaltyFlorinDropCnt});
    for (const uint32_t piece : {*detail.losser_loss_equipment_id_1, *detail.losser_loss_equipment_id_2,
                                 *detail.losser_loss_equipment_id_3, *detail.losser_loss_equipment_id_4,
                                 *detail.losser_loss_equipment_id_5})
        if (piece) things.push_back({.Tid = piece});
    showIcons(ItemDamageGrid, things);
}

// Redraws the time only when the summed frame times reach 1, not on every frame. With frames of
// 0.4 that is the third one, at 1.2, and the sum then restarts from 0.
void PVPRecordDetailPanel::onFrame() {
    TimeDelta += Time::frame();
    if (TimeDelta < 1) return;
    TimeDelta = 0;
    // Frames may pass before Opened has set a fight, and ShowTimeLeft needs one.
    if (PVPListInfo) ShowTimeLeft();
}

// Shows how long the follow-up remains possible, measured against the server's time. A fight
// without a follow-up counts as no time left, and like an expired one it clears the label.
void PVPRecordDetailPanel::ShowTimeLeft() {
    constexpr uint32_t timeText = 10004610;
    const TimeSpan left = UIPVPHelper::followUpOf(*PVPListInfo)
                              ? UIPVPHelper::endOfFollowUp(*PVPListInfo) - UILogic::serverTime()
                              : TimeSpan();
    ResponseTimeLabel->setText(
        left > TimeSpan() ? GetLocale(timeText, int64_t(left.totalHours()), left.minutes()) : "");
}

// Goes through the checks before the confirmation panel opens. The type is taken from the fight
// again, which matches the button because the handler in Init has compared them.
void PVPRecordDetailPanel::OnClickButtonFollowUp() {
    const bool isRevenge = UIPVPHelper::followUpOf(*PVPListInfo) == RevengeType::Revenge;
    // A reason of 0 means the follow-up is allowed; any other value is the text shown to the
    // player.
    if (const uint32_t reason = UIPVPHelper::followUpRefusal(*PVPListInfo)) return refuseWith(reason);
    // Only a revenge depends on whether the player can move now, so a tease skips this check.
    if (isRevenge && !UILogic::isActionPossibleCheck_Move(true, true)) return;
    UIMgr::Open<PVPRevengeYesNoPanel>({PVPListInfo});
}

}  // namespace halvard
