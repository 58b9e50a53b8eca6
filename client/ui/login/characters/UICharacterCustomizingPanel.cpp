/*
 * Lets the player choose face, hair and hair colour for a class, then creates the character and
 * enters the world with it. Choices are kept in looks_; OnChangeModel passes them to the shared
 * CharacterStage and refreshes the buttons. While the camera flies in or the arrows turn,
 * isPlaying makes the buttons wrapped by unlessPlaying ignore clicks. Confirming opens
 * NicknameInputPanel, whose callback runs Create, and DestoryAndClose then finds the new character
 * and logs in with it.
 */
#include "client/ui/login/characters/UICharacterCustomizingPanel.h"

#include <algorithm>
#include <glm/trigonometric.hpp>

#include "client/base/HexColor.h"
#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/platform/ADJustMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/login/Connect.h"
#include "client/ui/login/LoginCalls.h"
#include "client/ui/login/characters/CharacterBoxes.h"
#include "client/ui/login/characters/CharacterStage.h"
#include "client/ui/login/characters/NicknameInputPanel.h"
#include "client/ui/login/characters/UIPopupCharacterCreate.h"
#include "client/ui/login/characters/UIPopupCharacterSelect.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "engine/objects/Time.h"
#include "engine/text/Format.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Tween.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

using Part = Appearance::Part;

// Entries without a number follow the one before, so kCharacterIsLost is 10002105 and kGiveName is
// 91185035. An entry put in between would shift the texts after it.
enum CustomizingText : uint32_t {
    kNameAdvice = 10002101,
    kNoClass = 10002104,
    kCharacterIsLost,
    kLooksTitle = 91185030,
    kFace,
    kHair,
    kColor,
    kZoom,
    kGiveName
};

// Degrees to the left of straight up
constexpr float kMainAngles[] = {66.50143f, 81}, kDetailAngles[] = {-62.67319f, -77, -90, -103, -118};

// Places the centre of a box on a circle whose own centre lies 20 below the middle. The minus
// before the sine makes positive degrees go left: with radius 400, -90 degrees gives (400, -20),
// to the right, and 81 degrees gives (-395, 43), to the left.
UiBox onArc(const UiBox& box, float degrees, float radius) {
    const float angle = glm::radians(degrees);
    return box.at(Pivot::Center)
        .moved(std::round(-radius * std::sin(angle)), std::round(radius * std::cos(angle)) - 20);
}

UiBox looksDial() {
    using namespace hint;
    constexpr float radius = 400;
    const auto choice = [](const std::string& name, std::string_view sprite) {
        return roundButton(name, sprite, 86).holding({stack("Select").look("ring_chosen").over(-7).hidden()});
    };
    // The arrow's box sits at the centre of the arcs, with its tip 334 above that centre. Turning
    // the box about z therefore carries the tip along a circle just inside the buttons, and the
    // angles of the buttons serve for the arrow unchanged.
    const auto arrow = [](std::string_view name) {
        return onArc(stack(name, {icon("Tip", "dial_arrow", 30).moved(0, radius - 66)}), 0, 0);
    };
    UiBoxes boxes = {arrow("MainTypeSelectArrow"), arrow("DetailTypeSelelctArrow")};
    for (size_t i = 0; i < std::size(kMainAngles); ++i) {
        const UiBox name = stack({caption(i ? kHair : kFace).centered()}).size(90, 38).look(theme::glass);
        // The position in the list becomes the Part in Init and the index into kMainAngles in
        // TurnArrows, so face has to stay first and hair second.
        const UiBox button =
            choice(formatText("Main_{0}", i), i ? "hair_swept" : "face_m1").as("MainSelectList");
        boxes.push_back(onArc(button.holding({name.at(Pivot::Left, -100)}), kMainAngles[i], radius));
    }
    for (size_t i = 0; i < std::size(kDetailAngles); ++i)
        boxes.push_back(onArc(choice(formatText("Detail_{0}", i), "face_m1").as("DetailSelectList"),
                              kDetailAngles[i], radius));
    return stack(boxes).over();
}

