#include "client/ui/iteminfo/ItemInfoPopup.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void ItemInfoPopup::Show(const ItemObject&, bool) {
    NOT_BUILT("ItemInfoPopup.Show");
}

}  // namespace halvard
