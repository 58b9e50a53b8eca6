/*
 * Turns an id and a table type into a picture with a name, a grade, a count and an enchant level.
 * Init first goes through Begin, which wipes what was shown before, then picks a setter by table
 * type and writes the count and enchant texts after it. The setters fill the ShownItem fields,
 * which the hold action, GetItemName and Desc read later. A setter called directly skips the wipe
 * and overwrites only its own fields. InitItemType stands in front of Init and resolves a shop
 * product to the thing it contains.
 */
#include "client/widgets/items/UIItemIcon.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/gacha/GachaPrize.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/items/ItemTimes.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/stats/OptionTexts.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/MyCharacter.h"
#include "client/services/Details.h"
#include "client/services/Waiting.h"
#include "client/widgets/items/BuffColors.h"
#include "client/widgets/items/UIRuneIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/LongPress.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIItemIcon, "Common/UIItemIcon")
HINTS(UIItemIcon,
      ItemPicture::boxWith({stack("ItemFrameSprite").look(theme::whiteFrame).over().hidden(),
                            label("ItemCountLabel").font(18).right().outlined().at(Pivot::Bottom, 6),
                            label("EnchantLabel").font(18).outlined().at(Pivot::Top, 6),
                            highlight("SelectSprite"), LongPress::gauge("FillSprite")})
          .touchable())

static bool isKindOfThing(uint8_t tableType) {
    // A range test, so the types from Equip to Jewel have to stay consecutive in eRewardType.
    return uint8_t(eRewardType::Equip) <= tableType && tableType <= uint8_t(eRewardType::Jewel);
}

static LowMainObject thingOfTable(uint8_t tableType, uint32_t tid) {
    return LowMainObject(ViewLowDataInfo{.Tid = tid, .CurrentItemType = eItemType(tableType)});
}

static LowMainObject thingOfAnyTable(uint32_t tid) {
    // The first table with the id wins: equipment, then item, rune and jewel. The jewel lookup is
    // returned untested; if it has no row either, SetItem sees that from hasRow and leaves the
    // icon blank.
    if (auto row = LowDataMgr::GetEquipInfo(tid)) return LowMainObject(row);
    if (auto row = LowDataMgr::GetItemInfo(tid)) return LowMainObject(row);
    if (auto row = LowDataMgr::GetSoulInfoInfo(tid)) return LowMainObject(row);
    return LowMainObject(LowDataMgr::GetJewelInfoInfo(tid));
}

static bool isCard(uint8_t tableType) {
    return tableType == GachaPrize::Polymorph || tableType == GachaPrize::Pet;
}

void UIItemIcon::Init(const Data& data) {
    if (!alive()) return;  // an answer can come after its screen has closed
    constexpr uint32_t guildExpText = 10000458, expText = 10000101;
    const auto type = eRewardType(data.Tabletype);
    Begin(data.Tid, data.IsPressInfo);
    // Begin has just reset this field and SetCountEnchant reads it, so it has to be stored between
    // the two.
    usdcCnt = data.usdcCnt;
    if (isKindOfThing(data.Tabletype)) {
        SetItem(thingOfTable(data.Tabletype, data.Tid));
    } else if (data.Tabletype == kSkill) {
        SetSkill(LowDataMgr::GetSkillInfoInfo(data.Tid));
    } else if (type == eRewardType::Buff) {
        SetBuff(LowDataMgr::GetBuffInfo(data.Tid));
    } else if (type == eRewardType::Exp || type == eRewardType::GuildExp) {
        Paint("exp", uint32_t(eGrade::Normal));
        ItemName = GetLocale(type == eRewardType::Exp ? expText : guildExpText);
    } else if (isCard(data.Tabletype)) {
        const GachaPrize card = prizeOf(data.Tabletype, data.Tid);
        Paint(card.icon, card.grade);
        ItemName = card.name;
        Grade = card.grade;
    } else {
        SetItem(thingOfAnyTable(data.Tid));
    }
    SetCountEnchant(data.Count, data.Enchant, data.ZeroCnt, data.InCharacterLevel, data.Tabletype);
    ElementType = data.ElementType;
    ElementGrade = data.ElementGrade;
    // Only the label is emptied. ItemCntStr keeps its text, so GetItemCount still returns it.
    if (!data.IsShowCount) ItemCountLabel->setText("");
    // Experience, cards and ids without a row leave ItemTid at 0, so the hold action that Begin
    // bound is taken off again.
    if (!ItemTid) LongPress::on(object()).Bind({});
}

void UIItemIcon::Init(uint32_t tid, uint64_t count, uint32_t enchant, bool zeroCnt, bool isPressInfo) {
    Init({.Tid = tid, .Count = count, .Enchant = enchant, .ZeroCnt = zeroCnt, .IsPressInfo = isPressInfo});
}

