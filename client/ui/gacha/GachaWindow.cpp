/*
 * Runs a strip of card faces past a window and stops it with the prize in view. Run fills the
 * strip with shuffled faces and decoy signs, turns the card over if it lies face down, then spins;
 * the prize is written into the stopping face by a callback. Close puts the card face down again,
 * so the next Run turns it anew. The light, the name and the flash are separate calls for the
 * owner to time, and rebound and endPanel serve the panels around the window.
 */
#include "client/ui/gacha/GachaWindow.h"

#include <algorithm>

#include "client/game/rules/cards/CardKind.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/ui/cards/CardFace.h"
#include "client/ui/cards/results/CardTurn.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/services/Random.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {

COMPONENT(GachaFace)
HINTS(GachaFace, stack({part("Face"), picture("ClassIconSprite", 30).mayBeEmpty().at(Pivot::TopLeft, 10),
                        icon("BonusCardSprite", "gacha_sign_bonus", 46).at(Pivot::TopRight, 4).hidden(),
                        icon("AwardCardSprite", "gacha_sign_award", 46).at(Pivot::TopRight, 4).hidden()})
                     .size(CardFace::width, CardFace::height))

static UiBox gachaWindow() {
    using namespace hint;
    const Vec2 window{CardFace::width, CardFace::height};
    const UiBox flash =
        icon("Effect_Stop", "enchant_burst", 230).at(Pivot::Center).with<TweenAlpha>([](TweenAlpha& fading) {
            fading.from = 1, fading.to = 0, fading.duration = 0.5f;
        });
    return column(
               {stack({stack("Light", {icon("Rays", "enchant_rays", 240).at(Pivot::Center)}).over().hidden(),
                       cardTurn(
                           "Turn",
                           {reel("Strip", times(GachaWindow::kFaces, part<GachaFace>("Face_{0}")), window)}),
                       flash.hidden()})
                    .size(window.x, window.y),
                stack({stack("NameGroup", {label("NameLabel").font(16).lines(2).centered()})
                           .pad(6, 0)
                           .look(theme::sunken)})
                    .size(152, 42)})
        .gap(4);
}

COMPONENT(GachaWindow)
HINTS(GachaWindow, gachaWindow())

void GachaFace::Show(const GachaPrize& prize) {
    CardRow card;
    card.Grade = prize.grade;
    card.Icon = prize.icon;
    Face->Show(card);
    // Set after Face->Show, so the gacha's own background colour stands whatever the face has
    // chosen for the grade.
    Face->GradeBgSprite->color = UILogic::GetGachaGradeBgColor(int32_t(prize.grade));
    showSprite(ClassIconSprite, prize.classIcon);
    // Showing a prize clears the sign, so a sign has to be marked after Show, as Run does.
    Mark(eGachaRewardType::None);
}

void GachaFace::Mark(eGachaRewardType sign) {
    BonusCardSprite->setActive(sign == eGachaRewardType::Bonus);
    AwardCardSprite->setActive(sign == eGachaRewardType::Award);
}

void GachaWindow::Close() {
    Light->setActive(false);
    Effect_Stop->setActive(false);
    NameGroup->setActive(false);
    Turn->Lay(false);
    isOpen_ = false;
}

Routine GachaWindow::Run(Reel::Run run, std::vector<GachaPrize> faces, eGachaRewardType sign,
                         Action<int> passed) {
    NameGroup->setActive(false);
    // Copied before the shuffle, which may move the first entry anywhere. The list must hold at
    // least one face.
    const GachaPrize prize = faces.front();
    shuffle(faces);
    std::vector<Ref<GachaFace>> all;
    for (size_t i = 0; i < Strip->faceCount(); ++i) {
        all.push_back(Strip->face(i)->get<GachaFace>());
        // The remainder repeats a short list: three entries fill seven faces as 0, 1, 2, 0, 1, 2,
        // 0.
        all[i]->Show(faces[i % faces.size()]);
    }
    // Some of the others promise something too.
    const auto count = int32_t(all.size()), first = randomInt(0, count);
    all[size_t(first)]->Mark(eGachaRewardType::Bonus);
    // The offset runs from 1 to count - 1, so Award never lands on the Bonus face. With 7 faces,
    // first 5 and offset 4, it goes to 9 % 7 = 2.
    all[size_t(first + randomInt(1, count)) % all.size()]->Mark(eGachaRewardType::Award);

    // The strip names the place, and the prize overwrites whatever face is there, so the shuffle
    // has no say in the result. The decoy signs go first, leaving the real sign alone.
    const Action<size_t> bring = bind(this, [this, prize, sign, all](size_t place) {
        for (const auto& other : all) other->Mark(eGachaRewardType::None);
        face_ = all[place];
        face_->Show(prize);
        face_->Mark(sign);
    });
    Strip->Rewind();
    // The flag is set before the wait. A second Run without Close in between skips the turn and
    // goes straight to the spin.
    if (!std::exchange(isOpen_, true)) co_await Turn->TurnOver();
    co_await Strip->Spin(run, passed, bring);
}

void GachaWindow::ShowLight(uint32_t grade) {
    Light->setActive(grade > uint32_t(eGrade::Normal));
    Rays->color = UILogic::GetGradeComposeFontColor(int32_t(grade));
}

void GachaWindow::ShowName(const GachaPrize& prize) {
    NameGroup->setActive(true);
    NameLabel->setText(prize.name);
    NameLabel->color = UILogic::GetGradeFontColor(int32_t(prize.grade));
}

void GachaWindow::Flash() {
    // An active object set active again would not change, so it goes off first to let the flash
    // start over.
    Effect_Stop->setActive(false);
    Effect_Stop->setActive(true);
}

Routine rebound(Ref<SceneObject> belt) {
    // Each way is relative to the last end: the belt goes to 15, then -10, then back to 0. The
    // ways must add up to zero, or the last line would make the belt jump.
    constexpr struct { float way, speed; } swings[] = {{15, 300}, {-25, 200}, {10, 100}};
    const Vec3 rest = belt->localPosition();
    float x = 0;
    for (const auto& [way, speed] : swings) {
        const float end = x + way;
        while (x != end) {
            const float step = speed * Time::frame();
            // Clamping makes x land exactly on end, which the loop's comparison of floats needs in
            // order to finish. At 300 a second and frames of 0.02 seconds, x goes 6, 12, 15.
            x = way > 0 ? std::min(x + step, end) : std::max(x - step, end);
            belt->setLocalPosition(rest + Vec3(x, 0, 0));
            co_await nextFrame();
        }
    }
    belt->setLocalPosition(rest);
}

void endPanel(const Component& panel, const Action<>& closed) {
    // Hidden before it is destroyed, so the callback can open the next panel with nothing of this
    // one in view.
    panel.object()->setActive(false);
    destroy(panel.object());
    closed();
}

}  // namespace halvard
