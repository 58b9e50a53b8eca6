#pragma once

// What the officers of a town offer.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class CitizenShipPanel : public UIBasePanel {};
class PrisonPanel : public UIBasePanel {};

}  // namespace halvard
