/*
 * Keeps what one offer needs between LateInit(), which reads the arguments, and the button
 * handlers, which send them. CurrentState decides which of AcceptButton and CompleteButton shows.
 */
#pragma once

// Offers a quest, or its reward. Arguments: quest, state, mission slot.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UIQuestDetail;

class UIQuestSelectPopup : public UIBasePanel {
public:
    enum class eState { Accept, GetReward };

    Ref<Label> TitleLabel, DescLabel;
    Ref<UIQuestDetail> Detail;
    Ref<SceneObject> AcceptButton, CancelButton, CompleteButton;
    FIELDS(UIQuestSelectPopup, TitleLabel, DescLabel, Detail, AcceptButton, CancelButton, CompleteButton)

    uint32_t QuestTid = 0;
    eState CurrentState = eState::Accept;

    void Init() override;
    void LateInit() override;

private:
    void OnEventAcceptButton();
    void OnEventCompleteButton();

    // Sent only when claiming quests that live in mission slots; the other types send 0.
    uint32_t MissionSlotId = 0;
};

}  // namespace halvard
