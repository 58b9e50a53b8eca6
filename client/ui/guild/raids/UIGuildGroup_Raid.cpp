/*
 * Builds the raid cards of the guild window and keeps them up to date. Refresh hands each guild
 * raid to a card's InitItem, which draws the fixed parts once and then calls Update. Update works
 * the raid's state out anew and passes it to OnSetting, which picks the button, the price and the
 * brightness. It runs each second while the tab's routine goes on, after a change of area, and
 * after a successful opening. The two click handlers check what the client knows before they ask
 * the server.
 */
#include "client/ui/guild/raids/UIGuildGroup_Raid.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/GuildRaids.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/game/rules/items/Price.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/StageStore.h"
#include "client/services/RedDotManager.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/FieldBossRewardPanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/login/LoginCalls.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/world/WorldEvents.h"
#include "engine/objects/Routine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using eUISoundCommon::Confirm;

namespace {

constexpr Color kShaded = rgb(128, 128, 128);

// Raids are entered from safe areas.
bool isInSafeArea() {
    // An area without a table row counts as safe, so the null test must stay in front of the read
    // of AreaTypeNameBG.
    const auto area = LowDataMgr::GetStageAreaInfo(StageStore::instance()->MyStageAreaInfoTid);
    return !area || area->AreaTypeNameBG == 1;
}

// Hours are written from 3600 seconds on, minutes only if they are not 0, and seconds in every
// case. 3725 seconds give 1 hour, 2 minutes and 5 seconds, while 3605 seconds give 1 hour and 5
// seconds. Hours do not roll over into days, so 90000 seconds are 25 hours. Negative time counts
// as 0 and fractions of a second are dropped.
std::string timeText(TimeSpan left) {
    constexpr uint32_t hoursText = 10000443, minutesText = 10000444, secondsText = 10000628;
    const auto seconds = int64_t(std::max(left.totalSeconds(), 0.0));
    std::string text = seconds >= 3600 ? std::to_string(seconds / 3600) + GetLocale(hoursText) : "";
    if (const int64_t minutes = seconds / 60 % 60)
        text += std::to_string(minutes) + GetLocale(minutesText) + " ";
    return text + std::to_string(seconds % 60) + GetLocale(secondsText);
}

// A raid that is open or in its delay after the end shows a countdown. One that can be opened, or
// is over, shows its reset cycle instead, and the remaining states show nothing.
std::string timeTextOf(const StageLowData::DungeonInfoInfo& raid, const RaidStatus& status) {
    using enum eDungeonState;
    constexpr uint32_t onceAWeek = 10000291, onceADay = 10000328, againOn = 10000293,
                       againTomorrow = 10003921;
    const bool isOver = status.state == RaidEnd;
    if (status.state == Open || status.state == RaidEndDelayTime) return timeText(status.left);
    if (status.state != OpenPossible && !isOver) return "";
    // The same cycle gives two texts: how often the raid can be opened while it still can, and
    // when it comes back once it is over. Only the weekly text names a day, taken from ResetDay.
    switch (ResetCycle(raid.ResetCycle)) {
        case ResetCycle::Daily:
            return GetLocale(isOver ? againTomorrow : onceADay);
        case ResetCycle::Weekly:
            return isOver ? GetLocale(againOn, UILogic::GetDayString(raid.ResetDay)) : GetLocale(onceAWeek);
        default:
            return "";
    }
}

UiBox raidCard() {
    using namespace hint;
    constexpr uint32_t rewardsText = 91320012, openText = 91400402, enterText = 91320025;
    const auto wide = [](UiBox button) { return button.width(0); };
    const UiBox boss =
        stack({texture("BossImage").fill(),
               column("LockObject", {icon("Lock", theme::padlock, 40), label("LockLabel").centered()})
                   .pad(12, 8)
                   .look(theme::glass)
                   .at(Pivot::Center),
               smallButton("BossRewardButton", rewardsText).at(Pivot::BottomRight, 6),
               badge("RedDotObjectPaging")})
            .height(230)
            .look(theme::sunken);
    const UiBox name =
        stack({stack("NameBgGradeSprite").look(theme::whitePlate).over(),
               column({label("NameLabel").centered(), note("TitleNameLabel").centered()}).gap(0).pad(6)})
            .height(64)
            .look(theme::sunken);
    // The three buttons share one place, which works because OnSetting leaves exactly one of them
    // active.
    const UiBox buttons = stack(
        {wide(mainButton("RaidBossEnterButton", enterText)), wide(mainButton("RaidBossOpenButton", openText)),
         wide(button("RaidBossNotOpenButton", byCode("RaidBossNotOpenButtonLabel")))});
    return column({boss, name, label("RemainTime").centered(), part("CostIcon").size(0, 32), buttons})
        .width(286)
        .pad(12)
        .gap(8)
        .look(theme::raised);
}

}  // namespace

