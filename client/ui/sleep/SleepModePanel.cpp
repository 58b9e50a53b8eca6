/*
 * Runs the dark screen of sleep mode, which counts what the character gains and shows how it
 * fares. LateInit starts a fresh count, then two kinds of updates feed the labels: events for
 * items, weight, experience, drops and points, and a tick once a second for the clock, the hero's
 * state and the network. The gains live in gains_, which the handlers change before they redraw.
 * The button, the back action, a used return scroll and a late enough blow all lead to StartClose,
 * which fades the screen out and only then calls Close.
 */
#include "client/ui/sleep/SleepModePanel.h"

#include "client/base/EventListner.h"
#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/characters.h"
#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/field/HUDTimeAlarmEvent.h"
#include "client/ui/hud/field/HudItemSlot.h"
#include "client/ui/hud/frame/HudEventButtons.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/sleep/SleepStatus.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "client/world/units/UnitEvents.h"
#include "engine/objects/Time.h"
#include "engine/services/Device.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox sleepScreen() {
    using namespace hint;
    constexpr uint32_t sleepText = 91330001, gainedText = 91330002, wakeText = 91330003, homeText = 91330004;
    const UiBox bullet =
        stack({part("MagicBullet"), icon("NoBullet", "hud_bullet", 36).tint({0.6f, 0.65f, 0.75f, 0.45f})});
    const UiBox bag = row({icon("WeightSprite", "bag_weight", 30), label("WeightLabel")}).gap(6);
    const UiBox left =
        column({part<SleepStatus>("Status"), row({bullet, bag, icon("WifiSprite", "hud_wifi", 30)}), space(),
                row("ReturnHomeObj", {part("ReturnScroll"), caption(homeText)})
                    .pad(10)
                    .look(theme::glass)
                    .touchable()})
            .width(360);
    const UiBox clock = column({icon("Moon", "hud_sleep", 72), caption(sleepText).centered(),
                                part("HudTimeTextItem"), label("TimeLabel").font(54).centered(),
                                label("PlayerStateLabel").centered().tint(theme::gold),
                                label("ExpLabel").centered(), space(), mainButton("CloseButton", wakeText)})
                            .centered()
                            .width(300);
    const UiBox coins = row({picture("DungeonCoinSprite", 30), label("DungeonCoinLabel")}).width(120);
    const UiBox gains = column({row({heading("Gained", gainedText).noField(), part("GetMoneyItem"), coins}),
                                well({part("Drops").fill()}).fill()})
                            .width(ItemGrid::kWidth + 40);
    return row({left, clock, gains}).gap(30).size(1200, 640);
}

// CloseCollider starts hidden and covers the screen during the fade. StartClose also reads its
// active state to tell whether closing has begun.
SCREEN(SleepModePanel, "Popup/SleepMode/SleepModePanel")
HINTS(SleepModePanel, stack("Night").look(theme::white).tint({0.01f, 0.012f, 0.025f, 1}).cover().touchable(),
      anchored("Anchor_C", Pivot::Center, {sleepScreen()}), shade("CloseCollider").hidden())

void SleepModePanel::Init() {
    using enum CallBackConditionFunction;
    IsNotOpenSleepPanel = true;
    IsLoadingScreen = true;  // whoever sleeps hears nothing of a reconnect
    HUDPanel::OnEnableTargetSelect(false);
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseNpcFunction, OnCloseHUDFrondPanels});
    // The slots read gains_ when they are filled and keep no list of their own, so a change to the
    // things has to be followed by Drops->Show with the new count.
    Drops->Init(bind(this,
                     [this](size_t index, InvenObject& slot) {
                         slot.Init(int32_t(index), int32_t(gains_.things.size()), gains_.things[index],
                                   InvenObject::eInitState::None);
                     }),
                [](InvenObject&) {});
    onClick(CloseButton, bind<&SleepModePanel::StartClose>(this));
    onClick(ReturnHomeObj, bind<&SleepModePanel::ReturnHome>(this));
    onEvent<&SleepModePanel::UpdateFrontItem>(this, ItemDataUpdateEvent);
    // The event needs its namespace here: inside the class the bare name would find the method of
    // the same name. The same holds for the events below that are written this way.
    onEvent<&SleepModePanel::InvenWeightUpdateEvent>(this, halvard::InvenWeightUpdateEvent);
    onEvent<&SleepModePanel::UpdateExp>(this, ExpUpdate);
    onEvent<&SleepModePanel::UpdateDropList>(this, halvard::UpdateDropList);
    onEvent<&SleepModePanel::UpdateAreaPoint>(this, halvard::UpdateAreaPoint);
    onEvent<&SleepModePanel::SleepModeBattleActive>(this, halvard::SleepModeBattleActive);
}

