/*
 * Shows what became of a single item, first covered and then revealed. Opened stores the step and
 * the icon's data and leaves only a hint to be read; the first touch that counts takes the cover
 * away and lights one of two effects, and ShowResult follows on a timer with the name and the
 * closing hint. Process carries the screen from Start through AnimationPlaying to End and decides
 * what a touch does, so touches during the animation have no effect.
 */
#include "client/ui/enchant/EquipmentEnchantResult_Item.h"

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/net/protocol/items.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

struct StepTexts {
    uint32_t before, result;  // before it is revealed, and then
};
constexpr uint32_t successText = 10021072, failureText = 10021073;
// A new Step needs its row at the same position, as the enum's number is the index: FailedAwaken
// is 1, which gives 10021076 while covered and 10021073 afterwards. A result of 0 leaves the
// heading empty.
constexpr StepTexts kTexts[] = {
    {10021076, successText}, {10021076, failureText}, {10021077, 0}, {10021057, 0}};  // by Step

UiBox itemResult() {
    using namespace hint;
    // Both lights go under StartEnableArr, and OnClickButton takes the success at 0 and the
    // failure at 1, so Success has to be made before Failure.
    const auto light = [](std::string_view name, std::string_view sprite, Color color) {
        const UiBox rays = icon("Rays", sprite, 420).noField().tint(color).at(Pivot::Center);
        return stack(name, {rays.with<TweenScale>(
                                [](TweenScale& growth) { growth.from = Vec3(0.1f), growth.duration = 0.8f; }),
                            sparks("Sparks",
                                   [=](ParticleSystem& sparks) {
                                       // The light is hidden until the reveal, so its burst goes
                                       // off when the light is switched on, not when the screen
                                       // opens.
                                       sparks.playOnWake = true;
                                       sparks.burst = 40, sparks.startLifetime = 1.2f;
                                       sparks.startSpeed = 300, sparks.startSize = 16;
                                       sparks.startColor = color;
                                       // The same colour with no alpha: the sparks fade out
                                       // instead of changing hue.
                                       sparks.endColor = {color.r, color.g, color.b, 0};
                                   })
                                .at(Pivot::Center)})
            .noField()
            .as("StartEnableArr")
            .over()
            .hidden();
    };
    const UiBox cover = icon("Cover", "enchant_cover", 0).over();
    return stack({shade("ClickButton").tint(EnchantResultScreen::darkness),
                  column({heading("ResultInfoLabel").font(34).centered().outlined().height(50),
                          stack({light("Success", "enchant_rays", theme::gold),
                                 light("Failure", "enchant_crack", theme::bad),
                                 stack("Result", {part("ResultItemIcon").over(), cover})
                                     .noField()
                                     .size(theme::slotSize)
                                     .scaled(1.8f)
                                     .at(Pivot::Center)})
                              .height(330),
                          heading("ItemNamaLabel").centered().outlined().height(40),
                          label("InfomationLabel").centered().outlined().height(40)})
                      .width(700)
                      .at(Pivot::Center)});
}

}  // namespace

SCREEN(EquipmentEnchantResult_Item, "Popup/EnchantResult/EquipmentEnchantResult_Item")
HINTS(EquipmentEnchantResult_Item, depth(40), itemResult())

UIItemIcon::Data EquipmentEnchantResult_Item::iconOf(const EquipmentInfo& piece) {
    return {.Tid = piece.Tid,
            .Count = 1,
            .Enchant = piece.Enchant,
            .Tabletype = uint8_t(eRewardType::Equip),
            .IsShowCount = false,
            .ElementType = uint8_t(piece.ElementId),
            .ElementGrade = uint8_t(piece.ElementGrade)};
}

void EquipmentEnchantResult_Item::Init() {
    EnchantResultScreen::Init();
    // The icon lies in front of the shade, so a touch on it is sent to the same handler as one
    // beside it.
    onClick(ResultItemIcon->object(), eUISoundCommon::Confirm,
            bind<&EquipmentEnchantResult_Item::OnClickButton>(this));
}

void EquipmentEnchantResult_Item::Opened(const Arguments& asked) {
    constexpr double tooSoon = 0.2;
    step_ = asked.step;
    ResultItemData = asked.result;
    // Holding the covered icon must not tell what it is; ShowResult sets this back to true.
    ResultItemData.IsPressInfo = false;
    EndCallBack = asked.closed;
    // With a screen opened at 10.0, a touch at 10.1 is dropped and one at 10.2 counts, so a hasty
    // second tap does not reveal the item.
    StartTime = Time::now() + tooSoon;
    ResultItemIcon->Init(ResultItemData);
    ResultItemIcon->object()->setActive(false);  // the frame of its grade would tell
    ItemNamaLabel->setText("");
    ResultInfoLabel->setText("");
    InfomationLabel->setText(GetLocale(kTexts[size_t(step_)].before));
}

void EquipmentEnchantResult_Item::OnClickButton() {
    constexpr float revealTime = 1.5f;
    if (Process == eProcess::End) return Close();
    // Only the first accepted touch gets past this line. A second one would start the sound again
    // and set another timer for ShowResult.
    if (Process != eProcess::Start || Time::now() < StartTime) return;
    Process = eProcess::AnimationPlaying;
    // Changed options and mixes have no failure of their own here, so they get the success light
    // and sound, too.
    const bool isGood = step_ != Step::FailedAwaken;
    Cover->setActive(false);
    ResultItemIcon->object()->setActive(true);
    StartEnableArr[isGood ? 0 : 1]->setActive(true);
    SoundMgr::PlayTableSound(isGood ? "Direct_EquipStr_07" : "Direct_EquipStr_06", eSoundLayer::All);
    InfomationLabel->setText("");
    after(revealTime, [this] { ShowResult(); });
}

// From now on the icon tells of the item when it is held.
void EquipmentEnchantResult_Item::ShowResult() {
    constexpr uint32_t closeText = 10021058;
    Process = eProcess::End;
    // The flag is part of the icon's data, so the icon needs another Init to take it up.
    ResultItemData.IsPressInfo = true;
    ResultItemIcon->Init(ResultItemData);
    ItemNamaLabel->setText(ResultItemIcon->GetItemName());
    const uint32_t text = kTexts[size_t(step_)].result;
    ResultInfoLabel->setText(text ? GetLocale(text) : "");
    InfomationLabel->setText(GetLocale(closeText));
}

}  // namespace halvard