void UIItemIcon::InitItemType(uint32_t itemType, uint32_t tid, uint64_t count, uint32_t enchant) {
    constexpr uint32_t productBox = 38000;
    if (itemType != productBox) {
        Init(tid, count, enchant);
    } else if (auto product = LowDataMgr::GetProductListInfo(tid)) {
        const auto type = eRewardType(product->TableType);
        // This call passes neither count nor enchant level; the next one supplies both. An item
        // takes the count of the product, so a product of 10 shows 10 even if the caller gave 3,
        // while other types take the caller's count. A rune takes the caller's enchant level,
        // other types that of the product.
        Init({.Tid = product->ItemID, .Tabletype = product->TableType});
        SetCountEnchant(type == eRewardType::Item ? product->ItemCount : count,
                        type == eRewardType::Rune ? enchant : product->EnchanteGrade);
    } else {
        Init(0, count, enchant);
    }
    // Stored last, because each Init above clears it through Begin.
    SetupTid = tid;
}

void UIItemIcon::ClearData() {
    Begin(0, false);
}

// A finger that holds the icon is not disturbed when the same thing is drawn again.
void UIItemIcon::Begin(uint32_t tid, bool isPressInfo) {
    LongPress& press = LongPress::on(object());
    // pressedTid_ lies outside ShownItem and so survives the reset below. A different id cancels
    // the hold, which would otherwise go on and open the details of the new thing.
    if (std::exchange(pressedTid_, tid) != tid) press.Cancel();
    press.unless = UILogic::IsPlayMakingItem;
    press.Bind(isPressInfo ? bind<&UIItemIcon::OnEventItemInfoPopup>(this) : Action<>(), FillSprite);
    // Assigns the ShownItem base alone: the data return to their defaults, while the sprites, the
    // labels and pressedTid_ stay.
    static_cast<ShownItem&>(*this) = {};
    // This blank look is what remains when a setter finds no row and returns early.
    Paint("");
    ItemFrameSprite->object()->setActive(false);
    ItemCountLabel->setText("");
    EnchantLabel->setText("");
}

void UIItemIcon::SetItem(const LowMainObject& thing) {
    constexpr uint32_t standsForAnother = 37000;  // ItemType
    if (!thing.hasRow()) return;
    Paint(thing);
    const auto item = thing.LowItemInfo();
    ItemTid = thing.TID();
    ItemTableType = int32_t(thing.CurrentData.CurrentItemType);
    ItemName = thing.ItemName();
    CategoryType = thing.CategoryType();
    CategoryKind = thing.CategoryKind();
    Grade = thing.ItemGrade();
    // The item row can be null here, and then there is no automatic use.
    AutoType = item ? item->QuickSlotAutoUse : 0;
    CoolTimeId = UILogic::coolTimeIdOf(item);
    IsBuffItem = false;
    // Such an item shows the name and picture of what it calls. This has to come after Paint and
    // the first ItemName, which it replaces; without a function text both stay.
    if (item && item->ItemType == standsForAnother && item->SubCallFunctionLocale) {
        ItemName = thing.SubCallFunctionLocale();
        SetSprite(item->SubFunctionIcon);
    }
}

void UIItemIcon::SetEquip(Row<EquipLowData::EquipInfoInfo> row, uint32_t enchant) {
    SetItem(LowMainObject(row));
    SetEnchant(enchant);
}

void UIItemIcon::SetItem(Row<ItemLowData::ItemInfoInfo> row) {
    SetItem(LowMainObject(row));
}

void UIItemIcon::SetRune(Row<SoulLowData::SoulInfoInfo> row) {
    SetItem(LowMainObject(row));
}

void UIItemIcon::SeJewel(Row<JewelLowData::JewelInfoInfo> row, uint32_t enchant) {
    SetItem(LowMainObject(row));
    SetEnchant(enchant);
}

void UIItemIcon::SetSkill(Row<SkillLowData::SkillInfoInfo> row) {
    if (!row) return;
    Paint(row->Icon);
    ItemTid = row->TID;
    // ItemTableType is not touched here. After Begin it is 0, and OnEventItemInfoPopup opens
    // nothing for a skill.
    ItemName = GetLocale(row->SkillName);
    Grade = row->Tier;
    AutoType = row->ActiveSkillSlotAutoUse;
}

void UIItemIcon::SetBuff(Row<SkillLowData::BuffInfo> row) {
    if (!row) return;
    Paint(row->BuffListIcon);
    // Begin hides this frame; a buff brings it back, tinted by its action type.
    ItemFrameSprite->object()->setActive(true);
    ItemFrameSprite->color = UILogic::GetBuffActionColor(row->ActionType);
    ItemTid = row->TID;
    ItemName = GetLocale(row->Name);
    Grade = row->BuffGrade;
    IsBuffItem = true;
}

