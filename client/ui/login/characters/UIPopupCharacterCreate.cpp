/*
 * Lets the player look through the classes before a new character is shaped. Opening the panel and
 * clicking a tab both end in ToggleSlotEvent, which marks the tab, fills the sheet, shows the
 * model and, unless muted, starts the intro film of the class. SelectClassTid carries the choice
 * to the film and to the next panel. The way back destroys the model, while the way on keeps it
 * for UICharacterCustomizingPanel.
 */
#include "client/ui/login/characters/UIPopupCharacterCreate.h"

#include <array>

#include "client/base/HexColor.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/game/rules/login/Appearance.h"
#include "client/ui/login/characters/CharacterBoxes.h"
#include "client/ui/login/characters/CharacterStage.h"
#include "client/ui/login/characters/UICharacterCustomizingPanel.h"
#include "client/ui/login/characters/UIPopupCharacterSelect.h"
#include "client/ui/start/Movies.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/parts/ClassIcons.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/objects/Time.h"
#include "engine/platform/Folders.h"
#include "engine/text/Format.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Tween.h"
#include "engine/world/Camera.h"
#include "engine/world/VideoPlayer.h"

namespace halvard {
namespace {

constexpr uint32_t kClassTitle = 91185020, kToLooks = 91185021;
// Labels, gauges, colours and the targets in SetAbilities all go by this count and share one
// order.
constexpr size_t kAbilityCount = 6;

UiBox classTab() {
    using namespace hint;
    const UiBox face = row(
        "ClassToggle", {fadingHighlight("TapOn"), picture("Icon", 72), label("Name").font(theme::largeFont)});
    return stack("Class_{0}", {face.size(270, 92).pad(12, 8).gap(14).look(theme::raised).touchable()})
        .as("ClassSlots");
}

UiBox classSheet() {
    using namespace hint;
    UiBoxes lines = {classHeading("ClassNameLabel", "ClassTitleLabel"),
                     row({label("ClassInfoLabel").font(18).lines(3), picture("AtkIcon", 48).mayBeEmpty()}),
                     divider()};
    // In the order of the targets in SetAbilities: difficulty, attack, defence, magic defence,
    // health and mana.
    const Color colors[kAbilityCount] = {theme::progress,    rgb(255, 140, 70), rgb(170, 188, 214),
                                         rgb(176, 128, 240), theme::health,     theme::mana};
    for (size_t i = 0; i < kAbilityCount; ++i)
        lines.push_back(row({label(formatText("Ability_{0}", i)).as("AbilityLabels").font(18).width(170),
                             gauge(formatText("Gauge_{0}", i), colors[i]).as("AbilitySlider")}));
    return unfolding(column("ClassSheet", lines).width(340).pad(22).gap(14).look(theme::window));
}

// Of a cell with the value and the full scale.
float shareOf(const JsonCustomData& cell) {
    // A cell with 120 and 200 gives 0.6. A missing scale, or one that is zero or not a number,
    // gives 0 and so avoids a division by zero.
    if (cell.Count() < 2) return 0;
    const float full = std::strtof(cell[1].c_str(), nullptr);
    return full > 0 ? std::strtof(cell[0].c_str(), nullptr) / full : 0;
}

}  // namespace

SCREEN(UIPopupCharacterCreate, "Popup/Login/CharacterCreatePanel")
HINTS(UIPopupCharacterCreate, stack("CharacterDrag").cover().touchable(),
      stack("BlackSprite").look(theme::white).tint({0, 0, 0, 1}).cover().hidden(),
      unseen("IntroVideoPlayer").with<VideoPlayer>(), wayBack("SelectButton", kClassTitle),
      anchored("Anchor_L", Pivot::Left, {column(times(5, classTab())).gap(10)}).pad(20),
      anchored("Anchor_R", Pivot::Right, {classSheet()}).pad(20),
      anchored("Anchor_BR", Pivot::BottomRight, {wayOn("CustomizingButton", kToLooks)}).pad(20))

void UIPopupCharacterCreate::Init() {
    onClick(SelectButton, eUISoundCommon::Close, bind<&UIPopupCharacterCreate::SelectButtonEvent>(this));
    onClick(CustomizingButton, "click", bind<&UIPopupCharacterCreate::CustomizingButtonEvent>(this));
    CharacterStage::TurnByDragging(CharacterDrag);

    const auto classes = CharacterLowData::CharacterInfoList.rows();
    for (size_t i = 0; i < ClassSlots.size(); ++i) {
        const ClassInfo& slot = ClassSlots[i];
        // Tabs beyond the rows of the table are hidden and get neither text nor click.
        slot.ClassToggle->setActive(i < classes.size());
        if (i >= classes.size()) continue;
        slot.Name->setText(GetLocale(classes[i]->ClassName));
        UIMgr::SetSprite(slot.Icon, UILogic::GetCharacterClassIcon(classes[i]->TID, 1));
        onClick(slot.ClassToggle, "click", bind(this, [this, i] { ToggleSlotEvent(i, false); }));
    }
}

void UIPopupCharacterCreate::Opened(const Arguments& asked) {
    CharacterStage::SetUp();
    CharacterStage::StepAside(1);
    // An unknown class has index 0, so the first tab is chosen.
    ToggleSlotEvent(classIndex(asked.classTid), asked.mute);
}

void UIPopupCharacterCreate::ToggleSlotEvent(size_t index, bool mute) {
    // Goes by the same index as the rows of the table, the tabs and classIndex, so a change of
    // order in one has to be made in all of them.
    constexpr std::string_view emblems[] = {"paladin", "warrior", "archer", "warrock", "sorceress"};
    const auto classes = CharacterLowData::CharacterInfoList.rows();
    if (index >= classes.size() || index >= std::size(emblems)) return;
    for (size_t i = 0; i < ClassSlots.size(); ++i) ClassSlots[i].TapOn->setActive(i == index);
    for (const auto& object : {ClassSlots.at(index).TapOn, ClassSheet})
        UILogic::SetTweenerActive(object, true);
    UIMgr::SetSprite(ClassSprite, formatText("icon_class_{0}_03", emblems[index]));
    // Has to come before the film starts, because PlayIntroVideo picks its file by the
    // SelectClassTid set here.
    SetClassInfo(classes[index]);
    // Ends the film of the class before, also when the new one is to stay mute, and brings the
    // description back.
    StopIntroVideo();
    if (!mute) video_ = start(PlayIntroVideo());
}

void UIPopupCharacterCreate::SetClassInfo(Class type) {
    SelectClassTid = type->TID;
    ClassNameLabel->setText(GetLocale(type->ClassName));
    ClassTitleLabel->setText(GetLocale(type->ClassTitle));
    ClassInfoLabel->setText(GetLocale(type->ClassDes));
    // The result of SetSprite decides whether the icon is shown. Attack type 2, for example, asks
    // for ability_02_02.
    AtkIcon->object()->setActive(
        UIMgr::SetSprite(AtkIcon, formatText("ability_02_0{0}", int(type->NoticeAttackType))));
    SetAbilities(type);
    // Newly made looks, so the preview shows the class as it is before the player changes
    // anything.
    const Appearance looks(SelectClassTid);
    CharacterStage::instance().Show(SelectClassTid, looks.SelectHairTid, looks.SelectFaceTid);
}

void UIPopupCharacterCreate::SetAbilities(Class type) {
    constexpr uint32_t difficultyText = 10002108;
    constexpr float DifficultMaxSize = 3;
    // The difficulty has two texts, its name and its level.
    if (const auto texts = type->CreationInfoLocale.ids(); texts.size() > kAbilityCount) {
        const std::string color = hexOfColor(UILogic::GetDifficultFontColor(type->PlayDifficulty));
        AbilityLabels.at(0)->setText(
            GetLocale(difficultyText, GetLocale(texts[0]), color, GetLocale(texts[1])));
        for (size_t i = 1; i < kAbilityCount; ++i) AbilityLabels.at(i)->setText(GetLocale(texts[i + 1]));
    }

    const std::array targets = {float(type->PlayDifficulty) / DifficultMaxSize,
                                shareOf(type->NoticeAttack),
                                shareOf(type->NoticeDefense),
                                shareOf(type->NoticeMagicDefense),
                                shareOf(type->NoticeMaxHP),
                                shareOf(type->NoticeMaxMP)};
    // The filling for the class before would otherwise go on writing its own targets into the same
    // gauges.
    stop(filling_);
    filling_ = tween(this, {.duration = 0.5f}, [this, targets](float part) {
        // The gauges rise together and each stops at its own share: one with 0.6 rests as soon as
        // part passes 0.6, while a full one moves to the end. A difficulty of 2 out of 3 stops at
        // 0.667.
        for (size_t i = 0; i < targets.size(); ++i) AbilitySlider.at(i)->setValue(std::min(part, targets[i]));
    });
}

Routine UIPopupCharacterCreate::PlayIntroVideo() {
    constexpr double patience = 3;
    const auto film = IntroVideoPlayer;
    film->setFile(dataFolder() + "/" +
                  std::string(UIConstants::uiCharacterCreateMovieName[classIndex(SelectClassTid)]));
    // Leaves before anything on the screen has changed, so the description stays readable.
    if (!film->hasFilm()) co_return;  // it has not been downloaded yet
    if (!film->camera) film->camera = object()->inParents<Camera>();
    film->volume = SoundMgr::AllSoundVolume();
    film->prepare();
    // The black cover hides the scene while the film is being prepared.
    BlackSprite->setActive(true);
    ClassInfoLabel->object()->setActive(false);

    // Looks once a frame, for three seconds at most, so a film that never gets ready cannot keep
    // the screen black.
    for (const double latest = Time::now() + patience; !film->isPrepared() && Time::now() < latest;)
        co_await nextFrame();
    if (film->isPrepared()) {
        UIMgr::StopCharacterCreateMovieDownloads();
        film->play();
        // The cover stays for 0.2 seconds after the film has started.
        co_await seconds(0.2f);
        BlackSprite->setActive(false);
        while (film->isPlaying()) co_await nextFrame();
    }
    // Reached after the film and after a wait in vain, so the cover and the description are put
    // right in both cases. It also stops video_, the handle of this very routine, and therefore
    // has to stay the last step.
    StopIntroVideo();
}

// Also called when no film is running, as on each change of class, so every step here has to be
// harmless when repeated.
void UIPopupCharacterCreate::StopIntroVideo() {
    IntroVideoPlayer->stop();
    BlackSprite->setActive(false);
    ClassInfoLabel->object()->setActive(true);
    stop(video_);
}

void UIPopupCharacterCreate::SelectButtonEvent() {
    CharacterStage::instance().DestroyCharacterModel();
    UIMgr::Open<UIPopupCharacterSelect>();
    Close();
}

void UIPopupCharacterCreate::CustomizingButtonEvent() {
    // The next panel turns the model to the camera on opening but does not create one, so without
    // a model the press is ignored.
    if (!CharacterStage::instance().model()) return;
    UIMgr::Open<UICharacterCustomizingPanel>({SelectClassTid});
    Close();
}

}  // namespace halvard
