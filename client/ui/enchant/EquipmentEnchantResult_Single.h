#pragma once

// The result of a step that was at risk. The first touch starts the effects; after some seconds the next one
// closes it.

#include "client/game/rules/enchant/EnchantRules.h"
#include "client/ui/enchant/EnchantResultScreen.h"
#include "client/ui/enchant/EnchantStages.h"
#include "engine/objects/Routine.h"

namespace halvard {

class EnchantStatView;
class ItemPicture;
class Label;
class Picture;
class Sprite;

class EquipmentEnchantResult_Single : public EnchantResultScreen {
public:
    struct Arguments {
        EnchantOutcome outcome{{}, false, 0};
        Action<> closed = {};
        const EnchantStyle* style = &EnchantStyle::single;
    };

    std::vector<Ref<SceneObject>> Parts;  // by EnchantPart
    Ref<Picture> BgTexture;
    Ref<ItemPicture> ItemObject;
    Ref<Label> PrevLevelLabel, CurLevelLabel, FailLabel, RemainsLabel;
    Ref<Sprite> RemainsSprite;
    Ref<SceneObject> GetItemObject, SingleInformationLabel, ScreenTouchInfomationLabel;
    Ref<EnchantStatView> ItemStatusObject;
    FIELDS(EquipmentEnchantResult_Single, Parts, BgTexture, ItemObject, PrevLevelLabel, CurLevelLabel,
           FailLabel, RemainsLabel, RemainsSprite, GetItemObject, SingleInformationLabel,
           ScreenTouchInfomationLabel, ItemStatusObject)

    void Opened(const Arguments& asked);
    void OnClickButton() override;

private:
    void OnBrokenItem(const EnchantOutcome& outcome);
    Routine Play();
    void Enter(const EnchantStage& stage);

    const EnchantStyle* style_ = &EnchantStyle::single;
    eEnchantResult EnchantResult{};
    bool isButtonClick = false, IsSkipEffect = false;
};

// The same for accessories, with a look of its own. Nothing in the game uses it yet.
class EquipmentEnchantResult_Accessory : public EquipmentEnchantResult_Single {
public:
    void Opened(const Arguments& asked) {
        EquipmentEnchantResult_Single::Opened({asked.outcome, asked.closed, &EnchantStyle::accessory});
    }
};

}  // namespace halvard
