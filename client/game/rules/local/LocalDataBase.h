#pragma once

// What the device remembers of each character: small records, kept as JSON in the preferences.
//
//     struct WorldMapSaveData {
//         std::vector<uint32_t> AreaTidList;
//         FIELDS(WorldMapSaveData, AreaTidList)
//     };
//     class WorldMapGlobalData : public LocalDataBase<WorldMapSaveData> {...};
//
//     GetData().AreaTidList.push_back(area);
//     Save();
//
// The key is made from the name of the record's class: whoever renames that loses what players have saved.

#include <cstdint>
#include <string>

#include "engine/core/TypeName.h"
#include "engine/data/Json.h"
#include "engine/services/Preferences.h"

namespace halvard {

// The Cuid of the character that is logged in; 0 without one.
uint64_t mainCharacter();

// A new record if nothing was saved under this key. A text that cannot be read is kept under another one.
template <class T>
T loadRecord(const std::string& key) {
    const std::string text = preferences().getText(key);
    if (text.empty()) return {};
    if (auto record = fromJson<T>(text, key)) return *std::move(record);
    preferences().setText(key + ".broken", text);
    preferences().remove(key);
    return {};
}

template <class T>
class LocalDataBase {
public:
    // The record of the character that is logged in. What another one left unsaved is gone.
    T& GetData() {
        if (character_ != mainCharacter()) Load();
        return SaveData;
    }

    void Reset() { Load(); }  // at stage entry

    // Drops what was not saved.
    void Load() {
        character_ = mainCharacter();
        SaveData = loadRecord<T>(key());
    }

    // Does nothing without a character.
    void Save() {
        const T& record = GetData();
        if (character_) preferences().setText(key(), toJson(record));
    }

private:
    std::string key() const {
        constexpr std::string_view name = typeName<T>();
        return std::to_string(character_).append(name.substr(name.rfind(':') + 1));
    }

    uint64_t character_ = 0;
    T SaveData;
};

}  // namespace halvard
