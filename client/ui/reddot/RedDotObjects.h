#pragma once

// Badges on buttons, tabs and rows.

#include "client/ui/reddot/RedDotManager.h"
#include "engine/core/Component.h"

namespace halvard {

class Sprite;

// Stays up to date with the badge of its first Init.
class RedDotObject_Code : public Component {
public:
    Ref<Sprite> RedDotSprite;
    FIELDS(RedDotObject_Code, RedDotSprite)

    void Init(ERedDotPoints inPointType, uint64_t inGsn);
    void onDestroy() override;

private:
    void Refresh();

    ERedDotPoints point_{};
    uint64_t gsn_ = 0;
    bool bound_ = false;
};

// For rows that are filled again at each change.
class RedDotObject_Paging : public Component {
public:
    Ref<Sprite> RedDotSprite;
    FIELDS(RedDotObject_Paging, RedDotSprite)

    void Init(ERedDotPoints inPointType, uint64_t inGsn);  // without a point nothing changes
    void SimpleSetRedDot(bool inFlag);
    void DisableRedDot() { SimpleSetRedDot(false); }
};

}  // namespace halvard
