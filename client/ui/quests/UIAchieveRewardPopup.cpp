/*
 * Celebrates a finished quest or a plain list of received items with a title, reward icons, a
 * sound and sparks. Opened chooses between CreateQuestItems and CreateRewardItems by the kind it
 * is asked for. Both fill the labels and end in ShowRewards, which fits the frame to the icons,
 * and only then does Celebrate start the effects. A request with nothing to show closes the popup
 * before any of this.
 */
#include "client/ui/quests/UIAchieveRewardPopup.h"

#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/services/SoundMgr.h"
#include "client/ui/quests/UIQuestDetail.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"
#include "engine/world/Particles.h"

namespace halvard {

// Both fireworks of the popup go under the name EffectArr, the list that Celebrate plays.
static UiBox fireworks(float right, Color color) {
    const auto look = [=](ParticleSystem& sparks) {
        sparks.burst = 30, sparks.startLifetime = 1.2f, sparks.gravity = 20;
        sparks.radius = 20, sparks.startSpeed = 260, sparks.startSize = 16;
        // The same colour with an alpha of 0, so the sparks fade out without changing their hue.
        sparks.startColor = color, sparks.endColor = {color.r, color.g, color.b, 0};
    };
    return hint::sparks("Sparks", look).as("EffectArr").at(Pivot::Top).moved(right, 0);
}

UiBox celebrationBox() {
    using namespace hint;
    const UiBox frame =
        window({note("PanelTypeLabel").centered(), header(title("TitleLabel")),
                paragraph("DescLabel").lines(2), list<UIItemIcon>("RewardList", 5, Pivot::Top),
                answer("ConfirmButton"), fireworks(-180, theme::gold), fireworks(180, theme::good)});
    return stack({shade("Background"),
                  frame.named("Frame").pivot(Pivot::Top).width(620).at(Pivot::Center, theme::margin)})
        .over();
}

SCREEN(UIAchieveRewardPopup, "Popup/Quest/UIAchieveRewardPopup")
HINTS(UIAchieveRewardPopup, celebrationBox())

void UIAchieveRewardPopup::Init() {
    onClick(ConfirmButton, bind<&UIAchieveRewardPopup::Close>(this));
}

void UIAchieveRewardPopup::Opened(const Arguments& asked) {
    constexpr uint32_t achievementText = 10004015, dailyMissionText = 10004016;
    const auto quest = LowDataMgr::GetQuestInfo(asked.quest);
    // A plain list needs items and the other kinds need a quest that exists. Returning here also
    // keeps the sound from playing for a popup that closes at once.
    if (asked.kind == PlainList ? asked.items.empty() : !quest) return Close();
    if (asked.kind == PlainList) {
        CreateRewardItems(asked.items);
    } else {
        PanelTypeLabel->setText(GetLocale(asked.kind == DailyMission ? dailyMissionText : achievementText));
        CreateQuestItems(*quest);
    }
    Celebrate();
}

void UIAchieveRewardPopup::Celebrate() {
    SoundMgr::PlayTableSound("Direct_Quest_02", eSoundLayer::All);
    for (const auto& effect : EffectArr) {
        // Stopped first, so that a burst still running from an earlier opening starts anew.
        effect->stop(true, true);
        effect->play();
    }
}

void UIAchieveRewardPopup::CreateQuestItems(const QuestLowData::QuestInfo& quest) {
    TitleLabel->setText(GetLocale(quest.Title));
    // Emptied first, because a quest without objectives would otherwise keep the text of the one
    // shown before.
    DescLabel->setText("");
    if (auto objectives = UIQuestHelper::GetQuestObjectiveInfos(quest.TID); !objectives.empty()) {
        // A reference, so that the progress set on the next line is what GetColorValueStr reads.
        // If the objective asked for 10 items and the player has 3 left after handing them in, it
        // still shows 10.
        auto& met = objectives.front();
        met.CurrentProgress = met.QuestObjectiveInfo->Value;  // also when it took the items away
        DescLabel->setText(met.ObjectiveStr + " " + met.GetColorValueStr());
    }
    ShowRewards(questRewardIcons(quest.Reward));
}

void UIAchieveRewardPopup::CreateRewardItems(const std::vector<UIItemIcon::Data>& items) {
    constexpr uint32_t receivedText = 19000566;
    TitleLabel->setText(GetLocale(receivedText));
    // These may still hold the text of a quest shown earlier.
    for (const auto& label : {DescLabel, PanelTypeLabel}) label->setText("");
    ShowRewards(items);
}

void UIAchieveRewardPopup::ShowRewards(const std::vector<UIItemIcon::Data>& items) {
    // The icons have to be in the list before PushDown can tell how much room they take.
    showIcons(RewardList, items);
    const int growth = RewardList->PushDown({ConfirmButton});
    Frame->setHeight(Frame->height() + growth);
    // The frame hangs from its top edge, so added height goes downwards. With a growth of 60 it is
    // moved by 30, which keeps its middle where it was.
    Frame->object()->setLocalPosition(Frame->object()->localPosition() + Vec3(0, growth / 2, 0));
}

}  // namespace halvard
