#pragma once

#include "engine/core/Component.h"

namespace halvard {

// The tab of the shop with what boxes have given and nobody has taken yet. It fills the page below the tabs.
class UIShopGachaStorage : public Component {
public:
    FIELDS(UIShopGachaStorage)

    void OnInit();  // whenever the shop turns to it
};

}  // namespace halvard
