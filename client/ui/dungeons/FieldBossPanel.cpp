/*
 * Shows the field bosses by groups, each as a card with its portrait, a countdown or a note that
 * it has appeared, and buttons to travel there. The panel first gets the spawn times, by a request
 * or from the store, then builds one tab for each group and fills the list from the chosen one. A
 * card takes its boss in AddBossInfo and then renews itself each second from BossStore. The order
 * of BossInfoInfoList is shared by the tabs, their red dots and the numbers on the alarm badges.
 */
#include "client/ui/dungeons/FieldBossPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/requests/BossRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/dungeons/FieldBosses.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/BossStore.h"
#include "client/platform/DeviceServices.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/DungeonPanel.h"
#include "client/ui/dungeons/FieldBossRewardPanel.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/ui/teleport/Travel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/popups/BuyQuestions.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t bossesTitle = 10000394, dungeonText = 10000038, detailsText = 91320013,
                   hasAppearedText = 91320014, returnsInText = 91320015;

// Several parts lie on top of each other because only one of them is meant to show: the texture or
// the unknown portrait, the countdown or the note that the boss has appeared, the two travel
// buttons or the one for dungeons. AddBossInfo and BossSpawnTimeUpdate choose between them.
static UiBox bossCard() {
    using namespace hint;
    const UiBox portrait =
        stack({icon("NoneTexture", "boss_unknown", 96), texture("BossMonsterTexture").size(128),
               stack("PushAlarmON", {label("PushAlarmCountLabel").font(theme::smallFont).centered()})
                   .size(26)
                   .look(theme::badge)
                   .at(Pivot::TopLeft, 4)
                   .hidden()})
            .size(136)
            .look(theme::slot);
    const UiBox countdown =
        row("RespawnTime", {note("Caption", returnsInText).noField(),
                            label("RemainTimeLabel").right().tint(theme::gold).font(theme::largeFont),
                            label("RemainTimeSecLabel").tint(theme::dim).width(30)})
            .gap(4);
    const UiBox names =
        column({row({label("BossMonsterNameLabel").font(theme::largeFont).tint(theme::gold),
                     note("BossMonsterLevelLabel").right().width(60)}),
                row({note("BossMonsterTitleNameLabel"), note("BossSpawnAreaLabel").right()}),
                stack({countdown, label("BossSpawnSpriteObj", hasAppearedText).tint(theme::good)}).height(30),
                row({smallButton("BossRewardButton", detailsText), space(),
                     stack({row({smallButton("MoveButton", walkText),
                                 smallButton("TeleportButton", teleportText)}),
                            smallButton("DungeonMoveButton", dungeonText).at(Pivot::Right)})})})
            .gap(4);
    return row({portrait, names}).size(584, 160).pad(12).gap(14).look(theme::raised);
}

SCREEN(FieldBossItem, "Common/FieldBossItem")
HINTS(FieldBossItem, bossCard())

SCREEN(FieldBossPanel, "Popup/Dungeon/FieldBossPanel")
HINTS(FieldBossPanel, page(title(bossesTitle), "CloseButton",
                           {scrollingTabs("MainTab"),
                            scroll("BossView", {list<FieldBossItem>("BossList", 2).align(Pivot::TopLeft)})}))

void FieldBossItem::onWake() {
    onClick(MoveButton, eUISoundCommon::Confirm, bind<&FieldBossItem::Walk>(this));
    onClick(TeleportButton, eUISoundCommon::Confirm, bind<&FieldBossItem::AskForTeleport>(this));
    // Uses nothing of the card, so it needs no binding to it, unlike the other buttons.
    onClick(DungeonMoveButton, eUISoundCommon::Confirm, [] {
        UIPanelCloser::Close<FieldBossPanel>();
        UIMgr::Open<DungeonPanel>();
    });
    // FieldBossInfo is read at the click, so the handler set once here follows the card when
    // AddBossInfo gives it another boss.
    onClick(BossRewardButton, eUISoundCommon::Confirm,
            bind(this, [this] { UIMgr::Open<FieldBossRewardPanel>({FieldBossInfo}); }));
    onEvent<&FieldBossItem::showAlarm>(this, BossPanelAlarmUIOnEvent);
}

void FieldBossItem::onEnable() {
    // This only keeps the countdown going. AddBossInfo calls the same update itself, so a new boss
    // doesn't wait a second for its first values.
    start(every(1, [this] { BossSpawnTimeUpdate(); }));
}

