#pragma once

// The players' market: what others offer, what the player offers himself, the proceeds that wait for him, and
// what he has traded. Only the group that shows is kept up to date.

#include "client/widgets/frame/UIPage.h"
#include "engine/objects/Routine.h"

namespace halvard {

class UIToggleTab;

class UITradeMarkGroup_Base : public Component {
public:
    virtual void Init() {}                // once, before the first Refresh
    virtual void Refresh() {}             // shows the present state
    virtual void OnGroupChangeEvent() {}  // the player turns to it; a Refresh follows
};

class UITradeMarketPanel : public UIPage {
public:
    enum class eTab { Buy, Sell, Calculate, Result, Max };

    Ref<SceneObject> CloseButton;
    Ref<UIToggleTab> ToggleTab;
    std::vector<Ref<UITradeMarkGroup_Base>> Groups;  // by tab
    FIELDS(UITradeMarketPanel, CloseButton, ToggleTab, Groups)

    void SetShotCut(const std::string& itemName);  // searches for it, whatever the cool time
    void Refresh();

    void Init() override;
    void LateInit() override;
    void Close() override;

private:
    void OnEventToggleTab(int32_t tab);
    Routine SearchFor(std::string itemName);

    eTab CurrentTab = eTab::Buy;
};

}  // namespace halvard
