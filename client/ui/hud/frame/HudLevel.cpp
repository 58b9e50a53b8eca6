/*
 * Lays out two parts of the HUD and keeps them current: a row with level, experience, tendency and
 * a few buttons, and a bar of experience. Both take their fraction from levelProgress(), so the
 * percentage and the bar agree. They fill themselves on being enabled and again on ExpUpdate; the
 * row also listens to UpdateTendency. Clicks and events are bound in onWake, while the check of
 * the network starts anew in onEnable.
 */
#include "client/ui/hud/frame/HudLevel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ExpLowData.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/services/Hud.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/frame/HudStatus.h"
#include "client/ui/pvp/Tendency.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "engine/services/Device.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(HudLevel)
HINTS(
    HudLevel,
    row({stack({hudLabel("LevelLabel", 24).tint(theme::gold).centered()}).pad(4).size(54).look("hud_level"),
         column("TendencyButton",
                {row({icon("TendencySprite", "tendency_netural", 20), hudLabel("TendencyLabel", 14)}).gap(3),
                 hudLabel("ExpLabel", 14).tint(theme::gold)})
             .gap(0)
             .pad(7, 4)
             .width(88)
             .height(46)
             .look(theme::glass),
         roundButton("ChattingInfoButton", "hud_chat", 50),
         roundButton("PowerSavingModeButton", "hud_sleep", 42),
         icon("WifiSprite", "hud_wifi", 20).at(Pivot::TopLeft).moved(0, 24)})
        .gap(4))

COMPONENT(HudExperience)
HINTS(HudExperience, acrossTheView(filledSprite("ExpSlider", theme::progress).height(10)))

// Within the present level; 1 or more at the top.
static float levelProgress() {
    // The table row holds the total at which the level starts and the amount it takes. With
    // TotalExp 1000, NeedExp 500 and 1250 points, the result is 250 / 500 = 0.5. The subtraction
    // is unsigned, so it relies on a row whose TotalExp is not above exp.
    const uint64_t exp = NetData::instance()->MainUserInfo->ullExp;
    const auto level = LowDataMgr::GetExpInfo(exp);
    if (!level) return 0;
    // A level that needs nothing counts as full, which also avoids a division by zero.
    return level->NeedExp == 0 ? 1 : float(double(exp - level->TotalExp) / double(level->NeedExp));
}

void HudLevel::onWake() {
    onClick(TendencyButton, eUISoundCommon::Confirm, [] {
        if (!isOpenNpcFunctions()) openScreen("TendencyInfoPanel");
    });
    onClick(ChattingInfoButton, eUISoundCommon::Confirm, [] {
        if (!UIPanelCloser::shownScreen("RuneEnchantPopupPanel")) UIMgr::Open<ChattingPanel>();
    });
    const auto savePower = [] {
        // Played by hand, since the onClick below is given no sound.
        SoundMgr::PlayUISound(eUISoundCommon::Confirm);
        UIPanelCloser::OnCloseHUDFrontPanels();
        openScreen("QuickSleepModePanel");
    };
    onClick(PowerSavingModeButton, savePower, 0.3f);
    onEvent<&HudLevel::Refresh>(this, ExpUpdate, UpdateTendency);
}

void HudLevel::onEnable() {
    Refresh();
    // The first check runs at once, so the icon does not keep a stale state for half a second.
    start(every(0.5f, [this] { WifiSprite->setActive(reachability() == Reachability::LocalNetwork); }));
}

void HudLevel::Refresh() {
    constexpr uint32_t wholePercent = 10000146, percent = 10000428, number = 10000429;
    const float progress = levelProgress();
    LevelLabel->setText(std::to_string(UILogic::CharacterLv()));
    // From 1 upwards a fixed 100 is shown, whatever the fraction; below that, 0.5 is passed on as
    // 50.
    ExpLabel->setText(progress >= 1 ? GetLocale(wholePercent, 100) : GetLocale(percent, progress * 100));

    const int32_t tendency = NetData::instance()->MainUserInfo->iTendency;
    TendencyLabel->setText(GetLocale(number, tendency));
    // Without a grade for this value the sprite stays as it was.
    if (const auto grade = UIPVPHelper::GetTendencyInfo(tendency))
        UIPVPHelper::SetTendencySprite(TendencySprite, grade);
}

void HudExperience::onWake() {
    onEvent<&HudExperience::Refresh>(this, ExpUpdate);
}

void HudExperience::Refresh() {
    ExpSlider->setFill(levelProgress());
}

}  // namespace halvard
