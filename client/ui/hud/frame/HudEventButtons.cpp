/*
 * Runs the grid of event buttons and the notice of recoverable losses below it. Refresh() decides
 * which buttons show when the component is enabled and when levels, contents, live events or one
 * particular item change. What depends on the clock is left to two timers: every second tick()
 * handles the offers' countdown and the arena, and every minute the losses are counted again. The
 * grid doesn't lay itself out, so code that shows or hides a button has to call arrange()
 * afterwards.
 */
#include "client/ui/hud/frame/HudEventButtons.h"

#include "client/base/EventListner.h"
#include "client/base/TransformHelper.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/MonsterWarLowData.h"
#include "client/data/tables/PopUpProductLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/LiveEvents.h"
#include "client/game/rules/death/Recovery.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/shop.h"
#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "client/services/RedDotManager.h"
#include "client/ui/hud/field/HudPanelHolyBiblePopup.h"
#include "client/ui/hud/frame/HudButtons.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(HudRecovery)
HINTS(HudRecovery, column("RecoverNoticeButton", {hudLabel("ExpLabel", 14), hudLabel("ItemLabel", 14)})
                       .gap(0)
                       .pad(10, 5)
                       .width(190)
                       .look(theme::glass)
                       .hidden())

void HudRecovery::onWake() {
    onClick(RecoverNoticeButton, [] { pressHudButton(eHudButton::RecoverButton); });
}

bool HudRecovery::RecoverUpdate(eRecoverEvent event) {
    constexpr uint32_t expText = 10002804, itemText = 10002805;
    // A reference into the preset data, so the assignment below changes the stored flag itself.
    bool& hasLooked = GlobalData::instance().PresetData.IsCheckRecoverPanel;
    // Opening the panel marks the losses as looked at, and any other event clears the mark, so the
    // notice can return. None, which the minute timer passes, leaves it alone and just counts
    // again.
    if (event != eRecoverEvent::None) hasLooked = event == eRecoverEvent::OpenRecoverPanel;
    const size_t exp = openLosses(eLossType::Exp).size(), items = openLosses(eLossType::Item).size();
    RecoverNoticeButton->setActive(exp + items > 0 && !hasLooked);
    if (RecoverNoticeButton->activeSelf()) {
        ExpLabel->setText(GetLocale(expText, exp));
        ItemLabel->setText(GetLocale(itemText, items));
    }
    RedDotManager::UpdateEvent(ERedDotEvents::RECOVER);
    // Ignores whether the player has looked: the notice goes after a look, but the caller keeps
    // its button as long as there are losses.
    return exp + items > 0;
}

static UiBox eventButtons() {
    using namespace hint;
    constexpr float size = 50;
    const auto button = [=](std::string_view name, std::string_view sprite) {
        return roundButton(name, sprite, size);
    };
    const UiBox clock = hudLabel("ProduceEventTimeLabel", 13).centered().width(58).at(Pivot::Bottom, -8);
    // The arena's comes and goes all the time. As the last it moves none of the others.
    UiBoxes buttons = {HudButton::round(eHudButton::RecoverButton, size).named("RecoverButton"),
                       button("EventButton", "hud_event").holding({badge("EventBadge")}),
                       button("ProduceEventButton", "hud_offer").holding({clock, badge("ProduceEventBadge")}),
                       button("PhoneEventButton", "hud_phone").holding({badge("PhoneEventBadge")}),
                       button("FreeRewardButton", "hud_gift"),
                       HudButton::round(eHudButton::CoinShop, size).named("CoinShopButton"),
                       button("HolyBibleButton", "hud_bible"),
                       button("SeasonBoxBtn", "chest"),
                       button("HudHideButton", "hud_scan"),
                       button("FightBattleButton", "hud_arena")};
    return column({grid("Buttons", 3, buttons).align(Pivot::TopRight).with<Grid>([](Grid& cells) {
                       // Switched off because arrange() places the buttons itself; it still reads
                       // the children, the columns and the cell size from this grid.
                       cells.setEnabled(false);
                   }),
                   part("Recovery").at(Pivot::TopRight)});
}

