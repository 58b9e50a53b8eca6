/*
 * Offers the kinds of ticket for a bet on one side and hands the chosen one back. Opened fills one
 * WarTicket for each entry of MonsterWar::tickets with the number owned and marks the current
 * choice. A tap closes the popup and passes the ticket to the caller's take, so the caller has to
 * keep the choice.
 */
#include "client/ui/arena/war/UIFIghtTicketPanel_New.h"

#include "client/game/rules/arena/MonsterWar.h"
#include "client/game/store/InventoryStore.h"
#include "client/ui/arena/ArenaFighter.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox ticketChoice() {
    using namespace hint;
    constexpr uint32_t chooseText = 91500011;
    // Repeated below once for each ticket and gathered in Items. Opened uses one index for both
    // Items and MonsterWar::tickets, so the two must stay equally long and in the same order.
    const UiBox ticket = part("Ticket_{0}").as("Items");
    return popup(
        860, {header(title(chooseText), "CloseButton"),
              stack({stack("LightSprite").look(theme::white).over(), heading("TargetNameLabel").centered()})
                  .height(44),
              row(times(int(std::size(MonsterWar::tickets)), ticket)).gap(10)});
}

COMPONENT(WarTicket)
HINTS(WarTicket, column({picture("IconSprite", 96), label("Label").font(17).centered().height(48).lines(2),
                         highlight("SelectSprite")})
                     .size(154, 176)
                     .pad(8)
                     .centered()
                     .look(theme::raised)
                     .touchable())
SCREEN(UIFIghtTicketPanel_New, "MonsterBattle/UIFIghtTicketPanel")
HINTS(UIFIghtTicketPanel_New, screen(), depth(10), ticketChoice())

void WarTicket::SetData(uint32_t ticket, bool isSelected) {
    constexpr Color owned, none = rgb(128, 128, 128);
    const uint64_t count = InventoryStore::instance()->GetItemCount(ticket);
    SelectSprite->setActive(isSelected);
    showItemSprite(IconSprite, ticket);
    Label->setText(formatText("{0} x{1}", MonsterWar::ticketName(ticket), count));
    // Nothing but a count of 0 dims the picture and the text; one ticket looks the same as twenty.
    IconSprite->color = Label->color = count ? owned : none;
}

void UIFIghtTicketPanel_New::Opened(const Arguments& asked) {
    TargetNameLabel->setText(fighterName(asked.monster));
    LightSprite->color = asked.isRed ? rgb(76, 5, 1) : rgb(10, 31, 77);
    for (size_t i = 0; i < Items.size(); ++i) {
        const uint32_t ticket = MonsterWar::tickets[i];
        Items[i]->SetData(ticket, ticket == asked.ticket);
        // The ticket and take are copied into the handler, because asked is a reference and the
        // tap comes after Opened has returned.
        onClick(Items[i]->object(), "UI_MonsterBattle_05", bind(this, [this, ticket, take = asked.take] {
                    destroy(object());
                    take(ticket);
                }));
    }
}

}  // namespace halvard
