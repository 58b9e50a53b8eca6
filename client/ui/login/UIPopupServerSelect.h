/*
 * Declares a popup that lists servers and the row it uses for each. The popup owns the selection;
 * a row only displays the data handed to it and reports a tap through its callback.
 */
#pragma once

#include <optional>

#include "client/game/rules/login/ServerSelectInfo.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UISimpleList;

class UILoginServerItem : public Component {
public:
    Ref<Label> ServerSaturateLabel, ServerNameLabel, CautionLabel, CharacterCountLabel;
    Ref<SceneObject> RecommendLabel, NewLabel, SelectButton, SelectSprite, CharacterCountObj, SeverCheckGroup;
    FIELDS(UILoginServerItem, ServerSaturateLabel, ServerNameLabel, CautionLabel, CharacterCountLabel,
           RecommendLabel, NewLabel, SelectButton, SelectSprite, CharacterCountObj, SeverCheckGroup)

    void InitServerItem(const ServerSelectInfo& server, bool isSelected, Action<> onSelect);
};

// All servers of the region, to enter one of them.
class UIPopupServerSelect : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, CloseButton2, ConnectButton;
    Ref<UISimpleList> ServerGrid;
    Ref<Label> LastConnectLabel;
    FIELDS(UIPopupServerSelect, CloseButton, CloseButton2, ConnectButton, ServerGrid, LastConnectLabel)

    void Init() override;

private:
    void Refresh();
    void OnClickButtonConnect();

    // Empty until a row is tapped, and again when a refresh no longer finds the chosen channel. It
    // is a copy, so it stays valid when the list is rebuilt.
    std::optional<ServerSelectInfo> CurrentSelectServerInfo;
};

}  // namespace halvard
