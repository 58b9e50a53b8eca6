/*
 * Runs the screen before a fight, where the player picks tickets, bets on a side, goes to watch,
 * and sees what came of earlier bets. Init takes the current race from the store and starts a loop
 * that redraws the clock and both sides, so bets and tickets are read afresh instead of being
 * tracked here. Enter sorts a tap on a side into betting, watching or refusing, and an accepted
 * bet leads through EnterGame to the battle screen. Result works through the uncollected bets. The
 * handlers read race_ without a check, so Init must have set it first.
 */
#include "client/ui/arena/war/UIFightBattleEntryPanel_New.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/events/ArenaEvents.h"
#include "client/game/requests/ArenaRequests.h"
#include "client/game/rules/arena/MonsterWar.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/store/ArenaStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/arena_war.h"
#include "client/net/protocol/errors.h"
#include "client/ui/arena/ArenaFighter.h"
#include "client/ui/arena/HallPopup.h"
#include "client/ui/arena/war/UIFIghtBattlePanel_New.h"
#include "client/ui/arena/war/UIFIghtResultPanel_New.h"
#include "client/ui/arena/war/UIFIghtTicketPanel_New.h"
#include "client/ui/arena/war/UIFightBattleRefundPanel_New.h"
#include "client/ui/arena/war/UIFightScorePanel_New.h"
#include "client/ui/arena/war/WarClaims.h"
#include "client/ui/arena/war/WarRing.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/making/MakingItemPanel.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/input/Input.h"
#include "engine/objects/Time.h"
#include "engine/services/Preferences.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

// The spelling is part of the saved settings: under a changed key the player's earlier choice
// would no longer be found. Team1 stands for red here, although red's fighter is the race's
// monster_id_2.
constexpr std::string_view kRedTicketKey = "MonsterWarSelectItdmTid_Team1",
                           kBlueTicketKey = "MonsterWarSelectItdmTid_Team2";
constexpr Color kUsable, kUnusable = rgb(128, 128, 128);
constexpr uint32_t betText = 91500001, watchText = 91500002, recordText = 91500003;

uint32_t storedTicket(std::string_view key) {
    const auto ticket = uint32_t(preferences().getInt(key));
    // A stored 0 counts as no choice and gives the first kind of ticket.
    return ticket ? ticket : MonsterWar::tickets[0];
}

// Both sides share this layout and its names, and differ just in the tint behind the portrait. The
// names don't clash because each side sits in its own TeamGroup part.
UiBox warSide(bool isRed) {
    using namespace hint;
    const Color color = isRed ? rgb(120, 30, 22, 235) : rgb(22, 52, 112, 235);
    const UiBox portrait =
        stack({blank().look(theme::white).tint(color).over(), texture("Portrait").over()}).size(216, 204);
    const UiBox fighter =
        part("Fighter").holding({column({portrait, heading("NameLabel").centered().height(34)}).gap(4)});
    const UiBox ticket =
        row("TicketSelectButton", {picture("TicketSprite", 48), label("TicketNumLabel").font(18)})
            .height(60)
            .pad(10, 4)
            .look(theme::plainFace)
            .touchable();
    return column({fighter, ticket, mainButton("EnterButton", byCode("EnterLabel", betText)).width(216)})
        .gap(8)
        .pad(12)
        .look(theme::glass);
}

// Belongs to WarNextRace through its HINTS, which is why entryScreen merely names the two
// RoundSlot parts and says nothing of what is in them.
UiBox nextRace() {
    using namespace hint;
    const auto fighter = [](std::string_view name) {
        const UiBox face = stack({texture("Portrait").over()}).size(62).look(theme::glass);
        return part(name)
            .holding({column({face, label("NameLabel").font(14).centered().height(20)}).gap(2)})
            .width(104);
    };
    return row({fighter("Blue"),
                column({label("RoundNumberLabel").centered().font(18).height(24),
                        smallButton("RecordButton", recordText).size(92, 38)})
                    .centered()
                    .gap(6),
                fighter("Red")})
        .gap(4)
        .pad(8, 6)
        .look(theme::glass);
}

