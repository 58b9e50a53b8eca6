/*
 * Deals up to five cards and lets their reels stop on the prizes. Play drives it: it lays the
 * cards, has markCards choose the signs for both runs, opens the cards, runs those with a bonus
 * sign once more and, for an award, changes the remaining cards into award cards. The stages share
 * NowCardType, which a card sets when its reel stops and which the counts, the shining signs and
 * the second run read. dealt_, set by Lay, bounds the cards that take part, so Lay must come
 * before Enter.
 */
#include "client/ui/gacha/GachaDeal.h"

#include <algorithm>

#include "client/base/Reply.h"
#include "client/data/Codes.h"
#include "client/ui/gacha/GachaEventMgr.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "engine/services/Random.h"
#include "engine/ui/Tween.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

using SignOf = eGachaRewardType;

// Both frames and the fire lie ready on the card from the start; ShowSign and StartChangeCardEvent
// bring them out.
UiBox dealtCard() {
    using namespace hint;
    const auto frame = [](std::string_view name, Color color) {
        return stack(name).look(theme::chosen).tint(color).size(150, 190).at(Pivot::Top, -9).hidden();
    };
    const UiBox fire = sparks("FireEffect", [](ParticleSystem& sparks) {
        sparks.startLifetime = 0.9f, sparks.burst = 60, sparks.radius = 60, sparks.startSpeed = 90;
        sparks.startSize = 22, sparks.gravity = -120;
        sparks.startColor = rgb(255, 190, 80), sparks.endColor = rgb(220, 50, 20);
    });
    return stack(
        {part("Window"),
         stack({frame("Effect_Bonus", theme::gold), frame("Effect_Award", rgb(190, 130, 255))}).over(),
         fire.at(Pivot::Center)});
}

// Only these two are shown; the others come later.
SignOf shownSign(SignOf sign) {
    return sign == SignOf::Bonus || sign == SignOf::Award ? sign : SignOf::None;
}

// The routines are running already, so waiting for them in turn takes no longer than the longest
// of them.
Routine allOf(std::vector<RoutineHandle> routines) {
    for (const RoutineHandle& routine : routines) co_await routine;
}

}  // namespace

COMPONENT(GachaCardEventObject)
HINTS(GachaCardEventObject, dealtCard())
COMPONENT(GachaDeal)
HINTS(GachaDeal, row(times(5, part<GachaCardEventObject>("Card_{0}").as("CardPanels").scaled(1.25f))).gap(12))

// A card

void GachaCardEventObject::Close() {
    // Comes first, so that a run still under way cannot set a sign or a light on the closed card
    // afterwards.
    stopAll();
    Effect_Bonus->setActive(false);
    Effect_Award->setActive(false);
    NowCardType = SignOf::None;
    Window->Close();
}

Routine GachaCardEventObject::ShowEvent(eGachaRewardType sign, int place,
                                        std::shared_ptr<const GachaSource> source, Action<> stopped) {
    Effect_Bonus->setActive(false);
    // Place 0 runs 8 faces and place 4 runs 20, which makes the cards stop one by one.
    const Reel::Run run{.speed = 3000,
                        .slowdown = 0.1f,
                        .slowedFaces = 8,
                        .faces = 8 + 3 * place,
                        .lastFaces = 2,
                        .brake = 1};
    const auto faces = source->strip(Prize, GachaWindow::kFaces);
    const Action<int> passed = [source](int) { source->tick(); };
    const SignOf shown = shownSign(sign);
    co_await Window->Run(run, faces, shown, passed);
    // Set before stopped() is called, because FirstStop reads this sign and counts it among the
    // others. Until here the card keeps the sign it had before the run.
    NowCardType = shown;
    Window->Flash();
    // Called before the rebound, so that the sound falls together with the stop.
    stopped();
    const Ref<SceneObject> belt = Window->Strip->Belt;
    co_await rebound(belt);
    if (shown == SignOf::Bonus) co_return;  // it runs once more
    Window->ShowLight(Prize.grade);
    Window->ShowName(Prize);
}

