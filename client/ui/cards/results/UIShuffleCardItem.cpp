/*
 * Takes one card through the states Closed, Revealing, Showing and Open. Init lays it face down,
 * and a touch starts Reveal, which turns it, may spin a strip of faces and ends in Complete.
 * OnEventSkip goes straight to Complete from either of the first two states, while SimpleInit
 * starts out Open with no routine at all. The running routine is kept in show_, and Clear stops it
 * before a new card or a skip takes over.
 */
#include "client/ui/cards/results/UIShuffleCardItem.h"

#include "client/data/UIConstants.h"
#include "client/services/SoundMgr.h"
#include "client/ui/cards/CardFace.h"
#include "client/ui/cards/CardItem.h"
#include "client/ui/cards/results/CardTurn.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/Reel.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/services/Random.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

constexpr int kStripCards = 7;

void playForAll(std::string_view key) {
    SoundMgr::PlayTableSound(key, eSoundLayer::All);
}

UiBox shuffleCard() {
    using namespace hint;
    const Vec2 window{CardFace::width, CardFace::height};
    const UiBox rays =
        icon("GradeRays", "enchant_rays", 210).at(Pivot::Center).with<TweenRotation>([](TweenRotation& turn) {
            // One full turn of 360 degrees in 12 seconds, so the loop starts again where it ended,
            // without a jump.
            turn.to = {0, 0, 360}, turn.duration = 12, turn.style = TweenStyle::Loop;
        });
    const UiBox light = stack("GradeEffect", {rays, sparks("GradeSparks", [](ParticleSystem& sparks) {
                                                        sparks.startLifetime = 1.2f, sparks.gravity = 25;
                                                        sparks.radius = 20, sparks.startSpeed = 260,
                                                        sparks.startSize = 15;
                                                    }).at(Pivot::Center)});
    const UiBox flash = icon("CompleteEffect", "enchant_burst", 230)
                            .at(Pivot::Center)
                            .with<TweenAlpha>([](TweenAlpha& fading) {
                                // Fades out in half a second, as long as Complete waits before it
                                // hides the flash.
                                fading.from = 1, fading.to = 0, fading.duration = 0.5f;
                            });
    const UiBox strike =
        stack("CardChangeUp_Lightning",
              {stack("GradeChangeUpEffect").look("ui_chosen").over(-6),
               icon("Bolt", "card_lightning", 120).at(Pivot::Center).with<TweenAlpha>([](TweenAlpha& fading) {
                   fading.from = 1, fading.to = 0, fading.duration = 0.7f;
               })});
    return column(
               {stack(
                    {light.over().hidden(),
                     cardTurn("Turn", {reel("Strip", times(kStripCards, part<CardFace>("Face_{0}")), window),
                                       part("ResultCardItem")}),
                     strike.layer().over().hidden(), flash.hidden(),
                     label("CardCntLabel").outlined().right().size(60, 30).at(Pivot::BottomRight, 10)})
                    .size(window.x, window.y),
                stack({stack("CardNameObject", {label("CardNameLabel").font(17).centered()})}).size(150, 26)})
        .gap(4)
        .touchable();
}

}  // namespace

SCREEN(UIShuffleCardItem, "Popup/Common/Card/UIShuffleCardItem")
HINTS(UIShuffleCardItem, shuffleCard())

void UIShuffleCardItem::onWake() {
    onClick(object(), bind<&UIShuffleCardItem::OnEventClickItem>(this));
}

void UIShuffleCardItem::Clear() {
    // The routine is stopped first, as it could otherwise switch parts on again later. The result
    // card and the turn are left to the callers, who need them in different positions.
    stop(show_);
    for (const auto& shown : {CompleteEffect, CardChangeUp_Lightning, GradeEffect, CardNameObject})
        shown->setActive(false);
    CardCntLabel->object()->setActive(false);
    Strip->object()->setActive(false);
}

void UIShuffleCardItem::Show(const Data& inData) {
    data_ = inData;
    Clear();
    ResultCardItem->object()->setActive(true);
    // Must come before the name and the grade are read, since both are taken from the card item.
    ResultCardItem->Init(data_.ResultTid, data_.CardType);
    CardNameLabel->setText(ResultCardItem->CardName);
    CardNameLabel->color = UIConstants::GradeBGFontColor[ResultCardItem->Grade];
    // A count of 3 is written as "x3"; a count of 0 leaves the label empty.
    CardCntLabel->setText(data_.Cnt ? formatText("x{0}", data_.Cnt) : "");
}

void UIShuffleCardItem::Init(const Data& inData, Action<> opened, int inSlotIdx) {
    Show(inData);
    // Replaces the callback of the former card, which is not called any more if that card was
    // never opened.
    opened_ = std::move(opened);
    CreateIdx = inSlotIdx;
    state_ = State::Closed;
    Turn->Lay(false);
    if (ResultCardItem->Tid == 0) {  // nothing to look forward to
        // Showing is set at once, so that neither a touch nor a skip can start a second routine
        // beside this one.
        state_ = State::Showing;
        show_ = start(Complete());
    } else if (data_.ShuffleType == eShuffleType::CardChange) {
        playForAll("Direct_PolyChange_02");
    }
}

// Being Open from the start, the card ignores touches and skips, and no callback is run.
void UIShuffleCardItem::SimpleInit(const Data& inData) {
    Show(inData);
    Turn->Lay(true);
    state_ = State::Open;
    ShowLight();
}

