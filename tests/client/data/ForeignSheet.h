#pragma once

// A binary sheet of the configuration table as other programs write it, made by hand from the rules of the
// format: objects stand after their first use, arrays are longer than their lists, texts are shared.

#include <cstdint>
#include <cstring>
#include <string>

namespace halvard::foreign {

class Stream {
public:
    template <class... Values>
    Stream& operator()(Values... values) {
        (put(values), ...);
        return *this;
    }
    std::string bytes;

private:
    void put(int value) { bytes.append(reinterpret_cast<const char*>(&value), 4); }
    void put(int64_t value) { bytes.append(reinterpret_cast<const char*>(&value), 8); }
    void put(float value) { bytes.append(reinterpret_cast<const char*>(&value), 4); }
    void put(char value) { bytes += value; }
    void put(const char* text) {
        bytes += char(std::strlen(text));
        bytes += text;
    }
    void put(std::string text) { put(text.c_str()); }
};

struct Names {
    std::string list, row;
    std::string library = "Game";
};

inline const Names kShort{"System.Collections.Generic.List`1[[ConfigLowData+ConfigInfo]]",
                          "ConfigLowData+ConfigInfo"};
inline const Names kLong{
    "System.Collections.Generic.List`1[[Data.ConfigLowData+ConfigInfo, Game, Version=1.2.0.0, "
    "Culture=neutral, PublicKeyToken=null]]",
    "Data.ConfigLowData+ConfigInfo", "Game, Version=1.2.0.0, Culture=neutral, PublicKeyToken=null"};

inline std::string configSheet(const Names& names) {
    const std::string textList = "System.Collections.Generic.List`1[[System.String, Base]]";
    Stream s;
    s('\0', 1, -1, 1, 0);
    s('\x0c', 2, names.library);
    // The list of rows: its elements, count and version.
    s('\x04', 1, names.list, 3, "_items", "_size", "_version", '\4', '\0', '\0', names.row + "[]", 2, '\x08',
      '\x08');
    s('\x09', 3, 2, 2);
    // Room for 300 rows, of which two are used.
    s('\x07', 3, '\0', 1, 300, '\4', names.row, 2);
    s('\x09', 4, '\x09', 5, '\x0d', '\xc8', '\x0e', 98);
    s('\x05', 4, names.row, 6, "TID", "ConfigName", "_ConfigValue", "ConfigValuePer", "Comment",
      "ConfigArrangementValue");
    s('\0', '\1', '\0', '\0', '\1', '\4', '\x0f', '\x09', '\x0b', "JsonCustomData", 2, 2);
    s(7, '\x06', 6, "first", int64_t(-5), 0.5f, '\x0a', '\x09', 7);
    s('\1', 5, 4, 8, '\x09', 6, int64_t(1) << 40, 2.0f, '\x06', 20, "a note", '\x0a');
    s('\x05', 7, "JsonCustomData", 1, "list", '\3', textList, 2);
    s('\x09', 8);
    s('\x04', 8, textList, 3, "_items", "_size", "_version", '\6', '\0', '\0', '\x08', '\x08');
    s('\x0c', 12, "Base", '\x09', 9, 3, 3);  // a library may be named before any record
    s('\x11', 9, 4, '\x06', 10, "10", '\x09', 6, '\x06', 11, "30", '\x0a');
    s('\x0b');
    return s.bytes;
}

}  // namespace halvard::foreign
