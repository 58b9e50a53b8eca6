#pragma once

// Offers that open by themselves.

namespace halvard::CustomEventMgr {

enum class eProducePopupType { EnterGame, LevelUp, BuyPayment };

// Opens those that are due at this occasion.
void ProducePopupActive(eProducePopupType occasion);
// The buttons of events and offers on the HUD.
void OnRefreshNormalEventHudButton();
void OnHudProduceEventButtonCall();

}  // namespace halvard::CustomEventMgr
