/*
 * Declares the panel where a player picks the class of a new character. The opener hands over a
 * class id and a mute flag in Arguments, and SelectClassTid holds the class id while the panel is
 * up. The private methods split the work between the slots, the class texts, the ability bars and
 * the film.
 */
#pragma once

// The first step towards a new character: the choice of its class.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/core/Rec.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Bar;
class Label;
class Sprite;
class VideoPlayer;

class UIPopupCharacterCreate : public UIBasePanel {
public:
    struct Arguments {
        uint32_t classTid = 0;  // to begin with
        bool mute = true;       // without its film
    };

    // The widgets of one class slot. FIELDS repeats their names, so a widget added here belongs in
    // both places.
    struct ClassInfo {
        Ref<SceneObject> ClassToggle, TapOn;
        Ref<Sprite> Icon;
        Ref<Label> Name;
        FIELDS(ClassInfo, ClassToggle, TapOn, Icon, Name)
    };

    std::vector<ClassInfo> ClassSlots;    // in the order of the table
    std::vector<Ref<Bar>> AbilitySlider;  // difficulty, attack, defence, magic defence, health, mana
    std::vector<Ref<Label>> AbilityLabels;
    Ref<Sprite> ClassSprite, AtkIcon;
    Ref<Label> ClassNameLabel, ClassTitleLabel, ClassInfoLabel;
    Ref<SceneObject> SelectButton, CustomizingButton, CharacterDrag, BlackSprite, ClassSheet;
    Ref<VideoPlayer> IntroVideoPlayer;
    FIELDS(UIPopupCharacterCreate, ClassSlots, AbilitySlider, AbilityLabels, ClassSprite, AtkIcon,
           ClassNameLabel, ClassTitleLabel, ClassInfoLabel, SelectButton, CustomizingButton, CharacterDrag,
           BlackSprite, ClassSheet, IntroVideoPlayer)

    void Init() override;
    void Opened(const Arguments& asked);
    PrevReturnType Prev() override { return PrevReturnType::PrevOpenPanel; }
    // Going back runs SelectButtonEvent, so a change to that handler also changes what back does.
    void OnShowPrevPanel() override { SelectButtonEvent(); }

private:
    using Class = Row<CharacterLowData::CharacterInfo>;

    void ToggleSlotEvent(size_t index, bool mute);
    void SetClassInfo(Class type);
    void SetAbilities(Class type);
    Routine PlayIntroVideo();
    void StopIntroVideo();
    void SelectButtonEvent();
    void CustomizingButtonEvent();

    uint32_t SelectClassTid = 0;
    // Kept so that a running routine can be stopped before another one is started beside it.
    RoutineHandle filling_, video_;
};

}  // namespace halvard
