#pragma once

// The screens of the player's fights with other players.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class PVPRecordPanel : public UIBasePanel {};
class PVPRecordDetailPanel : public UIBasePanel {};
class PVPRevengeYesNoPanel : public UIBasePanel {};

}  // namespace halvard
