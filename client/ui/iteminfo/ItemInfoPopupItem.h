#pragma once

// One line of the information on an item.

#include "client/game/rules/items/ItemRecords.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;

// A mark for each slot of a collection, as far as there are marks.
class ItemInfoItemCollection : public Component {
public:
    struct CollectionInfo {
        Ref<SceneObject> ParentObject, CheckOn;
        Ref<Label> EnchantLabel;
        FIELDS(CollectionInfo, ParentObject, CheckOn, EnchantLabel)
    };
    std::vector<CollectionInfo> CollectionInfoList;
    FIELDS(ItemInfoItemCollection, CollectionInfoList)

    void AddCollectionInfo(const std::vector<ItemLabelItemCollectionInfo>& slots);
};

class ItemInfoPopupItem : public Component {
public:
    Ref<Label> MainLabel, SubLabel, SubLabel2;
    Ref<SceneObject> StartLine;
    Ref<ItemInfoItemCollection> CurItemCollctionInfo;
    Ref<SceneObject> SoketInfo, SoketDetailButton, SoketNoneLabel;
    std::vector<Ref<Sprite>> Sockets;
    FIELDS(ItemInfoPopupItem, MainLabel, SubLabel, SubLabel2, StartLine, CurItemCollctionInfo, SoketInfo,
           SoketDetailButton, SoketNoneLabel, Sockets)

    // Gives the height that the line takes. `tapped` runs for a link and for the sockets.
    float InitItem(const ItemLabelInfo& line, Action<> tapped);

private:
    bool ShowSockets(const Rec<EquipmentInfo>& piece);  // false if it has none
};

namespace UIItemInfoHelper {

// Below each other. The first row lies in the template, the others become copies of it.
void showLines(std::vector<Ref<ItemInfoPopupItem>>& rows, const std::vector<ItemLabelInfo>& lines,
               Action<const ItemLabelInfo&> tapped);

}  // namespace UIItemInfoHelper
}  // namespace halvard
