/*
 * Runs the arena screen: the current race with its clock and health, the next two races, and the
 * bets that can be claimed. onWake wires the buttons and makes the claim list, which must exist
 * before onEnable, as ShowRace ends in ShowBets. From then on two timers drive the screen: the
 * slower one calls ShowMoment, which redraws the race when the store has another one in first
 * place, and the faster one calls ShowHealth. A claim is sent only after a popup confirms it, and
 * ShowBets then rebuilds the counts and the list.
 */
#include "client/spare/ui/arena/betting/UIMonsterBattlePanel.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/ArenaRequests.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_betting.h"
#include "client/spare/ui/arena/betting/RacingFighter.h"
#include "client/spare/ui/arena/betting/UICheerPanel.h"
#include "client/spare/ui/arena/betting/UIMonsterBattleUsePanel.h"
#include "client/ui/arena/HallPopup.h"
#include "client/ui/hud/CharacterDisplay.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

static constexpr uint32_t raceText = 10005514;
// Numbers of the units in CharacterMgr, not monster ids. The first belongs to Team1_Group, the
// second to Team2_Group.
static constexpr uint32_t firstFighter = 1, secondFighter = 2;

// Place 0 is the current race, 1 and 2 are those after it. A place past the end of the list gives
// null, which the callers take as no race.
static Rec<MonsterBattleInfo> comingRace(size_t place) {
    const auto& races = ArenaStore::instance()->CurrentMonsterBattleInfos;
    return place < races.size() ? races[place] : nullptr;
}

// A race to come

COMPONENT(NextRace)
HINTS(NextRace,
      column({row({label("BattleCntLabel").tint(theme::gold).width(60), label("TimeLabel").right()}),
              racingFighter("Team1_Group"), racingFighter("Team2_Group"),
              smallButton("RankButton", 91539002).width(0)})
          .width(284)
          .pad(12, 8)
          .gap(4)
          .look(theme::glass))

void NextRace::Show(const Rec<MonsterBattleInfo>& race) {
    object()->setActive(bool(race));
    // The new race is stored even when it is null, so a race that goes away and comes back is
    // drawn again. One that is already shown returns here, which spares the labels and the click
    // handler on every tick.
    if (std::exchange(race_, race) == race || !race) return;
    BattleCntLabel->setText(std::to_string(*race->BattleCnt));
    const DateTime start = UILogic::GetDate(*race->NextBattleStartDT);
    TimeLabel->setText(formatText("경기 시작 {0}시 {1}분", start.hour(), start.minute()));
    showFighters(*race, Team1_Group, Team2_Group);
    // The handler holds the record itself, so the button stays with the race that this box shows.
    onClick(RankButton, [race] { openFightRecord(*race); });
}

// Bets

COMPONENT(RunningBet)
HINTS(RunningBet, column({note("BattleIdLabel").centered().height(20), label("BattingCntLabel").centered()})
                      .size(210, 58)
                      .pad(10, 4)
                      .gap(0)
                      .look(theme::glass))

void RunningBet::Show(const MonsterBattleInfo& race, uint32_t monster) {
    constexpr uint32_t betText = 10005515, noBetText = 10005516;
    // A count of 0 picks the text without a number; both texts name the fighter.
    const uint32_t count = betCount(race, monster);
    BattleIdLabel->setText(GetLocale(raceText, race.BattleNumber, race.BattleCnt));
    BattingCntLabel->setText(count ? GetLocale(betText, fighterName(monster), count)
                                   : GetLocale(noBetText, fighterName(monster)));
}

// WIn and Lose share one stack, since a row shows at most one of them.
SCREEN(ClaimRow, "MonsterBattle/ClaimRow")
HINTS(ClaimRow,
      row({column({row({note("BattleIdLabel"), stack({label("WIn", 10000193).right().tint(theme::good),
                                                      label("Lose", 10000194).right().tint(theme::dim)})
                                                   .width(70)})
                       .height(22),
                   note("InfoLabel").tint(theme::plain)})
               .gap(0),
           picture("IconSprite", 28), label("GetCntInfoLabel").width(48)})
          .pad(10, 4)
          .gap(8)
          .height(54)
          .look(theme::raised))

