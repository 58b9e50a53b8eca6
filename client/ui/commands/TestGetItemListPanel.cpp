/*
 * Lists the item sets of a table and requests one from the server when its button is clicked. Init
 * fills the list, and each entry's click keeps its own table row, so neither the click nor the
 * reply needs the panel.
 */
#include "client/ui/commands/TestGetItemListPanel.h"

#include "client/data/tables/TestGetItemListLowData.h"
#include "client/game/requests/CommandRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

static constexpr uint32_t setsTitle = 91540005, gotSetText = 91540051;

SCREEN(TestGetItemListItem, "Popup/Debug/TestGetItemListItem")
HINTS(TestGetItemListItem, row({button("Button", byCode("ItemName")).width(330)}))
SCREEN(TestGetItemListPanel, "Popup/Debug/TestGetItemListPanel")
HINTS(TestGetItemListPanel, popup({740, 480}, {header(title(setsTitle), "CloseButton"),
                                               scroll("View", {list<TestGetItemListItem>("Sets", 2)})}))

void TestGetItemListItem::SetData(Row<TestGetItemListLowData::ItemListInfoInfo> set) {
    // The name is shown as the table has it, without going through GetLocale.
    ItemName->setText(set->ItemName);
    onClick(Button, eUISoundCommon::Confirm, [set] {
        // The row is captured again for the reply, which arrives after the click has returned. The
        // request itself carries only the TID; the name is needed just for the message.
        const auto tell = [set] { tellPlayer(gotSetText, set->ItemName); };
        MClient::ReqTest_GetItems(set->TID, UILogic::replyTo(tell, UILogic::Wait::Unchecked));
    });
}

void TestGetItemListPanel::Init() {
    onClick(CloseButton, eUISoundCommon::Close, bind<&TestGetItemListPanel::Close>(this));
    Sets->Show(TestGetItemListLowData::ItemListInfoInfoList.rows(), &TestGetItemListItem::SetData);
}

}  // namespace halvard
