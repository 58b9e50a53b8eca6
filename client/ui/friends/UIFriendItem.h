/*
 * Declares one row type for both lists of the friend screen, with an Init for each kind of record.
 */
#pragma once

// A friend, or a watched player, with what can be done about them.

#include "client/net/protocol/forward/friends.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

class UIFriendItem : public Component {
public:
    Ref<SceneObject> FriendGroup, AlertGroup;
    Ref<SceneObject> DeleteButton, PartyButton, TalkButton, ImmediateMoveButton;
    Ref<SceneObject> AlertDelecteButton;
    Ref<Sprite> IconSprite;
    Ref<Label> NameLabel, TimeLabel;
    FIELDS(UIFriendItem, FriendGroup, AlertGroup, DeleteButton, PartyButton, TalkButton, ImmediateMoveButton,
           AlertDelecteButton, IconSprite, NameLabel, TimeLabel)

    void Init(const Rec<FriendInfo>& who);
    void Init(const Rec<AlertUserInfo>& who);

private:
    // The auto parameter lets it take either record and makes it a template, so its body must be
    // visible wherever it is called.
    void Show(const auto& who, bool isFriend);
};

}  // namespace halvard
