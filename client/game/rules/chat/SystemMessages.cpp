/*
 * Adds a line to the system chat for something obtained. The three entry points differ in whether
 * GetGradeName gets a grade or a colour and in what stands beside the name, a type or an amount.
 * All end in tellObtained, which puts both into a localised text.
 */
#include "client/game/rules/chat/SystemMessages.h"

#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/ChatStore.h"

namespace halvard::UILogic {

static void tellObtained(uint32_t text, const std::string& name, const auto& detail) {
    ChatStore::instance()->AddSystemChatting(GetLocale(text, name, detail), false);
}

void ShowSystemGradeMessage(int32_t grade, const std::string& name, const std::string& typeName) {
    constexpr uint32_t nameAndType = 19000632;
    tellObtained(nameAndType, GetGradeName(grade, name), typeName);
}

void ShowSystemGradeItemMessage(Row<ItemLowData::ItemInfoInfo> item, uint64_t count) {
    // An unknown item adds no line.
    if (!item) return;
    const std::string name = GetLocale(item->ItemName);
    // Dungeon coins are converted for display; other amounts appear as they were passed in.
    tellObtained(texts::obtained, GetGradeName(item->ItemGrade, name),
                 hasTrait(item, ItemTrait::DungeonCoin) ? ConvertDungeonCoinValue(count) : count);
}

void ShowSystemChatUIColorMessage(const std::string& color, const std::string& name, uint64_t count) {
    constexpr uint32_t nameAndAmount = 19000654;
    tellObtained(nameAndAmount, GetGradeName(color, name), count);
}

}  // namespace halvard::UILogic
