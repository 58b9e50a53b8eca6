/*
 * Drives the scene's character previewer from a panel of buttons, a speed slider and two lists.
 * The previewer holds the state: the control buttons change it and then call refresh, which reads
 * motions, motion banks, speed and camera lock back into the widgets. LateInit looks the previewer
 * up; until then, or if the scene has none, the controls have nothing to act on. The load layout
 * borrows the same two lists for bundles and characters, and the next refresh puts motions and
 * banks back.
 */
#include "client/tools/preview/CharacterPreviewerPanel.h"

#include "client/assets/AssetHandlers.h"
#include "client/assets/ObjectPoolManager.h"
#include "client/tools/preview/CharacterPreviewer.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/world/input/CECharacterController.h"
#include "client/world/input/ToolCameras.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "engine/content/Template.h"
#include "engine/ui/Controls.h"

namespace halvard {
namespace {

constexpr float slowestPreview = 0.05f, fastestPreview = 5;

}  // namespace

COMPONENT(PreviewerButton)
HINTS(PreviewerButton, column({smallButton("Button", byCode("Caption")).width(190)}))

SCREEN(CharacterPreviewerPanel, "Tools/CharacterPreviewerPanel")
HINTS(CharacterPreviewerPanel,
      anchored("Anchor_L", Pivot::Left,
               {window({smallButton("SpeedButton", "Motion Playback Speed").width(0),
                        row({slider("SpeedSlider").width(110), label("SpeedLabel")}),
                        scroll("View", {list<PreviewerButton>("MainList")})})
                    .size(240, 700)})
          .pad(10),
      anchored("Anchor_TR", Pivot::TopRight,
               {list<PreviewerButton>("SlotList", 1, Pivot::TopLeft, 8),
                smallButton("PlayButton", "Play").width(190), smallButton("ResetButton", "Reset").width(190)})
          .pad(10),
      anchored("Anchor_BR", Pivot::BottomRight,
               {row({smallButton("LockButton", byCode("LockLabel", "Lock")),
                     smallButton("CameraButton", "Reset")})})
          .pad(10))

void CharacterPreviewerPanel::Init() {
    // Wraps an action so that a click runs it only if there is a previewer, and refreshes the
    // widgets either way. Member functions without arguments fit as well as lambdas, since both
    // can be called with a CharacterPreviewer&.
    const auto control = [this](const Ref<SceneObject>& button,
                                std::function<void(CharacterPreviewer&)> act) {
        onClick(button, bind(this, [this, act] {
                    if (previewer_) act(*previewer_);
                    refresh();
                }));
    };
    control(PlayButton, &CharacterPreviewer::playSlots);
    control(ResetButton, &CharacterPreviewer::resetSlots);
    control(CameraButton, &CharacterPreviewer::ResetCamera);
    control(LockButton, [](CharacterPreviewer& it) { it.mCameraHandler->IsCameraLocked ^= true; });
    control(SpeedButton, [](CharacterPreviewer& it) { it.mPlaybackSpeed = 1; });
    // lerp turns the slider's 0 to 1 into a speed: the middle, 0.5, gives 0.05 + 0.5 * 4.95 =
    // 2.525.
    SpeedSlider->onChange =
        bind(this, [this] { setSpeed(lerp(slowestPreview, fastestPreview, SpeedSlider->value())); });
}

void CharacterPreviewerPanel::LateInit() {
    UIBasePanel::LateInit();
    previewer_ = findOne<CharacterPreviewer>();
    refresh();
}

void CharacterPreviewerPanel::setSpeed(float speed) {
    if (previewer_) previewer_->mPlaybackSpeed = speed;
    SpeedLabel->setText(formatText("{0:0.####}", speed));
}

void CharacterPreviewerPanel::refresh() {
    const auto character = previewer_ ? previewer_->mCharacterController : nullptr;
    const auto motions = character ? character->CachedMotionNames : std::vector<std::string>();
    // The names are copied into the handler, so a row keeps meaning the motion it shows even if
    // the character's own list changes later.
    fill(*MainList, motions, [this, motions](size_t i) { previewer_->ChangeMotion(motions[i]); });
    if (!previewer_) return SlotList->DisableList();
    fill(*SlotList, {previewer_->mMotionBanks.begin(), previewer_->mMotionBanks.end()}, [this](size_t slot) {
        previewer_->cycleSlot(slot);
        refresh();
    });
    const float speed = previewer_->mPlaybackSpeed;
    // The inverse of the lerp in Init: a speed of 1 puts the slider at 0.95 / 4.95, about 0.19.
    SpeedSlider->setValue((speed - slowestPreview) / (fastestPreview - slowestPreview));
    setSpeed(speed);
    LockLabel->setText(previewer_->mCameraHandler->IsCameraLocked ? "Unlock" : "Lock");
}

// Hands the index of the clicked row to choose. The check for a previewer sits here, which is why
// the callbacks use previewer_ without testing it.
void CharacterPreviewerPanel::fill(UISimpleList& list, std::vector<std::string> captions,
                                   std::function<void(size_t)> choose) {
    const auto rows = list.Refresh<PreviewerButton>(captions.size());
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->Caption->setText(captions[i]);
        onClick(rows[i]->Button, bind(this, [this, choose, i] {
                    if (previewer_) choose(i);
                }));
    }
}

void CharacterPreviewerPanel::DrawCharacterLoadLayout() {
    const auto bundles = UniversalAssetManager::Instance().GetAllAssetBundleNames();
    fill(*MainList, bundles, [this, bundles](size_t i) { listCharacters(bundles[i]); });
}

// Loads the whole bundle and offers, in the slot list, just the templates whose root has a
// CECharacterController. A bundle without a handler leaves both lists as they are.
void CharacterPreviewerPanel::listCharacters(const std::string& bundle) {
    BaseAssetHandler* handler = UniversalAssetManager::Instance().LookupResourceHandler(bundle);
    if (!handler) return;
    handler->LoadAllAssets();
    std::vector<Ref<Asset>> characters;
    std::vector<std::string> names;
    // Assets and names grow together, so the index of a caption is also the index of its asset.
    for (const auto& asset : handler->AllAssets())
        if (const auto body = cast<Template>(asset); body && body->root()->get<CECharacterController>())
            names.push_back(characters.emplace_back(asset)->name());
    fill(*SlotList, names, [this, characters](size_t i) {
        previewer_->ChangeCharacter(ObjectPoolManager::Instantiate(characters[i]));
        // Ends the load layout: both lists go back to motions and motion banks.
        refresh();
    });
}

}  // namespace halvard
