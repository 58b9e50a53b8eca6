/*
 * Asks the server for another preset and shows the one in use. A tap goes to SendPreset, while the
 * marked tab follows PresetStore through Refresh, on enabling and on PresetUpdateEvent. The pause
 * after a change is kept in GlobalData, so it does not belong to one bar; onFrame draws what is
 * left of it.
 */
#include "client/ui/character/PresetBar.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/requests/PresetRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/time/CoolTimeGlobalData.h"
#include "client/game/store/PresetStore.h"
#include "client/services/Toasts.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/CoolTimeSweep.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox presetTabs() {
    using namespace hint;
    const auto number = [](const char* sign) { return UiBoxes{caption(sign).centered()}; };
    return column({row("ToggleTab", {tab(0, number("I")), tab(1, number("II")), tab(2, number("III"))})
                       .height(theme::smallButtonSize.y)
                       .gap(4),
                   stack("CoolTimeSprite").look(theme::whiteBar).tint(theme::progress).height(4)})
        .gap(3);
}

COMPONENT(PresetBar)
HINTS(PresetBar, presetTabs())

static const CoolTimeData* pauseAfterChange() {
    // Can be null, so SendPreset tests the pointer before it asks whether the pause is running.
    return GlobalData::instance().CoolTimeData.GetEtcCooltimeData(eCoolTimeType::PresetChange);
}

void PresetBar::onWake() {
    ToggleTab->Init_NoChangeInit(0, bind<&PresetBar::SendPreset>(this));
    onEvent<&PresetBar::Refresh>(this, PresetUpdateEvent);
}

void PresetBar::Refresh() {
    // Takes the choice from the store, so the tabs also follow a change that was not made here.
    ToggleTab->VisualSet(int32_t(PresetStore::instance()->CurrentPresetIdx));
}

void PresetBar::onFrame() {
    CoolTimeSprite->setFill(shareLeft(pauseAfterChange()));
}

void PresetBar::SendPreset(int32_t index) {
    constexpr uint32_t alreadyUsedText = 19000536;
    constexpr double pause = 3;
    // Tested before the pause, so a tap on the current preset gets its message even then; a tap on
    // another one during the pause is dropped silently.
    if (uint32_t(index) == PresetStore::instance()->CurrentPresetIdx) return refuseWith(alreadyUsedText);
    if (const auto last = pauseAfterChange(); last && last->CoolTimeActive()) return;
    UIPanelCloser::Close<ItemInfoPopup>();
    // Runs with the reply, so the three seconds begin then and not at the tap. It captures
    // nothing, since SendPreset has long returned by that time.
    const auto changed = [] {
        GlobalData::instance().CoolTimeData.AddEtcCoolTime(eCoolTimeType::PresetChange, pause);
    };
    MClient::ChangePresetIdx(uint32_t(index), UILogic::replyTo(changed, UILogic::Wait::Unchecked));
}

}  // namespace halvard
