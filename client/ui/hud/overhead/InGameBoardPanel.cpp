/*
 * Plates, hit marks, chat bubbles, gain counters and share targets are children of one board, most
 * of them taken from pools that grow on demand. Calls from the game show a free widget;
 * onLateFrame then moves plates, bubbles and marks to their units each frame. News about a single
 * unit acts on its plate at once, while general news sets a flag that the next late frame turns
 * into one update of the names. Whether a pooled widget is in use is told by its active state
 * alone.
 */
#include "client/ui/hud/overhead/InGameBoardPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/settings/Settings.h"
#include "client/net/protocol/party.h"
#include "client/services/Hud.h"
#include "client/ui/hud/NameColors.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/overhead/DamageUI_New.h"
#include "client/ui/hud/overhead/DropCounters.h"
#include "client/ui/hud/overhead/Overhead.h"
#include "client/ui/hud/overhead/UnitChattingUI.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/ui/party/ShareTargetMgr.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "client/world/units/UnitEvents.h"

namespace halvard {

SCREEN(InGameBoardPanel, "HUD/InGameBoardPanel")
HINTS(InGameBoardPanel, screen(), depth(hudDepth::board), blank())

static constexpr size_t mostMarks = 21;

static bool isInUse(const auto& widget) {
    return widget->object()->activeSelf();
}

// Takes the first hidden widget, so a pool grows only while all of it is shown, and gives null
// once it is full. The caller must show the widget, or the next call hands out the same one.
template <class T>
Ref<T> InGameBoardPanel::freeWidget(std::vector<Ref<T>>& pool, size_t limit) {
    for (const auto& widget : pool)
        if (!isInUse(widget)) return widget;
    if (pool.size() >= limit) return nullptr;
    return pool.emplace_back(UIMgr::MakeObject(screenPath(classInfo<T>()), object())->template get<T>());
}

void InGameBoardPanel::onWake() {
    // These can concern many plates, so they only raise the flag; the events below carry the unit
    // or the member that they are about.
    onEvent<&InGameBoardPanel::refreshPlates>(
        this, QuestUpdateEvent, UpdateTendency, GuildDataUpdateEvent, SettingChanged, OnRefreshHolythingInfo,
        OnUnitNameUIPartyAdd, OnUnitNameUIPartyDelete, OnUnitNameUIGuildRaidAdd, OnUnitNameUIGuildRaidDelete);
    onEvent<&InGameBoardPanel::refreshPlateOf>(this, OnUnitNameUITendencyUpdate, OnUnitNameUIGuildUpdate);
    onEvent<&InGameBoardPanel::followShape>(this, ChangePolymorphEvent);
    onEvent<&InGameBoardPanel::showMemberPoints>(this, OnPartyPlayerInfoUnitUpdate);
}

void InGameBoardPanel::onEnable() {
    // The timers belong to the board and not to the single plates, so that those which blink do so
    // in step.
    start(every(UILogic::MonsterNamePingPongTime, [this] { forShownPlates(&UnitNameUI::blinkIfFighting); }));
    start(every(1, [this] { forShownPlates(&UnitNameUI::eachSecond); }));
}

void InGameBoardPanel::forShownPlates(void (UnitNameUI::*update)()) {
    // A plate can still be shown when it is no longer alive; it then gets no update, though
    // onLateFrame goes on moving it.
    for (const auto& plate : plates_)
        if (isInUse(plate) && plate->isAlive()) ((*plate).*update)();
}

// Once for all news of a frame, and when the stores have taken them.
void InGameBoardPanel::refreshPlates() {
    platesAreStale_ = true;
}

static Ref<UnitNameUI> plateOfUnit(uint32_t suid) {
    // News may name a unit that is not in the scene; the result is then null, and the callers do
    // nothing.
    const auto unit = CharacterMgr::instance()->GetUnit(suid);
    return unit ? unit->marks.plate() : nullptr;
}

void InGameBoardPanel::refreshPlateOf(uint32_t suid) {
    if (const auto plate = plateOfUnit(suid)) plate->UpdateName();
}

void InGameBoardPanel::followShape(uint32_t suid) {
    // Another shape can have another height, so the plate is measured again; its text stays.
    if (const auto plate = plateOfUnit(suid)) plate->measure();
}

void InGameBoardPanel::showMemberPoints(const Rec<PartyPlayerInfo>& member) {
    for (const auto& plate : plates_)
        if (isInUse(plate) && plate->isAlive()) plate->takeMemberPoints(*member);
}

void InGameBoardPanel::onLateFrame() {
    // The flag is lowered before the work, so news that comes up during the update leads to
    // another one in the next frame. The names come before the placing, so both show in the same
    // frame.
    if (std::exchange(platesAreStale_, false)) forShownPlates(&UnitNameUI::UpdateName);
    // Built once and shared, so that everything is placed by the same state of the camera.
    const OverheadView view;
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    const uint32_t target = hero ? hero->targets.TargetUnitSuid : 0;
    // No lift at a zoom of 0.5, 10 up at 1 and 10 down at 0.
    const float lift = (CameraManager::instance()->ZoomOutPer - 0.5f) * 20;
    for (const auto& plate : plates_)
        if (isInUse(plate)) plate->follow(view, target, lift);
    for (const auto& bubble : bubbles_)
        if (isInUse(bubble)) bubble->follow(view, lift);
    for (const auto& mark : marks_)
        if (isInUse(mark)) mark->follow(view);
}

Ref<UnitNameUI> InGameBoardPanel::ShowUnitName(const Ref<Unit>& unit) {
    constexpr uint32_t mostPlates = 21000004;
    const bool isExempt = unit->isNpc() || unit->isHolything() || unit->IsMain;
    const int64_t limit = isExempt ? INT64_MAX : LowDataMgr::GetConfigValue(mostPlates, INT64_MAX);
    // The limit only stops the making of new plates, and the pool counts the exempt ones too. With
    // a limit of 50 and 50 plates, a monster gets a hidden one or none, while an NPC can get a
    // 51st.
    const auto plate = freeWidget(plates_, size_t(limit));
    if (plate) plate->Show(unit);
    return plate;
}

void InGameBoardPanel::DisableName(const Ref<SceneObject>& owner) {
    // Hiding the plate is all it takes to give it back to the pool.
    for (const auto& plate : plates_)
        if (isInUse(plate) && plate->GetOwner() == owner) plate->object()->setActive(false);
}

void InGameBoardPanel::ShowDamage(const Ref<Unit>& unit, uint32_t, bool isCri, bool isMiss) {
    // A miss is judged first: on any unit but the main character it gets no mark, even if isCri is
    // set.
    if (!unit || !(isMiss ? unit->IsMain : isCri)) return;
    if (const auto mark = freeWidget(marks_, mostMarks))
        mark->Show(unit, isMiss ? DamageUI_New::Miss : DamageUI_New::Critical);
}

void InGameBoardPanel::ShowResist(const Ref<Unit>& unit) {
    if (const auto mark = unit ? freeWidget(marks_, mostMarks) : nullptr)
        mark->Show(unit, DamageUI_New::Resist);
}

Ref<UnitChattingUI> InGameBoardPanel::ShowChatting(const Ref<Unit>& speaker, const std::string& text) {
    constexpr size_t mostBubbles = 20, mostSpare = 5;
    // Bubbles in use stay, and a few hidden ones are kept as a reserve. A surplus one is destroyed
    // before it leaves the pool, as nothing here could reach it afterwards.
    std::erase_if(bubbles_, [spare = size_t(0)](const auto& bubble) mutable {
        if (isInUse(bubble) || ++spare <= mostSpare) return false;
        UIMgr::DestroyObject(bubble->object());
        return true;
    });
    // Hidden bubbles are searched too, so a speaker can get his former one back. The search has to
    // follow the trimming above, which would make its iterator invalid.
    const auto own =
        std::ranges::find_if(bubbles_, [&](const auto& bubble) { return bubble->isContainsOwner(speaker); });
    const auto bubble = own != bubbles_.end() ? *own : freeWidget(bubbles_, mostBubbles);
    if (bubble) bubble->Show(speaker, text);
    return bubble;
}

void InGameBoardPanel::hideChatBubbles() {
    for (const auto& bubble : bubbles_) bubble->object()->setActive(false);
}

// Those that still rise there move up together, so that none lies over another.
template <class Counter>
static void makeRoomFor(const Ref<Counter>& newest, const std::vector<Ref<Counter>>& counters) {
    constexpr float line = 26;
    const auto forOthers = [&](auto act) {
        for (const auto& counter : counters)
            if (counter != newest && isInUse(counter)) act(*counter->object());
    };
    // The newest must already be in its place. With it at 100 and others at 110 and 136, the
    // lowest allowed is 126 and the lack is 16, so they move to 126 and 152 and keep their
    // distance.
    const float lowest = newest->object()->localPosition().y + line;
    // Starting from 0 means that the others are never pulled down.
    float lack = 0;
    forOthers([&](SceneObject& other) { lack = std::max(lack, lowest - other.localPosition().y); });
    forOthers([&](SceneObject& other) { other.setLocalPosition(other.localPosition() + Vec3(0, lack, 0)); });
}

void InGameBoardPanel::ShowDropCountExp(const Unit& owner, uint64_t count) {
    // A gain during this time is dropped, not kept for later.
    if (UIHideHelper::isPlayingUIHide) return;
    const auto counter = freeWidget(expCounters_, SIZE_MAX);
    counter->Show(owner, count);
    // Only after Show, which sets the position that this measures from.
    makeRoomFor(counter, expCounters_);
}

void InGameBoardPanel::ShowDropCountFlorin(const Unit& owner, uint64_t count) {
    // A tid of 0 stands for money. Money and coins share one pool, so they also make room for each
    // other.
    ShowDropCountDungeonCoin(owner, 0, count);
}

void InGameBoardPanel::ShowDropCountDungeonCoin(const Unit& owner, uint32_t tid, uint64_t count) {
    if (UIHideHelper::isPlayingUIHide) return;
    const auto counter = freeWidget(coinCounters_, SIZE_MAX);
    counter->Show(owner, tid, count);
    makeRoomFor(counter, coinCounters_);
}

void InGameBoardPanel::ShowShareTarget(const Ref<SceneObject>& owner, int32_t kind) {
    if (kind != PartyShare && kind != RaidShare) return;
    // The comparison serves as the index: 0 for the party, 1 for the raid.
    auto& mark = shareMarks_[kind == RaidShare];
    // Made at the first use and kept; later calls only give it another owner.
    if (!mark) mark = UIMgr::MakeObject("ShareTargetUI", object())->get<ShareTargetUI>();
    mark->Show(owner, ShareKind(kind));
}

}  // namespace halvard