void ClaimRow::Show(const MonsterBet& one) {
    constexpr uint32_t returnedText = 10005517, decidedText = 10005519, valueText = 10005518;
    const BetEnd end = one.end();
    const std::string monster = fighterName(one.bet->batting_monster_id);
    const uint32_t count = one.bet->batting_ticket_cnt;
    BattleIdLabel->setText(raceNumbers(raceText, one.bet->monster_battle_race_id));
    // The race is read only when the bet was not called off; a bet that was called off has no
    // winner to name.
    InfoLabel->setText(end == BetEnd::CalledOff
                           ? GetLocale(returnedText, "", monster, count)
                           : GetLocale(decidedText, fighterName(one.race->win_monster_id), monster, count));
    GetCntInfoLabel->setText(GetLocale(valueText, UILogic::GetCommaCount(one.value())));
    UIMgr::SetSprite(IconSprite, one.coin());
    // Two separate tests rather than one and its opposite: a bet that was called off shows neither
    // mark.
    WIn->setActive(end == BetEnd::Won);
    Lose->setActive(end == BetEnd::Lost);
}

// The screen

static void faceEachOther() {
    constexpr float turnSpeed = 10;
    const auto one = CharacterMgr::instance()->GetUnit(firstFighter),
               other = CharacterMgr::instance()->GetUnit(secondFighter);
    // Either unit may be absent from the world, and turning one needs the position of the other,
    // so both must be there.
    if (!one || !other) return;
    one->movement.LookAtPosition(other->position(), turnSpeed);
    other->movement.LookAtPosition(one->position(), turnSpeed);
}

static UiBox fighterInRace(std::string_view field) {
    using namespace hint;
    return part(field)
        .holding({column({row({picture("ConditionSprite", 30).mayBeEmpty(), label("NameLabel").outlined(),
                               note("HistoryLabel").right().width(170)})
                              .height(32),
                          filledSprite("HpSprite", theme::health)})
                      .pad(12, 8)
                      .gap(4)})
        .width(370)
        .look(theme::glass);
}

static UiBox raceBar() {
    using namespace hint;
    // Both fighters and the clock sit in RaceGroup, so that ShowRace can hide them with one call.
    return row("RaceGroup", {fighterInRace("Team1_Group"),
                             column({note("BattleCntLabel").centered().height(22),
                                     label("TimeLabel", "120").font(36).centered().outlined()})
                                 .width(150)
                                 .pad(8, 4)
                                 .gap(0)
                                 .look(theme::glass),
                             fighterInRace("Team2_Group")});
}

static UiBox claimList() {
    using namespace hint;
    return window({row({label("InfoLabel"), smallButton("BattingHistoryButton", 91539003)}),
                   well({paging<ClaimRow>("ScrollView", "Grid")}),
                   mainButton("AllGetButton", 91539004).width(0)})
        .size(372, 400);
}

SCREEN(UIMonsterBattlePanel, "MonsterBattle/UIMonsterBattlePanel")
HINTS(
    UIMonsterBattlePanel, screen(),
    anchored("Anchor_TL", Pivot::TopLeft, {iconButton("InfoButton", theme::help)}).pad(12),
    anchored("Anchor_TR", Pivot::TopRight, {closeButton("CloseButton")}).pad(12),
    anchored("Anchor_T", Pivot::Top, {raceBar()}).pad(12),
    anchored("Anchor_L", Pivot::Left, {column({part("NextGroup1"), part("NextGroup2")})}).pad(12),
    anchored("Anchor_R", Pivot::Right, {claimList()}).pad(12),
    anchored("Anchor_B", Pivot::Bottom,
             {row({part("BattingObject_Team1"), mainButton("BattingButton", 91539001),
                   button("RankButton", 91539002), part("BattingObject_Team2")})})
        .pad(12),
    anchored("Anchor_C", Pivot::Center,
             {column({stack("NoticeGroup", {label("NoticeLabel").centered()})
                          .size(440, 44)
                          .pad(20, 4)
                          .look(theme::ribbon),
                      stack("CountGroup", {label("NumLabel").font(72).centered().outlined()}).size(440, 90)})
                  .moved(0, 110)}))

