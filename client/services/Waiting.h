#pragma once

// What covers the screen while the client is busy.

#include <string>

namespace halvard::UIMgr {

// Blocks all touches at once and shows that something is going on after some seconds. However often it was
// shown, one hide ends it, but not while there is a ShownIndicator. It ends by itself with a message when
// nothing has happened for a minute, unless the client reconnects.
void ShowIndicatorPanel(bool active, float DelayTime = 0.5f);
// Whether it, or the waiting shop, covers the screen; the back key does nothing then.
bool IsShowIndicator();
// Somebody's own wait: for as long as it lives, or until its End, nobody else takes the indicator away. In a
// routine it ends also if that is cut off.
class ShownIndicator {
public:
    ShownIndicator();
    ~ShownIndicator() { End(); }
    ShownIndicator(const ShownIndicator&) = delete;
    void End();
};
void EndWaits();  // of all: nothing will come of them any more

// A loading screen with a text and a progress from 0 to 1; it hides when it has reached the end.
void ShowGaugePanel(const std::string& info, float curPer, float endPer = 1);
// The same without progress. While the client reconnects it is the wait indicator.
void ShowLoadingPanel();
void CloseGaugePanel();
inline void CloseLoadingPanel() {
    CloseGaugePanel();
}
bool IsShowLoading();
void OnGaugePanelDisableShuffleLoading();  // from now on its picture fits the stage

// Plain black, between the screens of the start.
void ShowBlackBoardPanel();
void HideBlackBoardPanel();

}  // namespace halvard::UIMgr

namespace halvard::UILogic {
bool IsPlayMakingItem();  // the crafting screen shows a crafting just now
}
