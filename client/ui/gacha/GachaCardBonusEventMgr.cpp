/*
 * Plays a bonus game of several turns on a row of cards. Init shows the turns left and waits for a
 * touch, which starts EventStart; that loops as long as the source has turns, lets ShowTurn play
 * one and then tells the source that it was shown. Within a turn the cards run through numbers
 * together and then, after a pause, through things. Progress lives in the source and not on the
 * screen, so the loop asks it anew each time round. At the end the result panel receives the
 * rewards, the source and the closing action.
 */
#include "client/ui/gacha/GachaCardBonusEventMgr.h"

#include "client/game/requests/AnswerOf.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/ui/gacha/GachaBonusResultPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/services/Random.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

// A face of the reel has the size of its window, so a single number fits into view at rest.
UiBox bonusCard() {
    using namespace hint;
    const Vec2 window{132, 52};
    const UiBox number = label("Number_{0}").font(40).centered().outlined().size(window.x, window.y);
    return column({stack({reel("Numbers", times(8, number), window)}).look(theme::glass), part("Window")})
        .gap(6);
}

UiBox bonusGame() {
    using namespace hint;
    constexpr uint32_t leftText = 91350011, touchText = 91350001;
    const UiBox flash = icon("Effect_Change", "enchant_burst", 170)
                            .at(Pivot::Center)
                            .with<TweenAlpha>([](TweenAlpha& fading) {
                                fading.from = 1, fading.to = 0, fading.duration = 0.5f;
                            });
    const UiBox number = stack({flash.hidden(), heading("CurrentNumLabel").font(44)}).width(80);
    const UiBox left =
        row("CurrentCntGroup", {caption(leftText).right().width(190), number, blank().width(50)})
            .look(theme::ribbon)
            .pad(20, 4);
    const UiBox touch = heading("OpenLabel", touchText).centered().outlined().size(700, 40);
    return stack({left.at(Pivot::Top, 40),
                  row(times(5, part<GachaCardBonusEventObject>("Card_{0}").as("CardBonus").scaled(1.2f)))
                      .gap(18)
                      .at(Pivot::Center),
                  stack("TouchPanel", {touch.at(Pivot::Bottom, 60)}).cover().touchable()});
}

// Starts the act on the cards that hold a prize and then waits for them one after the other. As
// they run at the same time, the whole takes as long as the longest. A card without a prize is
// passed over, but the others keep their index as place.
template <class Cards, class Act>
Routine together(const Cards& cards, Act act) {
    std::vector<RoutineHandle> acts;
    for (size_t i = 0; i < cards.size(); ++i)
        if (cards[i]->Prize) acts.push_back(cards[i]->start(act(*cards[i], int(i))));
    for (const RoutineHandle& each : acts) co_await each;
}

}  // namespace

COMPONENT(GachaCardBonusEventObject)
HINTS(GachaCardBonusEventObject, bonusCard())
SCREEN(GachaCardBonusEventMgr, "Gacha/GachaCardBonusEventMgr")
HINTS(GachaCardBonusEventMgr, screen(), depth(12), bonusGame())

Reel::Run BonusSource::countRun(int place) const {
    // Both counts grow with the place: 1 and 2 faces for place 0, 5 and 6 for place 4. Thus a card
    // further right runs longer.
    return {.speed = 2000, .slowdown = 0, .faces = place + 1, .lastFaces = place + 2, .brake = 1};
}

Reel::Run BonusSource::itemRun(int place) const {
    // Place 0 gets 8 faces and slowedFaces of 7, place 4 gets 68 and 67.
    const int faces = 8 + 15 * place;
    return {.speed = 2000,
            .slowdown = 0.01f,
            .slowedFaces = faces - 1,
            .faces = faces,
            .lastFaces = 8 + randomInt(0, 3),
            .brake = 0.6f,
            .brakeFrom = 2,
            .brakeTo = 5};
}

// A card

void GachaCardBonusEventObject::Close() {
    // Prize is left as it is; ShowTurn still asks for it after closing the card.
    Window->Close();
    Numbers->object()->setActive(false);
}

Routine GachaCardBonusEventObject::StartEvent(int place, std::shared_ptr<const BonusSource> source) {
    const auto write = [this](size_t face, uint64_t number) {
        Numbers->face(face)->get<Label>()->setText(std::to_string(number));
    };
    const auto highest = int32_t(source->highestCount());
    // With a highest count of 3, the eight faces read 1, 2, 3 and then five random numbers from
    // that range, so each possible number turns up at least once.
    for (size_t i = 0; i < Numbers->faceCount(); ++i)
        write(i, i < size_t(highest) ? i + 1 : uint64_t(randomInt(1, highest)));
    Numbers->object()->setActive(true);
    const Reel::Run run = source->countRun(place);
    // The actions hold the source by value, which keeps it alive as long as the reel may call
    // them.
    const Action<int> passed = [source](int) { source->tick(); };
    // The numbers written above are mere filling. The real count goes on the face that the reel
    // hands to this action.
    const Action<size_t> bring = [write, count = Prize.count](size_t face) { write(face, count); };
    co_await Numbers->Spin(run, passed, bring);
    source->sound("Direct_Gacha_38");
    const Ref<SceneObject> belt = Numbers->Belt;
    co_await rebound(belt);
}

