#pragma once

// Makes the enciphered sheets of all tables out of the texts that people write.

#include <filesystem>

namespace halvard {

// Reads the folder `source` (client/data/SheetSources.h) and writes
// `output`/json/shop.bundle/Shop_ShopInfo_Binary.json and the like, ready to be packed.
// False if a text is wrong or a file cannot be read or written; the log tells which.
bool convertTables(const std::filesystem::path& source, const std::filesystem::path& output);

}  // namespace halvard