// Its rim sets dark hair off from the dark ground.
UiBox swatch(const std::string& name) {
    return hint::stack(name, {hint::icon("Rim", "swatch_rim", 48)}).size(48).look(theme::whiteDisc);
}

UiBox hairPalette() {
    using namespace hint;
    const UiBox color = swatch("Color_{0}")
                            .holding({stack("CheckSprite").look("ring_chosen").over(-7)})
                            .touchable()
                            .as("HairColorListButtons");
    return row("Palette", {row(times(5, color)), closeButton("HairColorCloseButton").size(40)})
        .pad(14, 10)
        .gap(14)
        .look(theme::glass)
        .hidden();
}

UiBox sparkles() {
    return hint::sparks("CurrentEffectCustom", [](ParticleSystem& sparks) {
        sparks.burst = 40, sparks.startLifetime = 0.7f;
        sparks.radius = 170, sparks.startSpeed = 160, sparks.startSize = 18;
    });
}

// Styles count from 1, so style 1 gives -62.67319 and style 5 gives -118. Style 0 wraps round to
// the largest unsigned number and fails the comparison, as style 6 does; both get 0, straight up.
float detailAngle(uint32_t style) {
    return style - 1 < std::size(kDetailAngles) ? kDetailAngles[style - 1] : 0;
}

}  // namespace

SCREEN(UICharacterCustomizingPanel, "Popup/Login/CharacterCustomizingPanel")
HINTS(UICharacterCustomizingPanel, stack("CharacterDrag").cover().touchable(), sparkles(), looksDial(),
      wayBack("CloseButton", kLooksTitle),
      anchored("Anchor_TR", Pivot::TopRight,
               {row("Colors", {hairPalette(), row("HairColorSettingButton",
                                                  {swatch("ColorSprite"), caption(kColor).width(80)})
                                                  .pad(14, 10)
                                                  .look(theme::glass)
                                                  .touchable()})})
          .pad(20),
      anchored("Anchor_BL", Pivot::BottomLeft,
               {row({caption(kZoom).width(64), icon("Near", theme::plus, 22),
                     slider("ZoomSlider").holding({icon("Knob", theme::roundFace, 36).at(Pivot::Center)}),
                     icon("Far", theme::minus, 22)})
                    .size(340, 56)
                    .pad(16, 8)
                    .look(theme::glass)})
          .pad(20),
      anchored("Anchor_BR", Pivot::BottomRight, {wayOn("ConfirmButton", kGiveName)}).pad(20))

void UICharacterCustomizingPanel::Init() {
    using Sound = eUISoundCommon;
    for (uint32_t i = 0; i < MainSelectList.size(); ++i)
        onClick(MainSelectList[i], Sound::Tab, unlessPlaying([this, i] { OnClickMainSelect(Part(i)); }));
    // Styles and colours count from 1 while the lists count from 0, hence the i + 1 here and for
    // the colours below.
    for (uint32_t i = 0; i < DetailSelectList.size(); ++i)
        onClick(DetailSelectList[i], Sound::Tab, unlessPlaying([this, i] { OnClickDetailSelect(i + 1); }));
    for (uint32_t i = 0; i < HairColorListButtons.size(); ++i)
        onClick(HairColorListButtons[i], Sound::Confirm,
                bind(this, [this, i] { OnClickButtonHairColor(i + 1); }));
    onClick(HairColorSettingButton, Sound::Tab, unlessPlaying([this] { Palette->setActive(true); }));
    onClick(HairColorCloseButton, Sound::Tab, unlessPlaying([this] { Palette->setActive(false); }));
    onClick(ConfirmButton, Sound::Confirm, unlessPlaying([this] { OnClickButtonCreateConfirm(); }));
    // Not wrapped by unlessPlaying, so the player can turn back even while the camera is still
    // flying.
    onClick(CloseButton, Sound::Close, bind<&UICharacterCustomizingPanel::OnClickBackButton>(this));

    ZoomSlider->onChange = bind<&UICharacterCustomizingPanel::OnUpdateZoomSlider>(this);
    // No change has been reported yet, so the knob has to be put in its first place by hand.
    PlaceKnob();
    onPress(ZoomSlider->object(), [](const Ref<SceneObject>&, bool isDown) {
        if (isDown) SoundMgr::PlayTableSound("UI_ZoomOut", eSoundLayer::All);
    });
}

