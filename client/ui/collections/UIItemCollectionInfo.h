#pragma once

// How far the player has come with his collections, and what they grant him together.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class UISimpleList;
struct CollectionTotals;

class UIItemCollectionInfo : public Component {
public:
    Ref<Label> CollectionCompleteRateLabel, ItemRegisterRateLabel, NoticeEmptyLabel;
    Ref<UISimpleList> ItemList;
    FIELDS(UIItemCollectionInfo, CollectionCompleteRateLabel, ItemRegisterRateLabel, NoticeEmptyLabel,
           ItemList)

    // Texts with a count, the whole, and the part that it is.
    void Show(const CollectionTotals& totals, uint32_t collectionsText = 10000605,
              uint32_t itemsText = 10000606);
};

}  // namespace halvard
