#pragma once

// The rune tab: the six runes of the preset and what its sets grant.

#include "client/base/Event.h"
#include "client/net/protocol/forward/items.h"
#include "client/ui/character/CharacterInfoGroup.h"
#include "engine/core/Rec.h"

namespace halvard {

class InvenObject;
class Label;
class SceneObject;

EVENT(OnCharacterInfoRuneObjectClick, Rec<RuneInfo>)

class CharacterInfoGroup_Rune : public CharacterInfoGroup {
public:
    struct RuneSlot {
        Ref<InvenObject> RuneSlotObject;
        Ref<SceneObject> SetLoopEffect;                // while its rune is part of a whole set
        Ref<SceneObject> EquipEffect, SetEquipEffect;  // once, when such a rune is put in
        FIELDS(RuneSlot, RuneSlotObject, SetLoopEffect, EquipEffect, SetEquipEffect)
    };
    std::vector<RuneSlot> RuneSlotArr;
    Ref<SceneObject> OptionDetailButton, InfoButton;
    Ref<Label> SetEffectLabel, NoticeSetEffectLabel;
    FIELDS(CharacterInfoGroup_Rune, RuneSlotArr, OptionDetailButton, InfoButton, SetEffectLabel,
           NoticeSetEffectLabel)

    void Refresh() override { ShowRunes(false); }
    void onWake() override;

private:
    void ShowRunes(bool withEffects);
    void ShowNewRunes() { ShowRunes(true); }
    void OnEventClick(const InvenObject& slot);
    void OnEventDoubleClick(const InvenObject& slot);
};

}  // namespace halvard