void SleepModePanel::LateInit() {
    UIBasePanel::LateInit();
    // A new stay starts from nothing, so this comes before the calls below that draw money and
    // points from gains_.
    gains_ = {};
    SleepModeStartTime = UILogic::serverTime();
    // Two clocks are kept: server time for the duration on the label, and the engine's own time
    // for the short waits in ReturnHome and SleepModeBattleActive.
    shownSince_ = Time::now();
    ExpLabel->setText("");
    Drops->Show(0);
    ShowMoney();
    UpdateFrontItem();
    InvenWeightUpdateEvent();
    SetDungeonCoinInfo();
    // Restores the sound for any close that runs these callbacks. The close setting is repeated
    // here although StartClose applies it too, so that a close which does not pass through
    // StartClose gets it as well.
    OnCloseEventCBList.push_back([] {
        SoundMgr::SetLayer(eSoundLayer::InGame, true, false);
        UILogic::SleepModePanelCloseSetting();
    });
    // The name is what StartClose uses to stop this tick.
    start("refresh", every(1, [this] { Refresh(); }));
}

// A reconnect brings back the sounds of the world.
void SleepModePanel::onLateFrame() {
    // It goes on during the fade, so the world stays silent until the close callback switches the
    // layers.
    SoundMgr::SetLayer(eSoundLayer::Direction, false, true);
}

// Another stage brings a HUD and a camera of its own.
void SleepModePanel::Refresh() {
    constexpr uint32_t isDead = 10000518, isFighting = 10005379, isResting = 10000260;
    if (const auto hud = UIMgr::HUDPanel()) hud->get<Panel>()->setAlpha(0);
    UILogic::OnMainCameraEnable(false);

    TimeLabel->setText(countdownText(UILogic::serverTime() - SleepModeStartTime));
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    // In auto mode any state but Idle counts as fighting, and with auto mode off the hero is shown
    // as resting whatever it does. Death is tested first in the label below, so a dead hero is
    // never called fighting.
    const bool fights =
        hero && NetData::instance()->AutoGameMode() && hero->CurrentState() != UnitState::Idle;
    PlayerStateLabel->setText(!hero            ? "-"
                              : hero->isDead() ? GetLocale(isDead)
                                               : GetLocale(fights ? isFighting : isResting));
    const auto dungeon = HUDPanel::part<HUDTimeAlarmEvent>();
    // The HUD may have no such part at the moment; the empty text then hides the item just as a
    // part without a time does.
    const std::string timeLeft = dungeon ? dungeon->GetTimeTextItem() : "";
    HudTimeTextItem->object()->setActive(!timeLeft.empty());
    HudTimeTextItem->AddText(timeLeft);
    WifiSprite->setActive(reachability() == Reachability::LocalNetwork);
}

// Shared by the slot and by ReturnHome, so the scroll that is shown is the one that gets used.
// Both callers have to expect that no row is found.
static Row<ItemLowData::ItemInfoInfo> returnScroll() {
    constexpr uint32_t itemType = 30312;
    return LowDataMgr::GetItemInfo_ItymType(itemType);
}

void SleepModePanel::UpdateFrontItem() {
    const auto scroll = returnScroll();
    ReturnScroll->SetData(scroll ? scroll->TID : 0, false);
    MagicBullet->SetData(PresetStore::instance()->current().ManaBullet, false);
}

void SleepModePanel::InvenWeightUpdateEvent() {
    WeightLabel->setText(std::to_string(UILogic::InventoryWeightPercent()) + "%");
    WeightLabel->color = WeightSprite->color = UILogic::InventoryWeightColor();
}

void SleepModePanel::UpdateExp() {
    // Without a percentage the label keeps its last text, which is empty at the start of a stay.
    if (const auto percent = gains_.expPercent()) ExpLabel->setText(formatText("Exp {0:N4}%", *percent));
}