void UICharacterCustomizingPanel::OnUpdateZoomSlider() {
    CharacterStage::Zoom(ZoomSlider->value(), SelectClassTid);
    PlaceKnob();
}

// The knob is placed from the middle of the slider, and its centre stops 12 short of either end.
// On a slider 200 wide the way is 176, so value 0 gives -88, 0.5 gives 0 and 1 gives 88.
void UICharacterCustomizingPanel::PlaceKnob() {
    const float way = float(ZoomSlider->object()->get<Widget>()->width()) - 24;
    ZoomSlider->object()->child("Knob")->setLocalPosition({(ZoomSlider->value() - 0.5f) * way, 0, 0});
}

// The flag is read at the moment of the click, not when the button is wired. A click that comes
// too early is dropped, not kept for later.
Action<> UICharacterCustomizingPanel::unlessPlaying(Action<> call) {
    return bind(this, [this, call] {
        if (!isPlaying) call();
    });
}

void UICharacterCustomizingPanel::Opened(const Arguments& asked) {
    SelectClassTid = asked.classTid;
    // The class is stored before this check because the way back hands it on. For an unknown class
    // classIndex gives 0, so the class choice then opens on its first tab.
    if (!LowDataMgr::GetCharacterInfo(SelectClassTid)) {
        refuseWith(kNoClass);
        return OnClickBackButton();
    }
    // Starts from fresh looks, so that nothing chosen on an earlier visit is carried over to this
    // class.
    looks_ = Appearance(SelectClassTid);
    part_ = Part::Face;
    RefreshChoices();
    // The arrows are set at once to the first place of each arc; the slow turn is left to
    // TurnArrows.
    MainTypeSelectArrow->setLocalEuler({0, 0, kMainAngles[0]});
    DetailTypeSelelctArrow->setLocalEuler({0, 0, kDetailAngles[0]});
    CharacterStage::instance().FaceCamera();
    // Two flights at once would both move the camera, and the older one would clear isPlaying
    // while the newer was still under way.
    stop(flight_);
    flight_ = start(MoveToCharaterFacePosition());
}

Routine UICharacterCustomizingPanel::MoveToCharaterFacePosition() {
    constexpr float flight = 0.7f, untilMarks = 0.7f, untilEffect = 0.2f;
    isPlaying = true;
    // RefreshChoices has lit the marks in Opened, so they are put out here until the camera has
    // arrived.
    ShowMarks(false);
    // The tween runs beside the routine, which waits for it by time. The value left eases from 1
    // to 0: at a quarter of the time smoothstep gives 0.156, so left is still 0.844. Both camera
    // moves use it, and so the zoom to the close-up and the step back to the middle end together.
    tween(this, {.duration = flight}, [this](float part) {
        const float left = 1 - glm::smoothstep(0.f, 1.f, part);
        CharacterStage::Zoom(left, SelectClassTid);
        CharacterStage::StepAside(left);
    });
    // The marks come back 1.4 seconds after the start and the sparkles 0.2 seconds later. Clicks
    // count again from then on, 1.6 seconds in all.
    co_await seconds(flight + untilMarks);
    ShowMarks(true);
    co_await seconds(untilEffect);
    StartCurrentEffectCustom();
    CharacterStage::TurnByDragging(CharacterDrag);
    isPlaying = false;
}

