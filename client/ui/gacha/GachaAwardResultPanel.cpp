/*
 * Stages the reveal of a single award: after a short pause its card, then a burst that swaps the
 * card for the item with its name and count. Init stores the source and the callback and starts
 * the EventUpdate routine, which goes through the stages on timers. Only at its end does the touch
 * layer appear, and a touch or Escape then leads to Close.
 */
#include "client/ui/gacha/GachaAwardResultPanel.h"

#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/ui/gacha/GachaCardAwardEventMgr.h"
#include "client/ui/gacha/GachaWindow.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/input/Input.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox awardResult() {
    using namespace hint;
    constexpr uint32_t touchText = 91350001;
    // Card and item both pop up from a fifth of their size within 0.3 seconds.
    const auto growing = [](TweenScale& tween) { tween.from = Vec3(0.2f), tween.duration = 0.3f; };
    const UiBox touch = heading("TouchLabel", touchText).centered().outlined().size(700, 40);
    return stack(
        {shade("Background"), icon("EffectGroup", "enchant_rays", 760).at(Pivot::Center).hidden(),
         picture("ItemCardSprite").size(264, 344).at(Pivot::Center).with<TweenScale>(growing).hidden(),
         picture("ItemBoxSprite", 240).at(Pivot::Center).with<TweenScale>(growing).hidden(),
         icon("Effect_Card_Opne", "enchant_burst", 620)
             .at(Pivot::Center)
             .with<TweenAlpha>(
                 [](TweenAlpha& fading) { fading.from = 1, fading.to = 0, fading.duration = 0.7f; })
             .hidden(),
         title("ItemTitleLabel").outlined().size(900, 50).at(Pivot::Center).moved(0, -190).hidden(),
         stack("TouchPanel", {touch.at(Pivot::Bottom, 60)}).cover().touchable().hidden()});
}

SCREEN(GachaAwardResultPanel, "Gacha/GachaAwardResultPanel")
HINTS(GachaAwardResultPanel, screen(), depth(14), awardResult())

void GachaAwardResultPanel::Init(std::shared_ptr<const AwardSource> source, Action<> closed) {
    source_ = std::move(source);
    closed_ = std::move(closed);
    onClick(TouchPanel, bind<&GachaAwardResultPanel::Close>(this));
    start(EventUpdate());
}

Routine GachaAwardResultPanel::EventUpdate() {
    constexpr float pause = 0.5f, showTime = 2;
    co_await seconds(pause);
    source_->music("BGM_Gacha_05");
    source_->sound("Direct_Gacha_31");
    // Light numbers start at 1, so 1 takes entry 0 of the table. With 0 or a number past the
    // table's end the rays stay hidden.
    if (const uint32_t light = source_->light(); light >= 1 && light <= std::size(awardCardLights)) {
        EffectGroup->color = awardCardLights[light - 1];
        EffectGroup->object()->setActive(true);
    }
    showSprite(ItemCardSprite, awardCardSprite(source_->design));
    co_await seconds(showTime);

    source_->sound("Direct_Gacha_32");
    ItemCardSprite->object()->setActive(false);
    Effect_Card_Opne->setActive(true);
    showSprite(ItemBoxSprite, source_->picture());
    ItemTitleLabel->setText(formatText("{0} [FECB47]x{1}[-]", source_->reward.name, source_->reward.count));
    ItemTitleLabel->object()->setActive(true);
    co_await seconds(showTime);
    // Leaving becomes possible only here, about 4.5 seconds after the start (0.5 + 2 + 2). onFrame
    // tests this same layer for Escape.
    TouchPanel->setActive(true);
}

void GachaAwardResultPanel::onFrame() {
    if (TouchPanel->activeSelf() && GlobalGachaEventManager::EventActive() && input().released(Key::Escape))
        Close();
}

void GachaAwardResultPanel::Close() {
    source_->sound("Direct_Gacha_35");
    // The exchange empties closed_ as it hands the callback over, so a second Close can't pass it
    // on again.
    endPanel(*this, std::exchange(closed_, {}));
}

}  // namespace halvard
