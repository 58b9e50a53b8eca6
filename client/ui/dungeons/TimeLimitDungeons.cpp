/*
 * Shows the dungeons with a time limit as cards, each with its lock, its remaining time and the
 * buttons for monsters, charging and entry. The panel sorts the dungeons and hands one to each
 * card. A card listens for level, guild and item changes from the moment it wakes, and checks its
 * remaining time again at a steady interval. Its parts depend on each other in one direction: the
 * lock is settled first, then the entry button from the lock and the time left.
 */
#include "client/ui/dungeons/TimeLimitDungeons.h"

#include "client/base/EventListner.h"
#include "client/base/Join.h"
#include "client/data/Locale.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/dungeons/UIDungeonHelper.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/net/protocol/dungeons.h"
#include "client/services/HUDPanel.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/DungeonMonsterListPanel.h"
#include "client/ui/dungeons/DungeonQuestPanel.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/ui/dungeons/TimeLimitDGPanels.h"
#include "client/ui/hud/field/HUDTimeAlarmEvent.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t freeTimeText = 91320021, chargedTimeText = 91320022;

static UiBox dungeonCard() {
    using namespace hint;
    const auto time = [](uint32_t text, std::string_view name) {
        return row({note("Caption", text).noField(), label(name).right()}).height(24);
    };
    // The lock is laid over the picture only and does not cover the buttons, so it is
    // CheckRemainTime that bars entry.
    const UiBox picture = stack({texture("DungeonTexture").over(3),
                                 stack("EventDungeonFrame").look(theme::whiteFrame).tint(theme::gold).over(),
                                 stack("Lock", {icon("Padlock", theme::padlock, 40).at(Pivot::Top, 12),
                                                label("LockLabel").centered().lines(2).at(Pivot::Bottom, 8)})
                                     .look(theme::white)
                                     .tint({0, 0, 0, 0.7f})
                                     .over(),
                                 badge("RedDotObjectCode")})
                              .height(136)
                              .look(theme::slot);
    return column(
               {picture, label("DungeonNameText").centered().font(22).tint(theme::gold),
                note("DungeonUseTimeText").centered(),
                column({time(freeTimeText, "DungeonRemainTimeText"),
                        time(chargedTimeText, "DungeonRemainTimeChargeText")})
                    .gap(2)
                    .pad(10, 6)
                    .look(theme::sunken),
                row({smallButton("RewardInfoButton", monstersText).width(0).fill(),
                     smallButton("ChargeInfoButton", chargeText).width(0).fill().with<UISimpleWidgetColor>()})
                    .gap(6),
                stack({mainButton("EnterDungeonButton", enterText).width(0).with<UISimpleWidgetColor>(),
                       unseen("QuestButton")})})
        .width(286)
        .pad(12)
        .gap(6)
        .look(theme::raised);
}

SCREEN(TimeLimitDungeonItem, "Common/TimeLimitDungeonItem")
HINTS(TimeLimitDungeonItem, dungeonCard())

COMPONENT(TimeLimitDungeonPanel)
HINTS(TimeLimitDungeonPanel, scroll("DungeonItemScrollView",
                                    {list<TimeLimitDungeonItem>("DungeonItemList", 4).align(Pivot::TopLeft)}))

void TimeLimitDungeonPanel::Init(int32_t tab, std::vector<Row<StageLowData::DungeonInfoInfo>> dungeons) {
    // Cards with the same list number are ordered by id: numbers 2, 2 and 1 with ids 10, 5 and 90
    // come out as 90, 5, 10.
    std::ranges::sort(dungeons, {}, [](const auto& it) { return std::pair(it->DungeonListNum, it->TID); });
    DungeonItemList->Show(dungeons, &TimeLimitDungeonItem::Init);
    DungeonItemScrollView->resetPosition();
    RedDotManager::UpdateRedDotPoint(ERedDotEvents::DUNGEON_TIME, ERedDotPoints::HUD_MENU_DUNGEON_TAB,
                                     uint64_t(tab), false);
}

