#include "client/ui/cards/CardGroup_Soul.h"

#include "client/data/Locale.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/cards/Souls.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/game/rules/shared/RefreshTime.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/services/Toasts.h"
#include "client/ui/frame/Buttons.h"
#include "client/ui/frame/UIMgr.h"
#include "client/ui/items/ItemPicture.h"
#include "client/ui/layout/Hints.h"
#include "client/ui/popups/HelpPanel.h"
#include "client/ui/reddot/RedDotObjects.h"
#include "client/ui/widgets/Tweens.h"
#include "client/ui/widgets/UIPaging.h"
#include "client/ui/widgets/UISimpleList.h"
#include "client/ui/widgets/UIToggleTab.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

// Of a card that the player does not have.
Color shaded(Color color) {
    return {color.r / 2, color.g / 2, color.b / 2, 1};
}

constexpr uint32_t kRemovedText = 10000689, kWaitText = 19000513;
constexpr std::string_view kNoStat = "-";

// Both kinds of cards number, name and colour their souls alike.
ePolymorphSoulType colourOf(uint32_t slot) {
    return ePolymorphSoulType(slot);
}

UiBox soulIcon(std::string_view colours, float size) {
    using namespace hint;
    return stack({picture("GradeSprite", size * 0.8f).look(theme::whiteDisc),
                  stack("ColourRing").look("soul_ring").over().as(colours),
                  picture("SoulIconSprite", size * 0.6f)})
        .size(size);
}

UiBox slotBox() {
    using namespace hint;
    constexpr float size = 96;
    const auto fading = [](TweenAlpha& fade) { fade.from = 1, fade.to = 0, fade.duration = 0.8f; };
    return column({stack({stack("Empty").look(theme::whiteDisc).tint({0, 0, 0, 0.35f}).over(6),
                          picture("SpellSprite", size * 0.55f),
                          stack("Soul", {soulIcon("SoulColorSprites", size)}).over(),
                          stack("SelectEffect").look("slot_glow").over(-10).hidden().with<TweenAlpha>(fading),
                          iconButton("ClearButton", theme::cross).scaled(0.6f).at(Pivot::TopRight, -8),
                          part("RedDotObjectCode").at(Pivot::TopLeft)})
                       .size(size),
                   label("SoulName").font(theme::smallFont).centered().lines(2)})
        .gap(2)
        .width(132);
}

UiBox soulStatBox() {
    using namespace hint;
    return row({picture("SoulSpellSprite", 40),
                column({label("SoulNameLabel").font(theme::smallFont),
                        row({label("SoupOptionNameLabel")
                                 .font(theme::smallFont)
                                 .lines(4)
                                 .tint(theme::dim)
                                 .fill(2),
                             label("SoulOptionLabel").font(theme::smallFont).lines(4).right()})})
                    .gap(0)
                    .fill()})
        .pad(8, 4)
        .look(theme::raised);
}

UiBox soulRowBox() {
    using namespace hint;
    constexpr uint32_t wearText = 91395011;
    const UiBox stat =
        row({label("Stat_{0}").as("StatLabelList").font(theme::smallFont).tint(theme::dim).fill(2),
             label("Value_{0}").as("StatValueLabelList").font(theme::smallFont).right()});
    return row({soulIcon("SoulColors", 76),
                column({label("SoulName"), column(times(3, stat)).gap(0)}).gap(2).fill(),
                stack({smallButton("ChangeButton", wearText),
                       icon("EquipSprite", theme::tick, 30).at(Pivot::TopRight, -10)}),
                part("RedDotObjectPaging").at(Pivot::TopRight, 4)})
        .pad(10, 6)
        .height(98)
        .look(theme::raised);
}

UiBox soulGroupBox() {
    using namespace hint;
    constexpr uint32_t emptyAllText = 91395012;
    const auto tabOf = [](size_t index) {
        return tab(index,
                   {icon("Spell", UIConstants::polymorphSoulSpellSprite[int64_t(index) + 1], 34).noField(),
                    part<RedDotObject_Code>("RedDot").at(Pivot::TopRight, -3)});
    };
    const auto slot = [](const char* name, float right, float up) {
        return part<CardSoulIconItem>(name).as("Slots").at(Pivot::Center).moved(right, up);
    };
    return row(
        {column({row("SoulSubTabs", {tabOf(0), tabOf(1), tabOf(2), tabOf(3), tabOf(4)}).gap(4).height(46),
                 paging<CardSoulItem>("SoulItemScrollView", "SoulItemGrid")})
             .width(460),
         stack({slot("Position_0", 0, 185), slot("Position_1", 142, 75), slot("Position_2", 88, -95),
                slot("Position_3", -88, -95), slot("Position_4", -142, 75),
                iconButton("InfomationButton", theme::help).at(Pivot::TopLeft),
                button("AllReleaseButton", emptyAllText).at(Pivot::Bottom)})
             .fill(),
         scroll("SoulStatusScrollView", {list<CardSoulStatItem>("SoulStatusList")}).width(290)});
}

}  // namespace

