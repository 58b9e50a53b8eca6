/*
 * Fills a panel with one column per legion and one for the reserve, and moves a member by two
 * taps: the first picks him, the second names a free place. The panel fills the columns, and each
 * column pages its places into rows; a tap on a row goes back through the column's OnClickFunc to
 * the panel. Only the panel knows who is chosen, so a new choice redraws all columns. A guild
 * update does the same from the current guild data.
 */
#include "client/ui/guild/members/UIGuildLegionMangerPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using enum eGuildLegion;

// The order here is the order of the columns on screen. Refresh reads this array with the index of
// Items, so it must hold at least as many entries as the layout makes columns, now six.
static constexpr eGuildLegion kColumns[] = {Legion1, Legion2, Legion3, Legion4, Legion5, Reserve};

SCREEN(UIGuildLegionMangerItemObject, "Popup/Guild/UIGuildLegionMangerItemObject")
HINTS(UIGuildLegionMangerItemObject,
      stack({row({picture("ClassIcon", 30), label("NameLabel").verbatim().font(theme::smallFont),
                  stack("LegionObject",
                        {picture("LegionSprite", 24), label("LegionLabel").font(14).outlined().centered()})
                      .size(24)})
                 .pad(6, 4)
                 .gap(4),
             icon("NoneObject", theme::plus, 20),
             icon("LeaderObject", "guild_mark_crown", 16).at(Pivot::TopLeft, 2), highlight("SelectObject")})
          .height(44)
          .look(theme::raised)
          .touchable())

void UIGuildLegionMangerItemObject::Init(const GuildPlace& place, bool isChosen) {
    const auto& member = place.member;
    // This relies on the order of eGuildPosition: Commander and whatever ranks above it get the
    // crown. The rank is that of the place, so an empty commander's place shows it too.
    LeaderObject->setActive(place.position >= eGuildPosition::Commander);
    NoneObject->setActive(!member);
    LegionObject->setActive(bool(member));
    ClassIcon->object()->setActive(bool(member));
    SelectObject->setActive(isChosen);
    NameLabel->setText(member ? *member->nickname : "");
    // The calls below read the member's fields, so an empty place has to stop here; the icons they
    // would fill are already hidden.
    if (!member) return;
    UILogic::SetClassIcon(member->cid, ClassIcon);
    UIGuildHelper::SetLegionIcon(member->guild_position, member->guild_legion, LegionSprite, LegionLabel);
}

static UiBox legionColumn() {
    using namespace hint;
    const UiBox open =
        column("ActiveObject", {paging<UIGuildLegionMangerItemObject>("ScrollView", "Grid").fill(),
                                smallButton("AllKickButton", 91400121).width(0)});
    const UiBox locked = column("LockObject", {space(), icon("Lock", theme::padlock, 48),
                                               note("UnLockLvLabel").centered(), space()})
                             .centered();
    return column(
               {row({picture("LegionIcon", 32), label("TitleLabel"), note("CountLabel").width(50).right()}),
                stack({open, locked}).fill()})
        .pad(8)
        .look(theme::sunken);
}

COMPONENT(UIGuildLegionMangerItem)
HINTS(UIGuildLegionMangerItem, legionColumn())

static void releaseLegion(eGuildLegion legion) {
    // Two cases end with a message and no server call: nobody in the legion, or its leader alone.
    // A leader and one soldier make a size of 2, so that release is sent.
    constexpr uint32_t isEmpty = 10004817, onlyTheCommander = 10004818;
    const auto members = UIGuildHelper::membersOf(legion);
    if (members.empty()) return tellPlayer(isEmpty);
    if (members.size() == 1 && UIGuildHelper::leaderOf(legion)) return tellPlayer(onlyTheCommander);
    UIGuildHelper::ServerGuildLegionMemberAllRelease(legion, {});
}

void UIGuildLegionMangerItem::onWake() {
    // The handler is set once but reads MyLegion at the tap, so it follows the legion that Init
    // assigns later.
    onClick(AllKickButton, eUISoundCommon::Confirm, bind(this, [this] { releaseLegion(MyLegion); }));
    // Init uses list_ without a check, so this must have run before the panel first fills the
    // column.
    list_ = UIPaging::Create<UIGuildLegionMangerItemObject>(ScrollView, Grid);
}

