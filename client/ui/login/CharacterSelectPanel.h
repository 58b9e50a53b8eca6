#pragma once

// The characters of the account on this server, to play one or to make another.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class CharacterSelectPanel : public UIBasePanel {};

}  // namespace halvard
