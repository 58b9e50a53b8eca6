/*
 * Plays a card game for one hidden award. Init builds game_ from the source's design, replays the
 * cards that were open already and then waits for clicks; a click goes through Click and
 * ClickUpdate, which asks the source before the card counts. game_ alone knows what lies at which
 * position, and the card objects merely show it. Once game_ is over, ClickEndUpdate reports that
 * to the source, shows the matching cards and the rest, and hands the source and the closing
 * action to the result panel.
 */
#include "client/ui/gacha/GachaCardAwardEventMgr.h"

#include "client/game/requests/AnswerOf.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/ui/cards/results/CardTurn.h"
#include "client/ui/gacha/GachaAwardResultPanel.h"
#include "client/ui/gacha/GachaPopupHelpPanel.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

UiBox awardCard() {
    using namespace hint;
    const UiBox flash =
        icon("OpenEffect", "enchant_burst", 210).at(Pivot::Center).with<TweenAlpha>([](TweenAlpha& fading) {
            fading.from = 1, fading.to = 0, fading.duration = 0.5f;
        });
    return stack({stack("Effect_Matching").look(theme::chosen).tint(theme::gold).over(-9).hidden(),
                  cardTurn("Turn",
                           {stack("MatchEffect").look("item_aura").over(-9), picture("ItemIcon").over()}),
                  flash.hidden()})
        .touchable();
}

// The cards fill their vector in the order of the grid, and that index is the position by which
// game_ knows a card.
UiBox awardGame() {
    using namespace hint;
    constexpr uint32_t ruleText = 91350014;
    return stack({heading("RuleLabel", ruleText).centered().outlined().size(800, 40).at(Pivot::Top, 56),
                  grid(6, times(int(AwardGame::kCards),
                                part<GachaCardAwardEventObject>("Card_{0}").as("GachaCardAwardEventObjects")))
                      .gap(18)
                      .at(Pivot::Center),
                  iconButton("InfoButton", theme::help).at(Pivot::TopRight, 40),
                  stack("Help", {part("GachaHelpPanel").hidden()}).cover().layer()});
}

}  // namespace

std::string AwardSource::picture() const {
    return largePicture(reward.icon);
}

// Design 3 gives "gacha_award_card_03". The zero is fixed, so this form suits designs of one
// digit.
std::string awardCardSprite(uint32_t design) {
    return "gacha_award_card_0" + std::to_string(design);
}

COMPONENT(GachaCardAwardEventObject)
HINTS(GachaCardAwardEventObject, awardCard())
SCREEN(GachaCardAwardEventMgr, "Gacha/GachaCardAwardEventMgr")
HINTS(GachaCardAwardEventMgr, screen(), depth(12), awardGame())

void GachaCardAwardEventObject::Close() {
    Effect_Matching->setActive(false);
    OpenEffect->setActive(false);
    Turn->Lay(false);
}

// Designs count from 1, so design 4 takes awardCardLights[3]; 0 would reach outside the table.
// Without effects the card still turns over, but with neither glow nor burst.
void GachaCardAwardEventObject::Open(uint32_t design, bool hasEffects) {
    showSprite(ItemIcon, awardCardSprite(design));
    MatchEffect->color = awardCardLights[design - 1];
    MatchEffect->object()->setActive(hasEffects);
    OpenEffect->setActive(hasEffects);
    start(Turn->TurnOver());
}

void GachaCardAwardEventMgr::Init(std::shared_ptr<const AwardSource> source, Action<> closed) {
    source_ = std::move(source);
    closed_ = std::move(closed);
    // A new game must stand here before the picks are replayed into it below.
    game_ = AwardGame(source_->design);
    for (size_t i = 0; i < GachaCardAwardEventObjects.size(); ++i) {
        GachaCardAwardEventObjects[i]->Close();
        onClick(GachaCardAwardEventObjects[i]->object(), bind(this, [this, i] { Click(i); }));
    }
    InfoButton->setActive(source_->gacha() != 0);
    onClick(InfoButton, bind(this, [this] { GachaHelpPanel->SetGachaData(source_->gacha()); }));
    // Picks count positions from 1 and the game from 0, so pick 1 opens card 0. A pick that the
    // game refuses is not shown.
    for (const JackpotPick& pick : source_->picks())
        if (game_.turn(pick.position - 1, pick.grade)) Show(pick.position - 1);
    // If the replayed picks have ended the game already, no click could start the ending.
    if (game_.isOver()) start(ClickEndUpdate());
}