void TimeLimitDungeonItem::onWake() {
    constexpr uint32_t questStageGroup = 300;
    using enum eUISoundCommon;
    onClick(RewardInfoButton, Confirm,
            bind(this, [this] { UIMgr::Open<DungeonMonsterListPanel>({dungeon_}); }));
    onClick(ChargeInfoButton, Confirm, bind<&TimeLimitDungeonItem::OnClickChargeInfoButton>(this));
    onClick(EnterDungeonButton, Confirm, bind<&TimeLimitDungeonItem::OnClickEnterDungeonButton>(this));
    onClick(QuestButton, Confirm, [] { UIMgr::Open<DungeonQuestPanel>({questStageGroup}); });
    // These events can arrive before Init has given the card a dungeon, which is why the handlers
    // test dungeon_ first.
    onEvent<&TimeLimitDungeonItem::RefreshChargeButton>(this, ItemDataUpdateEvent);
    onEvent<&TimeLimitDungeonItem::ShowLock>(this, LevelUpUpdate, UpdateGuildLevelOpenContents);
}

void TimeLimitDungeonItem::onEnable() {
    start(every(1, [this] { CheckRemainTime(); }));
}

// Gives the line about when the time is renewed. A text set for the dungeon wins over the cycle;
// else weekly names day and time, daily only the time, and any other cycle gives an empty line.
static std::string resetRule(const StageLowData::DungeonInfoInfo& dungeon) {
    constexpr uint32_t dailyText = 10000326, weeklyText = 10000327, daily = 1, weekly = 2;
    if (dungeon.ResetTimeListInfo) return GetLocale(dungeon.ResetTimeListInfo);
    // Only the first time of the list is shown, and none if the list is empty.
    const std::string time = dungeon.ResetTimeList.Count() ? dungeon.ResetTimeList[0] : "";
    if (dungeon.ResetCycle == weekly)
        return GetLocale(weeklyText, UILogic::GetDayString(dungeon.ResetDay), time);
    return dungeon.ResetCycle == daily ? GetLocale(dailyText, time) : "";
}

// Empty if the character may enter.
static std::string reasonsAgainst(const StageLowData::DungeonInfoInfo& dungeon) {
    constexpr uint32_t guildLevelText = 10000522;
    // Collects all reasons, so a level 38 character in a level 2 guild sees both lines at a
    // dungeon for level 40 and guild level 3.
    std::vector<std::string> reasons;
    if (UILogic::CharacterLv() < dungeon.OpenLevel)
        reasons.push_back(GetLocale(texts::fromLevel, dungeon.OpenLevel));
    // A required guild level of 0 asks for nothing, whatever GuildLevel returns.
    if (UIGuildHelper::GuildLevel() < int32_t(dungeon.OpenGuildLevel) && dungeon.OpenGuildLevel)
        reasons.push_back(GetLocale(guildLevelText, dungeon.OpenGuildLevel));
    return join(reasons, "\n");
}

void TimeLimitDungeonItem::Init(Row<StageLowData::DungeonInfoInfo> dungeon) {
    constexpr uint8_t eventCategory = 3;
    // Stored first: hasTimeLimit dereferences it, and the two refreshes at the end return early
    // without it.
    dungeon_ = dungeon;
    DungeonNameText->setText(GetLocale(dungeon->DungeonName));
    DungeonUseTimeText->setText(resetRule(*dungeon));
    EventDungeonFrame->setActive(dungeon->DungeonCategory == eventCategory);
    // Both an empty name and the word none mean no picture; the texture object is then hidden, as
    // it is when loading yields nothing.
    const bool hasPicture = !dungeon->DungeonImage.empty() && dungeon->DungeonImage != "none";
    DungeonTexture->texture = hasPicture ? UIMgr::LoadUITexture(dungeon->DungeonImage) : nullptr;
    DungeonTexture->object()->setActive(bool(DungeonTexture->texture));
    ChargeInfoButton->setActive(hasTimeLimit());
    RedDotObjectCode->Init(ERedDotPoints::HUD_MENU_DUNGEON_SLOT, dungeon->TID);
    RefreshChargeButton();
    ShowLock();
}

