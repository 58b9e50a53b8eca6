#pragma once

// Mail comes from the game and carries things; letters ("unit messages") come from players. What was taken or
// deleted stays listed, with a StateType.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/mail.h"

namespace halvard {

// The msg_type of a letter.
enum class LetterType : uint32_t { Personal, Guild };

struct MailStore : Store<MailStore> {
    MailStore();

    Records<MailInfo> UnitMailInfos, AccountMailInfos;
    void AddUnitMailInfo(const Records<MailInfo>&);  // all at once: the badge is worked out after each call
    void AddAccountMailInfo(const Records<MailInfo>&);
    Rec<MailInfo> GetMail(uint64_t gsn) const;  // from either box

    Records<UnitMessageInfo> UnitMessageInfos;
    Rec<UnitMessageLimitInfo> m_UnitMessageLimitInfo;  // how many the character has sent
    void AddUnitMessageInfo(const Rec<UnitMessageInfo>&);
    Rec<UnitMessageInfo> GetLetter(uint64_t gsn) const;
};

}  // namespace halvard
