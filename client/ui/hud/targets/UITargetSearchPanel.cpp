/*
 * Shows the units found by scanTargets as numbered items, and a click on one makes it the hero's
 * target. An item keeps only the unit's suid and looks the unit up whenever it needs it, so a unit
 * that has gone is noticed. A timer refreshes the items, which empties those whose unit is lost
 * and moves the selection mark. Filling an item also writes its number on the unit's name plate,
 * and DeleteItem takes it off, so a filled item must go through DeleteItem before it gets another
 * unit.
 */
#include "client/ui/hud/targets/UITargetSearchPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/texts/MonsterTexts.h"
#include "client/game/store/FriendStore.h"
#include "client/net/protocol/friends.h"
#include "client/ui/hud/NameColors.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/targets/TargetScan.h"
#include "client/ui/hud/targets/UITargetSearchSettingPanel.h"
#include "client/ui/pvp/Tendency.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(UITargetSearchItem)
HINTS(UITargetSearchItem,
      row({highlight("SelectSprite"), hudLabel("NumLabel", 16).tint(theme::gold).centered().width(14),
           picture("IconSprite", 24), hudLabel("NameLabel", 15).verbatim(),
           icon("Warning_User", "hud_watch", 18).at(Pivot::TopRight, 1).hidden(),
           icon("Warning_Guild", "hud_alert", 18).at(Pivot::BottomRight, 1).hidden()})
          .gap(3)
          .pad(5, 2)
          .height(44)
          .look(theme::glass)
          .touchable())

// It lies where the other tab has the quests.
static UiBox targetSearchLayout() {
    using namespace hint;
    // The list and the line for an empty result share one place. The list starts hidden to match
    // the empty start, and the panel's Refresh then shows one or the other.
    constexpr uint32_t nobodyText = 91300001;
    constexpr float top = 212, buttonSize = 38;
    const auto tool = [](std::string_view name, std::string_view sprite) {
        return iconButton(name, sprite).size(buttonSize);
    };
    const UiBox tools = row({tool("SearchButton", "hud_scan"), tool("SettingButton", "hud_settings"),
                             tool("DeleteButton", theme::cross)});
    const UiBox targets = grid("SearchTarget", 2, times(8, part("Item_{0}").as("TargetSearchItems")));
    const UiBox nobody = stack("NoneSearchTarget", {hudLabel("Caption", 16, nobodyText)})
                             .pad(8, 0)
                             .height(34)
                             .look(theme::glass);
    return column({blank().height(top), tools.gap(6),
                   stack({targets.gap(3).hidden(), nobody}).align(Pivot::Top)})
        .gap(4)
        .width(300);
}

SCREEN(UITargetSearchPanel, "HUD/UITargetSearchPanel")
HINTS(UITargetSearchPanel, anchored("Anchor_TL", Pivot::TopLeft, {targetSearchLayout()}).pad(10, 0))

void UITargetSearchItem::onWake() {
    // The effect and the sound come with each click, even when OnClickButton then turns the target
    // down.
    onClick(object(), bind(this, [this] {
                EffectMgr::instance()->SpawnUIEffect("Effect_UI_HUD_MonsterScan", Vec3(0), 1, 45, object());
                SoundMgr::PlayUISound(eUISoundCommon::Tab);
                OnClickButton();
            }));
}

// A suid of 0 marks a free item. A unit that is still known but no longer usable counts as gone.
Ref<Unit> UITargetSearchItem::target() const {
    const auto unit = suid_ ? CharacterMgr::instance()->GetUnit(suid_) : nullptr;
    return unit && unit->Usable() ? unit : nullptr;
}

// The unit must be a player or have a monster data row, as scanTargets ensures, since showMonster
// reads that row unchecked. The number goes to the name plate and to the item alike, so the player
// can match the two.
void UITargetSearchItem::OnInitItem(int32_t number, const Ref<Unit>& unit) {
    suid_ = unit->Suid;
    unit->marks.SetShowNaming(true);
    unit->marks.SetNameScanText(true, number);
    NumLabel->setText(std::to_string(number));
    unit->isPlayer() ? showPlayer(*unit) : showMonster(*unit);
    object()->setActive(true);
}

void UITargetSearchItem::showMonster(const Unit& monster) {
    // A holy thing is not shown as a boss, even with a boss grade; it gets its own color and the
    // ordinary icon.
    const bool isBoss = !monster.isHolything() && UILogic::isBossGrade(monster.monster->MonsterGrade);
    // Items are reused, so warnings left by a player shown here earlier must go.
    Warning_User->setActive(false);
    Warning_Guild->setActive(false);
    // showPlayer hides the icon when a player has no tendency grade, so it has to be switched on
    // again.
    IconSprite->object()->setActive(true);
    UIMgr::SetSprite(IconSprite, isBoss ? "icon_scan_03" : "icon_scan_02");
    NameLabel->setText(GetLocale(monster.monster->Name));
    NameLabel->color = monster.isHolything() ? UILogic::TargetSearchHolythingColor
                       : isBoss              ? UILogic::TargetSearchMonsterBossColor
                                             : UILogic::TargetSearchMonsterColor;
}

