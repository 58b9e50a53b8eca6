/*
 * Shows a fight from countdown to result and lets a player who has bet help his monster by
 * clicking. The race, the buff values and the click count live in ArenaStore; events make the
 * panel read them again, and Init starts it over when the race changes. In between, onFrame
 * derives countdown, clock, gauges and health from the race's times. Each WarTeam draws one side
 * and remembers whether its fighter has come or fallen. EndGame picks the finished race and, after
 * a delay, Result opens its outcome; PrevPanel leads back to the entry screen.
 */
#include "client/ui/arena/war/UIFIghtBattlePanel_New.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/game/events/ArenaEvents.h"
#include "client/game/requests/ArenaRequests.h"
#include "client/game/rules/arena/MonsterWar.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_war.h"
#include "client/ui/arena/ArenaFighter.h"
#include "client/ui/arena/HallPopup.h"
#include "client/ui/arena/war/UIFIghtResultPanel_New.h"
#include "client/ui/arena/war/UIFightBattleEntryPanel_New.h"
#include "client/ui/arena/war/WarRing.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/tweens/Tweens.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/input/Input.h"
#include "engine/objects/Time.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

constexpr uint32_t fightOverText = 10005533;
constexpr Color kBlueSide = rgb(66, 132, 240), kRedSide = rgb(226, 82, 66);

// A share from 0 to 1 of a configured maximum. With 120 configured, 30 gives 0.25 and 150 gives 1;
// a maximum of zero or less gives 0 instead of a division by zero.
float shareOf(uint32_t value, uint32_t configRow) {
    const int64_t full = LowDataMgr::GetConfigValue(configRow);
    return full > 0 ? std::min(float(value) / float(full), 1.f) : 0;
}

float partOfFullBuff(uint32_t value) {
    return shareOf(value, 12000013);
}

float partOfMostClicks(uint32_t clicks) {
    return shareOf(clicks, 12000016);
}

// The red side mirrors the blue one: face on the right, name aligned to the right and the mark in
// the other corner, so both faces are at the outer edges.
UiBox fighterOnTop(bool isRed) {
    using namespace hint;
    const UiBox face = stack({texture("Portrait").over()}).size(76).look(theme::glass);
    const UiBox name = label("NameLabel").font(18).outlined().verbatim().height(26);
    const UiBox health = filledSprite("HpSprite", isRed ? kRedSide : kBlueSide);
    const UiBox percent = label("PerLabel").font(17).outlined().centered().over();
    const UiBox mine =
        icon("MyTeamObject", "rank_01", 34).at(isRed ? Pivot::TopRight : Pivot::TopLeft, -8).hidden();
    const UiBox text =
        column({isRed ? name.right() : name, stack({health, percent}).height(26)}).gap(4).fill();
    const UiBox fighter =
        part("Fighter").holding({row(isRed ? UiBoxes{text, face} : UiBoxes{face, text}).gap(10)}).over(8);
    return stack({fighter, mine}).size(440, 92).look(theme::glass);
}

UiBox pulsing(const UiBox& box) {
    return box.with<TweenAlpha>([](TweenAlpha& pulse) {
        pulse.from = 0.35f, pulse.to = 1, pulse.duration = 0.5f, pulse.style = TweenStyle::BackAndForth;
    });
}

