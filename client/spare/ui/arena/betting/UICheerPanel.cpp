/*
 * Lets the player enter a number of bets for either fighter of the current race and sends them to
 * the server. A key goes through afterKey to BattingCntUpdate, which stores the count and redraws
 * it with its price. The panel hands one race record to both sides when it is enabled, then checks
 * every second whether bets are still taken and removes itself once they are not. An accepted bet
 * clears the entry of its side and refreshes both sides and the money.
 */
#include "client/spare/ui/arena/betting/UICheerPanel.h"

#include "client/data/Locale.h"
#include "client/game/requests/ArenaRequests.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/ArenaStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/arena_betting.h"
#include "client/spare/game/arena/MonsterBets.h"
#include "client/spare/ui/arena/betting/RacingFighter.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/core/Log.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox keypad() {
    using namespace hint;
    // The first text is the key's name, which afterKey compares, so the two must change together;
    // the second is what the player sees. An empty sign selects the key with the backspace
    // picture. Sixteen keys fill four rows of the grid.
    constexpr std::pair<const char*, const char*> keys[] = {
        {"1", "1"},     {"2", "2"}, {"3", "3"},           {"Add_10", "+10"},
        {"4", "4"},     {"5", "5"}, {"6", "6"},           {"Add_100", "+100"},
        {"7", "7"},     {"8", "8"}, {"9", "9"},           {"Add_1000", "+1000"},
        {"Clear", "C"}, {"0", "0"}, {"RemoveButton", ""}, {"MaxButton", "MAX"}};
    UiBoxes boxes;
    for (const auto& [name, sign] : keys) {
        const UiBox back =
            stack(name, {icon("Icon", "icon_backspace", 32)}).look(theme::plainFace).touchable();
        // The shared group name gathers the keys into NumberGroup, over which onWake loops.
        boxes.push_back((*sign ? button(name, sign) : back).size(106, 50).as("NumberGroup"));
    }
    return grid(4, boxes);
}

COMPONENT(CheerSide)
HINTS(
    CheerSide,
    column({racingFighter("Fighter"),
            row({caption(91539015).tint(theme::dim), label("MyBattingLabel").right().width(150)}).height(26),
            row({stack({label("BattingCntLabel").font(28).centered()}).look(theme::sunken),
                 icon("", goldPicture, 34), label("BattingCostLabel").width(110)})
                .height(50),
            keypad(), mainButton("BuyButton", 91539007).width(0)})
        .width(480)
        .pad(14)
        .look(theme::raised))

void CheerSide::onWake() {
    // The name is captured by value, so each handler keeps its own key.
    for (const auto& key : NumberGroup)
        onClick(key, bind(this, [this, name = key->name()] { BattingCntUpdate(afterKey(name)); }));
}

// Works out the count that a key asks for without storing it. With 12 entered, RemoveButton gives
// 12 / 10 = 1, and pressed again 0.
int64_t CheerSide::afterKey(std::string_view key) const {
    constexpr int64_t most = 99999;
    if (key == "Clear") return 0;
    if (key == "MaxButton") return most;
    if (key == "RemoveButton") return entry_.Value / 10;
    if (key == "Add_10") return entry_.plus(10);
    if (key == "Add_100") return entry_.plus(100);
    if (key == "Add_1000") return entry_.plus(1000);
    // Whatever was not matched above is taken for a digit by its first character, "7" giving 7. A
    // new key that is no digit needs its own line before this one.
    return entry_.withDigit(key.front() - '0');
}

void CheerSide::Begin(const Rec<MonsterBattleInfo>& race, uint32_t monster) {
    race_ = race;
    monster_ = monster;
    // Reset before MyTicketUpdate, which enters the current value again. The race and monster must
    // also be set by then, as the limits are computed from them.
    entry_.Value = 0;
    MyTicketUpdate();
}

void CheerSide::MyTicketUpdate() {
    MyBattingLabel->setText(formatText("{0}/{1}", UILogic::GetCommaCount(betCount(*race_, monster_)),
                                       UILogic::GetMoneyCountToString(mostBets())));
    // The limit is renewed before the entry is set again, so that set works with the new one.
    entry_.MaxCount = betsLeft(*race_, monster_);
    BattingCntUpdate(entry_.Value);
}

