#pragma once

// The sample content, for tests that need what a player has.

#include <filesystem>

namespace halvard {

// Where the build has put it: `resources/` and `bundles/` are the sources with their pictures drawn, `host/`
// is what a content host serves.
std::filesystem::path builtContent();

// Fills all sheets, in all languages. They are read only once in a run.
void loadSampleTables();
void loadSampleTexts();  // only these

}  // namespace halvard
