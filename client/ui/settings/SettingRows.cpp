/*
 * Holds the table of all rows on the settings screen and the one kind of row that can show any of
 * them. An entry names its tab, text, setting and control; SetData binds a row to an entry, and
 * show draws it from the stored values. Input is passed to SettingPanelFunction::change and not
 * drawn directly: the row listens to SettingChanged and redraws from there. Adding a setting of a
 * known kind thus needs only a new entry.
 */
#include "client/ui/settings/SettingRows.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/services/SettingPanelFunction.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Controls.h"

namespace halvard {
namespace {

// The texts are in content/tables/settings.rows.
constexpr SettingChoice onAtZero[] = {{91450014, 0}, {91450015, 1}};
// Has the same two texts in the same order as onAtZero but the values swapped, since some settings
// store 1 where others store 0. The wrong one of the two would show a setting reversed.
constexpr SettingChoice onAtOne[] = {{91450014, 1}, {91450015, 0}};
constexpr SettingChoice searchRanges[] = {{91450016, 0}, {91450017, 1}, {91450018, 2}, {91450019, 3}};
constexpr SettingChoice tethers[] = {{91450017, 0}, {91450019, 1}, {91450020, 2}};
// Powers of two, because several may be chosen together: 5 stands for the first and the third.
// This is the longest list and sets the number of buttons that a row needs.
constexpr SettingChoice priorities[] = {
    {91450021, 1}, {91450022, 2}, {91450023, 4}, {91450024, 8}, {91450025, 16}};
constexpr SettingChoice sleepDelays[] = {{91450026, 0}, {91450027, 1}, {91450028, 2}, {91450029, 3}};
constexpr SettingChoice qualities[] = {{91450030, 0}, {91450031, 1}, {91450032, 2}, {91450033, 3}};
constexpr SettingChoice frameRates[] = {{91450034, 0}, {91450035, 1}, {91450036, 2}};
// The values are the bits that the alarms test, 1 for sound and 2 for vibration, so both places
// must change together.
constexpr SettingChoice alarmWays[] = {{91450006, 1}, {91450084, 2}};

constexpr SettingControl oneOf(std::span<const SettingChoice> choices) {
    return {SettingControl::OneOf, choices};
}
constexpr SettingControl switch0 = oneOf(onAtZero), switch1 = oneOf(onAtOne);
constexpr SettingControl percent{SettingControl::Slider};
constexpr SettingControl alarmPercent{SettingControl::Slider, alarmWays};
// Runs to 200 in steps of 10 and shows the bare number.
constexpr SettingControl alarmCount{SettingControl::Slider, alarmWays, 200, 10, "{0}"};

}  // namespace

std::span<const SettingEntry> settingEntries() {
    using enum Setting;
    using enum SettingTab;
    // Rows appear within their tab in this order. After the control come the setting for its tick
    // and the value that counts as ticked, then a setting that must be 0 for the row to be usable;
    // {} and 0 fill the places of a tick where there is none. A slider needs a tick setting, as
    // chosen reads it. The table is static because rows keep pointers into it.
    static constexpr SettingEntry entries[] = {
        {Combat, 91450037, AutoAtkSearchDist, oneOf(searchRanges)},
        {Combat, 91450038, AutoAtkComeBackDist, oneOf(tethers)},
        {Combat, 91450039, AutoTargetPriority, {SettingControl::Bits, priorities}},
        {Combat, 91450040, AutoAtkExceptMonster, switch1},
        {Combat, 91450041, MannerMode, switch0},
        {Combat, 91450042, MannerModePartyGuildExcept, switch1, {}, 0, MannerMode},
        {Combat, 91450043, QuickSlotAutoBuff, switch1},
        {Combat, 91450044, MovingTargetHold, switch1},
        {Potions, 91450045, HPPotionAutoUseValue, percent, HPPotionAutoUseOnOff, 0},
        {Potions, 91450046, MPPotionAutoUseValue, percent, MPPotionAutoUseOnOff, 0},
        {Potions, 91450047, MPPotionBuffSkillUse, switch1, {}, 0, MPPotionAutoUseOnOff},
        {Potions, 91450048, MPPotionPvpSkillUse, switch1, {}, 0, MPPotionAutoUseOnOff},
        {Potions, 91450049, HPPotionNotEnoughValue, alarmCount, HPPotionAlarm},
        {Loot, 91450086, DropItemLimitEquipment, switch0},
        {Loot, 91450087, DropItemLimitRune, switch0},
        {Loot, 91450088, DropItemLimitMakingMaterial, switch0},
        {Loot, 91450089, DropItemLimitEtc, switch0},
        {Loot, 91450090, DropItemLimitWeight, switch0},
        {Display, 91450050, CharacterBtn1, switch0},
        {Display, 91450051, CharacterBtn8, switch0},
        {Display, 91450052, CharacterBtn2, switch0},
        {Display, 91450053, CharacterBtn4, switch0},
        {Display, 91450054, CharacterBtn5, switch0},
        {Display, 91450055, CharacterBtn6, switch0},
        {Display, 91450056, CharacterBtn7, switch0},
        {Display, 91450057, DamagePlotter, switch0},
        {Display, 91450058, EvadePlotter, switch0},
        {Display, 91450059, CameraShake, switch0},
        {Notices, 91450060, HPAlarmValue, alarmPercent, HPAlarm},
        {Notices, 91450061, InvenAlarmValue, alarmPercent, InvenAlarm},
        {Notices, 91450062, DamageAlarm, {SettingControl::Bits, alarmWays}},
        {Notices, 91450063, ConnectNotice1, switch0},
        {Notices, 91450064, ConnectNotice2, switch0},
        {Notices, 91450065, ConnectNotice3, switch0},
        {Notices, 91450066, ConnectNotice4, switch0},
        {Notices, 91450067, ConnectNotice5, switch0},
        {Graphics, 91450068, QualityBtn1, oneOf(qualities)},
        {Graphics, 91450069, QualityBtn4, oneOf(qualities)},
        {Graphics, 91450085, QualityBtn3, oneOf(std::span(qualities).first(3))},
        {Graphics, 91450070, QualityBtn5, oneOf(qualities)},
        {Graphics, 91450071, QualityBtn2, oneOf(frameRates)},
        {Graphics, 91450072, QualityBtn6, switch0},
        {Graphics, 91450073, SavePowerMode, oneOf(sleepDelays)},
        {Graphics, 91450074, SavePowerModeAutoRelease, switch0},
        {Sound, 91450075, SoundQualityAllValue, percent, SoundQualityAllMuteCheckBox, 0},
        {Sound, 91450076, SoundQualityBackGroundValue, percent, SoundQualityBackGroundMuteCheckBox, 0},
        {Sound, 91450077, SoundQualityEffectValue, percent, SoundQualityEffectMuteCheckBox, 0},
        {Sound, 91450078, SoundQualityEnvironmentValue, percent, SoundQualityEnvironmentMuteCheckBox, 0},
        {Account, 91450079, NotPartyInvitation, switch0},
        {Account, 91450080, NotFriendInvitation, switch0},
        {Account, 91450081, NotGuildInvitation, switch0},
        {Account, 91450082, HideNickname, switch0},
    };
    return entries;
}

COMPONENT(SettingRowItem)

UiBox settingRow(int mostChoices) {
    using namespace hint;
    // Each row is built with the same number of buttons, and SetData hides those its entry does
    // not use. No entry may have more choices than mostChoices, since show and SetData index the
    // buttons by choice.
    const UiBox choice = stack("Choice_{0}", {tabButton("Button", byCode("Caption")).size(112, 40).font(17)});
    const UiBox slide =
        row("SliderGroup", {checkBox("TickBox"), slider("Slider"), label("ValueLabel").width(64).right()});
    const UiBox control =
        stack({row(times(mostChoices, choice.as("Choices"))).gap(4), slide.gap(12).width(336)}).right();
    return part<SettingRowItem>("Row")
        .holding({row({label("NameLabel").font(18).lines(2), control})})
        .pad(16, 6)
        .look(theme::raised);
}

void SettingRowItem::onWake() {
    for (size_t i = 0; i < Choices.size(); ++i)
        onClick(Choices[i].Button, eUISoundCommon::Tab, bind(this, [this, i] { choose(i); }));
    onClick(TickBox, eUISoundCommon::CheckBox, bind<&SettingRowItem::toggleTick>(this));
    Slider->onChange = bind<&SettingRowItem::slide>(this);
    // Each row redraws on any change, because a setting in another row can lock it: MannerMode
    // does so for the row below it.
    onEvent<&SettingRowItem::show>(this, SettingChanged);
}

void SettingRowItem::SetData(const SettingEntry& entry) {
    const SettingControl& control = entry.control;
    // Without this, setting the slider of a reused row would make slide write the new position
    // into the setting shown before. With no entry, slide returns at once.
    entry_ = nullptr;  // the slider tells of this change too
    // The slider runs from 0 to 1, so a count of 50 out of 200 puts it at 0.25.
    Slider->setValue(float(get(entry.setting)) / float(control.most));
    entry_ = &entry;
    NameLabel->setText(GetLocale(entry.name));
    SliderGroup->setActive(control.kind == SettingControl::Slider);
    for (size_t i = 0; i < Choices.size(); ++i) {
        Choices[i].Button->setActive(i < control.choices.size());
        if (i < control.choices.size()) Choices[i].Caption->setText(GetLocale(control.choices[i].text));
    }
    show();
}

// Tells which setting the buttons change. In a row with a slider the setting itself holds the
// number, so the buttons work on the tick setting: the alarm for hit points keeps its limit in
// HPAlarmValue and its ways in HPAlarm.
Setting SettingRowItem::chosen() const {
    return entry_->control.kind == SettingControl::Slider ? *entry_->tick : entry_->setting;
}

bool SettingRowItem::isLocked() const {
    // Here 0 means that the needed setting is on, so any other value locks the row.
    return entry_->needs && get(*entry_->needs) != 0;
}

void SettingRowItem::show() {
    // SettingChanged can arrive before the row has been given an entry.
    if (!entry_) return;
    object()->get<Widget>()->setAlpha(isLocked() ? 0.5f : 1);
    const SettingControl& control = entry_->control;
    // A row without a tick counts as ticked. For the volumes and potions 0 is the ticked value.
    const bool isTicked = !entry_->tick || get(*entry_->tick) == entry_->ticked;
    // Without choices there is nothing to compare, and the tick is read separately above.
    const int32_t value = control.choices.empty() ? 0 : get(chosen());
    for (size_t i = 0; i < control.choices.size(); ++i) {
        const int32_t its = control.choices[i].value;
        // One button is lit if its value equals the setting; with bits, each button whose bit is
        // set is lit. With a value of 6 the second and third priorities are lit.
        Choices[i].Select->setActive(control.kind == SettingControl::OneOf ? value == its : value & its);
    }
    // Sliders with choices have a tick setting too, but it holds the alarm ways and is shown by
    // the buttons instead of the box.
    TickBox->setActive(entry_->tick && control.choices.empty());
    TickBox->child("CheckSprite")->setActive(isTicked);
    // The bar is dimmed while the slider has no effect: when its tick is off, or when no alarm way
    // is chosen.
    Slider->filling->color = (control.choices.empty() ? isTicked : value != 0) ? theme::progress : theme::dim;
    ValueLabel->setText(formatText(control.format, get(entry_->setting)));
}

void SettingRowItem::choose(size_t index) {
    if (isLocked()) return;
    const int32_t its = entry_->control.choices[index].value;
    const bool isBit = entry_->control.kind != SettingControl::OneOf;
    // For bits, the exclusive or flips just the one tapped: 3 becomes 1 when the button for 2 is
    // tapped, and 3 again at the next tap. Otherwise the value of the button replaces the old one.
    SettingPanelFunction::change(chosen(), isBit ? get(chosen()) ^ its : its);
}

void SettingRowItem::slide() {
    if (!entry_) return;
    const SettingControl& control = entry_->control;
    // Rounds to the nearest whole step before scaling back. For a range of 200 in steps of 10, a
    // position of 0.52 gives 10.4 steps, so 10, and stores 100. Small movements within a step give
    // the same value, which change then ignores.
    const auto steps = int32_t(std::lround(Slider->value() * float(control.most / control.step)));
    SettingPanelFunction::change(entry_->setting, steps * control.step);
}

void SettingRowItem::toggleTick() {
    // Turns 0 into 1 and anything else into 0. The box is shown only for entries with a tick, so
    // there is a setting to read.
    SettingPanelFunction::change(*entry_->tick, get(*entry_->tick) == 0);
}

}  // namespace halvard
