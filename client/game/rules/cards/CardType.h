#pragma once

// The two kinds of cards, which share their screens.

namespace halvard::UILogic {

enum class eCardType { Polymorph, Puppet, Max };

}  // namespace halvard::UILogic
