/*
 * Writes system lines to the chat that name something and add a detail, such as its type or
 * amount. The public functions wrap the name in a colour and pass it to tellObtained, which fills
 * a localised text and adds it to the ChatStore.
 */
#include "client/ui/chat/SystemMessages.h"

#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/net/store/ChatStore.h"
#include "client/ui/layout/UIConstants.h"
#include "client/ui/logic/UILogic.h"
#include "engine/text/Format.h"

namespace halvard::UILogic {

static void tellObtained(uint32_t text, const std::string& name, const auto& detail) {
    ChatStore::instance()->AddSystemChatting(formatText(LowDataMgr::GetLocale(text), name, detail), false);
}

// The grade is used directly as an index, so it must lie within GradeColorName.
void ShowSystemGradeMessage(int32_t grade, const std::string& name, const std::string& typeName) {
    constexpr uint32_t nameAndType = 19000632;
    tellObtained(nameAndType, formatText(UIConstants::GradeColorName[grade], name), typeName);
}

void ShowSystemGradeItemMessage(Row<ItemLowData::ItemInfoInfo> item, uint64_t count) {
    constexpr uint32_t nameAndCount = 19000167, dungeonCoin = 10207;
    if (!item) return;
    const std::string name = LowDataMgr::GetLocale(item->ItemName);
    // Dungeon coins have their count converted before it is shown; other items show it as given.
    tellObtained(nameAndCount, formatText(UIConstants::GradeColorName[item->ItemGrade], name),
                 item->ItemType == dungeonCoin ? ConvertDungeonCoinValue(count) : count);
}

// With color "FF0000" and name "Gold" the name becomes "[FF0000]Gold[-]".
void ShowSystemChatUIColorMessage(const std::string& color, const std::string& name, uint64_t count) {
    constexpr uint32_t nameAndAmount = 19000654;
    tellObtained(nameAndAmount, formatText("[{0}]{1}[-]", color, name), count);
}

}  // namespace halvard::UILogic
