#pragma once

// Tables as single files, listed by the content host with their dates. They are kept enciphered on the
// device, and one is fetched again when its date in the list changes.

#include <string>

#include "client/spare/assets/AssetDownLoad.h"

namespace halvard {

class JsonLoader : public Singleton<JsonLoader> {
public:
    // Fetches what the host's list of this name holds, then loads all tables. A list or a file that cannot be
    // had ends the game, with a message.
    void DownLoadAndCheckRoutine(const std::string& fileName, AssetDownLoad::Progress OnProgress);

    TextMap<std::string> LoadedJsonDataDic;  // the files by name, until the tables have been loaded

private:
    Routine Download(std::string fileName);
    Routine LowDataLoadStart();

    AssetDownLoad::Progress OnProgress_;
};

}  // namespace halvard
