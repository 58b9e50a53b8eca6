#pragma once

// Badges on buttons, tabs and rows.

#include "client/services/RedDots.h"
#include "engine/objects/Component.h"

namespace halvard {

class Sprite;

// Stays up to date with the badge of its last Init, also while it is hidden.
class RedDotObject_Code : public Component {
public:
    Ref<Sprite> RedDotSprite;
    FIELDS(RedDotObject_Code, RedDotSprite)

    void Init(ERedDotPoints inPointType, uint64_t inGsn);
    void Clear();  // it listens no more
    void onDestroy() override { Clear(); }

private:
    void Refresh();

    ERedDotPoints point_{};
    uint64_t gsn_ = 0;
};

// Its badge is set in the template. It listens while it is shown.
class RedDotObject_Inspector : public Component {
public:
    ERedDotPoints RedDotPointType{};
    uint64_t Gsn = 0;
    Ref<Sprite> RedDotSprite;
    float DelayTime = 0;  // seconds until a change shows
    FIELDS(RedDotObject_Inspector, RedDotPointType, Gsn, RedDotSprite, DelayTime)

    void onEnable() override;
    void onDisable() override;

private:
    void Refresh();
    void DelayRefresh();
    bool isCheckOpenHudContents() const;  // false for content that is only announced so far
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
