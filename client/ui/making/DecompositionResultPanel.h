/*
 * Declares the panel that lists gains and the component for a single one, which shows a picture
 * and an amount.
 */
#pragma once

// What a decomposition has yielded.

#include "client/game/rules/items/Price.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/items.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/objects/Routine.h"

namespace halvard {

class ItemPicture;
class Label;
class UISimpleList;

class DecompositionResultItem : public Component {
public:
    Ref<ItemPicture> Item;
    // The member hides the class of the same name in here, so the type has to be qualified.
    Ref<halvard::Label> Label;
    FIELDS(DecompositionResultItem, Item, Label)

    void Show(const Price& gain);
};

// A tap closes it once all is laid out.
class DecompositionResultPanel : public UIBasePanel {
public:
    struct Arguments {
        Records<ItemInfo> gains = {};
    };

    Ref<SceneObject> BackSprite;
    Ref<UISimpleList> ItemInfos;
    FIELDS(DecompositionResultPanel, BackSprite, ItemInfos)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    Routine Present(size_t count);

    // While it is false, a tap on the background does nothing.
    bool isSkip = false;
};

}  // namespace halvard
