/*
 * Shows the six runes of the current preset in a circle, with the bonus text of the sets they
 * form. ShowRunes does the drawing: it compares each slot with the rune now worn there, and its
 * flag decides whether new ones flash. It runs over the same slots that onWake has prepared for
 * clicks. A click on a rune reports it to listeners, a click on an empty slot opens the inventory,
 * and a double click takes the rune off.
 */
#include "client/ui/character/CharacterInfoGroup_Rune.h"

#include <numbers>

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/stats/RuneSets.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/PresetBar.h"
#include "client/ui/character/UICharacterInfoStatPanel.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

// Also sets the angle between the slots, 60 degrees for six, and how many numbered socket pictures
// are needed.
constexpr size_t kRuneSlots = 6;

// It grows and fades.
UiBox flash(std::string_view name, Color color, float growth) {
    // Both tweens last 0.6 seconds, so the disc has faded away just as it reaches its full size.
    return hint::stack(name)
        .look(theme::whiteDisc)
        .tint(color)
        .over(6)
        .hidden()
        .with<TweenAlpha>([](TweenAlpha& fade) { fade.from = 0.8f, fade.to = 0, fade.duration = 0.6f; })
        .with<TweenScale>([=](TweenScale& grow) { grow.to = Vec3(growth), grow.duration = 0.6f; });
}

UiBox runeSlot(size_t index) {
    using namespace hint;
    constexpr float distance = 106;
    // Sine goes to x and cosine to y, which puts index 0 at the top, at (0, 106). Index 1, at 60
    // degrees, lies about 92 to the right and 53 up.
    const float angle = float(index) * 2 * std::numbers::pi_v<float> / kRuneSlots;  // clockwise from the top
    const std::string number = std::to_string(index + 1);
    const UiBox glow =
        stack("SetLoopEffect").look("rune_glow").over(-8).hidden().with<TweenAlpha>([](TweenAlpha& pulse) {
            pulse.from = 0.4f, pulse.to = 1, pulse.duration = 1.2f;
            pulse.style = TweenStyle::BackAndForth;
        });
    return stack("Rune" + number,
                 {glow, icon("Socket", "rune_bg_0" + number, 80).tint({0.75f, 0.75f, 0.85f, 0.7f}),
                  part("RuneSlotObject"), flash("EquipEffect", theme::plain, 1.5f),
                  flash("SetEquipEffect", theme::gold, 2.2f)})
        .as("RuneSlotArr")
        .at(Pivot::Center)
        .moved(distance * std::sin(angle), distance * std::cos(angle));
}

UiBox runeTabLayout() {
    using namespace hint;
    constexpr uint32_t optionsText = 91230014, aboutText = 91230015, noSetText = 91230016;
    UiBoxes slots;
    // The order matters: ShowRunes takes the slot at index i for rune part i + 1.
    for (size_t i = 0; i < kRuneSlots; ++i) slots.push_back(runeSlot(i));
    // Both labels share one place; ShowRunes shows the note only while the bonus text is empty.
    const UiBox bonus = well({stack({label("SetEffectLabel").font(17).lines(3).centered(),
                                     note("NoticeSetEffectLabel", noSetText).lines(3).centered()})});
    return column({stack(slots).fill(), bonus.height(86),
                   row({button("OptionDetailButton", optionsText).width(0).fill(),
                        button("InfoButton", aboutText).width(0).fill()}),
                   part<PresetBar>("PresetBar")})
        .gap(10);
}

}  // namespace

COMPONENT(CharacterInfoGroup_Rune)
HINTS(CharacterInfoGroup_Rune, runeTabLayout())

void CharacterInfoGroup_Rune::onWake() {
    for (const RuneSlot& slot : RuneSlotArr) {
        // The handlers below keep a reference to the slot's object itself, which outlasts this
        // loop.
        InvenObject& view = *slot.RuneSlotObject;
        view.CharacterInfoRuneSetting();
        onClick(view.object(), bind(this, [this, &view] { OnEventClick(view); }));
        onDoubleClick(view.object(),
                      bind(this, [this, &view](const Ref<SceneObject>&) { OnEventDoubleClick(view); }));
    }
    onClick(OptionDetailButton, "UI_ConfirmBtn", bind(this, [this] {
                // The panel is looked up among the parents at the click, so the page keeps no
                // reference to it.
                object()->inParents<CharacterInfoPanel>()->OnEventStatPanelOpen(eStatPage::RuneDetail);
            }));
    onClick(InfoButton, "UI_ConfirmBtn", [] { openScreen("RuneInfoPopupPanel"); });
    onEvent<&CharacterInfoGroup_Rune::Refresh>(this, PresetUpdateEvent);
    onEvent<&CharacterInfoGroup_Rune::ShowNewRunes>(this, RuneDataUpdateEvent);
}

void CharacterInfoGroup_Rune::ShowRunes(bool withEffects) {
    const auto sets = UIFormula::GetSetSoulFormulaStrCharacterInfo();
    for (uint32_t number = 1; const RuneSlot& slot : RuneSlotArr) {
        // The number moves on with each slot, also with an empty one, so later slots keep their
        // parts. A gsn of 0 means that nothing is worn there.
        const uint64_t gsn = PresetStore::instance()->GetRunePartTypeGsn(number++);
        const auto rune = gsn ? InventoryStore::instance()->GetRune(gsn) : nullptr;
        const bool isInSet = rune && sets && sets->Gsns.contains(gsn);
        // Has to be worked out before Init below, which gives the slot its new rune and with it
        // the key compared here.
        const bool isNew = withEffects && rune && slot.RuneSlotObject->key() != ItemKey::of(rune);

        slot.RuneSlotObject->Init(0, 10, rune, InvenObject::eInitState::None);
        slot.RuneSlotObject->SetTooltipMainPosition(true);
        slot.SetLoopEffect->setActive(isInSet);
        // A plain redraw cuts off flashes that may still be running. With effects they are left to
        // finish.
        if (!withEffects) {
            slot.EquipEffect->setActive(false);
            slot.SetEquipEffect->setActive(false);
        }
        if (isNew) UILogic::SetTweenerActive(slot.EquipEffect, true);
        // A new rune that belongs to a set gets both flashes. Runes that were there before only
        // get the steady glow, even if the new one completes their set.
        if (isNew && isInSet) UILogic::SetTweenerActive(slot.SetEquipEffect, true);
    }
    SetEffectLabel->setText(sets ? sets->Contents : "");
    // Testing the text covers both cases, no sets at all and sets without a description.
    NoticeSetEffectLabel->object()->setActive(SetEffectLabel->text().empty());
}

void CharacterInfoGroup_Rune::OnEventClick(const InvenObject& slot) {
    // A worn rune is only reported to listeners; the click sound and the inventory belong to empty
    // slots.
    if (const auto rune = slot.lowMainObject.NetRuneInfo) return fire(OnCharacterInfoRuneObjectClick, rune);
    SoundMgr::PlayTableSound("click", eSoundLayer::All);
    InventoryPanel::OpenAt(InventoryTab::Rune);
}

void CharacterInfoGroup_Rune::OnEventDoubleClick(const InvenObject& slot) {
    if (slot.lowMainObject.IsEmpty()) return;
    // The slot is not emptied here; it changes when ShowRunes next runs.
    UILogic::UseItem(eActionType::UnEquip, slot.MainObject);
    SoundMgr::PlayTableSound("Item_Drop_ETC", eSoundLayer::All);
}

}  // namespace halvard
