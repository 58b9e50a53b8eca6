#pragma once

// An empty folder in place of the one that came with the application.

#include "engine/platform/Folders.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {

struct TemporaryPackage : TemporaryFolder {
    const std::string former = packageFolder();

    TemporaryPackage() { setPackageFolder(path); }
    ~TemporaryPackage() { setPackageFolder(former); }
};

}  // namespace halvard
