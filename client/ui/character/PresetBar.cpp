#include "client/ui/character/PresetBar.h"

#include "client/app/state/CoolTimeGlobalData.h"
#include "client/app/state/GlobalData.h"
#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/net/events/ItemEvents.h"
#include "client/net/requests/PresetRequests.h"
#include "client/net/store/PresetStore.h"
#include "client/ui/frame/UIPanelCloser.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/layout/Hints.h"
#include "client/ui/logic/ServerCall.h"
#include "client/ui/toasts/Toasts.h"
#include "client/ui/widgets/CoolTimeSweep.h"
#include "client/ui/widgets/UIToggleTab.h"

namespace halvard {

static UiBox presetTab(size_t index, hint::Caption number) {
    using namespace hint;
    return tab(index, {caption(number).centered(), part("Sweep").as("CoolTimeSprite").over(2)});
}

COMPONENT(PresetBar)
HINTS(PresetBar, row("ToggleTab", {presetTab(0, "I"), presetTab(1, "II"), presetTab(2, "III")})
                     .height(theme::smallButtonSize.y)
                     .gap(4))

static const CoolTimeData* pauseAfterChange() {
    return GlobalData::instance().CoolTimeData.GetEtcCooltimeData(eCoolTimeType::PresetChange);
}

void PresetBar::onWake() {
    ToggleTab->Init_NoChangeInit(0, bind<&PresetBar::SendPreset>(this));
    onEvent<&PresetBar::Refresh>(this, PresetUpdateEvent);
}

void PresetBar::Refresh() {
    ToggleTab->VisualSet(int32_t(PresetStore::instance()->CurrentPresetIdx));
    for (const auto& sweep : CoolTimeSprite) sweep->Show(pauseAfterChange());
}

void PresetBar::SendPreset(int32_t index) {
    constexpr uint32_t alreadyUsedText = 19000536;
    constexpr double pause = 3;
    if (uint32_t(index) == PresetStore::instance()->CurrentPresetIdx)
        return UIMgr::ShowToastErrorMessagePanel(LowDataMgr::GetLocale(alreadyUsedText));
    if (const auto last = pauseAfterChange(); last && last->CoolTimeActive()) return;
    UIPanelCloser::Close<ItemInfoPopup>();
    const auto changed = [refresh = Action<>(bind<&PresetBar::Refresh>(this))] {
        GlobalData::instance().CoolTimeData.AddEtcCoolTime(eCoolTimeType::PresetChange, pause);
        refresh();
    };
    MClient::ChangePresetIdx(uint32_t(index), UILogic::replyTo(changed, UILogic::Wait::Unchecked));
}

}  // namespace halvard
