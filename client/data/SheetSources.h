#pragma once

// The rows of all sheets as people write them: in one file per feature (docs/content.md), or a whole sheet in
// its text form.

#include <filesystem>
#include <map>
#include <memory>

#include "client/data/SheetError.h"

namespace halvard {

class SheetBase;
class SheetContent;

using SheetContents = std::map<SheetBase*, std::shared_ptr<SheetContent>>;

// Merges the ".rows" files of the folder and its whole sheets (Shop_ShopInfo.json, plain or enciphered), in
// the order of their names. Every sheet has an entry. Languages get the English texts that they lack. Throws
// SheetError, which tells file and line: for one id with two different rows, both.
SheetContents readSheetSources(const std::filesystem::path& folder);

}  // namespace halvard