Routine GachaCardBonusEventObject::ShowEvent(int place, std::shared_ptr<const BonusSource> source) {
    const Reel::Run run = source->itemRun(place);
    const auto faces = source->strip(Prize, GachaWindow::kFaces);
    const Action<int> passed = [source](int) { source->sound("Direct_Gacha_39"); };
    const auto sign = eGachaRewardType::None;
    // Sound, light and name wait for the end of the run, or they would give the prize away.
    co_await Window->Run(run, faces, sign, passed);
    source->sound(source->stopSound(Prize));
    Window->Flash();
    Window->ShowLight(Prize.grade);
    Window->ShowName(Prize);
}

// The game

void GachaCardBonusEventMgr::Init(std::shared_ptr<const BonusSource> source, Action<> closed) {
    source_ = std::move(source);
    closed_ = std::move(closed);
    for (const auto& card : CardBonus) card->Close();
    CurrentNumLabel->setText(std::to_string(source_->turnsLeft()));
    onClick(TouchPanel, bind(this, [this] {
                // Switched off before the game starts, so that a second touch cannot start another
                // EventStart beside it.
                TouchPanel->setActive(false);
                start(EventStart());
            }));
}

// They come up to the player, and stay there.
void GachaCardBonusEventMgr::Raise() {
    constexpr float height = 30;
    for (const auto& card : CardBonus)
        tween(this, {.duration = 0.3f},
              [card = card->object(), low = card->object()->localPosition()](float part) {
                  // The starting height is taken once, when the tween is made: at part 0.5 the
                  // card is 15 above it, at 1 the full 30.
                  card->setLocalPosition(low + Vec3(0, height * part, 0));
              });
}

Routine GachaCardBonusEventMgr::EventStart() {
    constexpr float pause = 0.5f;
    constexpr int mostFailures = 2;
    Raise();
    int failures = 0;
    while (const uint32_t left = source_->turnsLeft()) {
        const auto rewards = source_->rewards();
        // The turn about to be shown counts as used: with 3 left the label says 2.
        CurrentNumLabel->setText(std::to_string(left - 1));
        UILogic::SetTweenerActive(Effect_Change, true);
        co_await ShowTurn(rewards);
        const Reply<bool> isTold;
        source_->endTurn(isTold);
        co_await answerOf(isTold, UILogic::Wait::Silent);
        // What counts is whether the turns left have gone down, not the answer itself. If 3 were
        // left and 3 still are, that is one failure and the loop goes round again; a second in a
        // row closes the event, while a success between them sets the count back to 0.
        failures = source_->turnsLeft() < left ? 0 : failures + 1;
        if (failures < mostFailures) continue;
        GlobalGachaEventManager::CloseEvent();
        co_return;
    }
    for (const auto& card : CardBonus) card->object()->setActive(false);
    CurrentCntGroup->setActive(false);
    co_await seconds(pause);
    destroy(object());
    if (const auto result = UIMgr::MakeObject("GachaBonusResultPanel", object()->parent()))
        result->get<GachaBonusResultPanel>()->Init(source_->allRewards(), source_, closed_);
    else
        closed_();
}

// The rewards come by value because the routine outlives the call and must own them across its
// waits.
Routine GachaCardBonusEventMgr::ShowTurn(std::vector<GachaPrize> rewards) {
    constexpr float untilThings = 0.5f, readingTime = 1.2f, untilNext = 0.3f;
    for (size_t i = 0; i < CardBonus.size(); ++i) {
        CardBonus[i]->Close();
        // Cards beyond the rewards get an empty prize, or they would play last turn's again. With
        // three rewards, the last two of five cards stay still.
        CardBonus[i]->Prize = i < rewards.size() ? rewards[i] : GachaPrize();
    }
    const auto source = source_;
    const auto showNumber = [source](auto& card, int place) { return card.StartEvent(place, source); };
    {
        // Kept to the end of this block, which is when the last number has stopped, for a source
        // whose running() returns something to hold. The one in BonusSource plays a sound and
        // returns null.
        const auto running = source->running();
        co_await together(CardBonus, showNumber);
    }
    co_await seconds(untilThings);
    source->miniSound("Direct_Gacha_10");
    const auto showThing = [source](auto& card, int place) { return card.ShowEvent(place, source); };
    co_await together(CardBonus, showThing);
    co_await seconds(readingTime);
    source_->sound("Direct_Gacha_18");
    for (const auto& card : CardBonus) {
        card->Close();
        if (card->Prize) card->Window->Flash();
    }
    co_await seconds(untilNext);
}

}  // namespace halvard