UiBox entryScreen() {
    using namespace hint;
    constexpr uint32_t nextText = 91500010, roundText = 91500024;
    const auto way = [](std::string_view name, std::string_view sprite, uint32_t text) {
        return column({row({space(), roundButton(name, sprite, 52), space()}),
                       caption(text).font(14).centered().outlined().height(18)})
            .gap(0)
            .width(78);
    };
    const UiBox menu =
        row({way("InventoryButton", "hud_bag", 91500006), way("StoreButton", "hud_shop", 91500007),
             way("MakeItemButton", "hud_craft", 91500008), way("HistoryButton", "hud_quests", 91500004),
             way("BeforeButton", "hud_ranking", 91500005)})
            .gap(0);
    const UiBox number = row({space(), caption(roundText).width(80).right(),
                              label("RoundCntLabel").width(90).tint(theme::gold), space()});
    const UiBox clock = column({number.gap(8), label("TitleLabel").centered().font(18).height(24),
                                label("TimeLabel").font(52).centered().outlined().height(60),
                                note("DescLabel").centered().height(22)})
                            .gap(0)
                            .size(410, 148)
                            .pad(10, 6)
                            .look(theme::glass);
    const UiBox buttons = row({button("BtnRecord", recordText), button("BtnWatch", watchText)}).gap(14);
    const UiBox next = column({caption(nextText).font(16).centered().outlined().height(20),
                               row({part("RoundSlot_1"), part("RoundSlot_2")}).gap(12)})
                           .gap(4);
    return stack(
        {anchored("Anchor_TL", Pivot::TopLeft, {menu}).pad(14), clock.at(Pivot::Top, 12),
         anchored("Anchor_TR", Pivot::TopRight, {closeButton("CloseButton")}).pad(18),
         anchored("Anchor_L", Pivot::Left, {part("TeamGroup_Blue").holding({warSide(false)})}).pad(16, 0),
         anchored("Anchor_R", Pivot::Right, {part("TeamGroup_Red").holding({warSide(true)})}).pad(16, 0),
         column({row({space(), buttons, space()}), next}).gap(10).at(Pivot::Bottom, 12)});
}

}  // namespace

COMPONENT(WarSide)
COMPONENT(WarNextRace)
HINTS(WarNextRace, nextRace())
SCREEN(UIFightBattleEntryPanel_New, "MonsterBattle/UIFightBattleEntryPanel")
HINTS(UIFightBattleEntryPanel_New, screen(), entryScreen())

void WarSide::SetTicketData(uint32_t ticket) {
    showItemSprite(TicketSprite, ticket);
    // The x1 is what a bet costs, not how many the player has; a lack of tickets shows in the
    // colour alone.
    TicketNumLabel->setText(MonsterWar::ticketName(ticket) + " x1");
    const bool isOwned = InventoryStore::instance()->GetItemCount(ticket) != 0;
    TicketSprite->color = TicketNumLabel->color = isOwned ? kUsable : kUnusable;
}

// Changes nothing but the looks. A dim button still takes taps, and Enter decides what they do.
void WarSide::SetEnterButton(bool isWatchButton, bool isUsable) {
    EnterLabel->setText(GetLocale(isWatchButton ? watchText : betText));
    EnterLabel->color = EnterButton->get<Sprite>()->color = isUsable ? kUsable : kUnusable;
}

void WarNextRace::SetNextBattleData(const MonsterWarRaceInfo& race) {
    Blue->Show(race.monster_id_1, race.monster_color_1);
    Red->Show(race.monster_id_2, race.monster_color_2);
    RoundNumberLabel->setText(std::to_string(race.monster_battle_race_id));
}

