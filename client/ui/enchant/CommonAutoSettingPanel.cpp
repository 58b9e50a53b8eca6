/*
 * Lets the player choose one kind and any number of item grades and enchant levels for the
 * automatic choice. LateInit spreads the saved choice over the toggles, and Save packs the toggles
 * into a new one. Both count bits by the position of a toggle, so the order of the boxes is part
 * of what is saved.
 */
#include "client/ui/enchant/CommonAutoSettingPanel.h"

#include "client/game/rules/enchant/AutoChoice.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Controls.h"

namespace halvard {

// Shared by the toggles of Kinds and given to no others, so that they exclude each other while the
// grades stay independent.
constexpr int oneKind = 3601;

static UiBox settingsPopup() {
    using namespace hint;
    constexpr uint32_t titleText = 91360010, gradesText = 91360011, levelsText = 91360012;
    constexpr uint32_t firstKind = 91360013, firstGrade = 2102;
    static constexpr const char* levels[] = {"+0", "+1", "+2", "+3", "+4", "+5", "+6", "+7"};
    // Makes toggles named field_0, field_1 and so on, all bound to the one field, four to a row.
    const auto choices = [](std::string_view field, size_t count, auto textOf) {
        UiBoxes boxes;
        for (size_t i = 0; i < count; ++i) {
            const Caption text = textOf(i);
            boxes.push_back(toggle(std::string(field) + "_" + std::to_string(i), text).as(field).width(150));
        }
        return grid(4, boxes).gap(theme::gap);
    };
    // Captions with consecutive text ids: for Kinds, box 0 takes 91360013 and box 5 takes
    // 91360018.
    const auto numbered = [](uint32_t first) {
        return [first](size_t i) { return Caption(first + uint32_t(i)); };
    };
    return popup(
        720, {header(title(titleText)), choices("Kinds", 6, numbered(firstKind)), divider(),
              caption(gradesText), choices("ItemGrades", 6, numbered(firstGrade)), divider(),
              caption(levelsText), choices("EnchantGrades", 8, [](size_t i) { return Caption(levels[i]); }),
              answers("CancelButton", "ConfirmButton")});
}

SCREEN(CommonAutoSettingPanel, "Popup/CommonAutoSettingPanel")
HINTS(CommonAutoSettingPanel, settingsPopup())

void CommonAutoSettingPanel::Init() {
    for (const auto& kind : Kinds) kind->group = oneKind;
    onClick(CancelButton, eUISoundCommon::Close, bind<&CommonAutoSettingPanel::Close>(this));
    onClick(ConfirmButton, eUISoundCommon::Confirm, bind<&CommonAutoSettingPanel::Save>(this));
}

void CommonAutoSettingPanel::LateInit() {
    UIBasePanel::LateInit();
    const auto choice = AutoChoice::saved();
    for (size_t i = 0; i < Kinds.size(); ++i) Kinds[i]->setValue(i == size_t(choice.kind));
    for (size_t i = 0; i < ItemGrades.size(); ++i) ItemGrades[i]->setValue(choice.itemGrades >> i & 1);
    for (size_t i = 0; i < EnchantGrades.size(); ++i)
        EnchantGrades[i]->setValue(choice.enchantGrades >> i & 1);
}

void CommonAutoSettingPanel::Save() {
    // Toggle i becomes bit i: with the first and third on, the result is 0b101, or 5.
    const auto bitsOf = [](const std::vector<Ref<Toggle>>& toggles) {
        uint32_t bits = 0;
        for (size_t i = 0; i < toggles.size(); ++i) bits |= uint32_t(toggles[i]->value()) << i;
        return bits;
    };
    const uint32_t kind = bitsOf(Kinds);
    // The extra bit above the last kind stands in when none is on. With six kinds, 0 becomes 64,
    // whose lowest bit is 6, and 6 % 6 picks kind 0; 0b100 picks kind 2.
    AutoChoice{AutoChoice::eItemTypeSelectBox(std::countr_zero(kind | 1u << Kinds.size()) % Kinds.size()),
               bitsOf(ItemGrades), bitsOf(EnchantGrades)}
        .save();
    Close();
}

}  // namespace halvard