void UIMonsterBattlePanel::onWake() {
    onClick(InfoButton, [] { MonsterBattleMgr::OpenPopup("UIMonsterHelpPopup"); });
    // race_ is read at the press, not when the handler is made, so the button follows the race on
    // screen and does nothing while there is none.
    onClick(RankButton, bind(this, [this] {
                if (race_) openFightRecord(*race_);
            }));
    onClick(BattingHistoryButton, [] { MonsterBattleMgr::OpenPopup("UIMonsterBattleCheerListPanel"); });
    onClick(CloseButton, MonsterBattleMgr::LeaveMonsterBattle);
    onClick(BattingButton, bind<&UIMonsterBattlePanel::OpenKeypad>(this));
    onClick(AllGetButton, bind<&UIMonsterBattlePanel::AskToClaimAll>(this));
    list_ = UIPaging::Create<ClaimRow>(ScrollView, Grid);
}

void UIMonsterBattlePanel::onEnable() {
    constexpr float raceTick = 1, healthTick = 0.1f;
    // Draws the race and the bets at once. The clock, the notices and the next races are left to
    // ShowMoment.
    ShowRace();
    start(every(raceTick, [this] { ShowMoment(); }));
    start(every(healthTick, [this] { ShowHealth(); }));
}

void UIMonsterBattlePanel::onFrame() {
    // While either count is above zero, Escape does not leave the arena from here.
    if (input().released(Key::Escape) &&
        MonsterBattleMgr::PopupOpenCnt + MonsterBattleMgr::GetOpenUICnt() == 0)
        MonsterBattleMgr::LeaveMonsterBattle();
}

void UIMonsterBattlePanel::ShowRace() {
    // race_ must be set before the rest, because ShowBets reads it too. ShowBets also runs without
    // a race, since claims from earlier races can still be listed.
    race_ = comingRace(0);
    RaceGroup->setActive(bool(race_));
    if (race_) {
        BattleCntLabel->setText(GetLocale(raceText, race_->BattleNumber, race_->BattleCnt));
        // The bars start full for a new race, until ShowHealth next reads the units.
        for (const auto& team : {Team1_Group, Team2_Group}) team->HpSprite->setFill(1);
        showFighters(*race_, Team1_Group, Team2_Group);
    }
    ShowBets();
}

void UIMonsterBattlePanel::ShowMoment() {
    constexpr uint32_t betsText = 10005520, nextText = 10005521;
    // This is how the screen moves on to the next race: nothing here waits for an event, the tick
    // just finds another record in first place. It must come first, as the lines below count from
    // race_.
    if (comingRace(0) != race_) ShowRace();
    NextGroup1->Show(comingRace(1));
    NextGroup2->Show(comingRace(2));
    const TimeSpan passed = race_ ? sinceStart(*race_) : TimeSpan();
    // The division drops the fraction toward zero, so 0.4 seconds before the start is already
    // second 0. hasBegun therefore looks at the full time span, and the notice keeps its text for
    // a coming race until the real start.
    const int64_t second = passed.ticks / TimeSpan::perSecond;
    const bool hasBegun = passed >= TimeSpan();
    // There is no lower bound: before the start the second is negative, and the notice then counts
    // down to the race, with -5 shown as 5. From the start on it counts down to the last bet.
    NoticeGroup->setActive(race_ && second <= RaceSecond::lastBet);
    // Both ends belong to the countdown, so the big number runs down to 0 in the second of the
    // fight.
    CountGroup->setActive(race_ && second >= RaceSecond::countdown && second <= RaceSecond::fight);
    NoticeLabel->setText(hasBegun ? GetLocale(betsText, RaceSecond::lastBet - second)
                                  : GetLocale(nextText, -second));
    NumLabel->setText(std::to_string(RaceSecond::fight - second));
    // The clamp holds the clock at its full length before the start and at 00 after the end. If
    // the end were 120, second -5 would give 125 and show as 120, and second 130 would show as 00.
    TimeLabel->setText(
        formatText("{0:D2}", std::clamp<int64_t>(RaceSecond::end - second, 0, RaceSecond::end)));
    // Between the last bet and the fight the fighters are turned on every tick, so they keep
    // facing each other even if one moves.
    if (second > RaceSecond::lastBet && second <= RaceSecond::fight) faceEachOther();
}

void UIMonsterBattlePanel::ShowHealth() {
    // A fighter whose unit is not in the world gets an empty bar.
    const auto healthOf = [](uint32_t fighter) {
        const auto unit = CharacterMgr::instance()->GetUnit(fighter);
        return unit ? UILogic::HpFillAmount(unit->MyUnitInfo->CurrentHpinfo) : 0;
    };
    Team1_Group->HpSprite->setFill(healthOf(firstFighter));
    Team2_Group->HpSprite->setFill(healthOf(secondFighter));
}

