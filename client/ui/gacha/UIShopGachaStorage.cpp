#include "client/ui/gacha/UIShopGachaStorage.h"

#include "client/ui/layout/Hints.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

COMPONENT(UIShopGachaStorage)
HINTS(UIShopGachaStorage, column({space()}))

void UIShopGachaStorage::OnInit() {
    NOT_BUILT("UIShopGachaStorage.OnInit");
}

}  // namespace halvard
