#pragma once

// The last step towards a new character: face, hair and name. From here it goes straight into the world.

#include "client/game/rules/login/Appearance.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Bar;
class ParticleSystem;
class Sprite;

class UICharacterCustomizingPanel : public UIBasePanel {
public:
    struct Arguments {
        uint32_t classTid = 0;
    };

    // The choices lie on two arcs about the face, and an arrow travels along each.
    std::vector<Ref<SceneObject>> MainSelectList, DetailSelectList, HairColorListButtons;
    Ref<SceneObject> MainTypeSelectArrow, DetailTypeSelelctArrow;
    Ref<SceneObject> HairColorSettingButton, HairColorCloseButton, Palette;
    Ref<Sprite> ColorSprite;
    Ref<Bar> ZoomSlider;
    Ref<SceneObject> ConfirmButton, CloseButton, CharacterDrag;
    Ref<ParticleSystem> CurrentEffectCustom;
    FIELDS(UICharacterCustomizingPanel, MainSelectList, DetailSelectList, HairColorListButtons,
           MainTypeSelectArrow, DetailTypeSelelctArrow, HairColorSettingButton, HairColorCloseButton, Palette,
           ColorSprite, ZoomSlider, ConfirmButton, CloseButton, CharacterDrag, CurrentEffectCustom)

    void Init() override;
    void Opened(const Arguments& asked);
    PrevReturnType Prev() override { return PrevReturnType::PrevOpenPanel; }
    void OnShowPrevPanel() override { OnClickBackButton(); }

private:
    Routine MoveToCharaterFacePosition();
    void OnUpdateZoomSlider();
    void PlaceKnob();
    void StartCurrentEffectCustom();
    Action<> unlessPlaying(Action<> call);

    void OnClickMainSelect(Appearance::Part part);
    void OnClickDetailSelect(uint32_t style);
    void OnClickButtonHairColor(uint32_t color);
    void TurnArrows();
    void ShowMarks(bool show);  // of what is chosen
    void RefreshChoices();
    void RefreshPartsOrderColor();
    void OnChangeModel();

    void OnClickButtonCreateConfirm();
    void Create(const std::string& nickName);
    void DestoryAndClose(const std::vector<uint64_t>& PrevUserInfoCuids);
    void BackToSelection();
    void OnClickBackButton();

    uint32_t SelectClassTid = 0;
    Appearance looks_;
    Appearance::Part part_ = Appearance::Part::Face;
    bool isPlaying = false;  // the camera flies or an arrow travels
    RoutineHandle flight_;
};

}  // namespace halvard
