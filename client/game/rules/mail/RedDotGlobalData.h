#pragma once

// Which letters the character has read; they have no badge.

#include <vector>

#include "client/game/rules/local/LocalDataBase.h"

namespace halvard {

struct RedDotSaveData {
    std::vector<uint64_t> PersonalMessageList, GuildMessageList;
    FIELDS(RedDotSaveData, PersonalMessageList, GuildMessageList)
};

class RedDotGlobalData : public LocalDataBase<RedDotSaveData> {
public:
    // Whether it has been read.
    bool IsValidPersonalMessage(uint64_t inGsn);
    bool IsValidGuildMessage(uint64_t inGsn);

    // It has been read now. Letters that are gone or have expired are forgotten.
    void Save_PersonalMessageGsn(uint64_t inGsn);
    void Save_GuildMessageGsn(uint64_t inGsn);
};

}  // namespace halvard
