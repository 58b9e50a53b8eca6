#pragma once

// Offers that open by themselves.

#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard::CustomEventMgr {

enum class eProducePopupType { EnterGame, LevelUp, BuyPayment };

// Opens those that are due at this occasion.
void ProducePopupActive(eProducePopupType occasion);
// The buttons of events and offers on the HUD.
void OnRefreshNormalEventHudButton();
void OnHudProduceEventButtonCall();

// What the HUD has buttons for. After a change: HUDPanel::OnRefreshEventButtons.
std::vector<Row<PopUpProductLowData::PopUpProductInfo>> GetOpenProducePopup();
bool isPossibleNormalEvent();
bool isOpenPhoneEventPopup();

}  // namespace halvard::CustomEventMgr
