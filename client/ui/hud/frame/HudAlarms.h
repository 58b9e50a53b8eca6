#pragma once

// What the HUD tells the player without showing it itself: cautions, alarms, mockeries.

#include "client/game/events/ItemEvents.h"
#include "client/game/events/PvpEvents.h"
#include "engine/objects/Component.h"

namespace halvard {

class HudAlarms : public Component {
public:
    void onWake() override;
    void onEnable() override;

private:
    void UpdateCrimeInfo();
    void onWeight();
    void UpdateDropList(const Rec<NotiMonsterDrop>& drop);
    void PVPMessageShowEvent(const PvpMockeryMessage& message);
    void onPlaceSaved();

    int32_t PrevCrimePoint = 0;
};

}  // namespace halvard
