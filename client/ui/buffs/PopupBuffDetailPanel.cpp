/*
 * Lays out and fills the popup for a single buff entry. Opened() passes the entry to SetData(),
 * which writes the texts and starts the countdown; onFrame() then moves the countdown on and
 * closes the popup when it reports the end.
 */
#include "client/ui/buffs/PopupBuffDetailPanel.h"

#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/ui/hud/field/HudBuffIcon.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

constexpr uint32_t kEffectText = 91190032;

SCREEN(PopupBuffDetailPanel, "Popup/Buff/PopupBuffDetailPanel")
HINTS(PopupBuffDetailPanel,
      popup(560, {row({part("Icon").scaled(2.6f),
                       column({heading("Name"), note("Type"), note("BuffTimeLabel")}).gap(2).centered(),
                       closeButton("CloseBtn")})
                      .gap(theme::wideGap),
                  divider(), label("DescLabel").lines(2), heading("EffectNameLabel", kEffectText).font(18),
                  well({scroll("ScrollView", {label("EffectLabel").wraps()}).height(170)})}))

void PopupBuffDetailPanel::Init() {
    onClick(CloseBtn, "UI_CloseBtn", bind<&PopupBuffDetailPanel::Close>(this));
}

void PopupBuffDetailPanel::SetData(const BuffItemInfo& entry) {
    const auto row = entry.BuffTableInfo;
    Icon->Show(entry.IconName, entry.frameColor());
    Name->setText(entry.Name);
    Type->setText(entry.ActionDes);
    // Hot time events and collection summaries have no row and take the color of grade 0.
    Name->color = Type->color = UILogic::GetBuffGradeColor(row ? row->BuffGrade : 0);
    DescLabel->setText(entry.BuffDesc);
    EffectNameLabel->object()->setActive(!entry.isHotTime);
    EffectLabel->setText(entry.BuffContents);
    ScrollView->resetPosition();
    countdown_.start(entry, BuffTimeLabel);
}

void PopupBuffDetailPanel::onFrame() {
    constexpr float period = 1;
    // An entry without a countdown never closes the popup, because tick() stays false for it. One
    // that was already over when it was opened closes after about a second, with the first full
    // period.
    if (countdown_.tick(period)) Close();
}

}  // namespace halvard
