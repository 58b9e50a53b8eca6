/*
 * Shows one quest with either an accept or a claim button and sends the player's choice to the
 * server. LateInit() reads the arguments into QuestTid, CurrentState and MissionSlotId, and the
 * button handlers rely on those later. Detail draws the quest and also holds the reward the player
 * has selected. The popup closes itself only once the server has agreed, so a refused request
 * leaves it open for another try.
 */
#include "client/ui/quests/UIQuestSelectPopup.h"

#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/services/Hud.h"
#include "client/ui/quests/QuestLogic.h"
#include "client/ui/quests/UIQuestDetail.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

constexpr uint32_t laterText = 91250031;

// AcceptButton and CompleteButton lie in one stack because LateInit() shows one or the other,
// never both.
SCREEN(UIQuestSelectPopup, "Popup/Quest/UIQuestSelectPopup")
HINTS(UIQuestSelectPopup,
      popup(720, {header(title("TitleLabel")), note("DescLabel").centered(), well({part("Detail")}),
                  footer({button("CancelButton", laterText),
                          stack({mainButton("AcceptButton", questCaption::accept),
                                 mainButton("CompleteButton", questCaption::claim)})})}))

void UIQuestSelectPopup::Init() {
    IsNotOpenSleepPanel = true;
    onClick(AcceptButton, bind<&UIQuestSelectPopup::OnEventAcceptButton>(this));
    onClick(CancelButton, eUISoundCommon::Close, bind<&UIQuestSelectPopup::Close>(this));
    onClick(CompleteButton, bind<&UIQuestSelectPopup::OnEventCompleteButton>(this));
}

void UIQuestSelectPopup::LateInit() {
    using enum CallBackConditionFunction;
    UIBasePanel::LateInit();
    // Without arguments the fields keep their defaults and nothing is filled in.
    if (parameters.empty()) return;
    // Position and type must match what the opener passes: quest id, state, then mission slot.
    QuestTid = at(parameters, 0).get<uint32_t>();
    CurrentState = at(parameters, 1).get<eState>();
    MissionSlotId = at(parameters, 2).get<uint32_t>();
    const auto quest = LowDataMgr::GetQuestInfo(QuestTid);
    // A quest that is not in the tables, or that the character's level does not allow yet, closes
    // the popup before callbacks are registered or the sound plays.
    if (!quest || UIQuestHelper::isLevelTooLow(*quest)) return Close();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseHudFrontSimple});
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});

    const auto episode = LowDataMgr::GetQuestUIInfoByQuestTid(QuestTid);
    TitleLabel->setText(GetLocale(quest->Title));
    // A quest need not belong to an episode; the line under the title is then blank.
    DescLabel->setText(episode ? GetLocale(episode->EpisodeName) : "");
    Detail->Show(quest, MissionSlotId, CurrentState == eState::GetReward);
    AcceptButton->setActive(CurrentState == eState::Accept);
    CompleteButton->setActive(CurrentState == eState::GetReward);
    SoundMgr::PlayTableSound("Direct_Quest_01", eSoundLayer::All);
}

void UIQuestSelectPopup::OnEventAcceptButton() {
    // The answer comes later, so everything that follows from accepting waits in the callback. On
    // failure nothing closes and no click sounds.
    UILogic::ServerQuestAccept(QuestTid, bind(this, [this](bool success) {
                                   if (!success) return;
                                   SoundMgr::PlayUISound(eUISoundCommon::Click);
                                   Close();
                                   UIPanelCloser::Leave({"UINpcTalkPanel"});
                                   UIPanelCloser::OnCloseHUDFrontPanels();
                               }));
}

void UIQuestSelectPopup::OnEventCompleteButton() {
    using enum eQuestType;
    // Detail decides whether the reward can be claimed; until then a press sends nothing.
    if (!Detail->isReadyToClaim()) return;
    const Action<bool> done = bind(this, [this](bool success) {
        if (!success) return;
        Close();
        UIPanelCloser::Leave({"UINpcTalkPanel"});
    });
    // The type decides which argument matters. The first group sends slot 0 with the selected
    // reward, the second sends its mission slot with reward 0.
    switch (eQuestType(LowDataMgr::GetQuestInfo(QuestTid)->QuestType)) {
        case Main:
        case Sub:
        case Achievement_Growth:
        case StageQuest_One:
        case StageQuest_Day:
        case StageQuest_Week:
        case StageQuest_Monthy:
            return UILogic::ServerQuestComplete(QuestTid, 0, Detail->SelectRewardTid, done);
        // These quests are told apart by mission slot: with MissionSlotId 3 the call carries 3 and
        // 0, whatever is selected in Detail.
        case Daily:
        case Week:
        case Monthly:
        case Event_Daily:
        case Event_Week:
        case Event_Period:
            return UILogic::ServerQuestComplete(QuestTid, MissionSlotId, 0, done);
        // Types not listed send no request, and the popup stays open.
        default:
            return;
    }
}

}  // namespace halvard
