#pragma once

// How the labels of popups look while nobody has drawn their templates. The paths lead to labels.

#include "engine/ui/DefaultTemplate.h"

namespace halvard::hint {

Hint heading(std::string path);
Hint prose(std::string path);  // some sentences

}  // namespace halvard::hint