UiBox helpGauge(bool isRed) {
    using namespace hint;
    constexpr uint32_t supportText = 91500026;
    const Color color = isRed ? kRedSide : kBlueSide;
    // Switched on by UpdateGauge for as long as the gauge is full.
    const UiBox full = pulsing(stack("Effect_Full").look(theme::chosen).over(-5)).hidden();
    const UiBox flash = icon("Effect_Use", "enchant_burst", 260)
                            .at(Pivot::Center)
                            .with<TweenAlpha>([](TweenAlpha& fading) {
                                fading.from = 1, fading.to = 0, fading.duration = 0.7f;
                            })
                            .hidden();
    // Sits at the end of the gauge that faces the middle of the screen, where the shots of
    // SendEffectUpdate arrive.
    const UiBox arrival = sparks("Effect_Buff_IN", [](ParticleSystem& it) {
                              it.burst = 16, it.startSize = 26, it.startSpeed = 190, it.startLifetime = 0.5f;
                          }).at(isRed ? Pivot::Left : Pivot::Right);
    return stack("BuffGroup", {filledSprite("GaugeSprite", color).height(34).over(), full,
                               caption(supportText).font(17).centered().outlined().over(), arrival, flash})
        .size(340, 34);
}

UiBox battleScreen() {
    using namespace hint;
    constexpr uint32_t watchText = 91500014, helpText = 91500015, fightText = 91500016;
    // The empty space pushes each gauge to the outer edge of its side.
    const auto team = [](std::string_view name, bool isRed) {
        return part(name).holding(
            {column({fighterOnTop(isRed), space(),
                     row(isRed ? UiBoxes{space(), helpGauge(true)} : UiBoxes{helpGauge(false), space()})})
                 .size(440, 640)});
    };
    const UiBox clock = column({label("RoundLabel").font(17).centered().outlined(),
                                label("TimeLabel").font(46).centered().outlined().height(56)})
                            .gap(0)
                            .size(150, 92)
                            .look(theme::glass);
    const UiBox ownClicks =
        stack("BuffGaugeBar", {filledSprite("GaugeSprite", theme::progress).over()}).size(130, 14);
    const UiBox glow = pulsing(stack("Effect_Button_Wait").look("hud_ring").tint(theme::gold).over(-10));
    const UiBox help =
        stack("HelpButton", {glow, blank().look(theme::roundFace).over(),
                             blank().look(theme::whiteDisc).tint(rgb(184, 112, 44)).over(11),
                             sparks("Effect_Button_Touch",
                                    [](ParticleSystem& it) {
                                        it.burst = 12, it.startSize = 24, it.startSpeed = 260,
                                        it.startLifetime = 0.4f;
                                    }),
                             column({heading("PushBuffLabel", helpText).centered().height(34),
                                     label("RightGaugeLabel").centered().height(24), ownClicks})
                                 .gap(2)
                                 .centered()
                                 .at(Pivot::Center)})
            .size(176)
            .touchable()
            .hidden();
    const UiBox countdown =
        stack("EnterObject", {title("EnterLabel").outlined()}).size(760, 60).look(theme::ribbon).hidden();
    const UiBox count =
        stack("CountObject", {title("CountLabel").font(150).outlined()}).size(420, 190).hidden();
    const UiBox fight = stack("StartObject", {title(fightText).font(110).outlined()}).size(900, 150).hidden();
    // Shares the bottom of the screen with the help button; Init shows one or the other, depending
    // on whether the player has bet.
    const UiBox watch = stack("WatchGroup", {heading("Caption", watchText).noField().centered()})
                            .size(320, 48)
                            .look(theme::glass)
                            .hidden();
    return stack(
        {anchored("Anchor_TL", Pivot::TopLeft, {team("Team1", false)}).pad(14),
         anchored("Anchor_TR", Pivot::TopRight, {team("Team2", true)}).pad(14), clock.at(Pivot::Top, 14),
         anchored("Anchor_Close", Pivot::TopRight, {closeButton("CloseButton")}).pad(18, 122),
         countdown.at(Pivot::Center).moved(0, 184), count.at(Pivot::Center).moved(0, 120),
         fight.at(Pivot::Center).moved(0, 120), help.at(Pivot::Bottom, 16), watch.at(Pivot::Bottom, 40)});
}

}  // namespace

COMPONENT(WarTeam)
SCREEN(UIFIghtBattlePanel_New, "MonsterBattle/UIFIghtBattlePanel")
HINTS(UIFIghtBattlePanel_New, screen(), battleScreen())