// With fire this takes 1.6 seconds up to the change, otherwise 1, and then a further second in
// which the new sign can be seen.
Routine GachaCardEventObject::StartChangeCardEvent(bool isByFire, std::shared_ptr<const GachaSource> source) {
    constexpr float burningTime = 1.6f, turningTime = 1;
    if (isByFire) FireEffect->play();
    co_await seconds(isByFire ? burningTime : turningTime);
    Window->Flash();
    source->sound("Direct_Gacha_30");
    NowCardType = SignOf::Award;
    // The window may have no face to mark. NowCardType is changed either way, and that is what
    // ShowSigns goes by.
    if (const auto face = Window->face()) face->Mark(SignOf::Award);
    co_await seconds(turningTime);
}

void GachaCardEventObject::ShowSign() {
    Effect_Bonus->setActive(NowCardType == SignOf::Bonus);
    Effect_Award->setActive(NowCardType == SignOf::Award);
    Window->Flash();
}

// All of them

void GachaDeal::Lay(size_t count) {
    // Seven prizes would still give five cards. The cards left out are closed as well, which
    // clears their old signs; ShowSigns looks at the whole row and would light them otherwise.
    dealt_ = std::min(count, CardPanels.size());
    for (size_t i = 0; i < CardPanels.size(); ++i) {
        CardPanels[i]->Close();
        CardPanels[i]->object()->setActive(i < dealt_);
    }
}

void GachaDeal::Enter() {
    constexpr float pause = 0.08f, way = 700;
    for (size_t i = 0; i < dealt_; ++i) {
        const Ref<SceneObject> card = CardPanels[i]->object();
        tween(this, {.duration = 0.4f, .delay = pause * float(i)},
              [card, place = card->localPosition()](float part) {
                  // The way left shrinks with the square: 700 below its place at part 0, 175 at
                  // 0.5 and none at 1. The place is read when Enter is called, so the cards must
                  // be at rest then.
                  card->setLocalPosition(place - Vec3(0, way * (1 - part) * (1 - part), 0));
              });
    }
}

size_t GachaDeal::count(eGachaRewardType sign) const {
    return size_t(std::count_if(CardPanels.begin(), CardPanels.begin() + ptrdiff_t(dealt_),
                                [sign](const auto& card) { return card->NowCardType == sign; }));
}

Routine GachaDeal::Play(std::vector<GachaPrize> prizes, eGachaRewardType event, bool hasDragon) {
    // Indexed by the event, so Play must be given no sign type beyond the third.
    constexpr float untilTheGame[] = {0.3f, 1, 2};
    Lay(prizes.size());
    std::vector<uint32_t> grades;
    for (size_t i = 0; i < dealt_; ++i) {
        CardPanels[i]->Prize = prizes[i];
        grades.push_back(prizes[i].grade);
    }
    const DealMarks marks =
        markCards(event, grades, hasDragon, [] { return uint32_t(randomInt(0, 1'000'000)); });
    if (marks.callsDragon) GachaEventMgr::StartDragonEvent();

    source->sound("Direct_Gacha_03");
    co_await Open(marks);
    if (event == SignOf::Bonus) {
        ShowSigns(SignOf::Bonus);
        co_await seconds(1);
    }
    // This goes by the signs on the cards and not by the event: cards with a bonus sign run again
    // even if too few came together to win.
    co_await OpenAgain(marks);
    const bool isByFire = marks.callsDragon;
    if (event == SignOf::Award) co_await ChangeIntoAwards(isByFire);
    if (marks.callsDragon) GachaEventMgr::StartUpEventUpdate();
    // Shines after the change, so that the changed cards light up together with those that had the
    // sign from the beginning.
    if (event == SignOf::Award) ShowSigns(SignOf::Award);
    co_await seconds(untilTheGame[size_t(event)]);
}

Routine GachaDeal::Open(DealMarks marks) {
    // Held until the last reel has stopped, and then released with the routine.
    const auto running = source->running();
    std::vector<RoutineHandle> runs;
    for (size_t i = 0; i < dealt_; ++i) {
        const Action<> stopped = bind(this, [this, i] { FirstStop(i); });
        runs.push_back(
            CardPanels[i]->start(CardPanels[i]->ShowEvent(marks.cards[i].first, int(i), source, stopped)));
    }
    co_await allOf(runs);
}

