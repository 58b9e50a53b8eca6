/*
 * Holds the colours, sizes and picture names that screens share, as compile-time constants with no
 * state. Inline gives the program a single copy of each, however many files include them. Pictures
 * are given by name alone, so a wrong name still compiles.
 */
#pragma once

// How all screens look. The pictures are in content/resources/Atlas_Final/Theme.atlas.

#include <string_view>

#include "engine/core/Math.h"

namespace halvard::theme {

// Texts
inline constexpr Color plain = rgb(236, 232, 222), dim = rgb(158, 166, 186), gold = rgb(244, 212, 140);
inline constexpr Color good = rgb(118, 214, 122), bad = rgb(255, 128, 116);
// Whole numbers, unlike the gaps below: smallFont / 3 gives 5, not 5.33.
inline constexpr int titleFont = 30, largeFont = 24, usualFont = 20, smallFont = 16;

// Gauges
inline constexpr Color health = rgb(222, 62, 62), mana = rgb(62, 132, 236), progress = rgb(240, 188, 78);

// Twice and three times the gap, but written out: a new gap leaves wideGap and margin as they are.
inline constexpr float gap = 8, wideGap = 16, margin = 24;
inline constexpr Vec2 buttonSize{180, 54}, smallButtonSize{110, 42}, tabSize{170, 50};
inline constexpr float iconButtonSize = 48, slotSize = 88, fieldHeight = 52;

// For look(). All but the round ones stretch; the white ones are there to be tinted.
inline constexpr std::string_view backdrop = "ui_backdrop", band = "ui_band", window = "ui_window";
// A constant and its picture can differ in name, as raised and "ui_card" do, so search for both
// before renaming a picture.
inline constexpr std::string_view raised = "ui_card", sunken = "ui_well", slot = "ui_slot";
inline constexpr std::string_view glass = "ui_glass", ribbon = "ui_ribbon";  // over the world
inline constexpr std::string_view plainFace = "ui_button", mainFace = "ui_button_main";
inline constexpr std::string_view dangerFace = "ui_button_danger", roundFace = "ui_button_round";
inline constexpr std::string_view tabFace = "ui_tab", chosenTab = "ui_tab_on", chosen = "ui_chosen";
inline constexpr std::string_view white = "ui_white", whitePlate = "ui_plate", whiteFrame = "ui_frame";
inline constexpr std::string_view whiteDisc = "ui_disc", whiteBar = "ui_bar", groove = "ui_groove";
inline constexpr std::string_view line = "ui_line", badge = "ui_badge";

// Signs
inline constexpr std::string_view cross = "ui_close", tick = "ui_check", plus = "ui_plus", minus = "ui_minus";
inline constexpr std::string_view leftArrow = "ui_left", rightArrow = "ui_right", upArrow = "ui_up";
inline constexpr std::string_view downArrow = "ui_down", padlock = "ui_lock", help = "ui_help";

}  // namespace halvard::theme
