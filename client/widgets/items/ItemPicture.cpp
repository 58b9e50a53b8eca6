/*
 * Draws a thing as a stack of sprites that all start hidden. Painting an item first calls the
 * plain Paint, which sets picture and grade plate and switches off the other marks, and then turns
 * on those that suit a rune, a stack item, or a piece of equipment or jewel. Slots are reused for
 * different things, so a new mark also has to be switched off in the plain Paint.
 */
#include "client/widgets/items/ItemPicture.h"

#include "client/data/UIConstants.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/widgets/items/UIRuneIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {

SCREEN(ItemPicture, "Common/ItemPicture")
HINTS(ItemPicture, ItemPicture::boxWith({}))

UiBox ItemPicture::boxWith(const UiBoxes& marks) {
    using namespace hint;
    // A larger inset makes a smaller layer: the picture at 9 leaves a rim of the grade plate at 3,
    // and the relic frame at 0 covers the whole slot.
    auto layer = [](std::string_view name, float inset) {
        return stack(name).with<Sprite>().over(inset).hidden();
    };
    auto glowing = [](const UiBox& box) {
        return box.with<TweenAlpha>([](TweenAlpha& pulse) {
            pulse.from = 1, pulse.to = 0.55f, pulse.duration = 1.1f, pulse.style = TweenStyle::BackAndForth;
        });
    };
    return stack({layer("GradeSprite", 3).look("item_plate"),
                  glowing(layer("AuraSprite", 3).look("item_aura")), layer("ItemSprite", 9),
                  part("UiRuneIcon").over(7).hidden(), glowing(layer("BlessEffect", 3).look("item_blessed")),
                  glowing(layer("CurseEffect", 3).look("item_cursed")), layer("RelicSprite", 0),
                  picture("AccOptionIconSprite", 26).at(Pivot::BottomRight, 5).hidden()})
        .holding(marks)
        .size(theme::slotSize)
        .look(theme::slot);
}

void showSprite(const Ref<Sprite>& sprite, std::string_view name) {
    sprite->object()->setActive(!name.empty());
    // Nothing is looked up again for a picture that is already there. A sprite that has the name
    // but no atlas yet does go on to the search.
    if (name.empty() || (sprite->atlas && sprite->spriteName == name)) return;
    sprite->spriteName = name;
    // The old atlas belongs to the previous picture, so it is dropped before the search for the
    // new name.
    sprite->atlas = nullptr;
    sprite->findAtlas();
}

void ItemPicture::Paint(std::string_view sprite, uint32_t grade) {
    SetSprite(sprite);
    GradeSprite->object()->setActive(grade != 0);
    GradeSprite->color = UIConstants::GradeBGColor[grade];
    for (const auto& mark : {AuraSprite, RelicSprite, AccOptionIconSprite}) mark->object()->setActive(false);
    UiRuneIcon->object()->setActive(false);
    BlessEffect->setActive(false);
    CurseEffect->setActive(false);
}

void ItemPicture::Paint(const LowMainObject& item) {
    // The relic type is the index. Type 0 has an empty name, which makes showSprite hide the
    // frame.
    constexpr UIConstants::Table relicFrames{std::string_view(), "image_gacha_item_frame",
                                             "image_awaken_item_frame"};
    const auto rune = item.LowSoulInfo();
    // This has to come before the branches, since it clears the marks that they set. A rune passes
    // an empty name, which hides the ordinary picture in favour of the rune icon.
    Paint(rune ? "" : item.IconName(), item.ItemGrade());
    if (rune) {
        UiRuneIcon->Init(rune->ItemGrade, rune->SoulEquipSlot, rune->Icon);
    } else if (auto row = item.LowItemInfo()) {
        const bool isBlessed = UILogic::IsBlessType(row->ItemType);
        // Blessing wins, so the two effects never show together.
        BlessEffect->setActive(isBlessed);
        CurseEffect->setActive(!isBlessed && UILogic::IsCurseType(row->ItemType));
        showSprite(RelicSprite, relicFrames[row->RelicType]);
    } else {
        // Whatever is neither rune nor stack item ends here. Without an equipment row the option
        // mark is asked of the jewel, and relic type 0 leaves the frame hidden.
        const auto piece = item.LowEquipInfo();
        SetGradeAura(item.ItemGrade());
        showSprite(AccOptionIconSprite, piece ? item.AccessoryOptionIconName() : item.JewelOptionIconName());
        showSprite(RelicSprite, relicFrames[piece ? piece->RelicType : 0]);
    }
}

void ItemPicture::SetSprite(std::string_view sprite) {
    showSprite(ItemSprite, sprite);
}

void ItemPicture::SetGradeAura(uint32_t grade) {
    // Both ends count: Hero and Myth themselves have an aura, grades below or above have none.
    AuraSprite->object()->setActive(uint32_t(eGrade::Hero) <= grade && grade <= uint32_t(eGrade::Myth));
    AuraSprite->color = UIConstants::GradeComposeFontColor[grade];
}

}  // namespace halvard