void UIShuffleCardItem::OnEventClickItem() {
    // Only the first touch counts; later ones leave the running reveal undisturbed.
    if (state_ != State::Closed) return;
    state_ = State::Revealing;
    show_ = start(Reveal());
}

void UIShuffleCardItem::OnEventSkip() {
    // In Showing, Complete is already under way and must not be started twice. In Open there is
    // nothing left to skip.
    if (state_ != State::Closed && state_ != State::Revealing) return;
    Clear();
    state_ = State::Showing;
    show_ = start(Complete());
}

Routine UIShuffleCardItem::Reveal() {
    const bool hasStrip = runsStrip(data_);
    Strip->object()->setActive(hasStrip);
    // The turned card shows either the strip or the result. When the strip runs, Complete brings
    // the result back in its place.
    ResultCardItem->object()->setActive(!hasStrip);
    if (hasStrip) {
        const auto cards = stripOf(data_, Strip->faceCount());
        for (size_t i = 0; i < cards.size(); ++i)
            Strip->face(i)->get<CardFace>()->Show(data_.CardType, cards[i]);
        Strip->Rewind();
    }
    playForAll("Direct_PolyCompose_02");
    co_await Turn->TurnOver();
    if (hasStrip) {
        // Each later slot passes one more face: slot 0 runs past 18, slot 4 past 22. Cards that
        // are opened together therefore stop one after another.
        const Reel::Run run{.speed = 1800, .slowdown = 0.06f, .faces = 18 + CreateIdx};
        // Keeps the strike away from the start and the end of the run; for slot 0 the bounds are 3
        // and 15.
        const int strikeAt = randomInt(3, run.faces - 3);
        const Action<int> passed = bind(this, [this, strikeAt](int count) { Passed(count, strikeAt); });
        // The reel names the place that is to receive the result, and that face is replaced while
        // the strip runs.
        const Action<size_t> bring = bind(this, [this](size_t place) {
            Strip->face(place)->get<CardFace>()->Show(data_.CardType, data_.ResultTid);
        });
        co_await Strip->Spin(run, passed, bring);
    }
    // Set before Complete begins, so that a skip from now on is ignored and cannot run it again.
    state_ = State::Showing;
    co_await Complete();
}

void UIShuffleCardItem::Passed(int count, int strikeAt) {
    playForAll("Direct_PolyCompose_04");
    if (count == strikeAt) Strike();
}

void UIShuffleCardItem::Strike() {
    constexpr uint32_t festive = uint32_t(eGrade::Legend);
    const uint32_t grade = promisedGrade(data_);
    // Grade 0 promises nothing, so the strip runs on without a strike.
    if (grade == 0) return;
    GradeChangeUpEffect->color = UIConstants::GradeComposeFontColor[grade];
    UILogic::SetTweenerActive(CardChangeUp_Lightning, true);
    playForAll("Direct_PolyCompose_05");
    // The colour above follows the promised grade, but the music depends on the grade of the
    // result itself.
    if (ResultCardItem->Grade >= festive)
        SoundMgr::PlayTableSound("BGM_Gacha_05", eSoundLayer::Direction, true);
}

void UIShuffleCardItem::ShowLight() {
    const uint32_t grade = ResultCardItem->Grade;
    GradeRays->color = UIConstants::GradeComposeFontColor[grade];
    // The rays grow by a tenth with each grade: grade 1 gives 0.95 and grade 4 gives 1.25.
    GradeRays->object()->setLocalScale(Vec3(0.85f + 0.1f * float(grade)));
    GradeEffect->setActive(grade > uint32_t(eGrade::Normal));
    CardNameObject->setActive(true);
    CardCntLabel->object()->setActive(true);
    ResultCardItem->SetIsToolTip(true);
}

// The result stands there, in its light.
Routine UIShuffleCardItem::Complete() {
    constexpr float CompleteTime = 0.5f;
    // Sets the final position without movement, because a skip can come while the card is face
    // down or halfway round.
    Turn->Lay(true);
    Strip->object()->setActive(false);
    CardChangeUp_Lightning->setActive(false);
    // Grade 0 gets no sound, flash or light, but still waits and reports that it is open.
    if (const uint32_t grade = ResultCardItem->Grade) {
        ResultCardItem->object()->setActive(true);
        playForAll("Direct_PolyCompose_03");
        // The sounds add up: a grade that reaches both limits plays all three.
        if (grade >= uint32_t(eGrade::Rare)) playForAll("Direct_PolyChange_01");
        if (grade >= uint32_t(eGrade::Hero)) playForAll("Direct_PolyCompose_05");
        UILogic::SetTweenerActive(CompleteEffect, true);
        ShowLight();
        // Relies on ShowLight having coloured the rays just before.
        GradeSparks->startColor = GradeRays->color;
        // The burst grows with the square of the grade: 2 gives 8 sparks, 5 gives 50.
        GradeSparks->burst = int(grade * grade) * 2;
        GradeSparks->play();
    }
    co_await seconds(CompleteTime);
    CompleteEffect->setActive(false);
    // Set before the callback, so that isOpen() is already true inside it.
    state_ = State::Open;
    // The callback is taken out before it is called. It runs only once, and may itself call Init
    // with a new one without that being lost.
    std::exchange(opened_, {})();
}

}  // namespace halvard