void FieldBossItem::AddBossInfo(uint32_t boss, uint8_t teleportType) {
    BossMonsterTID = boss;
    const auto monster = FieldBossInfo = LowDataMgr::GetEnemyInfo(boss);
    // Only the first spawn area is shown, even if the monster has several. Without a valid list,
    // area 0 is looked up.
    const auto area = monster
                          ? LowDataMgr::GetStageAreaInfo(
                                monster->SpawnStageArea.IsVaild() ? monster->SpawnStageArea.GetUint(0) : 0)
                          : nullptr;
    BossMonsterNameLabel->setText(monster ? GetLocale(monster->Name) : "");
    BossMonsterTitleNameLabel->setText(monster && monster->Title ? GetLocale(monster->Title) : "");
    BossMonsterLevelLabel->setText(monster ? formatText("Lv.{0}", monster->Level) : "");
    BossSpawnAreaLabel->setText(area ? GetLocale(area->AreaName) : "");

    // Type 0 gives the buttons for walking and teleport, any other type the one that opens the
    // dungeons. Without a monster all of them are hidden, and Walk and AskForTeleport rely on
    // that, since they read FieldBossInfo without a check.
    const bool isReachedOnFoot = monster && teleportType == 0;
    for (const auto& button : {MoveButton, TeleportButton}) button->setActive(isReachedOnFoot);
    DungeonMoveButton->setActive(monster && !isReachedOnFoot);
    BossRewardButton->setActive(bool(monster));

    // An empty name and the word "None" both mean that there is no portrait.
    const bool hasPortrait = monster && !monster->BossPortrait.empty() && monster->BossPortrait != "None";
    BossMonsterTexture->texture = hasPortrait ? UIMgr::LoadUITexture(monster->BossPortrait) : nullptr;
    // Asks for the loaded texture and not for the name, so the unknown portrait also stands in
    // when loading gave nothing.
    BossMonsterTexture->object()->setActive(bool(BossMonsterTexture->texture));
    NoneTexture->setActive(!BossMonsterTexture->texture);
    // The event reports only later changes, so a card that gets a boss has to fetch the present
    // list itself.
    showAlarm(BossSendPushHelper::GetResistBossSpawnTIDList());
    BossSpawnTimeUpdate();
}

// There are three states. A boss without an entry in the timetable shows neither countdown nor
// note, one that has spawned shows the note, and one that is away shows the countdown and a dark
// portrait.
void FieldBossItem::BossSpawnTimeUpdate() {
    constexpr Color away = rgb(65, 65, 65);
    const auto& timetable = BossStore::instance()->BossSpawnDT;
    const auto entry = timetable.find(BossMonsterTID);
    const bool isKnown = entry != timetable.end(), isUp = isKnown && hasSpawned(BossMonsterTID);
    BossSpawnSpriteObj->setActive(isUp);
    RespawnTime->setActive(isKnown && !isUp);
    // Both pictures are coloured because either can be the visible one. The default colour is set
    // again in the other states, or a card would stay dark after its boss appears.
    BossMonsterTexture->color = NoneTexture->get<Sprite>()->color = isKnown && !isUp ? away : Color();
    if (!isKnown || isUp) return;
    // With 7384 seconds left the labels show 2:03 and 04: 7384 / 3600 is 2, 7384 / 60 % 60 is 3,
    // and 7384 % 60 is 4. Hours are not cut at a day, so 100000 seconds give 27:46 and 40.
    const auto left = int64_t((entry->second.SpawnDT - UILogic::serverTime()).totalSeconds());
    RemainTimeLabel->setText(formatText("{0}:{1:D2}", left / 3600, left / 60 % 60));
    RemainTimeSecLabel->setText(formatText("{0:D2}", left % 60));
}

// Its number among all bosses that are announced, in the order of the tabs.
void FieldBossItem::showAlarm(const std::set<uint32_t>& announced) {
    PushAlarmON->setActive(announced.contains(BossMonsterTID));
    int number = 0;
    for (const auto group : MonsterLowData::BossInfoInfoList)
        for (const uint32_t boss : group->Boss.ids()) {
            // Adds 1 for an announced boss and 0 for another. With bosses 11, 12 and 13 in this
            // order and 11 and 13 announced, the card of 13 shows 2. The card's own boss is
            // counted before the return below, so the first announced one gets 1. A boss that
            // isn't announced gets a number too, but its badge is hidden.
            number += announced.contains(boss);
            if (boss == BossMonsterTID) return PushAlarmCountLabel->setText(std::to_string(number));
        }
}