void UIGuildLegionMangerItem::Init(eGuildLegion legion, uint64_t chosenMember) {
    constexpr uint32_t opensText = 10000632, legionText = 10004827, countText = 10000618;
    MyLegion = legion;
    const bool isOpen = UIGuildHelper::isLegionOpen(legion);
    // The distance from Reserve in the enum: the reserve itself gives 0, a legion three values
    // above it gives 3. Both the title and the lookup of the opening level depend on it.
    const auto number = int32_t(legion) - int32_t(Reserve);
    LockObject->setActive(!isOpen);
    ActiveObject->setActive(isOpen);
    AllKickButton->setActive(legion != Reserve);
    UIMgr::SetSprite(LegionIcon, UIGuildHelper::GetLegionIcon(legion));
    TitleLabel->setText(legion == Reserve ? UIGuildHelper::GetLegionStr(legion)
                                          : GetLocale(legionText, number));
    CountLabel->setText(
        GetLocale(countText, UIGuildHelper::membersOf(legion).size(), UIGuildHelper::placesIn(legion)));
    // A level of 0 means that there is none to show, and the label stays empty.
    const uint32_t opensAt = UIGuildHelper::GetLegionOpenLv(number);
    UnLockLvLabel->setText(opensAt ? GetLocale(opensText, opensAt) : "");
    const auto show = [this, chosenMember](UIGuildLegionMangerItemObject& row, const GuildPlace& place) {
        // The test for a member comes first, so an empty place is never marked, even while
        // chosenMember is 0.
        row.Init(place, place.member && place.member->unit_gsn == chosenMember);
        // The place is copied into the handler because the reference ends with this call, while
        // the tap comes later.
        onClick(row.object(), eUISoundCommon::Tab, bind(this, [this, place] { OnClickFunc(place); }));
    };
    list_->Show(UIGuildHelper::placesOf(legion), bind(this, show));
}

SCREEN(UIGuildLegionMangerPanel, "Popup/Guild/UIGuildLegionMangerPanel")
HINTS(UIGuildLegionMangerPanel,
      popup({1190, 680}, {header(title(91400088), "CancelButton"), note("Hint", 91400120).centered(),
                          row(times(6, part("Legion_{0}").as("Items").fill())).gap(6).fill()}))

void UIGuildLegionMangerPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CancelButton, bind<&UIGuildLegionMangerPanel::Close>(this));
    for (const auto& column : Items)
        column->OnClickFunc = bind<&UIGuildLegionMangerPanel::OnEventClickObject>(this);
    onEvent<&UIGuildLegionMangerPanel::Refresh>(this, GuildDataUpdateEvent);
}

void UIGuildLegionMangerPanel::LateInit() {
    UIBasePanel::LateInit();
    Refresh();
}

void UIGuildLegionMangerPanel::Refresh() {
    // The chosen member may have left the guild since the last update. Dropping him here keeps the
    // next tap from appointing somebody the store no longer knows.
    if (!GuildStore::instance()->GetGuildMemberInfo(FirstSelect)) FirstSelect = 0;
    for (size_t i = 0; i < Items.size(); ++i) Items[i]->Init(kColumns[i], FirstSelect);
}

void UIGuildLegionMangerPanel::OnEventClickObject(const GuildPlace& place) {
    // What a tap does depends on who is chosen and who holds the place. With A chosen, his own
    // place drops the choice, B's place is refused, and a free place sends A there. With nobody
    // chosen, B's place chooses B and a free place is refused.
    constexpr uint32_t masterStays = 10004875, chooseFirst = 10004800, noneChosen = 19000520,
                       isTaken = 10004801;
    const uint64_t member = place.member ? *place.member->unit_gsn : 0;
    if (member && place.position == eGuildPosition::Master) return refuseWith(masterStays);
    if (!FirstSelect && !member) return refuseWith(chooseFirst);
    // An empty place without a choice has already been refused, so if nobody is chosen, member is
    // a real id here.
    if (!FirstSelect || member == FirstSelect) {
        // The message does not end the branch: the choice is still taken back below.
        if (FirstSelect) refuseWith(noneChosen);
        FirstSelect = FirstSelect ? 0 : member;
        return Refresh();
    }
    if (member) return refuseWith(isTaken);
    // The choice is cleared only in the callback, so the member stays marked until the appointment
    // has gone through.
    UIGuildHelper::ServerGuildMemberAppoint(FirstSelect, place.position, place.legion, bind(this, [this] {
                                                FirstSelect = 0;
                                                Refresh();
                                            }));
}

}  // namespace halvard
