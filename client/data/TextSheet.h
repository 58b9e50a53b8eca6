#pragma once

// The text form of a sheet, which people write: a JSON array with one object per row, whose keys carry the
// type of the column ("TID_ui"). Columns left out are 0 or empty.

#include <memory>
#include <string_view>

#include "client/data/SheetError.h"

namespace halvard {

class SheetContent;
struct SheetLayout;

// Throws SheetError, which tells row and column, when the text does not fit the sheet.
std::shared_ptr<SheetContent> readTextSheet(const SheetLayout& layout, std::string_view text);

}  // namespace halvard
