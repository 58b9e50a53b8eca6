#pragma once

// A polymorph or puppet card, wherever one is shown. After each Init it is plain; the screen then switches on
// what it needs: name, count, marks, the tooltip.

#include <string>
#include <vector>

#include "client/ui/cards/CardTooltip.h"
#include "engine/text/DateTime.h"

namespace halvard {

class CardFace;
class Sprite;
class UISimpleList;
struct CardKind;
struct CardRow;

class CardItem : public Component {
public:
    static constexpr size_t PresetMaxCount = 3;

    Ref<CardFace> Face;
    Ref<SceneObject> EmptyObject, EnableObject, NoGetEffectSprite, NameObject, IsApplication;
    Ref<SceneObject> PresetObject, SelectEffect, EventTimeObj;
    std::vector<Ref<SceneObject>> PresetNumObjects;
    Ref<Sprite> ClassSprite, SelectSprite, CountBgSprite;
    Ref<Label> CountLabel, NameLabel, LvLabel, EventTimeLabel, ApplicationLabel;
    FIELDS(CardItem, Face, EmptyObject, EnableObject, NoGetEffectSprite, NameObject, IsApplication,
           PresetObject, SelectEffect, EventTimeObj, PresetNumObjects, ClassSprite, SelectSprite,
           CountBgSprite, CountLabel, NameLabel, LvLabel, EventTimeLabel, ApplicationLabel)

    uint32_t Tid = 0, Cnt = 0, Grade = 0;
    std::string CardName;
    UILogic::eCardType CurrentCardType = UILogic::eCardType::Max;

    // Without a row it is cleared. A card that can be used only for a time shows what is left until the end.
    void Init(uint32_t InTid, UILogic::eCardType InCardType) { Init(InTid, DateTime(), InCardType); }
    void Init(uint32_t InTid, DateTime endUseTime, UILogic::eCardType InCardType);
    void Clear();  // its pictures and texts stay

    void ShowName(bool isOn);
    void ShowCount(bool isOn);
    void SetCount(uint32_t InCount);
    void SetAddCount(int32_t InCount);  // never below 0: the player is told instead
    void ShowPresetInfo(bool isOn);
    void SetPresetInfo(uint32_t inPresetNum);  // one more mark
    void ShowStats(UISimpleList& rows) const;  // what it grants, as UICommonNameValueItem
    void SetSelect(bool isOn);
    void SetSelectEffect(bool isOn);  // a flash
    void ShowEmpty(bool isEmpty);
    void SetApplication(bool isInUse);
    void ShowGetEffect(bool isOwned);

    void EnableEventTimeObject(bool isOn);
    void SetEventTimeLabel(const std::string& text);
    void RefreshEventTimeLabel();
    bool isShowLimitSpawnEvent() const;
    bool isSpawnPossibleCheck() const;  // not in its last seconds

    // Held, it opens the tooltip.
    void ShowToolTip(bool InFlag, CardTooltip::eAnchor InAnchor);
    void SetIsToolTip(bool isOn) { ShowToolTip(isOn, anchor_); }

    void onFrame() override { RefreshEventTimeLabel(); }
    void onDisable() override { SetSelectEffect(false); }

private:
    const CardKind& kind() const;
    void SetCard(const CardRow& card);
    void OpenToolTip();

    DateTime end_;
    uint32_t skillContinuance_ = 0;
    CardTooltip::eAnchor anchor_ = CardTooltip::eAnchor::Center;
};

}  // namespace halvard
