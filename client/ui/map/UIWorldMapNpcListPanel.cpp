/*
 * Lists the people of an area, each with a button to walk there and one to teleport. Opened asks
 * UILogic for the ids of the area and the list gives one to each row. A row keeps just its NpcTid
 * and reads the table again at a tap. Both ways name UIWorldMapPanelNew as what to close, so a
 * journey puts away the map and not just this popup.
 */
#include "client/ui/map/UIWorldMapNpcListPanel.h"

#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/NpcLowData.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/ui/map/MapIcons.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/ui/teleport/Travel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(UIWorldMapNpcListItem)
HINTS(UIWorldMapNpcListItem,
      row({picture("IconSprite", 40), label("NameLabel"), smallButton("AutoMoveButton", walkText),
           smallButton("ImmediateButton", teleportText)})
          .width(580)
          .pad(12, 8)
          .look(theme::raised))

SCREEN(UIWorldMapNpcListPanel, "Popup/Map/UIWorldMapNpcListPanel")
HINTS(UIWorldMapNpcListPanel, popup({640, 480},
                                    {header(title(townspeopleText), "CloseButton"),
                                     scroll("View", {list<UIWorldMapNpcListItem>("NpcList")})},
                                    "CloseButton2"))

void UIWorldMapNpcListItem::onWake() {
    // Bound once to the row itself; the npc is taken from NpcTid when a button is tapped.
    onClick(AutoMoveButton, "UI_ConfirmBtn", bind<&UIWorldMapNpcListItem::WalkThere>(this));
    onClick(ImmediateButton, "UI_ConfirmBtn", bind<&UIWorldMapNpcListItem::TeleportThere>(this));
}

void UIWorldMapNpcListItem::SetData(uint32_t npc) {
    // The id must have a row in the npc table, as its icon and title are read from it straight
    // away. It has to be set before either button can be of use.
    NpcTid = npc;
    const auto row = LowDataMgr::GetNpcInfoInfo(npc);
    UIMgr::SetSprite(IconSprite, row->NpcIcon);
    NameLabel->setText(GetLocale(row->NpcTitle));
}

void UIWorldMapNpcListItem::WalkThere() {
    constexpr uint32_t isElsewhere = 19000524;
    const auto result = UILogic::walkTo(LowDataMgr::GetNpcInfoInfo(NpcTid)->TeleportID, NpcTid);
    // Only a walk that begins closes the map. A target on another stage gives a message and leaves
    // the map open, and other results change nothing.
    if (result == UILogic::Walk::OtherStage) refuseWith(isElsewhere);
    if (result == UILogic::Walk::Begins) UIPanelCloser::Close<UIWorldMapPanelNew>();
}

void UIWorldMapNpcListItem::TeleportThere() {
    const auto npc = LowDataMgr::GetNpcInfoInfo(NpcTid);
    // The closing of the map is handed over as a callback, so it is up to offerTeleport when it
    // runs.
    UILogic::offerTeleport(GetLocale(npc->NpcTitle), npc->TeleportID,
                           UIPanelCloser::Close<UIWorldMapPanelNew>);
}

void UIWorldMapNpcListPanel::Init() {
    IsNotOpenSleepPanel = true;
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, "UI_CloseBtn", bind<&UIWorldMapNpcListPanel::Close>(this));
}

void UIWorldMapNpcListPanel::Opened(const Arguments& asked) {
    // The list is fetched at each opening, so the popup can be opened for one area after another.
    NpcList->Show(UILogic::GetWorldMapNpcList(asked.area), &UIWorldMapNpcListItem::SetData);
}

}  // namespace halvard