COMPONENT(HudEventButtons)
HINTS(HudEventButtons, eventButtons())

static uint32_t freeRewardProduct() {
    // Zero stands for no product, and Refresh() then hides the button.
    return uint32_t(LowDataMgr::GetConfigValue(11001));
}

void HudEventButtons::onWake() {
    const auto opens = [](const Ref<SceneObject>& button, std::string_view screen) {
        // The handler keeps a view of the name, not a copy, so the text must outlive the button;
        // the literals below do.
        onClick(button, eUISoundCommon::Confirm, [screen] { openScreen(screen); });
    };
    opens(EventButton, "UIEventPopUp");
    opens(ProduceEventButton, "EventProductPopUp");
    opens(SeasonBoxBtn, "UISeasonBox");
    onClick(PhoneEventButton, eUISoundCommon::Confirm, [] {
        EventRedDotMgr::instance().PhoneEventLogic.OnHudButtonClick();
        openScreen("UIEventPhone");
    });
    onClick(FreeRewardButton, eUISoundCommon::Confirm, [] { openShopAt(freeRewardProduct()); });
    onClick(
        FightBattleButton, [] { pressHudButton(eHudButton::FightBattleButton); }, 0.5f);
    // Looks for the popup at the moment of the press, so the same button opens it and, when it is
    // already there, closes it.
    onClick(HolyBibleButton, eUISoundCommon::Confirm,
            [] { HUDPanel::HolyBibleInfoPopupEnable(!findOne<HudPanelHolyBiblePopup>()); });
    onClick(HudHideButton, Action<>(UIHideHelper::StartHideUI));

    onEvent<&HudEventButtons::Refresh>(this, LevelUpUpdate, UpdateLevelOpenContentsInfoEvent,
                                       LiveEventsUpdate);
    onEvent<&HudEventButtons::RecoverUpdate>(this, events::RecoverUpdate);
    onEvent<&HudEventButtons::onItem>(this, ItemDataUpdateEvent);
}

void HudEventButtons::onEnable() {
    Refresh();
    // Refresh() doesn't decide on the arena's button or the recovery's; these two timers do.
    start(every(1, [this] { tick(); }));
    start(every(60, [this] { RecoverUpdate(eRecoverEvent::None); }));
}

void HudEventButtons::Refresh() {
    const bool showsEvents = !Auth::instance().HideMenu;
    const auto events = EventStore::instance();
    EventButton->setActive(showsEvents && CustomEventMgr::isPossibleNormalEvent());
    PhoneEventButton->setActive(showsEvents && UIEventHelper::isOpenPhoneEventPopup());
    // findOffers() does more than answer: it also renews the end that the countdown runs to.
    ProduceEventButton->setActive(showsEvents && findOffers());
    const auto& badges = EventRedDotMgr::instance();
    EventBadge->SimpleSetRedDot(badges.NormalEventLogic.isLit());
    PhoneEventBadge->SimpleSetRedDot(badges.PhoneEventLogic.isLit());
    ProduceEventBadge->SimpleSetRedDot(badges.ProductEventLogic.isLit());
    FreeRewardButton->setActive(freeRewardProduct() != 0 &&
                                UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop));
    HolyBibleButton->setActive(!HudPanelHolyBiblePopup::hasBible());
    SeasonBoxBtn->setActive(events->can_recv_season_carryover_item &&
                            !events->list_season_carryover_item.empty());
    HudHideButton->setActive(InGameEditor::instance()->OpenHudUIHideMenu);
    CoinShopButton->Refresh();
    // Comes last, since the places depend on which buttons were switched on above.
    arrange();
}

// Lines fill from the minimap outwards; the notice of the recovery hangs below the last.
void HudEventButtons::arrange() {
    const auto shown = Buttons->children();
    const int columns = Buttons->maxPerLine;
    for (int i = 0; i < int(shown.size()); ++i)
        shown[i]->setLocalPosition(
            {-Buttons->cellWidth * float(i % columns), -Buttons->cellHeight * float(i / columns), 0});
    // Rounds up, so a line that is partly filled counts in full: with 3 columns, 6 buttons make 2
    // lines and 7 make 3. With none, the notice moves up to the grid's own height.
    const int lines = (int(shown.size()) + columns - 1) / columns;
    const float top = Buttons->object()->localPosition().y;
    TransformExtension::SetLocalY(*Recovery->object(), top - Buttons->cellHeight * float(lines));
}

