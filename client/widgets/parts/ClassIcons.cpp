/*
 * Turns a row of the character table into the name of its class icon, by finding the word for the
 * row's class in a short list and putting it and a number into one pattern. The two public name
 * functions differ in the word they pass for one class and in whether the caller picks the number.
 * SetClassIcon puts the icon with number 2 on a sprite.
 */
#include "client/widgets/parts/ClassIcons.h"

#include "client/data/Codes.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/widgets/frame/Sprites.h"
#include "engine/text/Format.h"

namespace halvard {

// The two sets of icons spell one class differently.
static std::string classIcon(uint32_t characterTid, uint32_t index, std::string_view warlock) {
    using enum eClassType;
    const std::pair<eClassType, std::string_view> words[] = {{Paladin, "paladin"},
                                                             {Warrior, "warrior"},
                                                             {Archer, "archer"},
                                                             {WarRock, warlock},
                                                             {Sorceress, "sorceress"}};
    // A row that is not found and a class outside the list both end at the empty name. Archer with
    // index 2 gives "icon_class_archer_02"; the 0 is fixed text, so index 10 would give "_010".
    const auto character = LowDataMgr::GetCharacterInfo(characterTid);
    for (const auto& [type, word] : words)
        if (character && eClassType(character->ClassType) == type)
            return formatText("icon_class_{0}_0{1}", word, index);
    return {};
}

std::string UILogic::GetCharacterClassIcon(uint32_t characterTid, uint32_t index) {
    return classIcon(characterTid, index, "warlock");
}

std::string UILogic::GetCharacterClassIcon2(uint32_t characterTid) {
    return classIcon(characterTid, 2, "warrock");
}

void UILogic::SetClassIcon(uint32_t characterTid, const Ref<Sprite>& sprite, float size, bool pixelPerfect) {
    const std::string name = GetCharacterClassIcon(characterTid, 2);
    // Without a name the sprite keeps the picture it had.
    if (!name.empty()) UIMgr::SetSprite(sprite, name, size, pixelPerfect);
}

}  // namespace halvard