SCREEN(CardSoulItem, "Popup/Common/Card/CardSoulItem")
HINTS(CardSoulItem, soulRowBox())
COMPONENT(CardSoulIconItem)
HINTS(CardSoulIconItem, slotBox())
COMPONENT(CardSoulStatItem)
HINTS(CardSoulStatItem, soulStatBox())
COMPONENT(CardGroup_Soul)
HINTS(CardGroup_Soul, soulGroupBox())

void CardSoulIconItem::SetData(const CardKind& kind, uint32_t slot) {
    const CardSoul worn = wornSoul(kind, slot);
    const Color colour = UILogic::GetSoulColor(colourOf(slot));
    const bool isWorn = worn.card != 0;
    if (isWorn && worn.card != ItemTid && IsInit) UILogic::SetTweenerActive(SelectEffect, true);
    ItemTid = worn.card;
    IsInit = true;

    Soul->setActive(isWorn);
    ClearButton->setActive(isWorn);
    showSprite(SpellSprite, isWorn ? "" : UILogic::GetPolymorphSoulSpellSpriteName(colourOf(slot)));
    SpellSprite->color = colour;
    SoulName->setText(isWorn ? GetLocale(worn.soul.Name) : UILogic::GetPolymorphSoulNameText(colourOf(slot)));
    if (!isWorn) return;
    for (const auto& ring : SoulColorSprites) ring->color = colour;
    GradeSprite->color = UILogic::GetGradeBgColor(worn.soul.Grade);
    showSprite(SoulIconSprite, worn.soul.Icon);
}

void CardSoulStatItem::SetData(uint32_t slot, const CardSoul& soul) {
    constexpr size_t lines = 4;
    const Color colour = UILogic::GetSoulColor(colourOf(slot));
    SoulNameLabel->setText(UILogic::GetPolymorphSoulNameText(colourOf(slot)));
    SoulNameLabel->color = colour;
    showSprite(SoulSpellSprite, UILogic::GetPolymorphSoulSpellSpriteName(colourOf(slot)));
    SoulSpellSprite->color = colour;

    const auto stats = UIFormula::GetAllEquipOptionData_EquipOptionTid(soul.soul.Option);
    std::string names, values;
    for (size_t i = 0; i < lines; ++i) {
        const std::string_view start = i == 0 ? "" : "\n";
        (names += start) += i < stats.size() ? stats[i].StatName : kNoStat;
        (values += start) += i < stats.size() ? stats[i].GetNormalValue() : kNoStat;
    }
    SoupOptionNameLabel->setText(names);
    SoulOptionLabel->setText(values);
}

void CardSoulItem::SetData(const CardKind& kind, const CardSoul& soul) {
    const auto look = [&](Color color) { return soul.isHeld ? color : shaded(color); };
    showSprite(SoulIconSprite, soul.soul.Icon);
    SoulIconSprite->color = look(UIConstants::white);
    GradeSprite->color = soul.isHeld ? UILogic::GetGradeBgColor(soul.soul.Grade) : shaded(UIConstants::white);
    for (const auto& ring : SoulColors) ring->color = look(UILogic::GetSoulColor(colourOf(soul.soul.Slot)));
    EquipSprite->setActive(soul.isHeld && soul.isWorn);
    SoulName->setText(formatText(soul.isHeld ? "{0}" : "[888888]{0}[-]", GetLocale(soul.soul.Name)));
    SoulName->color = UILogic::GetGradeFontColor(soul.soul.Grade);

    const auto stats = UIFormula::GetAllEquipOptionData_EquipOptionTid(soul.soul.Option);
    for (size_t i = 0; i < StatLabelList.size(); ++i) {
        StatLabelList[i]->setText(i < stats.size() ? stats[i].StatName : kNoStat);
        StatValueLabelList[i]->setText(i < stats.size() ? stats[i].GetNormalValue() : kNoStat);
    }
    RedDotObjectPaging->Init(kind.badges.soulCard, soul.card);
}

