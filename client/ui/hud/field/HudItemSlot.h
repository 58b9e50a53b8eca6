#pragma once

// A slot of the HUD with one of a few items; a tap unfolds them to choose from.

#include <vector>

#include "engine/objects/Component.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

// An item with its count, in the slot or in its list.
struct HudSlotItem : Component {
    Ref<Sprite> IconSprite, ExpSprite;
    Ref<Label> CntLabel;
    Ref<SceneObject> SelectObject, LevelUpObject;
    FIELDS(HudSlotItem, IconSprite, ExpSprite, CntLabel, SelectObject, LevelUpObject)

    uint32_t ItemTid = 0;

    void SetData(uint32_t tid, bool isMarked);  // 0 for none
};

class HudItemSlot : public Component {
public:
    Ref<HudSlotItem> Chosen;
    Ref<SceneObject> ChangeButton, DeleteButton, OpenGroup, EmptySprite, ArrowSprite;
    Ref<UISimpleList> SimpleList;
    FIELDS(HudItemSlot, Chosen, ChangeButton, DeleteButton, OpenGroup, EmptySprite, ArrowSprite, SimpleList)

    void setOpen(bool open);
    Ref<SceneObject> rowOf(uint32_t tid) const;  // none unless the open list has it
    void Refresh();

    // What shows while it is empty, and what lies over the item.
    static UiBox layout(std::string_view emptySprite, const UiBoxes& over = {});

    void onWake() override;
    void onEnable() override { Refresh(); }

protected:
    // The items of the configuration row with this name that exist.
    static std::vector<uint32_t> itemsOf(std::string_view configName);

    virtual std::vector<uint32_t> choices() const = 0;
    virtual uint32_t chosen() const = 0;
    virtual void choose(uint32_t tid) = 0;
    virtual void clear() = 0;
    virtual void decorate(HudSlotItem&) const {}
};

}  // namespace halvard
