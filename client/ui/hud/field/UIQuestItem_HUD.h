#pragma once

// A quest that the character follows, beside the field. A tap goes on with it, or opens its popup when it can
// be accepted or is done.

#include "client/game/rules/quests/UIQuestHelper.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;
struct TweenAlpha;

class UIQuestItem_HUD : public Component {
public:
    enum class eState { QuestPlaying, QuestComplete, Max };
    enum class eEffectState { Accept, Start, Progress, Clear, Max };

    std::vector<Ref<SceneObject>> StateObjects;
    Ref<Sprite> EffectSprite, TitleIconSprite;
    Ref<TweenAlpha> EffectTween;
    Ref<SceneObject> TeleportButton, ClickObject;
    Ref<Label> QuestTitleLabel, QuestTargetLabel, QuestSlotNoLabel;
    FIELDS(UIQuestItem_HUD, StateObjects, EffectSprite, EffectTween, TitleIconSprite, TeleportButton,
           ClickObject, QuestTitleLabel, QuestTargetLabel, QuestSlotNoLabel)

    void SetData(const UIQuestHelper::LineQuest& data, int32_t slotNo);
    uint32_t GetQuestTid() const { return MyQuestTid; }  // 0 for none
    void SetNpcProgress(uint32_t questTid);              // offers its reward, if this is the quest

    void onWake() override;

private:
    void ShowGoals(const std::string& goals);
    void SetState(eState state);
    void ShowEffect(eEffectState effect);
    bool IsClickCoolTime();

    void OnEventClickButton();
    void OnEventTeleportButton();
    void TeleportCallBack();
    void onAccepted(uint32_t questTid);
    void ResetDataReconnect();
    Action<> showsProgress();

    uint32_t MyQuestTid = 0;
    bool IsComplete = false, IsAccept = false, IsNoLv = false;
    eEffectState CurrentEffectState = eEffectState::Max;
    double IsClickLastTime = -1;
};

}  // namespace halvard