void CardGroup_Soul::Init() {
    constexpr size_t rows = 8;
    SoulSubTabs->Init(int32_t(slot_) - 1, bind<&CardGroup_Soul::ShowTab>(this));
    SoulListPaging = UIPaging::CreatePaging(SoulItemScrollView, SoulItemGrid, "CardSoulItem",
                                            {.CreateObjCnt = rows}, bind<&CardGroup_Soul::FillSoul>(this));
    for (uint32_t slot = 1; slot <= Slots.size(); ++slot) {
        const auto& icon = Slots[slot - 1];
        icon->RedDotObjectCode->Init(kind().badges.soulSlot, slot);
        const auto& tab = SoulSubTabs->ToggleDatas[slot - 1].Button;
        tab->inChildren<RedDotObject_Code>(true)->Init(kind().badges.soulTab, slot);
        onClick(icon->ClearButton, "UI_Slot_Align", bind(this, [this, slot] { Release(slot); }));
    }
    onClick(AllReleaseButton, "UI_Slot_Align", bind<&CardGroup_Soul::ReleaseAll>(this));
    onClick(InfomationButton, "UI_Slot_Align", bind(this, [this] {
                if (const auto help = UIMgr::Open<HelpPanel>())
                    help->AddInfomation(GetLocale(kind().texts.soulsTitle), GetLocale(kind().texts.souls));
            }));
    onEvent<&CardGroup_Soul::Refresh>(this, kind().soulsWorn);
    onEvent<&CardGroup_Soul::Refresh>(this, PresetUpdateEvent);
    onEvent<&CardGroup_Soul::RedrawSouls>(this, kind().soulBadge);
}

void CardGroup_Soul::RedrawSouls() {
    SoulListPaging->NowAllCallBackObjects();
}

void CardGroup_Soul::ShowTab(int32_t tab) {
    slot_ = uint32_t(tab) + 1;
    SoulItemInfoList = soulsOf(kind(), slot_);
    SoulListPaging->ResizeMaxCnt(SoulItemInfoList.size());
}

void CardGroup_Soul::Refresh() {
    SoulItemInfoList = soulsOf(kind(), slot_);
    SoulListPaging->ResizeInPlace(SoulItemInfoList.size());
    const auto stats = SoulStatusList->Refresh<CardSoulStatItem>(Slots.size());
    for (uint32_t slot = 1; slot <= Slots.size(); ++slot) {
        Slots[slot - 1]->SetData(kind(), slot);
        stats[slot - 1]->SetData(slot, wornSoul(kind(), slot));
    }
}

void CardGroup_Soul::FillSoul(size_t index, const Ref<SceneObject>& row) {
    const CardSoul& soul = SoulItemInfoList[index];
    const auto item = row->get<CardSoulItem>();
    item->SetData(kind(), soul);
    onClick(item->ChangeButton, "Item_Pick_ETC", bind(this, [this, soul] { Wear(soul); }));
}

bool CardGroup_Soul::isTooSoon(std::string_view key) const {
    constexpr uint32_t pause = 1;
    if (UILogic::GetRefreshTime(pause, formatText(key, kind().coolTimes)).isFlag) return false;
    refuseWith(kWaitText);
    return true;
}

void CardGroup_Soul::Wear(CardSoul soul) {
    constexpr uint32_t notHeld = 10003724, alreadyWorn = 10003725, worn = 10000688;
    kind().soulSeen(soul.card);
    if (!soul.isHeld) return refuseWith(notHeld);
    if (wornCard(kind(), soul.soul.Slot) == soul.card) return refuseWith(alreadyWorn);
    if (isTooSoon("UI{0}SoulItemRefresh")) return;
    kind().wearSoul(soul.card, bind(this, [this](bool isWorn) {
                        if (!isWorn) return;
                        tellPlayer(worn);
                        Refresh();
                    }));
}

void CardGroup_Soul::Release(uint32_t slot) {
    constexpr uint32_t isEmpty = 10003723;
    if (wornCard(kind(), slot) == 0) return refuseWith(isEmpty);
    kind().removeSoul(slot, bind(this, [this](bool isRemoved) {
                          if (!isRemoved) return;
                          tellPlayer(kRemovedText);
                          Refresh();
                      }));
}

void CardGroup_Soul::ReleaseAll() {
    constexpr uint32_t allEmpty = 10003722;
    if (isTooSoon("UI{0}Group_Soul_AllRelease")) return;
    for (uint32_t slot = 1; slot <= kSoulSlots; ++slot)
        if (wornCard(kind(), slot) != 0) return ReleaseFrom(slot, false);
    refuseWith(allEmpty);
}

// One after the other: the server's answer names no slot.
void CardGroup_Soul::ReleaseFrom(uint32_t slot, bool hasReleased) {
    constexpr uint32_t released = 10003726;
    while (slot <= kSoulSlots && wornCard(kind(), slot) == 0) ++slot;
    if (slot <= kSoulSlots)
        return kind().removeSoul(slot, bind(this, [this, slot, hasReleased](bool isRemoved) {
                                     ReleaseFrom(slot + 1, hasReleased || isRemoved);
                                 }));
    Refresh();
    if (hasReleased) tellPlayer(released);
}

}  // namespace halvard