void UIFightBattleEntryPanel_New::onWake() {
    // For buttons that lead out of the hall: this screen is left before the other one opens. As
    // open is a plain function pointer, the lambdas given here can't capture anything, so they
    // can't depend on the screen just left.
    const auto opens = [this](const Ref<SceneObject>& button, std::string_view sound, void (*open)()) {
        onClick(button, sound, bind(this, [this, open] {
                    Leave();
                    open();
                }));
    };
    onClick(CloseButton, "UI_CloseBtn", bind<&UIFightBattleEntryPanel_New::Leave>(this));
    opens(InventoryButton, "UI_MonsterBattle_04", [] { UIMgr::Open<InventoryPanel>({false}); });
    opens(MakeItemButton, "UI_MonsterBattle_04", [] {
        const auto recipe = uint32_t(LowDataMgr::GetConfigValue(12000019));
        // A configured 0 means no particular recipe, and the panel then opens without arguments.
        UIMgr::Open<MakingItemPanel>(PrevReturnType::None, recipe ? Args{recipe} : Args{});
    });
    onClick(StoreButton, "UI_MonsterBattle_04", bind(this, [this] {
                // Checked before leaving, so that a closed shop keeps the player on this screen.
                // That is why this button does not use opens.
                if (!UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop)) return;
                Leave();
                UIShopPanel::OnGachaStorageShotCut();
            }));
    // No sound is given here because Watch picks one by whether the fight can still be seen. The
    // EnterButton of each side leaves it to Enter in the same way.
    onClick(BtnWatch, bind<&UIFightBattleEntryPanel_New::Watch>(this));
    onClick(BtnRecord, "UI_MonsterBattle_03", bind(this, [this] { ShowMonsterMatchPanel(race_); }));
    onClick(HistoryButton, "UI_MonsterBattle_03", bind<&UIFightBattleEntryPanel_New::ShowHistory>(this));
    onClick(BeforeButton, "UI_MonsterBattle_03",
            [] { MonsterBattleMgr::OpenUI("UIFightScorePreviousPanel", true); });
    for (const Side side : {Blue, Red}) {
        onClick(group(side)->EnterButton, bind(this, [this, side] { Enter(side); }));
        onClick(group(side)->TicketSelectButton, "UI_MonsterBattle_01",
                bind(this, [this, side] { ChooseTicket(side); }));
    }
    onEvent<&UIFightBattleEntryPanel_New::Init>(this, ChangeMonsterWarInfo);
    onEvent<&UIFightBattleEntryPanel_New::EndGame>(this, MonsterWarEndGame);
    SoundMgr::PlayTableSound("Direct_MonsterBattle_01", eSoundLayer::All);
    Team1_SelectTicketTid = storedTicket(kRedTicketKey);
    Team2_SelectTicketTid = storedTicket(kBlueTicketKey);
}

void UIFightBattleEntryPanel_New::onFrame() {
    // While another screen of the hall is counted as open, Escape is not taken here, so that one
    // key press doesn't close a popup and the whole hall together.
    if (input().released(Key::Escape) && MonsterBattleMgr::GetOpenUICnt() == 0) return Leave();
}

void UIFightBattleEntryPanel_New::Init() {
    const auto arena = ArenaStore::instance();
    // Without a current race there is nothing to show, and the lines below would read through an
    // empty record.
    if (!arena->CurrentMonsterWarRaceInfo) return Leave();
    race_ = arena->CurrentMonsterWarRaceInfo;
    SoundMgr::SetLayer(eSoundLayer::Direction, false, true);
    SoundMgr::PlayTableSound("BGM_MonsterBattle_01", eSoundLayer::Direction, true);
    RoundCntLabel->setText(std::to_string(race_->monster_battle_race_id));
    TeamGroup_Blue->Fighter->Show(race_->monster_id_1, race_->monster_color_1);
    TeamGroup_Red->Fighter->Show(race_->monster_id_2, race_->monster_color_2);
    // Init runs again on ChangeMonsterWarInfo and after each fight. Without this stop, every run
    // would add one more loop to those already redrawing the screen.
    stop("Time");
    start("Time", StartTimeUpdate());

    const auto& next = arena->NextMonsterWarRaceInfos;
    const Ref<WarNextRace> slots[] = {RoundSlot_1, RoundSlot_2};
    for (size_t i = 0; i < std::size(slots); ++i) {
        // It is both slots or none: with one upcoming race, or with three, the two stay hidden and
        // next is not indexed.
        slots[i]->object()->setActive(next.size() == std::size(slots));
        if (next.size() != std::size(slots)) continue;
        slots[i]->SetNextBattleData(*next[i]);
        // The race is captured with the handler, so the button asks for the records of the race
        // that its slot shows.
        onClick(slots[i]->RecordButton, "UI_MonsterBattle_03",
                bind(this, [this, race = next[i]] { ShowMonsterMatchPanel(race); }));
    }
    // As every Init ends here, the bet on a fight that is just over comes up once EndGame has
    // waited and called Init.
    Result();
}

