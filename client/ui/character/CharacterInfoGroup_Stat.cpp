/*
 * Shows the five base stats as tiles and, below them, either the radar or the sources of one stat.
 * SelectStat decides between the two: None means the radar, a stat means its list. The handlers
 * for the info button and the tiles change SelectStat and then call Refresh, which redraws the
 * whole tab from the store, UIFormula and StatPoints. The other two side buttons ask the enclosing
 * CharacterInfoPanel for a page, and StatPanelUpdateEvent sets which of them is lit. Points being
 * tried out are added to the tiles and the radar and handed on to the source list.
 */
#include "client/ui/character/CharacterInfoGroup_Stat.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/CharacterInfoStatPolygon.h"
#include "client/ui/character/CharacterSheet.h"
#include "client/ui/character/StatPoints.h"
#include "client/ui/character/StatSources.h"
#include "client/ui/character/UICharacterInfoStatPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

UiBox statTabLayout() {
    using namespace hint;
    constexpr uint32_t sourcesText = 91230010, detailsText = 91230004, spendText = 91230011;
    const auto sideButton = [](std::string_view name, uint32_t text, std::string_view mark) {
        return tabButton(name, text, mark).width(0).fill();
    };
    const UiBox radar = part("PolygonInfo").at(Pivot::Center);
    // The source list lies in the same stack as the radar and starts hidden, which fits SelectStat
    // starting at None. Refresh keeps exactly one of them active.
    const UiBox sources =
        stack("GetInfoGroup", {scroll("View", {list<UICommonNameValueItem>("SimpleList")})}).over().hidden();
    return column({row(times(5, part("Stat_{0}").as("StatValueItems").fill())).gap(4),
                   stack({radar, sources}).fill(), label("RemainPointLabel").centered().height(30),
                   row({sideButton("GetInfoButton", sourcesText, "GetInfoSelectObject"),
                        sideButton("DetailButton", detailsText, "DetailButtonSelect"),
                        sideButton("StatSettingButton", spendText, "StatSettingButtonSelect")
                            .holding({badge(ERedDotPoints::HUD_CHARACTERINFO_STATTAB_SETTING)})})
                       .gap(4)});
}

// The radar's order is STR, DEX, CON, WIS, INT, while baseStats has INT in third place. The values
// are therefore read through the polygon's own order; filled by baseStats, INT would land on the
// corner named CON.
std::array<int32_t, 5> valuesAtCorners() {
    std::array<int32_t, 5> values;
    std::ranges::transform(CharacterInfoStatPolygon::order, values.begin(), [](eCharacterStat stat) {
        return UIFormula::wholeTotalStat(uint32_t(stat)) + StatPoints::triedOn(stat);
    });
    return values;
}

// Both colours are set in every case, so a row that showed another source before keeps nothing of
// it. A source of zero shows a dash in the duller colours, even if it is the Add source while
// points are tried.
void showSource(UICommonNameValueItem& row, const UIFormula::StatOptionData& source, bool hasTriedPoints) {
    const bool isNone = source.StatValue == 0;
    // The tried points went into GetStatDetailList with the stat, and the Add row is the one
    // marked for them.
    const bool isTried = hasTriedPoints && source.StatOptionType == UIFormula::eStatOptionType::Add;
    row.SetData(source.StatName, isNone ? "-" : formatText("{0}", source.StatValue));
    row.SetNameColor(isNone ? rgb(124, 71, 39) : rgb(255, 137, 65));
    row.SetValueColor(isNone ? rgb(189, 189, 189) : isTried ? StatPoints::triedColor : Color{});
}

}  // namespace

COMPONENT(CharacterInfoGroup_StatValue)
HINTS(CharacterInfoGroup_StatValue,
      stack({highlight("SelectObject"), column({label("NameLabel").font(16).tint(theme::dim).centered(),
                                                label("ValueLabel").font(theme::largeFont).centered()})
                                            .gap(0)
                                            .pad(4)})
          .height(60)
          .look(theme::raised))

void CharacterInfoGroup_StatValue::SetData(eCharacterStat stat, bool isSelected) {
    // A total of 25 with 3 points tried reads 28 in the tried colour; with none tried it reads 25
    // in the default colour.
    const int32_t tried = StatPoints::triedOn(stat);
    NameLabel->setText(nameOf(stat));
    ValueLabel->setText(formatText("{0}", UIFormula::totalStat(uint32_t(stat)) + float(tried)));
    ValueLabel->color = tried ? StatPoints::triedColor : Color{};
    SelectObject->setActive(isSelected);
}

COMPONENT(CharacterInfoGroup_Stat)
HINTS(CharacterInfoGroup_Stat, statTabLayout())

