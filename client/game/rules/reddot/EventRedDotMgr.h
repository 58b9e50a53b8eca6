#pragma once

// The badges of events and offers, on the buttons of the HUD and on the tabs of their screens. Whoever shows
// one reads it here at each LiveEventsUpdate.

#include <cstdint>
#include <set>

#include "client/base/EventListner.h"

namespace halvard {

// Lit until the player has looked, and as long as a reward waits there.
class EventRedDot {
public:
    bool isLit() const { return !lit_.empty(); }
    bool isLit(uint32_t id) const { return lit_.contains(id); }

protected:
    void Show(std::set<uint32_t> lit);  // announces a change
    void PutOut(uint32_t id);

    std::set<uint32_t> lit_;
};

// By the groups of events.
class EventRedDot_NormalEvent : public EventRedDot {
public:
    void CharacterLogin();  // listens from now on
    void Refresh();         // all that are on are news
    void LookAgain();       // in the next frame: what events ask for may be done, or the last reward taken
    void OnClickPanelTab(uint32_t event);

private:
    void Look();
    void ShowEvents(std::set<uint32_t> open, std::set<uint32_t> lit);
    void RedDotLevelUpCallEvent();

    EventListnerContainer listeners_;
    std::set<uint32_t> open_;  // those that were on at the last look
    uint32_t level_ = 0;       // up to which events have been announced
    bool isLookDue_ = false;
};

// By the rows of offers.
class EventRedDot_ProductEvent : public EventRedDot {
public:
    void Refresh();  // all that can still be bought
    void OnAddEvent(uint32_t offer);
    void OnClickPanelTab(uint32_t offer) { PutOut(offer); }
    void OnSaleEnd();  // of one or more
};

// Until the player has looked.
class EventRedDot_PhoneEvent : public EventRedDot {
public:
    void Refresh();
    void OnHudButtonClick() { Show({}); }
};

struct EventRedDotMgr : Singleton<EventRedDotMgr> {
    EventRedDot_NormalEvent NormalEventLogic;
    EventRedDot_ProductEvent ProductEventLogic;
    EventRedDot_PhoneEvent PhoneEventLogic;

    void CharacterLogin();
    void Refresh();  // there, and at the beginning of a day
};

}  // namespace halvard
