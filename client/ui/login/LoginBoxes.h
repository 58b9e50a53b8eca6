#pragma once

// What the login screens look like in common.

#include "client/widgets/layout/Hints.h"

namespace halvard {

namespace hint {

UiBox gameTitle();
UiBox versionCorner();  // with the field VersionLabel
// The objects of these names say "Recommended" and "New", in one place.
UiBox serverMarks(std::string_view recommended, std::string_view fresh);
UiBox closedCover();  // SeverCheckGroup, over the row of a closed server

}  // namespace hint

std::string versionText();

}  // namespace halvard