void UICharacterCustomizingPanel::StartCurrentEffectCustom() {
    // One colour for each of the five classes, in the order of classIndex, whose 0 for an unknown
    // class keeps the index within the table.
    constexpr Color byClass[] = {rgb(255, 220, 120), rgb(255, 120, 80), rgb(150, 240, 120),
                                 rgb(190, 140, 255), rgb(255, 140, 190)};
    CurrentEffectCustom->startColor = byClass[classIndex(SelectClassTid)];
    CurrentEffectCustom->endColor = {0, 0, 0, 0};
    // Stopped first so that the burst begins anew even if the last one is still in the air.
    CurrentEffectCustom->stop(true, true);
    CurrentEffectCustom->play();
}

void UICharacterCustomizingPanel::OnClickMainSelect(Part part) {
    // The exchange stores the new part and yields the old one in a single step. Pressing the part
    // that is already open ends here, without sparkles and without locking the buttons.
    if (std::exchange(part_, part) == part) return;
    RefreshChoices();
    TurnArrows();
}

void UICharacterCustomizingPanel::OnClickDetailSelect(uint32_t style) {
    if (style == looks_.chosen(part_)) return;
    // The choice has to be stored before the other two calls, since the model, the marks and the
    // arrow all read it from looks_.
    looks_.choose(part_, style);
    OnChangeModel();
    TurnArrows();
}

void UICharacterCustomizingPanel::OnClickButtonHairColor(uint32_t color) {
    // Show takes no colour: the rows for hair are looked up by style and colour together, so a new
    // colour reaches the model through SelectHairTid. No arrow moves, so the buttons are not
    // locked.
    looks_.dye(color);
    OnChangeModel();
    Palette->setActive(false);
}

void UICharacterCustomizingPanel::OnChangeModel() {
    CharacterStage::instance().Show(SelectClassTid, looks_.SelectHairTid, looks_.SelectFaceTid);
    RefreshChoices();
}

void UICharacterCustomizingPanel::TurnArrows() {
    const auto turn = [this](const Ref<SceneObject>& arrow, float degrees) {
        // Each turn starts from where the arrow stands at this moment, not from the place of the
        // former choice.
        tween(this, {.duration = 0.4f},
              [arrow, from = arrow->localRotation(), to = fromEuler({0, 0, degrees})](float part) {
                  arrow->setLocalRotation(slerp(from, to, part));
              });
    };
    turn(MainTypeSelectArrow, kMainAngles[size_t(part_)]);
    // The second arrow turns on a change of part as well, because face and hair each have a chosen
    // style of their own.
    turn(DetailTypeSelelctArrow, detailAngle(looks_.chosen(part_)));
    StartCurrentEffectCustom();
    isPlaying = true;
    // The lock outlasts the 0.4 seconds of the turn by a tenth, so the next click finds the arrows
    // at rest.
    after(0.5f, "Arrows", [this] { isPlaying = false; });
}

void UICharacterCustomizingPanel::ShowMarks(bool show) {
    for (uint32_t i = 0; i < MainSelectList.size(); ++i)
        MainSelectList[i]->child("Select")->setActive(show && Part(i) == part_);
    for (uint32_t i = 0; i < DetailSelectList.size(); ++i)
        DetailSelectList[i]->child("Select")->setActive(show && i + 1 == looks_.chosen(part_));
}

void UICharacterCustomizingPanel::RefreshChoices() {
    ShowMarks(true);
    // The buttons stand for styles 1 to 5. A style without a row for this class hides its button,
    // whose icon is then left alone; with rows for styles 1 to 3, the last two buttons vanish.
    for (uint32_t style = 1; const auto& choice : DetailSelectList) {
        const auto row = looks_.find(part_, style++);
        choice->setActive(bool(row));
        if (row) UIMgr::SetSprite(choice->child("Icon")->get<Sprite>(), row->Icon);
    }
    HairColorSettingButton->parent()->setActive(part_ == Part::Hair);  // with the palette
    RefreshPartsOrderColor();
}