void UIItemIcon::SetCountEnchant(uint64_t count, uint32_t enchant, bool zeroCnt, uint32_t level,
                                 uint8_t tableType) {
    ItemCnt = count;
    Enchant = enchant;
    // Experience is shown as a part of a level instead of a number, and the enchant text is left
    // alone.
    if (eRewardType(tableType) == eRewardType::Exp) return SetExperienceCount(level);
    // A usdcCnt above 0 goes before the count. Without one, a count of 0 gives an empty text
    // unless zeroCnt is set.
    ItemCntStr = usdcCnt > 0        ? UILogic::GetDecimalPoint(usdcCnt)
                 : count || zeroCnt ? UILogic::GetCountToString(count)
                                    : "";
    // Equipment, runes, jewels and cards are pieces: a single one shows no number, two show it. An
    // item shows its 1 too, and so does a call that leaves tableType at 0. ItemCntStr holds the
    // number in either case.
    const bool isPiece =
        isCard(tableType) || (isKindOfThing(tableType) && eRewardType(tableType) != eRewardType::Item);
    ItemCountLabel->setText(isPiece && count == 1 ? "" : ItemCntStr);
    SetEnchant(enchant);
}

void UIItemIcon::SetEnchant(uint32_t enchant) {
    Enchant = enchant;
    EnchantLabel->setText(enchant ? "+" + std::to_string(enchant) : "");
}

void UIItemIcon::SetExperienceCount(uint32_t level) {
    constexpr uint32_t partOfLevelText = 10000459;
    // Level 0 stands for the character's own level. Without a row, or with no experience needed,
    // the method returns before it could divide by 0, and the texts stay as they were.
    const auto row = LowDataMgr::GetExpInfo_Level(level ? level : UILogic::CharacterLv());
    if (!row || row->NeedExp == 0) return;
    // The division is done in doubles, since whole numbers would drop the fraction: 250 of 1000
    // gives 0.25.
    ItemCntStr = GetLocale(partOfLevelText, double(ItemCnt) / double(row->NeedExp));
    ItemCountLabel->setText(ItemCntStr);
}

void UIItemIcon::GoldSetting() {
    constexpr uint32_t goldText = 10000460, silverText = 10000461, copperText = 10000462;
    // Works on ItemCnt, so the count has to be set first. 10000 and more is named gold, 100 to
    // 9999 silver, and less copper: 2500 is named silver. A count of 0 takes the copper name and
    // leaves the label as it is.
    ItemName = GetLocale(ItemCnt >= 10000 ? goldText : ItemCnt >= 100 ? silverText : copperText);
    SetSprite(UILogic::GetGoldSpriteIconName(ItemCnt));
    if (ItemCnt) ItemCountLabel->setText(UILogic::GetCountToString(UILogic::largestCoinsOf(ItemCnt)));
}

void UIItemIcon::SetSelectSprite(bool shown) {
    SelectSprite->object()->setActive(shown);
}

void UIItemIcon::SetActiveGradeSprite(bool shown) {
    GradeSprite->object()->setActive(shown);
}

void UIItemIcon::SetItemSpriteColor(Color color) {
    // The rune parts and both texts take the same colour, so that the icon changes as a whole.
    ItemSprite->color = UiRuneIcon->PieceSprite->color = UiRuneIcon->SpellSprite->color = color;
    ItemCountLabel->color = EnchantLabel->color = color;
}

std::string UIItemIcon::GetItemName() const {
    // With an enchant level of 5, a "Sword" becomes "+5 Sword" before the grade is applied; at 0
    // the name stays bare.
    return UILogic::GetGradeName(int32_t(Grade),
                                 Enchant ? formatText("+{0} {1}", Enchant, ItemName) : ItemName);
}

std::string UIItemIcon::Desc() const {
    // SetItem fills ItemTableType, so anything but equipment gives an empty text here.
    if (eRewardType(ItemTableType) != eRewardType::Equip) return {};
    std::string line = UIFormula::GetMainEquipOptionStr(ItemTid, Enchant);
    const std::string others = UIFormula::GetSubEquipOptionStr(ItemTid, Enchant);
    if (!line.empty() && !others.empty()) line += " / ";
    // Each line break becomes a separator: a main option "A" with the others "B\nC" gives "A / B /
    // C". The separator before the loop is added only if both parts have text.
    for (const char& letter : others) line += letter == '\n' ? " / " : std::string_view(&letter, 1);
    return line;
}

void UIItemIcon::OnPressObject(bool isPressed) {
    LongPress& press = LongPress::on(object());
    isPressed ? press.Press() : press.Cancel();
}

void UIItemIcon::OnEventItemInfoPopup() {
    // Buffs are tested first because they have an ItemTid but no ItemTableType of their own. Other
    // things need both, as the details are looked up by table and id.
    if (IsBuffItem) {
        ShowBuffDetails(ItemTid);
    } else if (ItemTid && ItemTableType) {
        ShowDetails(makeRec<ViewLowDataInfo>(ViewLowDataInfo{.Tid = ItemTid,
                                                             .CurrentItemType = eItemType(ItemTableType),
                                                             .ItemCount = ItemCnt,
                                                             .isViewItemCount = ItemCnt > 1,
                                                             .EnchantGrade = Enchant,
                                                             .ElementID = ElementGrade ? ElementType : 0u,
                                                             .ElementGrade = ElementGrade}));
    }
}

}  // namespace halvard
