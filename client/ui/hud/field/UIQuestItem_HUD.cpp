/*
 * Shows one followed quest as a card and acts on taps on it. SetData turns the quest into texts,
 * height, state icon, effect and, where needed, a queued popup, and leaves MyQuestTid, IsAccept,
 * IsComplete and IsNoLv behind for the tap handlers. A MyQuestTid of 0 marks a card without a
 * usable quest, whose main tap does nothing. Between two calls of SetData, the accept event and
 * the travel callbacks move the effect on by themselves.
 */
#include "client/ui/hud/field/UIQuestItem_HUD.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/quests/QuestTitles.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/quests/QuestPopups.h"
#include "client/ui/quests/QuestTravel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/parts/ShortTexts.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/world/hero/Hindrances.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {

using PopupState = UIQuestSelectPopup::eState;

// Both the height in the layout and the floor that ShowGoals keeps to.
constexpr int kLowestCard = 54;  // with one goal

// The two icons gathered under StateObjects must stay in the order of eState, because SetState
// chooses between them by that value.
static UiBox questItemLayout() {
    using namespace hint;
    const UiBox title = row({picture("TitleIconSprite", 22), hudLabel("QuestSlotNoLabel", 14).width(12),
                             hudLabel("QuestTitleLabel", 16),
                             stack({icon("Playing", theme::rightArrow, 16).as("StateObjects").hidden(),
                                    icon("Complete", theme::tick, 20).as("StateObjects").hidden()})
                                 .size(20)});
    const UiBox text = column({title.gap(4), hudLabel("QuestTargetLabel", 16).wraps()});
    // This frame has no field in the class, so ShowGoals looks it up by its name; renaming it here
    // means renaming it there.
    const UiBox flashing =
        stack("Flash")
            .noField()
            .look(theme::whiteFrame)
            .over()
            .pivot(Pivot::Top)
            .hidden()
            .with<TweenAlpha>([](TweenAlpha& fade) { fade.from = 1, fade.to = 0, fade.duration = 0.3f; });
    return stack("ClickObject", {row({text.gap(2), roundButton("TeleportButton", "hud_places", 44)}).gap(4),
                                 stack("EffectSprite")
                                     .look(theme::whiteFrame)
                                     .over()
                                     .pivot(Pivot::Top)
                                     .hidden()
                                     .with<TweenAlpha>([](TweenAlpha& fade) { fade.from = 1, fade.to = 0; })
                                     .as("EffectTween"),
                                 flashing, unseen("TutorialPosition")})
        .pad(6, 4)
        .look(theme::glass)
        .size(300, kLowestCard)
        .pivot(Pivot::Top)
        .touchable();
}

COMPONENT(UIQuestItem_HUD)
HINTS(UIQuestItem_HUD, questItemLayout())

void UIQuestItem_HUD::onWake() {
    onClick(TeleportButton, bind<&UIQuestItem_HUD::OnEventTeleportButton>(this));
    onClick(ClickObject, "click", bind<&UIQuestItem_HUD::OnEventClickButton>(this));
    onEvent<&UIQuestItem_HUD::onAccepted>(this, QuestAcceptEvent);
    onEvent<&UIQuestItem_HUD::ResetDataReconnect>(this, QuestReconnectRefresh);
}

// One line per objective, its name cut to the limit and followed by its progress. The break goes
// in front of each line but the first, so two objectives give one break, and none give an empty
// text.
static std::string linesOf(const std::vector<UIQuestHelper::QuestObjectiveData>& objectives) {
    constexpr int32_t longestName = 52;
    std::string lines;
    for (const auto& objective : objectives)
        lines += (lines.empty() ? "" : "\n") + UILogic::ViewText(objective.ObjectiveStr, longestName) + " " +
                 objective.GetColorValueStr();
    return lines;
}

// IsAccept means that the quest still waits to be accepted, not that it has been. Such a quest,
// like a hidden one, shows a general offer in place of its own title.
void UIQuestItem_HUD::SetData(const UIQuestHelper::LineQuest& data, int32_t slotNo) {
    constexpr uint32_t mainOffer = 99999991, subOffer = 99999992, tapToAccept = 99999993, tapLater = 99999994,
                       neededLevel = 10004093;
    const auto& quest = *data.quest;
    const auto type = eQuestType(quest.QuestType);
    const uint32_t offer = type == eQuestType::Main ? mainOffer : subOffer;
    const auto look = UILogic::questTitleLook(type);
    UIMgr::SetSprite(TitleIconSprite, look.icon);
    QuestTitleLabel->color = look.color;
    QuestTitleLabel->setText(GetLocale(data.IsAccept || quest.Hide ? offer : quest.Title));
    QuestSlotNoLabel->setText(std::to_string(slotNo));
    if (quest.Hide) {
        // Clears MyQuestTid, so that a tap on a hidden quest leads nowhere; the texts set above
        // stay. The return also skips the popup queue below.
        ResetDataReconnect();
        return ShowGoals(GetLocale(tapLater));
    }

    const auto objectives = UIQuestHelper::GetQuestObjectiveInfos(quest.TID);
    MyQuestTid = quest.TID;
    IsAccept = data.IsAccept;
    IsNoLv = UIQuestHelper::isLevelTooLow(quest);
    // An offered quest is never complete. The test for empty is needed because all_of is true for
    // an empty list, which would make a quest without objectives look done.
    IsComplete = !IsAccept && !objectives.empty() &&
                 std::ranges::all_of(objectives, &UIQuestHelper::QuestObjectiveData::IsComplete);
    SetState(IsComplete ? eState::QuestComplete : eState::QuestPlaying);
    // The level comes first: a quest that opens at level 20 names that level to a lower character
    // even while it is on offer. After that comes the offer, then the goals.
    ShowGoals(IsNoLv     ? GetLocale(neededLevel, quest.OpenLv)
              : IsAccept ? GetLocale(tapToAccept)
                         : linesOf(objectives));
    TeleportButton->setActive(!IsAccept && !IsNoLv && UIQuestHelper::IsQuestTeleportVailed(MyQuestTid));

    // Start and Progress come from events between refreshes. A refresh leaves them alone while the
    // quest is under way, as it would otherwise cut a fade short; an offer or a completion does
    // replace them.
    const bool isEvent =
        CurrentEffectState == eEffectState::Start || CurrentEffectState == eEffectState::Progress;
    if (IsAccept || IsComplete || !isEvent)
        ShowEffect(IsAccept ? eEffectState::Accept : IsComplete ? eEffectState::Clear : eEffectState::Max);
    // The popup is requested without a tap, at each refresh that finds the quest in this state. A
    // reward also needs a sufficient level.
    if (IsAccept)
        UIMgr::AddQueueQuest({MyQuestTid, PopupState::Accept});
    else if (IsComplete && !IsNoLv)
        UIMgr::AddQueueQuest({MyQuestTid, PopupState::GetReward});
}