void FieldBossItem::Walk() {
    constexpr uint32_t nobodyKnowsTheWay = 10005134;
    using enum UILogic::Walk;
    // The panel closes only if the walk begins. Two other results tell the player why not, while
    // Forbidden shows no message from here.
    switch (UILogic::walkTo(FieldBossInfo->TeleportID)) {
        case Begins:
            return UIPanelCloser::Close<FieldBossPanel>();
        case NoSuchPlace:
            return refuseWith(nobodyKnowsTheWay);
        case OtherStage:
            return refuseWith(texts::onAnotherMap);
        case Forbidden:
            return;
    }
}

void FieldBossItem::AskForTeleport() {
    constexpr uint32_t leadsNowhere = 10005133, question = 10005131;
    const uint32_t way = FieldBossInfo->TeleportID;
    const auto point = UILogic::teleportPointOf(way);
    // Checked before the question is asked, so the player isn't offered a price for a way without
    // a point or a known stage.
    if (!point || !LowDataMgr::GetStageInfoInfo(point->StageID)) return refuseWith(leadsNowhere);
    const auto teleport = LowDataMgr::GetTelelportInfo(way);
    // Holds the id of the way and not the card, because the answer comes later, when the card may
    // show another boss or be gone.
    const Action<bool> answer = [way](bool canPay) {
        // The panel closes when the teleport reports back, whatever the result, and stays open if
        // the player can't pay or declines.
        if (canPay) UILogic::teleportTo(way, [](bool) { UIPanelCloser::Close<FieldBossPanel>(); });
    };
    UIMgr::Open<BuyPopupPanel2>({GetLocale(question, GetLocale(FieldBossInfo->Name)), teleport->PriceItemID,
                                 uint64_t(teleport->PriceItemCount), answer});
}

void FieldBossPanel::Init() {
    BossList->DisableList();  // until the timetable has come
    onClick(CloseButton, eUISoundCommon::Close, bind<&FieldBossPanel::Close>(this));
}

void FieldBossPanel::LateInit() {
    constexpr uint32_t secondsBetweenRequests = 5;
    UIPage::LateInit();
    // Without this feature the panel closes before it sends a request or builds a tab.
    if (!UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::UIHudFieldBoss)) return Close();
    // Opened again too soon, the panel uses the spawn times that BossStore already holds.
    if (!UILogic::GetRefreshTime(secondsBetweenRequests, "BossPanelSpawnServerCallTime").isFlag)
        return InitSetting();
    const Action<bool> show = bind(this, [this](bool) {
        if (alive()) InitSetting();  // an answer can come after its screen has closed
    });
    MClient::GetBossSpawnDT(UILogic::replyTo(show, UILogic::Wait::Unchecked));
}

void FieldBossPanel::InitSetting() {
    std::vector<std::string> names;
    // One name for each group in table order, so the number of a tab is also the index of its
    // group; OnClickMainTab depends on that.
    for (const auto group : MonsterLowData::BossInfoInfoList) names.push_back(GetLocale(group->TabName));
    MainTab->InitDefault(names, bind<&FieldBossPanel::OnClickMainTab>(this));
    // Comes after InitDefault, because the red dots are set on tabs that must exist.
    UpdateTabRedDot();
}

void FieldBossPanel::UpdateTabRedDot() {
    int32_t tab = 0;
    // A tab gets its dot as soon as one boss of its group has spawned. The dot is set to false for
    // the others, so an old one goes away.
    for (const auto group : MonsterLowData::BossInfoInfoList)
        MainTab->SimpleSetRedDot(tab++, std::ranges::any_of(group->Boss.ids(), hasSpawned));
}

void FieldBossPanel::OnClickMainTab(int32_t tab) {
    const auto group = MonsterLowData::BossInfoInfoList.rows()[size_t(tab)];
    SoundMgr::PlayUISound(eUISoundCommon::Tab);
    // The teleport type belongs to the group, not to the boss, so it is passed along to
    // AddBossInfo for each card.
    BossList->Show(group->Boss.ids(), &FieldBossItem::AddBossInfo, group->TeleportType);
    // Otherwise a new group would open at the place to which the one before was scrolled.
    BossView->resetPosition();
}

}  // namespace halvard