// A side

void WarTeam::Init(uint32_t suid, uint32_t monster, uint32_t color, const std::string& firstPlayer) {
    // Kept for UpdateHealth, which looks the unit up again on each call and so holds no pointer to
    // one that may go.
    suid_ = suid;
    gauge_ = 0;
    isThere_ = isDown_ = false;
    Fighter->Show(monster, color);
    // After Show, because Show writes the bare name into the same label.
    ShowName(monster, firstPlayer);
    // Health stays empty until the fighter is there; UpdateHealth fills it in.
    Fighter->HpSprite->setFill(0);
    Fighter->PerLabel->setText("");
    Effect_Full->setActive(false);
    GaugeSprite->setFill(0);
}

void WarTeam::ShowName(uint32_t monster, const std::string& firstPlayer) {
    constexpr uint32_t nameText = 10005534;
    Fighter->NameLabel->setText(GetLocale(nameText, firstPlayer, fighterName(monster)));
}

void WarTeam::UpdateHealth() {
    if (isDown_) return;
    if (!isThere_) {
        // Tried again each frame until the fighter can be used; the flag then makes the sound of
        // its arrival play once.
        if (!usableFighter(suid_)) return;
        isThere_ = true;
        SoundMgr::PlayTableSound("Direct_MonsterBattle_08", eSoundLayer::All);
    }
    const auto unit = CharacterMgr::instance()->GetUnit(suid_);
    const auto points = unit ? unit->MyUnitInfo->CurrentHpinfo : nullptr;
    if (!points) return;  // after the fight they go; the winner's health stays to be seen
    const auto health = MonsterWar::healthOf(points->CurrentHp, points->CurrentMaxHp, points->CurrentHp >= 1);
    Fighter->ShowHealth(health.part, health.percent);
    if (health.part > 0) return;
    // Final for this race: health and gauge are no longer updated until Init clears the flag.
    isDown_ = true;
    Effect_Full->setActive(false);
    GaugeSprite->setFill(0);
}

void WarTeam::UpdateGauge(float wanted) {
    // Besides saving work, the equality keeps the effects of a full gauge from starting again on
    // each frame while it stays full.
    if (isDown_ || wanted == gauge_) return;
    // Falls at once but rises by at most Time::frame() per call. From 0.4 with 0.7 wanted and a
    // frame of 0.02 it goes to 0.42; with 0.1 wanted it goes straight to 0.1. The minimum makes it
    // land exactly on the wanted value.
    gauge_ = wanted < gauge_ ? wanted : std::min(gauge_ + Time::frame(), wanted);
    GaugeSprite->setFill(gauge_);
    Effect_Full->setActive(gauge_ >= 1);
    if (gauge_ < 1) return;
    UILogic::SetTweenerActive(Effect_Use, true);
    SoundMgr::PlayTableSound("Direct_MonsterBattle_05", eSoundLayer::All);
}

// The screen

void UIFIghtBattlePanel_New::onWake() {
    // Only the newest panel may stay, since an older one would answer the same events and play the
    // same sounds.
    for (const auto& other : findAll<UIFIghtBattlePanel_New>())
        if (other != this) destroy(other->object());
    onClick(CloseButton, "UI_CloseBtn", bind<&UIFIghtBattlePanel_New::PrevPanel>(this));
    onClick(HelpButton, bind<&UIFIghtBattlePanel_New::Help>(this), 0);
    // The panel is reused from race to race: a change of the race runs Init again on the same
    // object.
    onEvent<&UIFIghtBattlePanel_New::Init>(this, ChangeMonsterWarInfo);
    onEvent<&UIFIghtBattlePanel_New::BuffCntUpdate>(this, ChangeMonsterWarBuffCnt, ChangeMonsterWarBuffValue);
    onEvent<&UIFIghtBattlePanel_New::SetMonsterName>(this, UpdateMonsterWarChangeNickname);
    onEvent<&UIFIghtBattlePanel_New::SendEffectUpdate>(this, MonsterWardSendBuffEffect);
    onEvent<&UIFIghtBattlePanel_New::EndGame>(this, MonsterWarEndGame);
}