void GachaDeal::ShowSigns(eGachaRewardType sign) {
    source->sound("Direct_Gacha_24");
    for (const auto& card : CardPanels)
        if (card->NowCardType == sign) card->ShowSign();
}

void GachaDeal::FirstStop(size_t card) {
    constexpr std::string_view bonusSounds[] = {"Direct_Gacha_06", "Direct_Gacha_33", "Direct_Gacha_34"};
    const GachaCardEventObject& stopped = *CardPanels[card];
    // The count includes this card, so it is at least 1 here: the first bonus sign plays sound 06,
    // the second 33, and from the third on it is 34.
    if (stopped.NowCardType == SignOf::Bonus)
        return source->sound(bonusSounds[std::min<size_t>(count(SignOf::Bonus), 3) - 1]);
    const bool isItem = stopped.Prize.kind == GachaPrize::Item;
    const bool isPrecious = stopped.Prize.grade >= uint32_t(eGrade::Hero);
    source->sound(!isPrecious ? "Direct_Gacha_05" : isItem ? "Direct_Gacha_10" : "Direct_Gacha_40");
}

void GachaDeal::SecondStop(size_t card) {
    const GachaPrize& prize = CardPanels[card]->Prize;
    if (prize.grade >= uint32_t(eGrade::Hero))
        source->sound(prize.kind == GachaPrize::Item ? "Direct_Gacha_10" : "Direct_Gacha_40");
    else
        source->sound(prize.grade == uint32_t(eGrade::Rare) ? "Direct_Gacha_09" : "Direct_Gacha_08");
}

// The cards with the sign of the bonus show at last what they hold.
Routine GachaDeal::OpenAgain(DealMarks marks) {
    if (count(SignOf::Bonus) == 0) co_return;
    co_await seconds(0.5f);
    const auto running = source->running();
    std::vector<RoutineHandle> runs;
    // Counts the cards that run again, not the whole row. If cards 1 and 4 do, they get places 0
    // and 1, thus 8 and 11 faces, with no long wait for the gaps.
    int place = 0;
    for (size_t i = 0; i < dealt_; ++i) {
        const Ref<GachaCardEventObject> card = CardPanels[i];
        if (card->NowCardType != SignOf::Bonus) continue;
        const uint32_t grade = card->Prize.grade;
        // A teasing card holds a Magic prize but runs under the light of a Rare one. ShowEvent
        // sets the light of the true grade when it ends without a bonus sign.
        const bool isTeasing = source->teases() && grade == uint32_t(eGrade::Magic) && randomInt(0, 10) < 6;
        if (grade >= uint32_t(eGrade::Rare) || isTeasing) {
            source->sound("Direct_Gacha_07");
            card->Window->ShowLight(isTeasing ? uint32_t(eGrade::Rare) : grade);
        }
        const Action<> stopped = bind(this, [this, i] { SecondStop(i); });
        runs.push_back(card->start(card->ShowEvent(marks.cards[i].second, place++, source, stopped)));
    }
    co_await allOf(runs);
}

Routine GachaDeal::ChangeIntoAwards(bool isByFire) {
    if (count(SignOf::Award) == dealt_) co_return;
    if (isByFire) {
        // The cards start to burn when the fire event gives its answer, not after a fixed time.
        const Answer burns;
        GachaEventMgr::StartFireEventUpdate(burns);
        co_await burns;
    } else {
        co_await seconds(0.5f);
    }
    source->miniSound("Direct_Gacha_31");
    std::vector<RoutineHandle> changes;
    // Cards that bear the award sign already are left alone: with three of five, two change.
    for (size_t i = 0; i < dealt_; ++i)
        if (CardPanels[i]->NowCardType != SignOf::Award)
            changes.push_back(CardPanels[i]->start(CardPanels[i]->StartChangeCardEvent(isByFire, source)));
    co_await allOf(changes);
}

}  // namespace halvard
