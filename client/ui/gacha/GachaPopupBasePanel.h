#pragma once

// A question or message over a gacha show, which hides all other screens. The back key is the way that closes
// it, if there is one.

#include <string>

#include "client/base/Event.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;

class GachaPopupBasePanel : public Component {
public:
    Ref<Label> InfoLabel, CntLabel;
    Ref<SceneObject> ConfirmButton, CancelButton;  // of a question
    Ref<SceneObject> LinkButton, CloseButton;      // of a message that leads elsewhere
    Ref<SceneObject> MoneyGroup;
    Ref<Sprite> Icon;
    FIELDS(GachaPopupBasePanel, InfoLabel, CntLabel, ConfirmButton, CancelButton, LinkButton, CloseButton,
           MoneyGroup, Icon)

    // It ends with either answer. Without `close` there is only one.
    void Init(const std::string& InfoStr, Action<> confirm, Action<> close, bool isLink);
    void SetMoney(uint32_t ItemTid, uint64_t NeedCnt, uint64_t MyCnt);

    void onWake() override;
    void onFrame() override;

private:
    void Answer(Action<> answer);

    Action<> ConfirmCB, CloseCB;
};

struct GlobalGachaPopupPanelData {
    std::string PanelName;
    Action<const Ref<SceneObject>&> CB;  // gets the opened panel
};

// Opens a panel over the show that runs.
EVENT(GlobalGachaOpenPopupPanel, GlobalGachaPopupPanelData)

}  // namespace halvard
