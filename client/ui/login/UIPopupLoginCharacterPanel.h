#pragma once

#include "client/net/protocol/forward/account.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/core/Rec.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

class UILoginCharacterItem : public Component {
public:
    Ref<Label> ServerNameLabel, ServerSaturationLabel, CharacterNameLabel, LastConnectedLabel;
    Ref<Sprite> CharacterClassSprite;
    Ref<SceneObject> RecommendLabelObj, NewLabelObj, ConnectButton, SeverCheckGroup, SealObject;
    FIELDS(UILoginCharacterItem, ServerNameLabel, ServerSaturationLabel, CharacterNameLabel,
           LastConnectedLabel, CharacterClassSprite, RecommendLabelObj, NewLabelObj, ConnectButton,
           SeverCheckGroup, SealObject)

    // A sealed character is one too many for the slots; the count is of those on its server.
    void InitItem(Rec<AccountUnitInfo> character, bool isSealed, size_t TotalCreateUnitCnt);

private:
    void OnClickButtonConnect();
    void GetServerListAndLogin(bool isListFresh);

    Rec<AccountUnitInfo> LoginUnitInfo;
};

// The characters of the account on all servers, to go straight into the world with one of them.
class UIPopupLoginCharacterPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, CloseButton2;
    Ref<UISimpleList> CharacterListGrid;
    Ref<Label> NoneCreateMessageLabel;
    FIELDS(UIPopupLoginCharacterPanel, CloseButton, CloseButton2, CharacterListGrid, NoneCreateMessageLabel)

    void Init() override;

private:
    void OnSettingCharacterList();
};

}  // namespace halvard