void HudEventButtons::RecoverUpdate(eRecoverEvent event) {
    // The notice updates itself first and returns whether there are losses; the button follows
    // that, and the lines are counted after it.
    RecoverButton->object()->setActive(Recovery->RecoverUpdate(event));
    arrange();
}

void HudEventButtons::onItem(uint32_t tid) {
    // The button shows while this item is missing, so other items need no refresh.
    if (tid == HudPanelHolyBiblePopup::bible) Refresh();
}

bool HudEventButtons::findOffers() {
    // Cleared before the level is tested, so that an early return leaves neither an old end nor an
    // old time on the label.
    firstOfferEnd_.reset();
    ProduceEventTimeLabel->setText("");
    if (!UILogic::IsContentsOpenLevel(eContentsType::ProduceEvent)) return false;
    const auto offers = CustomEventMgr::GetOpenProducePopup();
    for (const auto& offer : offers) {
        const auto end = CustomEventMgr::saleEnd(offer);
        // Keeps the earliest end still ahead. For the first one found, value_or compares the end
        // with itself; after that, ends at 12:00 and 9:00 leave 9:00. Offers that have no end, or
        // whose end has passed, don't count here.
        if (end && *end > UILogic::serverTime())
            firstOfferEnd_ = std::min(*end, firstOfferEnd_.value_or(*end));
    }
    // An offer without an end is enough to show the button, which then has an empty clock.
    return !offers.empty();
}

void HudEventButtons::tick() {
    const DateTime now = UILogic::serverTime();
    // Once the earliest offer has run out, the refresh searches again and moves the countdown to
    // the next end, if there is one.
    if (firstOfferEnd_ && *firstOfferEnd_ <= now) {
        EventRedDotMgr::instance().ProductEventLogic.OnSaleEnd();
        Refresh();
    }
    // Tested anew, as the refresh above may have cleared the end.
    if (firstOfferEnd_) ProduceEventTimeLabel->setText(countdownText(*firstOfferEnd_ - now));
    // Most seconds change nothing and stop here. Past this line the button is known to be in the
    // wrong state, so flipping it is enough, and the others are arranged once per change.
    if (FightBattleButton->activeSelf() == isArenaTakingBets(now)) return;
    FightBattleButton->setActive(!FightBattleButton->activeSelf());
    arrange();
}

// A race begins every other minute of the arena's hours.
bool isArenaTakingBets(DateTime now) {
    constexpr int lastSecond = 49, dungeonStage = 1;
    const auto stage = LowDataMgr::GetStageInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
    // The test for a missing stage has to stand before the one that reads its type.
    if (!UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::MosterWar) || !stage ||
        stage->StageType == dungeonStage || !UILogic::IsContentsOpenLevel(eContentsType::MonsterBattle))
        return false;
    // One matching row is enough. The start hour belongs to it and the end hour does not: 10 to 12
    // covers 10:00 up to 11:59.
    const bool isOpen = std::ranges::any_of(
        MonsterWarLowData::MonsterBattleTimeInfoList.rows(),
        [&](const auto& hours) { return hours->StartTime <= now.hour() && now.hour() < hours->EndTime; });
    // Within an even minute the bets are open through second 49: 14:06:49 passes, while 14:06:50
    // and the whole of 14:07 do not.
    return isOpen && now.minute() % 2 == 0 && now.second() <= lastSecond;
}

std::string countdownText(TimeSpan left) {
    // Fractions of a second are dropped. Hours aren't carried over into days, so 90061 seconds
    // read 25:01:01.
    const auto all = int64_t(left.totalSeconds());
    return formatText("{0:D2}:{1:D2}:{2:D2}", all / 3600, all / 60 % 60, all % 60);
}

}  // namespace halvard
