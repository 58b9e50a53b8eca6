/*
 * Puts a text into the format string that is kept for its grade.
 */
#include "client/ui/items/GradeNames.h"

#include "client/ui/layout/UIConstants.h"
#include "engine/text/Format.h"

namespace halvard {

std::string UILogic::GetGradeName(int32_t grade, const std::string& text) {
    return formatText(UIConstants::GradeColorName[grade], text);
}

}  // namespace halvard