// Blue is fighter 1 and red is fighter 2, as in Init and SetNextBattleData. This id is sent with a
// bet, so if the pairing changed in one place alone, the player would bet on the fighter he
// doesn't see.
uint32_t UIFightBattleEntryPanel_New::monsterOf(Side side) const {
    return side == Red ? race_->monster_id_2 : race_->monster_id_1;
}

// Gives both sides one of three looks. A missed fight gives two dim watch buttons. A bet gives two
// watch buttons, with just the backed side lit: after a bet on monster_id_1, blue is lit and red
// dim. Otherwise both offer a bet, lit if the side's chosen ticket is owned.
void UIFightBattleEntryPanel_New::ShowSides() {
    const bool isMissed = isFightMissed(*race_);
    const auto bet = MonsterWar::betOn(*race_);
    for (const Side side : {Blue, Red}) {
        const bool isWatchButton = isMissed || bet;
        // The order matters: a watch button on a fight that isn't missed means that there is a
        // bet, so bet can be read after the test of isMissed, but not before it.
        const bool isUsable = isWatchButton ? !isMissed && bet->batting_monster_id == monsterOf(side)
                                            : InventoryStore::instance()->GetItemCount(ticketOf(side)) != 0;
        group(side)->SetTicketData(ticketOf(side));
        group(side)->SetEnterButton(isWatchButton, isUsable);
    }
    const Color look = isMissed ? kUnusable : kUsable;
    BtnWatch->get<Sprite>()->color = BtnWatch->inChildren<Label>()->color = look;
}

// The sides too, for the fighters come and go.
Routine UIFightBattleEntryPanel_New::StartTimeUpdate() {
    constexpr float pause = 0.2f;
    // The wait comes after the first pass, so the screen is filled as soon as the loop starts. At
    // five passes a second the clock lags behind by a fifth of a second at most, give or take a
    // frame.
    for (;; co_await seconds(pause)) {
        TimeUpdate();
        ShowSides();
    }
}

void UIFightBattleEntryPanel_New::TimeUpdate() {
    constexpr uint32_t untilFight[] = {10005529, 10005530}, untilEnd[] = {10005531, 10005532};
    const MonsterWar::RaceTimes times(*race_);
    // The clock has two phases: it runs down to the start of the fight and then, with other texts,
    // to its end. In each pair of texts the first goes to DescLabel and the second to TitleLabel.
    const bool isBetting = MonsterWar::secondsUntil(times.fight) > 0;
    const auto& texts = isBetting ? untilFight : untilEnd;
    DescLabel->setText(GetLocale(texts[0]));
    TitleLabel->setText(GetLocale(texts[1]));
    // Just the seconds are counted, padded to two digits behind a fixed 00, so 7 seconds left read
    // 00:07.
    TimeLabel->setText(
        formatText("00:{0:D2}", MonsterWar::wholeSecondsUntil(isBetting ? times.fight : times.end)));
}

// Bets

