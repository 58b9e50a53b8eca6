/*
 * Declares the list of blocked players and its row. The list is filled whenever it is enabled, and
 * a row calls back into it after an unblock.
 */
#pragma once

// The players whose lines this one does not want to read.

#include "client/net/protocol/forward/chat.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class Sprite;
class UIPaging;

class ChattingBlockUserObject : public Component {
public:
    Ref<SceneObject> Button;
    Ref<Sprite> ClassSprite;
    Ref<Label> NickNameLabel;
    FIELDS(ChattingBlockUserObject, Button, ClassSprite, NickNameLabel)

    void Init(const ChattingBlockUserInfo& blocked);

    void onWake() override;

private:
    void Unblock();
};

class ChatBlockList : public Component {
public:
    // Written with its namespace because the member has the same name as its type and would hide
    // it.
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<Label> EmptyBlockUserLabel, CntLabel;
    FIELDS(ChatBlockList, ScrollView, Grid, EmptyBlockUserLabel, CntLabel)

    void Refresh();

    void onWake() override;
    void onEnable() override { Refresh(); }

private:
    // Made in onWake, which must come before the first Refresh, as that uses it unchecked.
    Ref<UIPaging> UIPagingBlockUser;
};

}  // namespace halvard
