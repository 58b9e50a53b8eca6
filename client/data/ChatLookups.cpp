/*
 * Files the chat filter words under the code of their first character, so that a search need only
 * try the words that can start at a given character.
 */
#include "client/data/ChatLookups.h"

#include "client/data/tables/ChattingLowData.h"
#include "engine/text/Text.h"

namespace halvard::LowDataMgr {

using namespace ChattingLowData;

// An empty word would be found everywhere.
static const Index byFirstCharacter(ChatFilterInfoList, [](const ChatFilterInfo& word) {
    return word.Text.empty() ? std::vector<uint32_t>()
                             : std::vector<uint32_t>{characterAt(word.Text, 0).code};
});

Rows<ChatFilterInfo> ChatFilterInfoDic(char32_t first) {
    return byFirstCharacter.all(first);
}

}  // namespace halvard::LowDataMgr