void UIFIghtBattlePanel_New::Init() {
    constexpr double untilTooLate = 10;
    const auto arena = ArenaStore::instance();
    if (!arena->CurrentMonsterWarRaceInfo) return PrevPanel();
    // The race shown so far is kept, because the event for its end can come after the next race
    // has replaced it.
    raceBefore_ = std::exchange(race_, arena->CurrentMonsterWarRaceInfo);
    SetSoundBgm();
    RoundLabel->setText(formatText("[b6b6b6]ROUND[-] [c1a272]{0}[-]", *race_->monster_battle_race_id));
    if (isFightMissed(*race_, untilTooLate)) {
        tellInHall(fightOverText);
        return PrevPanel();
    }
    // Before the fight the values in the store are still those of the last one. A player who joins
    // a running fight keeps them, as they already belong to it.
    if (MonsterWar::secondsUntil(MonsterWar::RaceTimes(*race_).fight) >= 0)
        arena->Team1_CurrentBuffValue = arena->Team2_CurrentBuffValue = arena->CurrentBuffCnt = 0;

    const auto bet = MonsterWar::betOn(*race_);
    // 0 without a bet, 1 or 2 for the side the player has bet on; a bet that is not on the first
    // monster counts as one on the second.
    MyTeam = !bet ? 0 : bet->batting_monster_id == race_->monster_id_1 ? 1 : 2;
    for (const auto& sign : {EnterObject, StartObject, CountObject}) sign->setActive(false);
    WatchGroup->setActive(!bet);
    HelpButton->setActive(bool(bet));
    // The numbers 1 and 2 are the units' ids in CharacterMgr, and LeaveMonsterBattle deletes the
    // units by the same ones.
    Team1->Init(1, race_->monster_id_1, race_->monster_color_1, arena->Team1_FirstUserNickName);
    Team2->Init(2, race_->monster_id_2, race_->monster_color_2, arena->Team2_FirstUserNickName);
    Team1->MyTeamObject->setActive(MyTeam == 1);
    Team2->MyTeamObject->setActive(MyTeam == 2);
    for (const auto& team : {Team1, Team2}) team->BuffGroup->setActive(bool(bet));
    // A value no count or clock can have, so the first frame draws both. UpdateCountdown also
    // takes it as the sign that no count has been shown yet.
    shownCount_ = shownTime_ = -1;
    // A timer left from the race before would hide the new sign and start the fight music too
    // early.
    cancel("Start");
    // Comes last because it depends on MyTeam and returns at once for a mere watcher.
    BuffCntUpdate();
}

void UIFIghtBattlePanel_New::PrevPanel() {
    // Results opened over the fight go as well, or they would lie over the entry screen.
    for (const auto& result : findAll<UIFIghtResultPanel_New>()) {
        result->object()->setActive(false);
        destroy(result->object());
    }
    // Hidden first, so that the panel is out of sight before the entry screen opens, whenever the
    // destruction takes effect.
    object()->setActive(false);
    destroy(object());
    if (const auto entry = MonsterBattleMgr::OpenUI("UIFightBattleEntryPanel", false))
        entry->get<UIFightBattleEntryPanel_New>()->Init();
}

void UIFIghtBattlePanel_New::SetSoundBgm() const {
    // Negative seconds mean the moment has passed, so zero already counts as fighting.
    const bool isFighting = MonsterWar::secondsUntil(MonsterWar::RaceTimes(*race_).fight) <= 0;
    SoundMgr::SetLayer(eSoundLayer::MonsterBattle, false, true);
    SoundMgr::PlayTableSound(isFighting ? "BGM_MonsterBattle_03" : "BGM_MonsterBattle_02",
                             eSoundLayer::MonsterBattle, true);
}