void UITargetSearchItem::showPlayer(const Unit& player) {
    const UnitInfo& info = *player.MyUnitInfo;
    // On a prison stage both warnings stay off, whoever the player is.
    const bool isNamed = !UIPVPHelper::isPrisonStage();
    // Kept so that Refresh can tell when the name, color and icon on show are out of date.
    tendency_ = info.iTendency;
    const auto grade = UIPVPHelper::GetTendencyInfo(tendency_);
    Warning_User->setActive(isNamed &&
                            FriendStore::names(FriendStore::instance()->AlertUserInfos, info.NickName));
    Warning_Guild->setActive(isNamed && UIGuildHelper::IsAlertGuild(*info.GuildName));
    IconSprite->object()->setActive(bool(grade));
    UIPVPHelper::SetTendencySprite(IconSprite, grade);
    NameLabel->setText(UIPVPHelper::GetPrisonTargetNameStr(info.NickName, tendency_));
    NameLabel->color = UIPVPHelper::GetTendencyColorType(tendency_, grade);
}

void UITargetSearchItem::Refresh() {
    // A hidden item has no unit to follow.
    if (!object()->activeSelf()) return;
    const auto unit = target();
    // Goes through DeleteItem, so the item becomes free for the next search as well as hidden.
    if (!unit) return DeleteItem();
    // A player is drawn again only when the tendency has changed, not on each tick of the timer.
    if (unit->isPlayer() && unit->MyUnitInfo->iTendency != tendency_) showPlayer(*unit);
    const auto hero = usableHero();
    // A unit of the hero's own team is not marked even while it is the target, in line with
    // OnClickButton, which does not select one.
    SelectSprite->setActive(hero && hero->targets.TargetUnitSuid == suid_ && hero->TeamID != unit->TeamID);
}

void UITargetSearchItem::DeleteItem() {
    // Looks the unit up directly and not through target, so that a dead unit that is still present
    // loses its number too. The exchange frees the item in the same step, so calling this twice
    // does no harm.
    if (const auto unit = CharacterMgr::instance()->GetUnit(std::exchange(suid_, 0)))
        unit->marks.SetNameScanText(false, 0);
    object()->setActive(false);
}

void UITargetSearchItem::OnClickButton() {
    const auto unit = target(), hero = usableHero();
    if (!unit || !hero || hero->TeamID == unit->TeamID) return;
    PlayerController::instance()->SetTarget(unit, false, false);
    // Moves the mark to this item at once; the others lose theirs at the next tick.
    Refresh();
}

void UITargetSearchPanel::Init() {
    Popup = IsMutePrev = IsPartOfHud = LeavesPlayerFree = true;
    onClick(SettingButton, eUISoundCommon::Confirm, [] { UIMgr::Open<UITargetSearchSettingPanel>(); });
    onClick(DeleteButton, eUISoundCommon::Close,
            bind<&UITargetSearchPanel::OnClickButtonClearSearchTarget>(this));
    onClick(SearchButton, eUISoundCommon::Confirm,
            bind<&UITargetSearchPanel::OnClickButtonTargetSearch>(this));
    // Brings all items to the free, hidden state and shows the line for an empty result before the
    // first search.
    AllDisableItem();
}

void UITargetSearchPanel::onEnable() {
    // Ten times a second, as the items are not told when a unit dies, leaves or stops being the
    // target.
    start(every(0.1f, [this] { Refresh(); }));
}

void UITargetSearchPanel::Refresh() {
    // The items come first, because each may hide itself here and the test for an empty list
    // counts those still active.
    for (const auto& item : TargetSearchItems) item->Refresh();
    const bool isEmpty = std::ranges::none_of(TargetSearchItems,
                                              [](const auto& item) { return item->object()->activeSelf(); });
    SearchTarget->setActive(!isEmpty);
    NoneSearchTarget->setActive(isEmpty);
}

// Does not fire OnQuestMonsterCheck itself. Its callers do so when they are done, so a search
// fires it once, after the new items are in place.
void UITargetSearchPanel::AllDisableItem() {
    for (const auto& item : TargetSearchItems) item->DeleteItem();
    Refresh();
}

void UITargetSearchPanel::OnClickButtonClearSearchTarget() {
    AllDisableItem();
    fire(OnQuestMonsterCheck);
}

void UITargetSearchPanel::OnClickButtonTargetSearch() {
    // The ring on the ground is only for show: the search below runs even if there is no hero or
    // no effect.
    if (const auto hero = CharacterMgr::instance()->MainPlayer)
        if (const auto ring =
                EffectMgr::instance()->SpawnEffectBase("Effect_Scan", hero->position(), 1, nullptr))
            ring->Init(2);
    OnSearchTarget();
}

void UITargetSearchPanel::OnSearchTarget() {
    // Clears before filling, or units that drop out of the result would keep their old numbers on
    // their name plates.
    AllDisableItem();
    const auto targets = scanTargets();
    // Stops at the shorter of the two, so a layout with fewer items shows the first targets only.
    // Numbers start at 1: the target at index 0 gets 1.
    for (size_t i = 0; i < std::min(targets.size(), TargetSearchItems.size()); ++i)
        TargetSearchItems[i]->OnInitItem(int32_t(i) + 1, targets[i]);
    // Shows the list in place of the empty line without waiting for the timer.
    Refresh();
    fire(OnQuestMonsterCheck);
}

}  // namespace halvard
