#pragma once

// Who asks for the player's friendship, and whom the player has asked. It lies in the friend screen.

#include "client/net/protocol/forward/friends.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class UISimpleList;

class UIFriendRequestItem : public Component {
public:
    Ref<SceneObject> ReceiveObject, SendObject;
    Ref<SceneObject> RejectButton, AcceptButton, CancelButton;
    Ref<Label> NoticeLabel;
    FIELDS(UIFriendRequestItem, ReceiveObject, SendObject, RejectButton, AcceptButton, CancelButton,
           NoticeLabel)

    void Init(const Rec<FriendReadyInfo>& request);
};

class UIFriendRequestPanel : public Component {
public:
    Ref<SceneObject> Group, CloseButton;
    Ref<Label> RequestCountLabel, ReceiveRequestLabel, SendRequestLabel, EmptyLabel;
    Ref<UISimpleList> Requests;
    float CloseWaitSeconds = 0.2f;  // it fades out meanwhile
    FIELDS(UIFriendRequestPanel, Group, CloseButton, RequestCountLabel, ReceiveRequestLabel, SendRequestLabel,
           EmptyLabel, Requests, CloseWaitSeconds)

    void ActiveGroup(bool isShown);  // hides at once
    bool IsActiveGroup() const { return Group->activeSelf(); }
    void Refresh();
    void DelayedClose();

    void onWake() override;
};

}  // namespace halvard