void UIFIghtBattlePanel_New::SetMonsterName() {
    const auto arena = ArenaStore::instance();
    Team1->ShowName(race_->monster_id_1, arena->Team1_FirstUserNickName);
    Team2->ShowName(race_->monster_id_2, arena->Team2_FirstUserNickName);
}

void UIFIghtBattlePanel_New::onFrame() {
    constexpr double untilFighters = -2;
    // No race until Init has run, and the steps below all read it.
    if (!race_) return;
    // While another screen of the hall is open the key belongs to that one, and this panel stays.
    if (input().released(Key::Escape) && MonsterBattleMgr::GetOpenUICnt() == 0) {
        SoundMgr::PlayTableSound("UI_CloseBtn", eSoundLayer::All);
        return PrevPanel();
    }
    UpdateCountdown();
    UpdateClock();
    UpdateGauges();
    // Health is first read two seconds after the start of the race.
    if (MonsterWar::secondsUntil(MonsterWar::RaceTimes(*race_).start) < untilFighters)
        for (const auto& team : {Team1, Team2}) team->UpdateHealth();
}

// The last ten seconds are counted one by one; in the last one the fight is called.
void UIFIghtBattlePanel_New::UpdateCountdown() {
    constexpr uint32_t countdownText = 10005535;
    constexpr int32_t lastCount = 10;
    constexpr float startTime = 1;
    const double left = MonsterWar::secondsUntil(MonsterWar::RaceTimes(*race_).fight);
    if (left <= 0 && shownCount_ < 0) return;  // the player has come later
    // Cuts off the fraction: 12.7 seconds left give 12 and the text, 10.4 give 10 and the big
    // number, and 0.6 give 0, which calls the fight.
    const auto count = int32_t(std::max(left, 0.));
    // Lets each whole second through once, so texts and sounds are not repeated on each frame.
    if (std::exchange(shownCount_, count) == count) return;
    EnterObject->setActive(count > lastCount);
    CountObject->setActive(count <= lastCount && count > 0);
    if (count > lastCount) return EnterLabel->setText(GetLocale(countdownText, count));
    if (count > 0) {
        CountLabel->setText(std::to_string(count));
        return SoundMgr::PlayTableSound("Direct_MonsterBattle_03", eSoundLayer::All);
    }
    StartObject->setActive(true);
    SoundMgr::PlayTableSound("Direct_MonsterBattle_04", eSoundLayer::All);
    // Named so that Init can cancel it. The music of the fight begins when the sign goes, a second
    // after the call.
    after(startTime, "Start", [this] {
        StartObject->setActive(false);
        SoundMgr::PlayTableSound("BGM_MonsterBattle_03", eSoundLayer::MonsterBattle, true);
    });
}

void UIFIghtBattlePanel_New::UpdateClock() {
    constexpr int32_t fightTime = 60;
    const MonsterWar::RaceTimes times(*race_);
    const auto passed = int32_t(std::max(-MonsterWar::secondsUntil(times.fight), 0.));
    // 12.8 seconds into the fight, passed is 12 and 48 are shown. Before the fight the clock
    // stands at 60, and once the race has ended it shows 0 even if the sixty seconds are not over.
    const int32_t left = MonsterWar::secondsUntil(times.end) <= 0 ? 0 : std::max(fightTime - passed, 0);
    if (std::exchange(shownTime_, left) != left) TimeLabel->setText(formatText("{0:D2}", left));
}

