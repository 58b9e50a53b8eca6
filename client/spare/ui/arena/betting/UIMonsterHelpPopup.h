#pragma once

#include "client/spare/ui/arena/betting/BettingPopup.h"

namespace halvard {

class Label;

// How to bet on the monsters of the arena.
class UIMonsterHelpPopup : public BettingPopup {
public:
    Ref<Label> TitleLabel, InfoLabel;
    FIELDS(UIMonsterHelpPopup, TitleLabel, InfoLabel)
};

}  // namespace halvard
