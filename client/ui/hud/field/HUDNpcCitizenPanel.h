#pragma once

// The list of the NPCs of an area, beside the minimap. A tap sends the character to one of them.

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

class HUDNpcCitizenItem : public Component {
public:
    Ref<SceneObject> SelectObject;
    Ref<Sprite> IconSprite;
    Ref<Label> NpcNameLabel;
    FIELDS(HUDNpcCitizenItem, SelectObject, IconSprite, NpcNameLabel)

    void Init(Row<NpcLowData::NpcInfoInfo> npc);
};

class HUDNpcCitizenPanel : public Component {
public:
    Ref<SceneObject> NpcGridParent;
    Ref<UISimpleList> NpcInfoList;
    FIELDS(HUDNpcCitizenPanel, NpcGridParent, NpcInfoList)

    void CreateNpcCitizenList(uint32_t areaTid);                // hides it, unless it lists that area already
    bool IsNpcListButtonOpen() const { return isOpenNpcList; }  // the area has NPCs
    void OnActiveGrid(bool show);
    bool isClickNpcList() const;  // it shows
    void EndPlayerMoveToNpc();

private:
    void choose(const HUDNpcCitizenItem& row, Row<NpcLowData::NpcInfoInfo> npc);
    void clearSelection();

    uint32_t PrevStageAreaTId = 0;
    bool isOpenNpcList = false, isMovingToNpc_ = false;
};

}  // namespace halvard