void UIFIghtBattlePanel_New::UpdateGauges() {
    constexpr double untilGauges = -10;
    // The button is shown just to players with a bet, so this also skips watchers, whose gauges
    // are hidden. For the rest the gauges stay empty until ten seconds after the start.
    if (!HelpButton->activeSelf() ||
        MonsterWar::secondsUntil(MonsterWar::RaceTimes(*race_).start) > untilGauges)
        return;
    Team1->UpdateGauge(partOfFullBuff(ArenaStore::instance()->Team1_CurrentBuffValue));
    Team2->UpdateGauge(partOfFullBuff(ArenaStore::instance()->Team2_CurrentBuffValue));
}

// Help

bool UIFIghtBattlePanel_New::isFull() const {
    const auto arena = ArenaStore::instance();
    // Any MyTeam but 1 reads the second side, so callers must first make sure that there is a bet.
    return partOfFullBuff(MyTeam == 1 ? arena->Team1_CurrentBuffValue : arena->Team2_CurrentBuffValue) >= 1;
}

void UIFIghtBattlePanel_New::Help() {
    constexpr uint32_t tooSoonText = 10005539;
    constexpr double pause = 0.05;
    if (MonsterWar::secondsUntil(MonsterWar::RaceTimes(*race_).fight) > 0) return refuseInHall(tooSoonText);
    // Sounds for each click during the fight, including those that the checks below do not send
    // on.
    SoundMgr::PlayTableSound("UI_MonsterBattle_06", eSoundLayer::All);
    const auto bet = MonsterWar::betOn(*race_);
    // Ignores a click without a bet, within the pause, with the side's gauge full or with the
    // player's own clicks used up.
    if (!bet || MonsterBuffClickDelay >= Time::now() || isFull() ||
        partOfMostClicks(ArenaStore::instance()->CurrentBuffCnt) >= 1)
        return;
    // The time until which further clicks are ignored; 0.05 seconds allow at most about twenty a
    // second.
    MonsterBuffClickDelay = Time::now() + pause;
    // Nothing is counted here: the numbers on the button are redrawn by BuffCntUpdate when the
    // store's values are reported as changed.
    MClient::MonsterWarBuffClick(race_->monster_battle_gsn, bet->batting_monster_id);
    Effect_Button_Touch->play();
}

void UIFIghtBattlePanel_New::BuffCntUpdate() {
    constexpr uint32_t fullText = 10000173;
    constexpr float beat = 0.12f;
    if (MyTeam == 0) return;
    // The button jumps to 1.08 of its size and shrinks back to 1 as part runs from 0 to 1.
    tween(this, {.duration = beat},
          [button = HelpButton](float part) { button->setLocalScale(Vec3(1.08f - 0.08f * part)); });
    for (const auto& sign : {BuffGaugeBar, Effect_Button_Wait}) sign->setActive(!isFull());
    for (const auto& label : {PushBuffLabel, RightGaugeLabel})
        label->color =
            isFull() ? UIConstants::FightBattleBuffBtnDisable : UIConstants::FightBattleBuffBtnEnable;
    const float clicks = partOfMostClicks(ArenaStore::instance()->CurrentBuffCnt);
    // The percentage is cut off, not rounded, so 99.6 shows as 99%. Once the side's gauge is full,
    // a text replaces the player's own share.
    RightGaugeLabel->setText(isFull() ? GetLocale(fullText) : formatText("{0}%", int(clicks * 100)));
    // The small bar on the button, which shows the player's clicks; the gauges of the sides have
    // their own sprites in WarTeam.
    GaugeSprite->setFill(clicks);
}

