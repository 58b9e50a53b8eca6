/*
 * Lets the player give a guild quest the item that its objective needs. Opened works out how much
 * is still missing and shows the item with the count held; the calculator stays at zero until the
 * item is clicked. The click sets the range, and confirming sends the chosen count to the server.
 */
#include "client/ui/quests/UIQuestDonationPanel.h"

#include "client/base/EventListner.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/store/InventoryStore.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "engine/ui/Touch.h"

namespace halvard {

constexpr uint32_t kDonateText = 91245004, kPickItemText = 91245005;

SCREEN(UIQuestDonationPanel, "Popup/Quest/UIQuestDonationPanel")
HINTS(UIQuestDonationPanel, shade("Background"),
      column({window({header(title(kDonateText)),
                      row({part("Item"), caption(kPickItemText)}).gap(theme::wideGap)}),
              part("CalculatorPanel")})
          .width(432)
          .at(Pivot::Center))

void UIQuestDonationPanel::Init() {
    onClick(Item->object(), bind<&UIQuestDonationPanel::OnEventClickButton>(this));
    CalculatorPanel->SetFunc({}, bind<&UIQuestDonationPanel::OnEventConfirmButton>(this),
                             bind<&UIQuestDonationPanel::Close>(this));
}

void UIQuestDonationPanel::Opened(const Arguments& asked) {
    QuestTid = asked.quest;
    // Without an objective there is neither an item nor a limit, so the panel logs the case and
    // closes.
    if (asked.objective == 0) {
        logError("[CustomMsg] QuestObjectiveTid == 0");
        return Close();
    }
    const auto objective = LowDataMgr::GetQuestObjectiveInfo(asked.objective);
    // Taking the smaller value away keeps the unsigned result from wrapping: a goal of 100 with
    // progress 30 leaves 70, with progress 120 it leaves 0.
    QuestMaxValue = objective ? objective->Value - std::min<uint64_t>(objective->Value, asked.progress) : 0;
    SelectItemTid = 0;
    ShowItem(objective ? objective->Item : 0);
    CalculatorPanel->SetData(0, 0, 0);
}

void UIQuestDonationPanel::ShowItem(uint32_t tid) {
    const uint64_t held = InventoryStore::instance()->GetItemCount(tid);
    // An item the player has none of is hidden, so it can't be clicked and nothing can be sent.
    Item->object()->setActive(held > 0);
    Item->Init(tid, held);
    Item->SetSelectSprite(false);
}

void UIQuestDonationPanel::OnEventClickButton() {
    // A second click on the picked item must not reset the count that the player has entered.
    if (SelectItemTid == Item->ItemTid) return;
    SelectItemTid = Item->ItemTid;
    Item->SetSelectSprite(true);
    // The limit is the smaller of need and stock: 70 needed and 20 held gives a range of 1 to 20.
    // If nothing is needed both ends are 0, and a count of 0 isn't sent.
    const auto most = int64_t(std::min(QuestMaxValue, Item->ItemCnt)), least = std::min<int64_t>(most, 1);
    CalculatorPanel->SetData(least, least, most);
}

void UIQuestDonationPanel::OnEventConfirmButton() {
    const auto count = uint32_t(CalculatorPanel->GetValue());
    if (!SelectItemTid || !QuestTid || !count) return;
    UILogic::ServerGuildQuestAdditem(QuestTid, SelectItemTid, count, bind(this, [this](bool success) {
                                         // After a refusal the panel stays open with its entries,
                                         // so the player can try again.
                                         if (!success) return;
                                         Close();
                                         fire(GuildDataUpdateEvent);
                                     }));
}

}  // namespace halvard