COMPONENT(UIGuildRaidBossItem)
HINTS(UIGuildRaidBossItem, raidCard())

void UIGuildRaidBossItem::onWake() {
    constexpr uint32_t notNow = 10004805;
    onClick(RaidBossEnterButton, Confirm, bind<&UIGuildRaidBossItem::OnClickButtonDungeonEnter>(this));
    onClick(RaidBossOpenButton, Confirm, bind<&UIGuildRaidBossItem::OnClickButtonDungeonOpen>(this));
    onClick(RaidBossNotOpenButton, [] { refuseWith(notNow); });
    // The boss is looked up at the tap, so the rewards belong to whichever raid InitItem set last.
    onClick(BossRewardButton, "UI_Slot_Align", bind(this, [this] {
                UIMgr::Open<FieldBossRewardPanel>({UIGuildHelper::bossOf(*DungeonInfo), true});
            }));
    // Whether the enter button is dimmed depends on the player's area, so a change of area redraws
    // the card without waiting for the next second.
    onEvent<&UIGuildRaidBossItem::Update>(this, StageAreaChangeUpdateEvent);
}

// DungeonInfo has to be set first, since ShowBoss and Update read it. What is set here depends on
// the table row alone; everything that changes with time or guild state belongs in Update.
void UIGuildRaidBossItem::InitItem(Row<StageLowData::DungeonInfoInfo> raid) {
    constexpr uint32_t levelText = 10000281;
    DungeonInfo = raid;
    // The table writes "none" for a raid without an image, and the picture's texture is then
    // cleared so that a card used before does not keep its old one.
    BossImage->texture = raid->DungeonImage == "none" ? nullptr : UIMgr::LoadUITexture(raid->DungeonImage);
    LockLabel->setText(GetLocale(levelText, raid->OpenGuildLevel));
    RedDotObjectPaging->Init(ERedDotPoints::HUD_MENU_GUILD_TAB_RAID_SLOT, raid->TID);
    ShowBoss();
    Update();
}

void UIGuildRaidBossItem::ShowBoss() {
    const auto boss = UIGuildHelper::bossOf(*DungeonInfo);
    // The raid may have no boss row, and a boss may have no title; both end in an empty text,
    // which also clears what an earlier raid left in the label.
    NameLabel->setText(boss ? GetLocale(boss->Name) : "");
    TitleNameLabel->setText(boss && boss->Title ? GetLocale(boss->Title) : "");
}

void UIGuildRaidBossItem::Update() {
    // The area event can reach a card that has no raid yet, and without guild info there is no
    // state to work out. The card is then left as it is.
    if (!DungeonInfo || !GuildStore::instance()->m_GuildInfo) return;
    const RaidStatus status = UIGuildHelper::raidStatus(*DungeonInfo);
    RemainTime->setText(timeTextOf(*DungeonInfo, status));
    OnSetting(status.state);
}

void UIGuildRaidBossItem::OnSetting(eDungeonState state) {
    using enum eDungeonState;
    constexpr uint32_t closed = 10000626, isOver = 10000294, justCleared = 10000627;
    // Both conditions are needed: a member who is not the leader sees the inactive button on a
    // raid that could be opened, with the same "closed" text as a locked one.
    const bool canOpen = state == OpenPossible && UIGuildHelper::IsGuildLeader();
    LockObject->setActive(state == Lock);
    RaidBossEnterButton->setActive(state == Open);
    // Outside a safe area the button is only dimmed. It still takes the tap, and
    // OnClickButtonDungeonEnter answers with the reason.
    RaidBossEnterButton->get<Widget>()->setAlpha(isInSafeArea() ? 1 : 0.45f);
    RaidBossOpenButton->setActive(canOpen);
    // The price goes with the open button: unless this player can open the raid, item 0 is passed
    // in place of the cost item.
    CostIcon->SetPrice(canOpen ? DungeonInfo->ActiveConditionItem : 0, DungeonInfo->ActiveConditionItemCount,
                       UIMoneyIcon::PivotType::Center);
    RaidBossNotOpenButton->setActive(state != Open && !canOpen);
    RaidBossNotOpenButtonLabel->setText(GetLocale(state == RaidEnd            ? isOver
                                                  : state == RaidEndDelayTime ? justCleared
                                                                              : closed));
    // An open raid is bright for every member, one that could be opened only for the leader.
    OnEnableBossList(state == Open || canOpen);
}