void UIMonsterBattlePanel::ShowBets() {
    constexpr uint32_t mostClaimsRow = 12000010;
    for (const auto& box : {BattingObject_Team1, BattingObject_Team2}) box->object()->setActive(bool(race_));
    if (race_) {
        BattingObject_Team1->Show(*race_, race_->monster_id_1);
        BattingObject_Team2->Show(*race_, race_->monster_id_2);
    }
    const auto claims = claimableBets();
    list_->Show(claims, bind<&UIMonsterBattlePanel::ShowClaim>(this));
    // The second number is only shown here; the list is not cut to it. With 3 claims and a
    // configured 50 the label ends in (3/50).
    InfoLabel->setText(
        formatText("정산 ({0}/{1})", claims.size(), LowDataMgr::GetConfigValue(mostClaimsRow)));
}

void UIMonsterBattlePanel::ShowClaim(ClaimRow& row, const MonsterBet& bet) {
    row.Show(bet);
    // The handler takes a copy of the bet, because it runs long after this call has returned.
    onClick(row.object(), bind(this, [this, bet] { AskToClaim(bet); }));
}

void UIMonsterBattlePanel::OpenKeypad() {
    // The keypad calls back after each bet, so the counts behind it change while it is still open.
    if (const auto popup = MonsterBattleMgr::OpenPopup("UICheerPanel"))
        popup->get<UICheerPanel>()->BattingUpdateCB = bind<&UIMonsterBattlePanel::ShowBets>(this);
}

// Claims

static constexpr uint32_t claimedText = 10005513;

void UIMonsterBattlePanel::AskToClaim(const MonsterBet& bet) {
    const auto popup = MonsterBattleMgr::OpenPopup("UIMonsterBattleUsePanel");
    if (!popup) return;
    // Runs when the answer arrives. A failed claim changes nothing on the screen; a successful one
    // rebuilds the list before the player is told.
    const Action<bool> claimed = bind(this, [this](bool isClaimed) {
        if (!isClaimed) return;
        ShowBets();
        tellInHall(claimedText);
    });
    // This action is the one that sends the claim, and the popup calls it only on its confirming
    // button. It carries just the number of the bet and the callback.
    popup->get<UIMonsterBattleUsePanel>()->SetData_OneGet(
        bet, [gsn = *bet.bet->monster_battle_batting_gsn, claimed] {
            MClient::ClaimMonsterBet(gsn, hallReplyTo<ResMonsterBattleCalculate>(claimed));
        });
}

void UIMonsterBattlePanel::AskToClaimAll() {
    constexpr uint32_t nothingText = 10005512;
    // Checked before the popup opens, so the player is never asked to confirm an empty claim.
    if (claimableBets().empty()) return refuseInHall(nothingText);
    const auto popup = MonsterBattleMgr::OpenPopup("UIMonsterBattleUsePanel");
    if (!popup) return;
    popup->get<UIMonsterBattleUsePanel>()->SetData_AllGet(bind(this, [this] {
        // Only one run may be active, since a second one beside it would send claims for the same
        // bets.
        stop(claiming_);  // it may still wait for an answer that never comes
        claiming_ = start(AllGetUpdate());
    }));
}

Routine UIMonsterBattlePanel::AllGetUpdate() {
    bool isAnyClaimed = false;
    // The list is taken once, before the first wait. Bets that become claimable during the run are
    // left for the next press.
    const std::vector<MonsterBet> bets = claimableBets();
    for (const MonsterBet& one : bets) {
        const uint32_t gsn = one.bet->monster_battle_batting_gsn;
        const Reply<bool> reply;
        MClient::ClaimMonsterBet(gsn, hallReplyTo<ResMonsterBattleCalculate>(reply));
        // Each claim waits for its answer before the next one is sent. A failure is logged and the
        // loop goes on: if the second of 3 bets fails, the third is still claimed.
        const bool isClaimed = co_await answerOf(reply, UILogic::Wait::Silent);
        if (!isClaimed) logMessage(">>>>>>>>>>>>>>> ERROR " + std::to_string(gsn));
        isAnyClaimed |= isClaimed;
    }
    // Redrawn once after the loop rather than after each claim, and also when all failed. The
    // notice needs at least one success.
    ShowBets();
    if (isAnyClaimed) tellInHall(claimedText);
}

}  // namespace halvard
