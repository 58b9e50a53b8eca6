#pragma once

// The pages of the side panel that only list: all stats of the character, and what its runes grant.

#include "client/ui/character/CharacterInfoGroup.h"
#include "client/widgets/parts/UICommonNameValueItem.h"

namespace halvard {

class SceneObject;
class Sprite;
class UISimpleList;

// A stat, the title of a section, or a rune by the symbol of its slot.
class UICommonNameValueItemRune : public UICommonNameValueItem {
public:
    Ref<Sprite> RuneSprite;
    FIELDS(UICommonNameValueItemRune, RuneSprite)

    static constexpr uint32_t title = UINT32_MAX;  // as StateType
    void SetData(const Data& data);                // its StateType: 0, the slot of a rune, or title
};

class UICharacterInfoStatGroup_StatDetail : public CharacterInfoGroup {
public:
    Ref<UISimpleList> SimpleList;
    FIELDS(UICharacterInfoStatGroup_StatDetail, SimpleList)

    void Refresh() override;
    void onWake() override;
};

class UICharacterInfoStatGroup_RuneDetail : public CharacterInfoGroup {
public:
    Ref<UISimpleList> SimpleList;
    Ref<SceneObject> EmptyObject;
    FIELDS(UICharacterInfoStatGroup_RuneDetail, SimpleList, EmptyObject)

    void Refresh() override;
    void onWake() override;
};

}  // namespace halvard
