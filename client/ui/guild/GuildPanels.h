#pragma once

// The screens of the guild and of its raid.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIGuildPanel : public UIBasePanel {};
class UIAttackPartyPanel : public UIBasePanel {};

}  // namespace halvard
