/*
 * Makes lookup functions out of the tables in UIConstants by giving each table to one template as
 * its argument. The constants below hold pointers to these functions and are called like
 * functions, except GetGradeBgName, which is a plain string and takes no grade.
 */
#pragma once

// The colours and frames of grades 1 to 6. Any other grade is white and has the plain frame.

#include "client/data/UIConstants.h"

namespace halvard::UILogic {

template <const auto& table>
constexpr auto ofGrade(int32_t grade) {
    // The grade is the index without any shift: grade 3 reads table[3].
    return table[grade];
}

inline constexpr auto GetGradeBgColor = ofGrade<UIConstants::GradeBGColor>;
inline constexpr auto GetGachaGradeBgColor = ofGrade<UIConstants::GachaGradeBGColor>;
inline constexpr auto GetGradeFontColor = ofGrade<UIConstants::GradeBGFontColor>;
// Shares the font colour function, so a change to that table also changes buffs.
inline constexpr auto GetBuffGradeColor = GetGradeFontColor;
inline constexpr auto GetGradeComposeFontColor = ofGrade<UIConstants::GradeComposeFontColor>;
inline constexpr auto GetExGradeBgColor = ofGrade<UIConstants::ExGradeBgColor>;
inline constexpr auto GetExGradeFrameColor = ofGrade<UIConstants::ExGradeFrameColor>;
inline constexpr auto GetComposeEffGradeColor = ofGrade<UIConstants::ComposeEffGradeColor>;

inline constexpr auto GetGradeCardBgName = ofGrade<UIConstants::CategoryGradeCardBG>;
inline constexpr auto GetGradeCardFrameName = ofGrade<UIConstants::CategoryGradeFrame>;
inline constexpr std::string_view GetGradeBgName = UIConstants::GradeBgName;

}  // namespace halvard::UILogic
