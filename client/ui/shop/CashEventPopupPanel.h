/*
 * Declares a popup that keeps the banners still to come apart from the one on view, which has
 * already left the queue.
 */
#pragma once

#include "client/game/rules/shop/EventBanners.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Picture;

// The banners of the shop, one after the other.
class CashEventPopupPanel : public UIBasePanel {
public:
    struct Arguments {
        std::vector<EventBanners::Banner> banners;
    };

    Ref<Picture> EventTexture;
    Ref<Label> EventTimeLabel;
    Ref<SceneObject> CloseButton, CloseButton2, TodayButton, CheckMark;
    FIELDS(CashEventPopupPanel, EventTexture, EventTimeLabel, CloseButton, CloseButton2, TodayButton,
           CheckMark)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void ShowNext();
    void OnClickTodayButton();

    std::vector<EventBanners::Banner> popupList;  // those that follow
    // Empty until ShowNext has taken the first banner.
    EventBanners::Banner selectedPopupInfo;
    // Concerns the banner on view; false while the check mark is shown.
    bool isTodayShow = true;
};

}  // namespace halvard
