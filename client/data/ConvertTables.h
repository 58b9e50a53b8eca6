#pragma once

// Makes the enciphered sheets of all tables out of the texts that people write.

#include <filesystem>

namespace halvard {

// Reads `source`/Shop_ShopInfo.json and the like, plain or enciphered with the table key, and writes
// `output`/json/shop.bundle/Shop_ShopInfo_Binary.json, ready to be packed. A sheet without a text is empty.
// False if a text is wrong or a file cannot be read or written; the log tells which.
bool convertTables(const std::filesystem::path& source, const std::filesystem::path& output);

}  // namespace halvard