// The player's clicks fly to the gauge of his side.
void UIFIghtBattlePanel_New::SendEffectUpdate() {
    constexpr float speed = 2500;  // in the units of the screen
    constexpr int depth = 10;
    if (MyTeam == 0) return;
    const Ref<WarTeam> team = MyTeam == 1 ? Team1 : Team2;
    const Ref<SceneObject> goal = team->Effect_Buff_IN->object();
    const std::string_view name =
        MyTeam == 1 ? "Effect_Battle_Buff_Projectile_Blue" : "Effect_Battle_Buff_Projectile_Red";
    const auto shot = EffectMgr::instance()->SpawnUIEffect(name, Vec3(0), 1, depth, object());
    if (!shot) return;
    // The shot is a child of this panel, so both ends are converted to the panel's own
    // coordinates.
    const Vec3 from = object()->pointToLocal(HelpButton->position()),
               to = object()->pointToLocal(goal->position());
    // Only the horizontal distance sets the time: 500 units across take 0.2 seconds.
    const float length = std::abs(to.x - from.x) / speed;
    // The shot lives exactly as long as its flight, and the sparks at the gauge take over when it
    // arrives.
    shot->DestroyDelay = length;
    tween(this, {.duration = length}, [team, body = Ref(shot->object()), from, to](float part) {
        body->setLocalPosition(from + (to - from) * part);
        if (part >= 1) team->Effect_Buff_IN->play();
    });
}

// The end

// By then the next race may have begun.
void UIFIghtBattlePanel_New::EndGame() {
    constexpr float untilResult = 4, untilEmpty = 5;
    // A race is over once the store lists it among the previous ones; it is matched by
    // monster_battle_gsn, since the two may be different records.
    const auto isOver = [](const Rec<MonsterWarRaceInfo>& race) {
        return race && findBy(ArenaStore::instance()->PrevMonsterWarRaceInfos,
                              &MonsterWarRaceInfo::monster_battle_gsn, *race->monster_battle_gsn);
    };
    const auto ended = isOver(race_) ? race_ : raceBefore_;
    // The music stops even if neither race is found to be over, in which case nothing more
    // happens.
    SoundMgr::StopBGM();
    if (!isOver(ended)) return;
    // Both timers hold the finished race themselves, so a new Init in the meantime does not make
    // them act on the next one. The result comes first, and the fighters go a second later.
    after(untilResult, [this, ended] { Result(ended); });
    after(untilEmpty, [ended] { removeFighters(*ended); });
}

void UIFIghtBattlePanel_New::Result(const Rec<MonsterWarRaceInfo>& ended) {
    // A result of the player's own bet is not covered by another; one that merely tells a watcher
    // the winner does not stand in the way.
    if (const auto shown = findOne<UIFIghtResultPanel_New>(); shown && !shown->isWatchMode()) return;
    // Looked up afresh because the outcome is read from the listed record, while ended may be the
    // one taken before the fight.
    const auto race = findBy(ArenaStore::instance()->PrevMonsterWarRaceInfos,
                             &MonsterWarRaceInfo::monster_battle_gsn, *ended->monster_battle_gsn);
    const auto bet = MonsterWar::betOn(*race);
    // A bet whose reward_receive_type is no longer 0 is treated like none, and the player sees the
    // result as a watcher does.
    const bool isMine = bet && bet->reward_receive_type == 0;
    if (race->win_monster_id == 0) {  // called off: the entry screen gives the ticket back
        if (!isMine) tellInHall(fightOverText);
        // Done at once, without waiting for the later timer of EndGame, because the panel closes
        // on the next line.
        removeFighters(*race);
        return PrevPanel();
    }
    const bool isRed = race->win_monster_id != race->monster_id_1;
    // With a bet the result needs its number and whether it was won; a watcher gets the winner
    // with the colour and side it fought in. openInHall lists the screen, so the back key does not
    // leave the fight while it is open.
    if (isMine)
        openInHall<UIFIghtResultPanel_New>({.bet = bet->monster_battle_batting_gsn,
                                            .hasWon = race->win_monster_id == bet->batting_monster_id});
    else
        openInHall<UIFIghtResultPanel_New>({.winner = race->win_monster_id,
                                            .color = isRed ? race->monster_color_2 : race->monster_color_1,
                                            .isRed = isRed});
    // Set after the result has been opened; entering the hall sets it back to false.
    UIFIghtResultPanel_New::AutoSendPacket = true;
}

}  // namespace halvard
