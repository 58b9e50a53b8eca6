/*
 * Fills a fixed set of icons with the buffs and bonus hours that UILogic lists for the HUD. The
 * grid fetches the whole list anew when it is enabled and on each buff event, so no icon keeps a
 * state that must be brought up to date.
 */
#include "client/ui/hud/field/HudBuffIcon.h"

#include "client/base/EventListner.h"
#include "client/data/tables/HotTimeEventScheduleLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/events/SkillEvents.h"
#include "client/ui/hud/CharacterDisplay.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/items/BuffColors.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/world/skills/BuffController.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(HudBuffIcon)
HINTS(HudBuffIcon, stack({stack("ParentObject", {picture("BuffSprite", 26),
                                                 stack("BuffLineSprite").look(theme::whiteFrame).over()})
                              .size(30)
                              .look(theme::slot)
                              .hidden()}))

// The third line, which is rarely needed, reaches beyond the place.
COMPONENT(HudBuffGrid)
HINTS(HudBuffGrid,
      stack({grid(10, times(30, part<HudBuffIcon>("Buff_{0}").as("Icons"))).gap(2).at(Pivot::TopLeft)})
          .size(340, 64))
HUD_PART(HudBuffGrid, HudPlace::Buffs)

void HudBuffIcon::OnInitIcon(const HudBuff& shown) {
    // Without a buff, or without its table row, the picture comes from hotTime, which must then be
    // set; the frame takes the colour of action type 0.
    const auto buff = shown.buff ? shown.buff->m_BuffTableInfo : nullptr;
    Show(buff ? buff->Icon : shown.hotTime->Icon, UILogic::GetBuffActionColor(buff ? buff->ActionType : 0));
}

void HudBuffIcon::Show(std::string_view sprite, Color frame) {
    ParentObject->setActive(true);
    BuffLineSprite->color = frame;
    showSprite(BuffSprite, sprite);
}

void HudBuffIcon::ClearIcon() {
    ParentObject->setActive(false);
}

void HudBuffGrid::onWake() {
    onEvent<&HudBuffGrid::Refresh>(this, BuffUpdateEvent);
}

void HudBuffGrid::Refresh() {
    const auto buffs = UILogic::HudBuffUpdate(Icons.size());
    // Goes over the icons and not the buffs, so that those left over are hidden. With 30 icons and
    // 4 buffs, 0 to 3 are filled and 4 to 29 cleared.
    for (size_t i = 0; i < Icons.size(); ++i)
        i < buffs.size() ? Icons[i]->OnInitIcon(buffs[i]) : Icons[i]->ClearIcon();
}

}  // namespace halvard