void CharacterInfoGroup_Stat::onWake() {
    using enum eUISoundCommon;
    constexpr float usualScale = 70;
    const auto scale = LowDataMgr::GetConfigInfo("GraphStatMaxValue");
    // The polygon divides by this value, so a missing config row and a value of zero or less both
    // fall back to 70.
    PolygonInfo->MaxStatValue = scale && scale->ConfigValuePer > 0 ? scale->ConfigValuePer : usualScale;

    // The page is captured by value, since the action runs long after this call has returned. The
    // panel is looked up at the click, not while the tab wakes.
    const auto opens = [this](eStatPage page) {
        return bind(this,
                    [this, page] { object()->inParents<CharacterInfoPanel>()->OnEventStatPanelOpen(page); });
    };
    onClick(GetInfoButton, Confirm, bind<&CharacterInfoGroup_Stat::OnEventGetInfoButton>(this));
    onClick(DetailButton, Confirm, opens(eStatPage::StatDetail));
    onClick(StatSettingButton, Confirm, opens(eStatPage::StatAdd));
    // Item i belongs to baseStats[i], the same pairing that Refresh uses. With fewer than five
    // items, at() throws here, whereas Refresh indexes without a check.
    for (size_t i = 0; const auto stat : baseStats)
        onClick(StatValueItems.at(i++)->object(), "click",
                bind(this, [this, stat] { OnEventStatItemClick(stat); }));
    onEvent<&CharacterInfoGroup_Stat::Refresh>(this, UpdateStatus, UpdateStatInfo);
    onEvent<&CharacterInfoGroup_Stat::SetButtonSelect>(this, StatPanelUpdateEvent);
}

// Neither page button is lit until a StatPanelUpdateEvent names its page. SelectStat is left
// alone, so a source list that was chosen is still chosen when the tab is shown again.
void CharacterInfoGroup_Stat::onEnable() {
    SetButtonSelect(eStatPage::None);
}

// At most one button is lit; None and pages without a button here put both out.
void CharacterInfoGroup_Stat::SetButtonSelect(eStatPage page) {
    DetailButtonSelect->setActive(page == eStatPage::StatDetail);
    StatSettingButtonSelect->setActive(page == eStatPage::StatAdd);
}

// Switches between radar and sources. From the radar it starts at STR, not at the stat that was
// looked at last; from any stat it goes back to None.
void CharacterInfoGroup_Stat::OnEventGetInfoButton() {
    SelectStat = SelectStat == eCharacterStat::None ? eCharacterStat::STR : eCharacterStat::None;
    Refresh();
}

void CharacterInfoGroup_Stat::OnEventStatItemClick(eCharacterStat stat) {
    // Tiles choose a stat only while the sources are open, so over the radar a click does nothing.
    // A click on the chosen tile saves the redraw.
    if (SelectStat == eCharacterStat::None || SelectStat == stat) return;
    SelectStat = stat;
    Refresh();
}

void CharacterInfoGroup_Stat::Refresh() {
    constexpr uint32_t pointsText = 10002321, noPointsText = 10002322;
    // Over the radar SelectStat is None, which is not among baseStats, so no tile is highlighted.
    for (size_t i = 0; const auto stat : baseStats) StatValueItems[i++]->SetData(stat, stat == SelectStat);
    // The stored StatPoint picks the text and StatPoints::left() gives the number in it. Trying
    // points out does not by itself switch to the other text.
    RemainPointLabel->setText(NetData::instance()->MainUserInfo->StatPoint == 0u
                                  ? GetLocale(noPointsText)
                                  : GetLocale(pointsText, StatPoints::left()));
    const bool showsSources = SelectStat != eCharacterStat::None;
    GetInfoSelectObject->setActive(showsSources);
    GetInfoGroup->setActive(showsSources);
    PolygonInfo->object()->setActive(!showsSources);
    // Only the view that is shown gets new data. The hidden one may be out of date, which does no
    // harm because each switch of SelectStat here runs through Refresh.
    showsSources ? GetInfoUpdate() : PolygonInfo->SetData(valuesAtCorners());
}

// Needs a chosen stat; Refresh calls it only when SelectStat is not None.
void CharacterInfoGroup_Stat::GetInfoUpdate() {
    const int32_t tried = StatPoints::triedOn(SelectStat);
    auto sources = UIFormula::GetStatDetailList(uint32_t(SelectStat), uint32_t(tried), true);
    // Sources that give something come first, and both halves keep their order: 0, 12, 0, 5
    // becomes 12, 5, 0, 0. A plain partition could shuffle them from one refresh to the next.
    std::ranges::stable_partition(sources, [](const auto& source) { return source.StatValue != 0; });
    const auto rows = SimpleList->Refresh<UICommonNameValueItem>(sources.size());
    for (size_t i = 0; i < rows.size(); ++i) showSource(*rows[i], sources[i], tried > 0);
}

}  // namespace halvard
