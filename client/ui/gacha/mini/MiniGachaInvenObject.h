#pragma once

// A slot for the prizes of the small game that needs no server.

#include "client/widgets/items/ItemPicture.h"

namespace halvard {

class Label;
struct GachaPrize;

class MiniGachaInvenObject : public ItemPicture {
public:
    Ref<Label> ItemCountLabel;
    FIELDS(MiniGachaInvenObject, ItemCountLabel)

    void Init(const GachaPrize& prize);  // may be none
};

}  // namespace halvard
