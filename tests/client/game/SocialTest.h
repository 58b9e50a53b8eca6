#pragma once

// A connected client in which the character "Me", Cuid 1, is logged in, with the sample texts.

#include "client/data/Locale.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/units.h"
#include "tests/client/SampleContent.h"
#include "tests/client/game/NetTest.h"

namespace halvard {

struct SocialTest : NetTest {
    SocialTest() {
        loadSampleTables();
        me->Cuid = 1;
        me->NickName = NetData::instance()->MyUnitInfo->NickName = "Me";
    }

    template <class T>
    void receiveAs(auto fill) {
        receive(record<T>(fill));
    }

    static std::string text(uint32_t id) { return GetLocale(id); }
    static std::string lastChatLine() {
        const auto lines = ChatStore::instance()->ChatInfos;
        return lines.empty() ? "" : lines.front()->Msg;
    }

    Rec<UserInfo> me = NetData::instance()->MainUserInfo;
};

}  // namespace halvard