void UICharacterCustomizingPanel::RefreshPartsOrderColor() {
    for (uint32_t color = 1; const auto& button : HairColorListButtons) {
        // The colours offered are those of the chosen hairstyle, whichever part is open, so they
        // have to be looked up again whenever the style changes.
        const auto hair = looks_.find(Part::Hair, looks_.chosen(Part::Hair), color);
        // The counter moves on here, after the lookup has used it and before the continue below,
        // which would otherwise leave the next button with the same colour.
        const bool isChosen = color++ == looks_.SelectHairColor;
        button->setActive(bool(hair));
        button->child("CheckSprite")->setActive(isChosen);
        if (!hair) continue;
        // A colour that cannot be read as hex falls back to the default Color.
        const Color dye = colorOfHex(hair->HairColor).value_or(Color());
        button->get<Sprite>()->color = dye;
        if (isChosen) ColorSprite->color = dye;
    }
}

void UICharacterCustomizingPanel::OnClickButtonCreateConfirm() {
    UIMgr::Open<NicknameInputPanel>(
        {bind<&UICharacterCustomizingPanel::Create>(this), GetLocale(kNameAdvice)});
}

void UICharacterCustomizingPanel::Create(const std::string& nickName) {
    // The answer to the request brings no id with it, so the ids known beforehand are noted and
    // travel by value into the callback, to be compared with the list afterwards.
    std::vector<uint64_t> before;
    for (const auto& character : NetData::instance()->UserInfos) before.push_back(character->Cuid);
    UILogic::ServerCreateCharacter(SelectClassTid, nickName, looks_.SelectHairTid, looks_.SelectFaceTid,
                                   bind(this, [this, before] { DestoryAndClose(before); }));
}

void UICharacterCustomizingPanel::DestoryAndClose(const std::vector<uint64_t>& PrevUserInfoCuids) {
    // The new character is the one whose Cuid was not there before: with 11 and 12 noted and 11,
    // 12 and 15 now in the store, it is 15. 0 stands for none found.
    uint64_t newcomer = 0;
    for (const auto& character : NetData::instance()->UserInfos)
        if (!std::ranges::count(PrevUserInfoCuids, *character->Cuid)) newcomer = character->Cuid;
    if (!newcomer) {
        refuseWith(kCharacterIsLost);
        return BackToSelection();
    }
    // The character exists now: whatever fails, the way must not lead to another creation.
    const Action<bool> entered = bind(this, [this](bool isIn) {
        // Reached both when the login fails and when entering the stage fails; either way the
        // player ends at the selection, where the new character can be picked.
        if (!isIn) return BackToSelection();
        // A selection panel that still exists is closed too, so that it does not stay behind once
        // the player is in the world.
        if (const auto hidden = UIMgr::GetUI<UIPopupCharacterSelect>()) hidden->Close();
        Close();
    });
    UILogic::ServerCharacterLogin(newcomer, [entered](bool isIn) {
        if (!isIn) return entered(false);
        // Counted after the login has succeeded and before the stage is entered, so a failure to
        // enter does not undo the count.
        ADJustMgr::TrackEvent(eADJustEvent::CreateCharacter);
        UILogic::EnterLastStage(NetData::instance()->ushCurrentConnectedChannelID, entered);
    });
}

void UICharacterCustomizingPanel::BackToSelection() {
    UIMgr::Open<UIPopupCharacterSelect>();
    Close();
}

void UICharacterCustomizingPanel::OnClickBackButton() {
    // The class goes back with the player, so its tab is chosen again, and the true keeps its
    // intro film from playing a second time.
    UIMgr::Open<UIPopupCharacterCreate>({SelectClassTid, true});
    Close();
}

}  // namespace halvard