// One turn at a time: a second click before the answer would draw again while the first card is
// not yet recorded. A position holding 0 has not been turned.
void GachaCardAwardEventMgr::Click(size_t position) {
    if (turning_.done() && !game_.isOver() && game_.at(position) == 0)
        turning_ = start(ClickUpdate(position));
}

Routine GachaCardAwardEventMgr::ClickUpdate(size_t position) {
    const uint32_t design = game_.draw();
    const Reply<bool> isTurned;
    source_->turn(position, design, isTurned);
    // The game records the card after a good answer and not before, so a refused one stays closed
    // and can be clicked again.
    if (!co_await answerOf(isTurned, UILogic::Wait::Silent) || !game_.turn(position, design)) co_return;
    SoungBgmUpdate(design);
    Show(position);
    if (game_.isOver()) start(ClickEndUpdate());
}

void GachaCardAwardEventMgr::Show(size_t position) {
    GachaCardAwardEventObjects[position]->Open(game_.at(position), true);
}

// Must follow game_.turn(), so that the count includes the new card: the first of a design plays
// sound 27, the third sound 29, and a count of 0 would miss the table. Music changes at the second
// card of a design; after Gold's, Silver's no longer can.
void GachaCardAwardEventMgr::SoungBgmUpdate(uint32_t design) {
    enum { Silver = 3, Gold };
    constexpr std::string_view sounds[] = {"Direct_Gacha_27", "Direct_Gacha_28", "Direct_Gacha_29"};
    const size_t count = game_.count(design);
    source_->sound(sounds[count - 1]);
    if (IsGradeSoundChange || count != 2) return;
    if (design == Silver) source_->music("BGM_Gacha_02_01");
    if (design == Gold) {
        IsGradeSoundChange = true;
        source_->music("BGM_Gacha_02_02");
    }
}

Routine GachaCardAwardEventMgr::ClickEndUpdate() {
    constexpr float untilRest = 1.5f, restTime = 2.5f, matchTime = 2;
    InfoButton->setActive(false);
    const Reply<bool> isComplete;
    source_->complete(isComplete);
    if (!co_await answerOf(isComplete, UILogic::Wait::Silent)) {
        GlobalGachaEventManager::CloseEvent();
        co_return;
    }
    std::vector<Ref<GachaCardAwardEventObject>> match;
    // Gathered before turnRest(), so that cards turned for show cannot join the match.
    for (size_t i = 0; i < GachaCardAwardEventObjects.size(); ++i)
        if (game_.at(i) == game_.reward()) match.push_back(GachaCardAwardEventObjects[i]);
    for (const auto& card : GachaCardAwardEventObjects) card->MatchEffect->object()->setActive(false);
    for (const auto& card : match) card->Effect_Matching->setActive(true);
    co_await seconds(untilRest);
    for (const size_t position : game_.turnRest())
        GachaCardAwardEventObjects[position]->Open(game_.at(position), false);
    source_->sound("Direct_Gacha_43");
    co_await seconds(restTime);

    for (const auto& card : GachaCardAwardEventObjects)
        if (!std::ranges::count(match, card)) card->object()->setActive(false);
    source_->sound("Direct_Gacha_30");
    co_await seconds(matchTime);
    destroy(object());
    // The panel takes over the duty to call closed_; if it cannot be made, that is done here, so
    // the flow still ends.
    if (const auto result = UIMgr::MakeObject("GachaAwardResultPanel", object()->parent()))
        result->get<GachaAwardResultPanel>()->Init(source_, closed_);
    else
        closed_();
}

}  // namespace halvard
