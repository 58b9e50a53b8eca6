#pragma once

// The books that a mix has brought, as cards. A touch shows their backs; those of a higher grade stay face
// down until the player turns them.

#include "client/data/tables/Forward.h"
#include "client/ui/enchant/EnchantResultScreen.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

class EquipmentEnchantResult_SkillBookItem : public Component {
public:
    using Icons = std::vector<std::string_view>;

    Ref<Sprite> GradeSprite, IconSprite;
    Ref<Label> ItemNameLabel;
    Ref<SceneObject> NormalBackSprite, HighGradeBackSprite, Effect_Success;
    FIELDS(EquipmentEnchantResult_SkillBookItem, GradeSprite, IconSprite, ItemNameLabel, NormalBackSprite,
           HighGradeBackSprite, Effect_Success)

    bool isSuccess = false;                // of a higher grade
    bool isEndCardShuffleProcess = false;  // it lies open

    // A book that the tables do not know counts as open.
    void OnInit(Row<ItemLowData::ItemInfoInfo> book, bool isHigher, const Icons& icons, Action<> opened);
    void ShowCardBackEffect();
    void ShowCardBack2Effect();
    void ShowCardFrontEffect(bool playsSounds);
    bool canBeTurned() const { return isSuccess && !isTurning_ && !isEndCardShuffleProcess; }

private:
    void Open();
    Routine StartMovingSkillBookAnim(bool playsSounds);

    Row<ItemLowData::ItemInfoInfo> CurItemInfo;
    Icons reel_;  // pictures that pass by
    Action<> EndCallBack;
    bool isTurning_ = false;
};

class EquipmentEnchantResult_SkillBook : public EnchantResultScreen {
public:
    struct Arguments {
        uint32_t mixedGrade = 0;
        std::vector<uint32_t> books = {};
        Action<> closed = {};
    };

    Ref<SceneObject> AllOpenButton;
    Ref<Label> TouchInfomationLabel;
    Ref<UISimpleList> SkillBookItems;
    FIELDS(EquipmentEnchantResult_SkillBook, AllOpenButton, TouchInfomationLabel, SkillBookItems)

    void Opened(const Arguments& asked);
    void OnClickButton() override;

    void Init() override;

private:
    enum class eMixProcess {
        Init,
        FirstCardClick,
        FirstCardOpening,
        SecondCardClick,
        SecondCardOpening,
        End
    };
    using Cards = std::vector<Ref<EquipmentEnchantResult_SkillBookItem>>;

    Cards Deal(uint32_t mixedGrade, const std::vector<uint32_t>& books);
    Routine StartSkillBookMix();
    void Tap(const Ref<EquipmentEnchantResult_SkillBookItem>& card);
    void OnAllOpen();
    void AllOpenCheck();

    Cards cards_;
    eMixProcess CurrentMixProcess = eMixProcess::Init;
};

}  // namespace halvard
