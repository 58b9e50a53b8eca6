/*
 * Resets or clears chosen parts of the client's data; the parts not named here stay untouched.
 */
#include "client/app/state/GlobalData.h"

namespace halvard {

void GlobalData::Reset() {
    TradeData.Reset();
    TutorialData.Reset();
    CoolTimeData.Reset();
    MessageData.Init();
}

void GlobalData::Clear() {
    TutorialData.Clear();
    MessageData.Clear();
    PresetData.Clear();
}

}  // namespace halvard