void CheerSide::BattingCntUpdate(int64_t count) {
    entry_.set(count);
    // Shows what entry_ holds after set, not the number passed in, so label and price agree with
    // what Buy will send.
    BattingCntLabel->setText(UILogic::GetCommaCount(entered()));
    BattingCostLabel->setText(UILogic::GetCommaCount(priceOfBets(entered())));
    // The label shows the price in gold, while the colour is decided in florins, hence the factor.
    colorPrice(*BattingCostLabel, UIMoneyIcon::Florin, priceOfBets(entered()) * florinsInGold);
}

SCREEN(UICheerPanel, "MonsterBattle/UICheerPanel")
HINTS(UICheerPanel, screen(), depth(5),
      popup(1024, {header(title("BattleInfoLabel"), "CloseButton"), row({part("Group_L"), part("Group_R")}),
                   row({space(), caption(91539008).right().tint(theme::dim), icon("", florinPicture, 30),
                        label("MoneyLabel").width(160)})}))

void UICheerPanel::onWake() {
    BettingPopup::onWake();
    for (const auto& side : {Group_L, Group_R})
        onClick(side->BuyButton, bind(this, [this, side] { Buy(*side); }));
}

void UICheerPanel::onEnable() {
    constexpr float tick = 1;
    BettingPopup::onEnable();
    const auto& races = ArenaStore::instance()->CurrentMonsterBattleInfos;
    // With no race an empty record stands in, so race_ can be dereferenced everywhere below.
    race_ = races.empty() ? makeRec<MonsterBattleInfo>() : races.front();
    logMessage(formatText("ADD {0} , {1} , {2}", race_->monster_battle_race_id, race_->monster_id_1,
                          race_->monster_id_2));
    showFighters(*race_, Group_L->Fighter, Group_R->Fighter);
    Group_L->Begin(race_, race_->monster_id_1);
    Group_R->Begin(race_, race_->monster_id_2);
    MyTicketUpdate();
    // Started last, because TimeUpdate reads race_.
    start(every(tick, [this] { TimeUpdate(); }));
}

void UICheerPanel::MyTicketUpdate() {
    for (const auto& side : {Group_L, Group_R}) side->MyTicketUpdate();
    MoneyLabel->setText(
        UILogic::GetCommaCount(InventoryStore::instance()->GetItemCount(UIMoneyIcon::Florin)));
}

void UICheerPanel::TimeUpdate() {
    constexpr uint32_t openText = 10005525, closedText = 10005526;
    if (takesBets(*race_)) {
        // The division drops fractions: 12.7 seconds after the start count as 12, so the number
        // shown falls once per full second.
        const int64_t left = RaceSecond::lastBet - sinceStart(*race_).ticks / TimeSpan::perSecond;
        return BattleInfoLabel->setText(GetLocale(openText, race_->BattleNumber, race_->BattleCnt, 0, left));
    }
    tellInHall(closedText);
    // The last step, after the hall has been told, because it removes the panel that is running
    // this.
    destroy(object());
}

void UICheerPanel::Buy(CheerSide& side) {
    constexpr float toastTime = 2;
    // A count of zero is turned away here, before any request is sent.
    if (side.entered() == 0)
        return MonsterBattleMgr::ShowToastErrorMessagePanel("응원하실 개수를 입력해주세요", toastTime);
    // Begin empties the entry of the side that was bet on; MyTicketUpdate then redraws both sides
    // and the florins left.
    const Action<> show = bind(this, [this, &side] {
        side.Begin(race_, side.monster());
        MyTicketUpdate();
    });
    // The screen behind hears of the bet even if the time for it is over.
    const auto placed = [refresh = BattingUpdateCB, show](bool isPlaced) {
        // A refused bet leaves the entry as it was, so the player can try again. The refresh
        // callback is a copy and needs nothing from the panel.
        if (!isPlaced) return;
        refresh();
        show();
    };
    MClient::BetOnMonster(race_->monster_battle_race_id, side.monster(), side.entered(),
                          hallReplyTo<ResMonsterBattleBatting>(placed));
}

}  // namespace halvard
