#pragma once

// The square icon of anything that a player can own.

#include <string>

#include "engine/core/Component.h"

namespace halvard {

class Label;
class Sprite;

class UIItemIcon : public Component {
public:
    struct Data {
        uint32_t Tid = 0;
        uint64_t Count = 0;
        uint32_t Enchant = 0;
        uint8_t Tabletype = 0;  // 1 equipment, 2 item, 3 rune, 4 jewel
        bool IsShowCount = true;
    };

    Ref<Sprite> GradeSprite, ItemSprite;
    Ref<Label> ItemCountLabel, EnchantLabel;
    FIELDS(UIItemIcon, GradeSprite, ItemSprite, ItemCountLabel, EnchantLabel)

    void Init(const Data& data);
    // With its enchant level, in the colour of its grade.
    const std::string& GetItemName() const { return itemName_; }

private:
    std::string itemName_;
};

}  // namespace halvard