// The card is as high as its text.
void UIQuestItem_HUD::ShowGoals(const std::string& goals) {
    constexpr int titleAndEdges = 36;
    QuestTargetLabel->setText(goals);
    // Measured after the text is set, since the label's height depends on it. A label 18 high
    // gives 36 + 18 = 54, the lowest card; one 40 high gives 76. The frames get the same height,
    // or they would no longer surround the card.
    const int height = std::max(kLowestCard, titleAndEdges + QuestTargetLabel->height());
    const Ref<SceneObject> frames[] = {ClickObject, EffectSprite->object(), ClickObject->child("Flash")};
    for (const auto& frame : frames) frame->get<Widget>()->setHeight(height);
}

void UIQuestItem_HUD::SetNpcProgress(uint32_t questTid) {
    // The test for 0 keeps a card without a quest, whose own number is 0, from matching.
    if (questTid != 0 && questTid == MyQuestTid) UIMgr::AddQueueQuest({MyQuestTid, PopupState::GetReward});
}

void UIQuestItem_HUD::ResetDataReconnect() {
    MyQuestTid = 0;
    TeleportButton->setActive(false);
    SetState(eState::Max);
    ShowEffect(eEffectState::Max);
}

void UIQuestItem_HUD::SetState(eState state) {
    UILogic::showOnly(StateObjects, state);
}

// What waits for the player pulses, what has just happened fades, and each line has its colour.
void UIQuestItem_HUD::ShowEffect(eEffectState effect) {
    // Refreshes ask for the same effect again and again; leaving here keeps a running pulse from
    // starting over each time.
    if (std::exchange(CurrentEffectState, effect) == effect) return;
    EffectSprite->object()->setActive(effect != eEffectState::Max);
    if (effect == eEffectState::Max) return;
    const bool isWaiting = effect == eEffectState::Accept || effect == eEffectState::Clear;
    // Borrows the title's colour, so SetData has to colour the title before it asks for an effect.
    EffectSprite->color = effect == eEffectState::Clear ? theme::good : QuestTitleLabel->color;
    EffectTween->style = isWaiting ? TweenStyle::BackAndForth : TweenStyle::Once;
    // Start and Progress both run once, so the second has to go back to the beginning to be seen.
    EffectTween->rewind();
    EffectTween->play();
}

// Both a test and a mark: a true answer starts the next half second, so call it once per tap. The
// card and its teleport button share it. As the last time begins at -1, even a tap at time 0
// passes, being 1 second later.
bool UIQuestItem_HUD::IsClickCoolTime() {
    constexpr double coolTime = 0.5;
    if (Time::now() - IsClickLastTime < coolTime) return false;
    IsClickLastTime = Time::now();
    return true;
}

Action<> UIQuestItem_HUD::showsProgress() {
    return bind(this, [this] { ShowEffect(eEffectState::Progress); });
}

void UIQuestItem_HUD::OnEventClickButton() {
    flash(ClickObject);
    // The order matters: a tap refused by the movement check does not use up the cool time, while
    // one refused for level or missing quest does.
    if (!UILogic::isActionPossibleCheck_Move(true, false) || !IsClickCoolTime() || IsNoLv || MyQuestTid == 0)
        return;
    // A quest under way sends the character to its goal, with teleporting handed over as a
    // callback. Otherwise the quest is on offer or done and its popup opens, unless one is open
    // already.
    if (!IsComplete && !IsAccept)
        UIQuestHelper::AutoTargetMove(MyQuestTid, showsProgress(),
                                      bind<&UIQuestItem_HUD::TeleportCallBack>(this));
    else if (!findOne<UIQuestSelectPopup>())
        UIMgr::Open<UIQuestSelectPopup>(
            {MyQuestTid, IsComplete ? PopupState::GetReward : PopupState::Accept, 0});
}

void UIQuestItem_HUD::OnEventTeleportButton() {
    if (IsClickCoolTime()) TeleportCallBack();
}

// Reached from the button, after its cool time, and from AutoTargetMove, without one; so the
// movement check is made here for both.
void UIQuestItem_HUD::TeleportCallBack() {
    if (!UILogic::isActionPossibleCheck_Move(true, true)) return;
    SoundMgr::PlayTableSound("UI_ConfirmBtn", eSoundLayer::All);
    UIQuestHelper::QuestTeleport(MyQuestTid, showsProgress());
}

void UIQuestItem_HUD::onAccepted(uint32_t questTid) {
    if (questTid == MyQuestTid) ShowEffect(eEffectState::Start);
}

}  // namespace halvard
