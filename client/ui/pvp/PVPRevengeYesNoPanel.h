/*
 * Declares the confirmation popup: it is opened with one fight and keeps it, so that the confirm
 * handler can act on it later.
 */
#pragma once

// Asks before revenge or mockery, and shows its price.

#include "client/net/protocol/forward/pvp.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/core/Rec.h"

namespace halvard {

class Label;
class UIMoneyIcon;

class PVPRevengeYesNoPanel : public UIBasePanel {
public:
    struct Arguments {
        Rec<PvpListInfo> fight = {};
    };

    Ref<SceneObject> CloseButton, CloseButton2, ConfirmButton;
    Ref<Label> MainContentsText, CountLabel, ConfirmLabel;
    Ref<UIMoneyIcon> Cost;
    FIELDS(PVPRevengeYesNoPanel, CloseButton, CloseButton2, ConfirmButton, MainContentsText, CountLabel,
           ConfirmLabel, Cost)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void OnClickButtonConfirm();

    // Empty until Opened has run; the confirm handler does nothing while it is.
    Rec<PvpListInfo> pvpListInfo;
};

}  // namespace halvard
