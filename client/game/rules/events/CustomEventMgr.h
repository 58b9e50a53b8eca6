#pragma once

// Which events and which offers are on for the character.

#include <optional>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"
#include "engine/text/DateTime.h"

namespace halvard::CustomEventMgr {

using EventRow = Row<EventLowData::EventInfo>;
using OfferRow = Row<PopUpProductLowData::PopUpProductInfo>;

// The EventType of a row.
enum class eEventType : uint8_t {
    Picture,
    FirstPayment,
    ComebackQuests,
    Quests,
    Levels,
    Payments,
    StorePayments,  // only those of one store count
    PhoneNumber = 100,
    StoreReview
};

// The rows of an event are a group, which its first row stands for. In the order of the table.
std::vector<EventRow> GetPossibleEventLowDataList();
bool isPossibleNormalEvent();  // there is one, and the character has the level for events

enum class eProducePopupType { EnterGame, LevelUp };
// Asks the server to open the offers that are due at this occasion.
void ProducePopupActive(eProducePopupType occasion);
std::vector<OfferRow> GetOpenProducePopup();

// None if the sale never ends. One that the server has not opened is over.
std::optional<DateTime> saleEnd(OfferRow offer);
bool isOnSale(OfferRow offer);

}  // namespace halvard::CustomEventMgr
