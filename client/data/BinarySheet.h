#pragma once

// The binary form of a sheet: an MS-NRBF stream with a list of row objects, enciphered for the bundles.

#include <memory>
#include <string>
#include <string_view>

#include "client/data/SheetError.h"

namespace halvard {

class SheetContent;
struct SheetLayout;

// Throws SheetError when the stream is damaged or holds other rows.
std::shared_ptr<SheetContent> readBinarySheet(const SheetLayout& layout, std::string_view stream);
std::string writeBinarySheet(const SheetContent& content);

// The same for the enciphered text that bundles hold.
std::shared_ptr<SheetContent> readSheetAsset(const SheetLayout& layout, std::string text);
std::string writeSheetAsset(const SheetContent& content);

}  // namespace halvard
