#pragma once

// Notices that would disturb a presentation. They wait until its screen tells "GlobalMessageUpdate" that it
// has closed.

#include <map>
#include <string>
#include <vector>

#include "client/game/events/MessageEvents.h"

namespace halvard {

enum class eGlobalMessageType { None, PolymorphAdd, PuppetAdd, ItemCollection };

struct MessageData {
    std::string Title, Desc;
    float Time = 2;  // seconds
};

class MessageGlobalData {
public:
    void EnqueueMessage(eGlobalMessageType inType, MessageData inData);

    void Init();   // at stage entry: notices are shown from now on
    void Clear();  // at logout: they wait for the next stage

private:
    void Show(eGlobalMessageEventType inEvent);

    std::map<eGlobalMessageType, std::vector<MessageData>> MessageManagerDic;
};

}  // namespace halvard
