#pragma once

// What testers can see of monsters.

namespace halvard::TestMonsterStatUI {

inline bool isViewMonsterExp = false;  // the chat tells the experience of each kill

}  // namespace halvard::TestMonsterStatUI
