#pragma once

// The square icon of anything that a player can be given: rewards, products, materials, skills, buffs. Held,
// it opens the details. What the character owns is shown by InvenObject instead.
//
//     icon->Init({.Tid = reward->ItemID, .Count = reward->Count, .Tabletype = reward->RewardType});

#include <string>

#include "client/data/tables/Forward.h"
#include "client/widgets/items/ItemPicture.h"
#include "engine/core/Rec.h"

namespace halvard {

class Label;

// What an icon shows, for its host to read and write.
struct ShownItem {
    uint32_t ItemTid = 0;       // 0: there are no details
    uint32_t SetupTid = 0;      // as given to InitItemType
    int32_t ItemTableType = 0;  // 1 equipment, 2 item, 3 rune, 4 jewel
    std::string ItemName;
    uint32_t CategoryType = 0, CategoryKind = 0, Grade = 0, Enchant = 0;
    uint64_t ItemCnt = 0;
    double usdcCnt = 0;
    std::string ItemCntStr;
    uint8_t ElementType = 0, ElementGrade = 0;
    uint8_t AutoType = 0;  // a quick slot may use it by itself
    uint32_t CoolTimeId = 0;
    bool IsBuffItem = false;
};

class UIItemIcon : public ItemPicture, public ShownItem {
public:
    static constexpr uint8_t kSkill = 96;  // a Tabletype besides those of eRewardType and GachaPrize

    struct Data {
        uint32_t Tid = 0;
        uint64_t Count = 0;
        uint32_t Enchant = 0;
        uint8_t Tabletype = 0;  // eRewardType; without one, the first table of things that has the id
        bool IsShowCount = true;
        bool ZeroCnt = false;  // a count of 0 shows too
        bool IsPressInfo = true;
        uint32_t InCharacterLevel = 0;  // of whose experience the count is a part; 0 for the character's own
        uint8_t ElementType = 0, ElementGrade = 0;
        double usdcCnt = 0;                    // if there is one, it shows in place of the count
        int32_t SortIndex = 0, SortOrder = 0;  // for the host
    };

    Ref<Sprite> SelectSprite, ItemFrameSprite, FillSprite;
    Ref<Label> ItemCountLabel, EnchantLabel;
    FIELDS(UIItemIcon, SelectSprite, ItemFrameSprite, FillSprite, ItemCountLabel, EnchantLabel)

    // An id that no table has shows only its count.
    void Init(const Data& data);
    void Init(uint32_t tid, uint64_t count, uint32_t enchant = 0, bool zeroCnt = false,
              bool isPressInfo = true);
    // What an item of this type calls: a product of the shop, or else a thing.
    void InitItemType(uint32_t itemType, uint32_t tid, uint64_t count, uint32_t enchant);
    void ClearData();

    // These leave the count as it is.
    void SetItem(const LowMainObject& thing);
    void SetEquip(Row<EquipLowData::EquipInfoInfo> row, uint32_t enchant);
    void SetItem(Row<ItemLowData::ItemInfoInfo> row);
    void SetRune(Row<SoulLowData::SoulInfoInfo> row);
    void SeJewel(Row<JewelLowData::JewelInfoInfo> row, uint32_t enchant);
    void SetSkill(Row<SkillLowData::SkillInfoInfo> row);
    void SetBuff(Row<SkillLowData::BuffInfo> row);

    void SetCountEnchant(uint64_t count, uint32_t enchant, bool zeroCnt = false, uint32_t level = 0,
                         uint8_t tableType = 0);
    void GoldSetting();  // the count as money: only its gold, its silver or its copper
    void SetSelectSprite(bool shown);
    void SetActiveGradeSprite(bool shown);
    void SetItemSpriteColor(Color color);  // to grey it out

    std::string GetItemName() const;  // with its enchant level, in the colour of its grade
    const std::string& GetItemCount() const { return ItemCntStr; }
    std::string Desc() const;  // the options of equipment in one line

    // For hosts that take the touches themselves; a drag counts as a release.
    void OnPressObject(bool isPressed);
    void OnEventItemInfoPopup();

private:
    void Begin(uint32_t tid, bool isPressInfo);
    void SetEnchant(uint32_t enchant);
    void SetExperienceCount(uint32_t level);

    uint32_t pressedTid_ = 0;
};

}  // namespace halvard
