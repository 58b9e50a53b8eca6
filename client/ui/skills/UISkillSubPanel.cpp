/*
 * Fills the window of details for one skill from its table row. Show is the way in: UpdateInfo
 * writes the texts on each call, while the sources of the book and the scroll position change only
 * when the skill does. The small helpers turn raw numbers into text, and an empty text is their
 * common sign for "nothing to show", on which showLine hides the whole row. Visibility of the
 * window is separate and set through SetActiveGroup.
 */
#include "client/ui/skills/UISkillSubPanel.h"

#include "client/base/Join.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/skills/SkillList.h"
#include "client/game/store/SkillStore.h"
#include "client/ui/iteminfo/SourceButtons.h"
#include "client/widgets/items/ItemNames.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {
namespace {

// The table holds times in milliseconds. As a float it keeps the fraction: 1500 becomes 1.5.
constexpr float perSecond = 1000;

UiBox skillDetails() {
    using namespace hint;
    constexpr uint32_t weaponText = 91190011, castingText = 91190012, healthText = 91190013,
                       manaText = 91190014, itemText = 91190015, coolTimeText = 91190016,
                       durationText = 91190017, targetText = 91190018;
    // Builds a row of a caption and a value. The value's label must stay a direct child of the
    // row, because showLine hides the label's parent.
    const auto line = [](std::string_view name, uint32_t text) {
        return row(std::string(name) + "Line",
                   {caption(text).font(17).tint(theme::dim).width(110), label(name).font(17).right()})
            .height(30);
    };
    return column("InfoGroupObject",
                  {row({stack({part("Icon"),
                               icon("SkillLockObject", theme::padlock, 34).at(Pivot::BottomRight, 4)}),
                        column({heading("TitleLabel"), note("TypeLabel")}).gap(2).centered(),
                        column({closeButton("CloseButton"), space()})})
                       .gap(12)
                       .height(theme::slotSize),
                   divider(),
                   scroll("View",
                          {column("TableGrid",
                                  {label("SkillEffectValue").font(18).wraps(),
                                   line("TargetValue", targetText), line("NeedMpValue", manaText),
                                   line("NeedHpValue", healthText), line("NeedItemValue", itemText),
                                   line("CoolTimeValue", coolTimeText), line("CastingValue", castingText),
                                   line("DurationValue", durationText), line("WeaponValue", weaponText)})}),
                   part("GetListGroup")})
        .pad(18, 16)
        .gap(10)
        .look(theme::window)
        .touchable()
        .over();
}

// "1.5 s"; empty for 0.
std::string secondsText(uint32_t milliseconds) {
    constexpr uint32_t unitText = 512;
    return milliseconds ? formatText("{0}{1}", float(milliseconds) / perSecond, GetLocale(unitText)) : "";
}

std::string durationText(const std::vector<uint32_t>& times) {
    constexpr uint32_t oneText = 10000722, rangeText = 10000723;
    // A list without times, with more than two, or with zeros alone gives no text. A list of 0 and
    // 5000 passes, as one of its times is set.
    if (times.empty() || times.size() > 2 || std::ranges::count(times, 0u) == ssize(times)) return "";
    // A single time is both front and back, so {3000} and {3000, 3000} both read as one duration
    // of 3, while {3000, 5000} takes the text for a range from 3 to 5.
    return GetLocale(times.front() == times.back() ? oneText : rangeText, float(times.front()) / perSecond,
                     float(times.back()) / perSecond);
}

void showLine(const Ref<Label>& value, const std::string& text) {
    value->setText(text);
    // Hiding just the label would leave its caption standing alone, so the row around both is
    // switched.
    value->object()->parent()->setActive(!text.empty());
}

}  // namespace

COMPONENT(UISkillSubPanel)
HINTS(UISkillSubPanel, skillDetails())

void UISkillSubPanel::SetActiveGroup(bool isShown) {
    InfoGroupObject->setActive(isShown);
}

bool UISkillSubPanel::IsActiveGroup() const {
    return InfoGroupObject->activeSelf();
}

void UISkillSubPanel::Show(uint32_t skillTid) {
    const auto skill = LowDataMgr::GetSkillInfoInfo(skillTid);
    // For an unknown tid the window keeps what it showed, and SkillTid stays as it was.
    if (!skill) return;
    // Runs even for the skill already shown, since the panel calls Show on each refresh and the
    // lock may have changed, for example once the skill is granted.
    UpdateInfo(*skill);
    // The exchange stores the new tid and hands back the old one in a single step. If they are
    // equal, the method stops here, so a refresh does not throw the reader back to the top of the
    // list.
    if (std::exchange(SkillTid, skillTid) == skillTid) return;
    GetListGroup->Show(skillBookSources(skillTid));
    View->resetPosition();
}

void UISkillSubPanel::UpdateInfo(const SkillLowData::SkillInfoInfo& skill) {
    const std::string none = GetLocale(texts::none);
    // A NeedItem of 0 means no item and skips the lookup. An item that is not found ends in the
    // same text for none further down.
    const auto item = skill.NeedItem ? LowDataMgr::GetItemInfo(skill.NeedItem) : nullptr;
    Icon->Paint(skill.Icon, skill.Tier);
    SkillLockObject->setActive(!SkillStore::instance()->isGranted(skill.TID));
    TitleLabel->setText(skillTitle(skill));
    TypeLabel->setText(GetLocale(skill.SkillTypeLocale));
    SkillEffectValue->setText(GetLocale(skill.SkillDes));
    showLine(WeaponValue, skill.UseEquipType.IsVaild()
                              ? join(skill.UseEquipType.ids(), " , ", UILogic::GetItemTypeName)
                              : none);
    showLine(CastingValue, secondsText(skill.CastingTime));
    // A cost in health of 0 hides its row, unlike mana, whose row stays and says that there is
    // none.
    showLine(NeedHpValue, skill.NeedHP ? std::to_string(skill.NeedHP) : "");
    showLine(NeedMpValue, skill.NeedMp ? std::to_string(skill.NeedMp) : none);
    showLine(NeedItemValue,
             item ? formatText("{0} : {1}", GetLocale(item->ItemName), skill.NeedItemCount) : none);
    showLine(CoolTimeValue, secondsText(skill.CoolTime));
    showLine(DurationValue, durationText(skill.BuffDurationTimeInfo.ids()));
    showLine(TargetValue, GetLocale(skill.TargetLocaleInfo));
    // Must come last: the calls above show and hide rows, and the grid has to be laid out anew for
    // the ones that remain.
    TableGrid->reposition();
}

}  // namespace halvard
