#pragma once

// One place for a character, in the list of the selection.

#include <string>

#include "client/net/protocol/forward/characters.h"
#include "engine/core/Rec.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;

class UICharacterSlotItem : public Component {
public:
    Ref<Label> SlotLabel, TimeLabel;
    Ref<Sprite> ClassSprite;
    Ref<SceneObject> SelectEffect, LockObject;
    FIELDS(UICharacterSlotItem, SlotLabel, TimeLabel, ClassSprite, SelectEffect, LockObject)

    Rec<UserInfo> _UserInfo;  // the store's own record; none in an empty place
    std::string GuildName;
    bool IsOpenSlot = false;  // the account may use it

    void SetInfo(Rec<UserInfo> userInfo, std::string guildName, bool isOpen);
    void SetSelected(bool isSelected);

    bool isLeaving() const;      // its deletion is pending
    bool DeleteWaitTimeCheck();  // shows the time until then; false once it has run out
};

}  // namespace halvard
