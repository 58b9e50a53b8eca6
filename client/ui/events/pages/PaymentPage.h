#pragma once

#include "client/ui/events/pages/EventStepPage.h"

namespace halvard {

// A ladder of rewards for what the player has paid.
class EventPopupObject5 : public EventStepPage {
public:
    FIELDS(EventPopupObject5)

protected:
    void UpdateInfo() override;
    bool leadsToShop() const override;
    void Claim(uint32_t step, Action<bool> done) override;
};

}  // namespace halvard