void UIFightBattleEntryPanel_New::Enter(Side side) {
    // Without a bet a tap places one, as long as the fight isn't missed. With a bet, its own side
    // leads to Watch, even for a missed fight, because Watch then tells the player so. What
    // remains gets the refusing sound alone: the other side after a bet, or either side of a
    // missed fight without one.
    const auto bet = MonsterWar::betOn(*race_);
    if (!bet && !isFightMissed(*race_)) return Bet(side);
    if (bet && bet->batting_monster_id == monsterOf(side)) return Watch();
    SoundMgr::PlayTableSound("UI_MonsterBattle_02", eSoundLayer::All);
}

void UIFightBattleEntryPanel_New::Bet(Side side) {
    constexpr uint32_t tooSoonText = 10005029, doneText = 10005546;
    constexpr double pause = 3;
    // MonsterBattingDelay is the time from which the next bet is let through. After a bet at 10.0
    // it is 13.0, so a tap at 12.9 is turned away and one at 13.0 passes. It is set before the
    // request goes out, so a refused bet uses up the pause as well.
    if (MonsterBattingDelay > Time::now()) return tellInHall(tooSoonText);
    MonsterBattingDelay = Time::now() + pause;
    const auto answer = [this](const Outcome<ResMonsterWarBatting>& reply) {
        // It may be for a bet whose answer was lost with the line.
        if (reply.errorCode() == int32_t(NetError::ErrorCode_4200))
            MClient::GetMonsterWarBattingData(
                hallReplyTo<ResGetMonsterWarBattingData>(bind(this, [this](auto&) { Result(); })));
        SoundMgr::PlayTableSound(reply ? "UI_MonsterBattle_03" : "UI_MonsterBattle_02", eSoundLayer::All);
        // After a failure the screen stays as it is, and the player can try again when the pause
        // is over.
        if (!reply) return;
        tellInHall(doneText);
        EnterGame();
    };
    MClient::MonsterBattleBatting(race_->monster_battle_gsn, monsterOf(side), ticketOf(side),
                                  hallReplyTo<ResMonsterWarBatting>(bind(this, answer)));
}

void UIFightBattleEntryPanel_New::ChooseTicket(Side side) {
    const auto take = [this, side](uint32_t ticket) {
        // ticketOf gives access to the side's own choice, so the next bet sends this ticket and
        // the popup marks it when it opens again.
        ticketOf(side) = ticket;
        preferences().setInt(kRedTicketKey, int(Team1_SelectTicketTid));
        preferences().setInt(kBlueTicketKey, int(Team2_SelectTicketTid));
        preferences().save();
        // Shows the new ticket at once instead of at the loop's next pass.
        ShowSides();
    };
    openInHall<UIFIghtTicketPanel_New>({ticketOf(side), side == Red, monsterOf(side), bind(this, take)});
}

// The fight

void UIFightBattleEntryPanel_New::Watch() {
    constexpr uint32_t missedText = 10005527;
    // The fight being missed is the one thing that keeps a player out. No bet is asked for, so
    // BtnWatch also lets in those who just want to look on.
    const bool isMissed = isFightMissed(*race_);
    SoundMgr::PlayTableSound(isMissed ? "UI_MonsterBattle_02" : "UI_MonsterBattle_03", eSoundLayer::All);
    isMissed ? refuseInHall(missedText) : EnterGame();
}

void UIFightBattleEntryPanel_New::EnterGame() {
    destroy(object());
    // Hidden as well, so that this screen doesn't stand in the way of the battle screen opened
    // next.
    object()->setActive(false);
    if (const auto battle = MonsterBattleMgr::OpenUI("UIFIghtBattlePanel", false))
        battle->get<UIFIghtBattlePanel_New>()->Init();
}

// Clears the fighters away, waits three seconds and lets Init go on to the race that is current by
// then. If there is none, Init leaves the hall.
void UIFightBattleEntryPanel_New::EndGame() {
    constexpr float untilResult = 3;
    // Has to come before Init, which puts another race into race_.
    removeFighters(*race_);
    after(untilResult, [this] { Init(); });
}