void TimeLimitDungeonItem::ShowLock() {
    if (!dungeon_) return;
    const auto reasons = reasonsAgainst(*dungeon_);
    LockLabel->setText(reasons);
    Lock->setActive(!reasons.empty());
    // Has to follow the change of the lock, whose state decides there whether the entry button
    // works.
    CheckRemainTime();
}

bool TimeLimitDungeonItem::hasTimeLimit() const {
    // Any TimeUse other than 1 means no limit: the labels say so, the charge button is hidden, and
    // time does not bar entry.
    return dungeon_->TimeUse == 1;
}

// While the character is inside, the HUD counts.
void TimeLimitDungeonItem::CheckRemainTime() {
    constexpr uint32_t unlimitedText = 10000351;
    if (!dungeon_) return;
    const auto hud = HUDPanel::part<HUDTimeAlarmEvent>();
    const auto counted = hud ? hud->timeLeftIn(dungeon_->DungeonGroup) : std::nullopt;
    // The HUD's count is preferred; without the HUD part, or if it counts nothing for this group,
    // timeLeftIn supplies the time.
    const DungeonTime left = counted.value_or(timeLeftIn(*dungeon_));
    for (const auto& [label, seconds] :
         {std::pair(DungeonRemainTimeText, left.free), {DungeonRemainTimeChargeText, left.charged}}) {
        label->setText(hasTimeLimit() ? UIDungeonHelper::GetTimeText(seconds) : GetLocale(unlimitedText));
        // Each time is coloured for itself: with 0 free and 600 charged seconds only the free one
        // is marked, and entry stays possible because the total counts.
        label->color = hasTimeLimit() && !seconds ? theme::bad : theme::plain;
    }
    const bool mayEnter = !Lock->activeSelf() && (!hasTimeLimit() || left.total() > 0);
    EnterDungeonButton->get<TouchArea>()->setEnabled(mayEnter);
    EnterDungeonButton->get<UISimpleWidgetColor>()->SetOnOffColor(mayEnter);
}

static bool holdsAnyOf(const JsonCustomData& items) {
    return std::ranges::any_of(
        items.ids(), [](uint32_t tid) { return InventoryStore::instance()->GetItemCount(tid) > 0; });
}

void TimeLimitDungeonItem::RefreshChargeButton() {
    // Only the colour changes; the button can still be tapped, and the tap is then answered with a
    // refusal.
    if (dungeon_)
        ChargeInfoButton->get<UISimpleWidgetColor>()->SetOnOffColor(holdsAnyOf(dungeon_->TimeChargeItemID));
}

void TimeLimitDungeonItem::OnClickChargeInfoButton() {
    constexpr uint32_t nothingToCharge = 19000506;
    if (!holdsAnyOf(dungeon_->TimeChargeItemID)) return refuseWith(nothingToCharge);
    UIMgr::Open<TimeLimitDGChagePanel>({dungeon_});
}

// The server tells how many floors are open.
void TimeLimitDungeonItem::OnClickEnterDungeonButton() {
    const auto record =
        findBy(DungeonStore::instance()->m_DungeonInfoList, &DungeonInfo::uiDungeonTID, dungeon_->TID);
    // Without the server's record the number of open floors is unknown, so the tap has no effect.
    if (!record) return;
    Floors floors = allFloorsOf(*dungeon_);
    // Keeps the floors from the front: of 10 floors with 4 open the first 4 remain. The minimum
    // matters when the server names more than there are, as resize would then append empty rows.
    floors.resize(std::min<size_t>(floors.size(), record->uiUIOpenFloor));
    UIMgr::Open<TimeLimitDGEnterPanel>({floors});
}

}  // namespace halvard
