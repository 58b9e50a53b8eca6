#pragma once

// What a kill has brought: figures that rise beside the character for two seconds. They do not follow it.

#include "engine/core/Math.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;
class Unit;

class DropCounter : public Component {
public:
    Ref<Label> CountLabel;
    FIELDS(DropCounter, CountLabel)

    void onDisable() override { object()->setActive(false); }  // a hidden board keeps none for later

protected:
    void riseBeside(const Unit& owner, Vec2 offset);

private:
    Routine Rise();
};

struct DropCountAniUI : DropCounter {
    void Show(const Unit& owner, uint64_t exp);
};

struct DropItemAniUI : DropCounter {
    Ref<Sprite> ItemSprite;
    FIELDS(DropItemAniUI, ItemSprite)

    void Show(const Unit& owner, uint32_t dungeonCoinTid, uint64_t itemCnt);  // 0 for money
};

}  // namespace halvard