void UIGuildRaidBossItem::OnEnableBossList(bool isBright) {
    const auto grade = DungeonInfo->DungeonGrade;
    // Halving a channel and adding 0.25 pulls it toward middle grey: 1 becomes 0.75, 0 becomes
    // 0.25 and 0.5 stays. The grade's hue remains visible, and the result is fully opaque whatever
    // alpha came in.
    const auto shaded = [isBright](Color color) {
        return isBright ? color : Color{color.r / 2 + 0.25f, color.g / 2 + 0.25f, color.b / 2 + 0.25f, 1};
    };
    RemainTime->color = isBright ? theme::plain : kShaded;
    NameLabel->color = TitleNameLabel->color = shaded(UILogic::GetGradeFontColor(grade));
    BossImage->color = isBright ? Color{} : kShaded;
    NameBgGradeSprite->color = UILogic::GetGradeBgColor(grade);
    // Must follow the assignment of the grade colour, which overwrites the alpha as well.
    NameBgGradeSprite->color.a = isBright ? 0.3f : 0.15f;  // so that the name can be read
}

// The price is checked first, then the other raids, and only then is the server asked. Each
// refusal ends the method with its own message, so the player sees one reason at a time.
void UIGuildRaidBossItem::OnClickButtonDungeonOpen() {
    using enum eDungeonState;
    constexpr uint32_t otherRuns = 10004808, isOpened = 19000074;
    const Price price{DungeonInfo->ActiveConditionItem, DungeonInfo->ActiveConditionItemCount};
    if (!price.isHeld()) return refuseWith(texts::tooExpensive);
    // One raid at a time: any guild raid that is open or still in its delay after the end blocks a
    // new one. The states are worked out here again, not taken from the cards, which can be up to
    // a second old.
    for (const auto raid : UIGuildHelper::guildRaids())
        if (const auto state = UIGuildHelper::raidStatus(*raid).state;
            state == Open || state == RaidEndDelayTime)
            return refuseWith(otherRuns);
    UILogic::ServerGuildDungeonOpen(DungeonInfo->TID, bind(this, [this](bool isOpen) {
                                        // After a failed call the card stays as it was. After a
                                        // success Update runs at once, so that the button need not
                                        // wait for the next second.
                                        if (!isOpen) return;
                                        tellPlayer(isOpened);
                                        RedDotManager::OnEventGuildRaidOpen();
                                        Update();
                                    }));
}

void UIGuildRaidBossItem::OnClickButtonDungeonEnter() {
    constexpr uint32_t noWay = 10004809, notFromHere = 10004824, noRaid = 10004810, onTheWay = 19000075;
    const auto stage = UIGuildHelper::stageOf(*DungeonInfo);
    // Area 0 is refused here because isInSafeArea would let through an area that has no table row.
    if (!stage || StageStore::instance()->MyStageAreaInfoTid == 0) return refuseWith(noWay);
    if (!isInSafeArea()) return refuseWith(notFromHere);
    if (!GuildStore::instance()->m_sGuildRaidInfo) return refuseWith(noRaid);
    // The callback captures nothing, so it does not depend on this card when the answer comes. The
    // panel is closed only after the stage was entered; a failure leaves it open.
    UILogic::ServerEnterStage(stage->TID, NetData::instance()->ushCurrentConnectedChannelID,
                              [](bool hasEntered) {
                                  if (!hasEntered) return;
                                  tellPlayer(onTheWay);
                                  SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE);
                                  UIPanelCloser::Close<UIGuildPanel>();
                              });
}

COMPONENT(UIGuildGroup_Raid)
HINTS(UIGuildGroup_Raid,
      hint::scroll("BossView", {hint::list<UIGuildRaidBossItem>("BossList", 4).align(Pivot::TopLeft)}))

void UIGuildGroup_Raid::Refresh() {
    BossList->Show(UIGuildHelper::guildRaids(), &UIGuildRaidBossItem::InitItem);
}

// Each card counts down and changes its state from the clock through its own Update, without
// building the list again. A raid whose time runs out thus switches its button within about a
// second.
void UIGuildGroup_Raid::onEnable() {
    start(every(1, [this] {
        for (const auto& raid : BossList->GetItemList<UIGuildRaidBossItem>()) raid->Update();
    }));
}

}  // namespace halvard
