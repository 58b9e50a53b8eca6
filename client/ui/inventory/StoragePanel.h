#pragma once

// What the storage keeper holds for the player.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class StoragePanel : public UIBasePanel {};

}  // namespace halvard