void SleepModePanel::UpdateDropList(const Rec<NotiMonsterDrop>& drop) {
    // The drop is added first, since the money and the count passed to the grid are read from
    // gains_ right after.
    gains_.add(*drop);
    ShowMoney();
    Drops->Show(gains_.things.size());
}

void SleepModePanel::ShowMoney() {
    GetMoneyItem->Init(GlobalValue::G_GOLDITEM_TID, gains_.money, UIMoneyIcon::PivotType::Left);
}

void SleepModePanel::UpdateAreaPoint(uint64_t coins) {
    // The argument is an increment and not a total: 1200 followed by 300 leaves 1500. A call with
    // 0 just redraws the sum.
    gains_.areaPoints += coins;
    DungeonCoinLabel->setText(formatText("{0:N0}", gains_.areaPoints));
}

// Only some stages have points of their own.
void SleepModePanel::SetDungeonCoinInfo() {
    // Stage, area, currency and item are looked up in turn, and each step passes on null when the
    // one before found nothing. A gap anywhere in the chain therefore hides both the picture and
    // the number.
    const auto area =
        LowDataMgr::GetStageAreaInfo_StageInfoId(NetData::instance()->MainUserInfo->LastStageId);
    const auto currency =
        area ? LowDataMgr::GetStageAreaCurrencyInfoInfo(area->StageAreaCurrencyInfo) : nullptr;
    const auto item = currency ? LowDataMgr::GetItemInfo(currency->ItemID) : nullptr;
    DungeonCoinSprite->object()->setActive(bool(item));
    DungeonCoinLabel->object()->setActive(bool(item));
    if (item) showItemSprite(DungeonCoinSprite, item->TID);
    UpdateAreaPoint(0);
}

void SleepModePanel::ReturnHome() {
    constexpr uint32_t noScroll = 19000551;
    constexpr double untilItIsSeen = 1;  // it lies where "Go to sleep" was
    // For a screen opened at 20.0, taps before 21.0 are dropped without a word.
    if (Time::now() < shownSince_ + untilItIsSeen) return;
    const auto scroll = returnScroll();
    const auto held = scroll ? InventoryStore::instance()->GetItem(scroll->TID) : nullptr;
    // No row, no such item in the bag and a count of 0 all end in the same refusal.
    if (!held || held->Cnt == 0u) return refuseWith(noScroll);
    // The screen closes only once the use is reported as done; if it fails, sleep mode goes on.
    UILogic::UseItem(eActionType::Use, held, bind(this, [this](bool isUsed) {
                         if (isUsed) StartClose();
                     }));
}

// A blow that was on its way when the screen opened does not end it.
void SleepModePanel::SleepModeBattleActive() {
    constexpr double untilItCounts = 2;
    // Opened at 20.0, the screen ignores a blow at 21.5 and ends with one at 22.0.
    if (Time::now() - shownSince_ >= untilItCounts) StartClose();
}

PrevReturnType SleepModePanel::Prev() {
    // The back action only starts the fade; the panel itself goes when FadeOut reaches Close.
    StartClose();
    return PrevReturnType::Not;
}

void SleepModePanel::StartClose() {
    // Several triggers can arrive during the fade, such as a blow after a press of the button.
    // This lets the first one through and keeps a second FadeOut from starting.
    if (CloseCollider->activeSelf()) return;
    SoundMgr::PlayTableSound("UI_MapOpen", eSoundLayer::All);
    CloseCollider->setActive(true);
    // Must stop before the fade, or the next tick would set the HUD's alpha to 0 and switch the
    // main camera off again.
    stop("refresh");
    UILogic::SleepModePanelCloseSetting();
    start(FadeOut());
}

Routine SleepModePanel::FadeOut() {
    constexpr float fade = 0.5f, untilTheWorldSounds = 0.25f;
    // The alpha is the share of time left: with 0.25 of the 0.5 seconds to go it is 0.5. Frame
    // time is subtracted, so the length does not depend on the frame rate.
    for (float left = fade; left > 0; left -= Time::frame()) {
        object()->get<Panel>()->setAlpha(left / fade);
        co_await nextFrame();
    }
    // The loop ends without drawing the step that falls to 0 or below, so the last faint value is
    // cleared here.
    object()->get<Panel>()->setAlpha(0);
    // The screen is already invisible during this wait. Close then runs the callback that brings
    // the sound back, about 0.75 seconds after StartClose.
    co_await seconds(untilTheWorldSounds);
    Close();
}

}  // namespace halvard
