/*
 * Declares the popup with the people of an area and its rows, where the popup passes an area id in
 * and each row holds one npc id for its two travel buttons.
 */
#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

class UIWorldMapNpcListItem : public Component {
public:
    Ref<Sprite> IconSprite;
    Ref<Label> NameLabel;
    Ref<SceneObject> AutoMoveButton, ImmediateButton;
    FIELDS(UIWorldMapNpcListItem, IconSprite, NameLabel, AutoMoveButton, ImmediateButton)

    void SetData(uint32_t npc);

    void onWake() override;

private:
    void WalkThere();
    void TeleportThere();

    // Stays 0 until SetData; both travel methods look their target up by it.
    uint32_t NpcTid = 0;
};

// Who lives in an area, and the ways there.
class UIWorldMapNpcListPanel : public UIBasePanel {
public:
    struct Arguments {
        // The area whose people are listed, handed on as it is by Opened.
        uint32_t area = 0;
    };

    Ref<SceneObject> CloseButton, CloseButton2;
    Ref<UISimpleList> NpcList;
    FIELDS(UIWorldMapNpcListPanel, CloseButton, CloseButton2, NpcList)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
