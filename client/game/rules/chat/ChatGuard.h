#pragma once

namespace halvard::UIMgr {

// Whether the player may send a chat message now; counts it if so. Who sends too many within a few seconds is
// refused for some minutes, also after a restart.
bool CheckSendChat();
void ForgetUnsentChat();  // the last one that was counted
bool IsChatBan();         // the next message would be refused

}  // namespace halvard::UIMgr