// Bets that are still to be collected, one at a time.
void UIFightBattleEntryPanel_New::Result() {
    const auto bet = WarClaims::ofVisit()->next();
    // The outcome can't be told without the race, so an unknown one is fetched first. Result then
    // runs again and, with the race now known, shows the same bet.
    if (bet && !MonsterWar::raceOf(*bet)) {
        const auto goOn = [this, bet](const Outcome<ResGetMonsterWarResult>& reply) {
            if (!reply) return;
            // If the answer did not bring the race, the bet is passed over. Otherwise the call
            // below would get the same bet and ask for it again without end. With bets A and B and
            // no race for A, A is left out and B comes next.
            if (!MonsterWar::raceOf(*bet)) WarClaims::ofVisit()->leaveOut(bet->monster_battle_batting_gsn);
            Result();
        };
        MClient::GetMonsterWarResult({*bet->monster_battle_gsn},
                                     hallReplyTo<ResGetMonsterWarResult>(bind(this, goOn)));
    } else if (bet) {
        ShowResult(bet);
    }
    // From here on results are shown again; the battle screen's habit of collecting them unseen
    // ends with the return to this screen.
    UIFIghtResultPanel_New::AutoSendPacket = false;
}

// The race of the bet must be known, which Result makes sure of. A fight that was called off has
// no winner and goes to the refund screen. The others wait for a tap, since a result that closed
// by itself would leave the prize uncollected.
void UIFightBattleEntryPanel_New::ShowResult(const Rec<MonsterWarBattingInfo>& bet) {
    using enum MonsterWar::BetEnd;
    const auto end = MonsterWar::endOf(*bet, MonsterWar::raceOf(*bet));
    if (end == CalledOff)
        openInHall<UIFightBattleRefundPanel_New>({bet});
    else
        openInHall<UIFIghtResultPanel_New>(
            {.bet = bet->monster_battle_batting_gsn, .hasWon = end == Won, .NotAutoClose = true});
}

// Records

void UIFightBattleEntryPanel_New::ShowMonsterMatchPanel(const Rec<MonsterWarRaceInfo>& race) {
    constexpr uint32_t noneText = 10005528;
    // The race is captured by value, because race_ may have moved on to the next fight before the
    // answer arrives.
    const auto show = [race](const Outcome<ResGetMonsterWarMatchData>& reply) {
        if (!reply) return;
        // An answer without a history is no failure: the two have no record to show, and the
        // player is told so.
        if (!reply->MonsterMatchHistoryinfo) return refuseInHall(noneText);
        openInHall<UIFightScorePanel_New>({race, reply->MonsterMatchHistoryinfo});
    };
    MClient::GetMonsterWarMatchData(race->monster_id_1, race->monster_id_2,
                                    hallReplyTo<ResGetMonsterWarMatchData>(bind(this, show)));
}

// Opens the list once its data is there, which takes up to two requests: the bets first, then the
// races of settled bets that are still unknown. If either fails, the list stays closed.
void UIFightBattleEntryPanel_New::ShowHistory() {
    const auto open = [] { MonsterBattleMgr::OpenUI("UIFightScoreListPanel", true); };
    const auto lookUp = [this, open](const Outcome<ResGetMonsterWarBattingData>& bets) {
        const auto unknown = MonsterWar::unknownRacesOfSettledBets();
        if (!bets) return;
        // With every race known, the second request is spared.
        if (unknown.empty()) return open();
        const auto show = [open](const Outcome<ResGetMonsterWarResult>& races) {
            if (races) open();
        };
        MClient::GetMonsterWarResult(unknown, hallReplyTo<ResGetMonsterWarResult>(bind(this, show)));
    };
    MClient::GetMonsterWarBattingData(hallReplyTo<ResGetMonsterWarBattingData>(bind(this, lookUp)));
}

// Ends the visit to the hall as a whole. EnterGame doesn't use it, but destroys this screen alone,
// as the battle screen still follows.
void UIFightBattleEntryPanel_New::Leave() {
    MonsterBattleMgr::LeaveMonsterBattle();  // this screen goes too
}

}  // namespace halvard
