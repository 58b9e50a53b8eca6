#include "client/data/ChatLookups.h"

#include "client/data/tables/ChattingLowData.h"
#include "engine/ui/Text.h"

namespace halvard::LowDataMgr {

using namespace ChattingLowData;

// Empty words stand under 0, which no text holds.
static const Index byFirstCharacter(ChatFilterInfoList, [](const ChatFilterInfo& word) {
    return word.Text.empty() ? U'\0' : characterAt(word.Text, 0).code;
});

Rows<ChatFilterInfo> ChatFilterInfoDic(char32_t first) {
    return byFirstCharacter.all(first);
}

}  // namespace halvard::LowDataMgr
