#pragma once

// The bar of quick slots: two panels side by side, each of which turns its own pages. Slots are numbered
// across both, page by page.

#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace halvard {

class UIQuickSlotItemNew;

struct UIQuickSlotPageItemNew {
    Ref<SceneObject> Button, SelectSprite;
    FIELDS(UIQuickSlotPageItemNew, Button, SelectSprite)
};

class UIQuickSlotPanelNew : public Component {
public:
    static constexpr int32_t PanelMaxCnt = 2, PageCnt = 5, SlotCnt = 5;

    int32_t PanelIndex = 0;
    std::vector<Ref<UIQuickSlotItemNew>> SlotItemList;
    std::vector<UIQuickSlotPageItemNew> PageItemList;
    FIELDS(UIQuickSlotPanelNew, PanelIndex, SlotItemList, PageItemList)

    // Turns to that page without remembering it. None outside the panel.
    Ref<UIQuickSlotItemNew> TutorialGetSlot(int32_t page, int32_t position);
    std::string GetSaveKey() const;  // of the page, in the preferences

    void onWake() override;
    void onEnable() override;
    void onLateFrame() override;

private:
    void turnTo(int32_t page);
    void Refresh();
    // Once for all news of a frame, and when the stores have taken them: an item that seems gone loses its
    // slot.
    void refreshLater() { isStale_ = true; }

    int32_t SelectPage = 0;
    bool isStale_ = false;
};

struct QuickSlotBar : Component {
    std::vector<Ref<UIQuickSlotPanelNew>> Panels;
    FIELDS(QuickSlotBar, Panels)
};

}  // namespace halvard
