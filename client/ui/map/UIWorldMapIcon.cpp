/*
 * One mark that carries the looks of all icon types and can be given new data at any time. SetData
 * turns on the look for the type, fills it and places it by the MapScale. A tap only reports the
 * area through OnClickAction; the ring and the rune list change when ShowSelectIcon is called with
 * the chosen area. given_ holds the data as handed in, while MyData may get its place from the
 * tables.
 */
#include "client/ui/map/UIWorldMapIcon.h"

#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/SoulLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/rules/map/MapMarks.h"
#include "client/ui/map/MapIcons.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/items/UIRuneIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

static UiBox mapIcon() {
    using namespace hint;
    constexpr float sign = 44, dot = 22;
    // Each box that goes through here joins the Looks list, in the order in which it stands in the
    // stack below.
    const auto look = [](const UiBox& box) { return box.at(Pivot::Center).as("Looks"); };
    const UiBox area =
        stack(
            "Area",
            {picture("IconSprite", sign),
             stack("SelectSprite").look("hud_ring").tint(theme::gold).over(-8).hidden(),
             label("NameLabel").font(17).centered().outlined().size(200, 24).at(Pivot::Center).moved(0, -34)})
            .size(sign);
    const UiBox runes =
        stack(
            "Runes",
            {stack("RuneToggle", {picture("RuneSprite", 32)})
                 .size(44)
                 .look(theme::roundFace)
                 .touchable()
                 .at(Pivot::Center)
                 .moved(0, 46),
             list<UIWorldMapIconRune>("RuneSimpleLsit").scaled(0.7f).at(Pivot::Center).moved(0, -70).layer()})
            .size(sign);
    // The looks must stand in the order of eIconType, because SetData compares their index with
    // the type. ClickObject is no look and is switched separately.
    return stack({look(area),
                  look(stack("Haunt", {stack("MonsterIconRadius")
                                           .look(theme::whiteDisc)
                                           .tint({1, 0.3f, 0.2f, 0.45f})
                                           .size(100)})
                           .size(100)),
                  look(runes), look(stack("Portal", {picture("PortalIconSprite", 34)}).size(34)),
                  look(icon("Companion", "minimap_party", dot)),
                  look(icon("RaidCompanion", "minimap_raid_party", dot)),
                  look(icon("Raider", "minimap_raid", dot)),
                  look(stack("Relic", {picture("HolyThingIconSprite", 34)}).size(34)),
                  stack("ClickObject").size(60).at(Pivot::Center)})
        .size(2);
}

COMPONENT(UIWorldMapIcon)
HINTS(UIWorldMapIcon, mapIcon())

void UIWorldMapIcon::onWake() {
    // AreaTid is read at the tap, not now, so a mark that got new data reports its present area.
    const Action<> choose = bind(this, [this] { OnClickAction(MyData.AreaTid); });
    onClick(ClickObject, choose);
    onClick(RuneToggle, bind(this, [this, choose] {
                // For a rune mark the ring and the list open together, so the ring tells the state
                // of the list. It is read before choose, which may change it.
                const bool wasOpen = SelectSprite->activeSelf();
                SoundMgr::PlayTableSound(wasOpen ? "UI_listoff" : "UI_Liston", eSoundLayer::All);
                choose();
            }));
}

void UIWorldMapIcon::SetData(const Data& data, const MapScale& scale) {
    // The comparison is with given_ and not MyData, since ShowArea writes another IconPos into
    // MyData: an area handed in with {0, 0} would otherwise look changed each time. A hidden mark
    // is always filled anew.
    if (object()->activeSelf() && given_ == data && scale_ == scale) return;
    // The sprite is a string_view and is compared again at the next call, so its characters must
    // live as long as the mark keeps them.
    given_ = MyData = data, scale_ = scale;
    object()->setActive(true);
    using enum eIconType;
    const bool isArea = data.IconType == Normal || data.IconType == Rune;
    // A Rune mark shows two looks, index 2 for the runes and index 0 for the area's sign and name;
    // other types show one.
    for (size_t i = 0; i < Looks.size(); ++i)
        Looks[i]->setActive(i == size_t(data.IconType) || (isArea && i == size_t(Normal)));
    ClickObject->setActive(data.AreaTid != 0);
    // ShowArea must run before the mark is placed, because it finds the position. If it fails the
    // mark is hidden, and the next SetData tries again even with equal data.
    if (isArea && !ShowArea()) return object()->setActive(false);
    if (data.IconType == Rune) UpdateRuneList(false);
    if (data.IconType == Portal)
        UIMgr::SetSprite(PortalIconSprite, data.sprite.empty() ? "minimap_portal" : data.sprite);
    if (data.IconType == HolyThing) UIMgr::SetSprite(HolyThingIconSprite, data.sprite);
    if (data.IconType == Monster) {
        // The disc is scaled, not resized. A radius of 30 at a ratio of 2 makes a diameter of 120,
        // which over a width of 100 gives a scale of 1.2.
        const float diameter = 2 * data.Radius * scale.ratio.x;
        MonsterIconRadius->setLocalScale(Vec3(diameter / float(MonsterIconRadius->get<Widget>()->width())));
    }
    object()->setLocalPosition(Vec3(scale.place(MyData.IconPos), 0));
}

// False if the tables do not tell where it is.
bool UIWorldMapIcon::ShowArea() {
    const auto area = LowDataMgr::GetStageAreaInfo(MyData.AreaTid);
    const auto point = area ? UILogic::teleportPointOf(area->MapIconPoint) : nullptr;
    // A point needs three numbers, of which the map uses the first and the third: {10, 5, 30}
    // becomes {10, 30}.
    if (!point || point->TeleportPoint.Count() < 3) return false;
    NameLabel->setText(GetLocale(area->AreaName));
    UILogic::SetMapIcon(eAreaKind(area->AreaKind), IconSprite);
    MyData.IconPos = {numberAt(point->TeleportPoint, 0), numberAt(point->TeleportPoint, 2)};
    return true;
}

// Closed, the sign of its first rune stands for all; a complete set has a row for itself.
void UIWorldMapIcon::UpdateRuneList(bool isOpen) {
    constexpr size_t MaxSetRuneCnt = 15;
    const auto area = LowDataMgr::GetStageAreaInfo(MyData.AreaTid);
    std::vector<uint32_t> runes = area->AreaMainRune.ids();
    // Exactly 15 runes count as a complete set. Opened, it has 16 rows, as the first rune is put
    // in front once more to fill the row for the set; an area with 3 runes has 3 rows.
    const bool isSet = runes.size() == MaxSetRuneCnt;
    const auto first = runes.empty() ? nullptr : LowDataMgr::GetSoulInfoInfo(runes.front());
    RuneToggle->setActive(bool(first));
    if (first) UIMgr::SetSprite(RuneSprite, isSet ? "rune_all" : first->Icon);
    if (isOpen && isSet) runes.insert(runes.begin(), runes.front());
    // Closed, the list is refreshed to no rows.
    const auto rows = RuneSimpleLsit->Refresh<UIWorldMapIconRune>(isOpen ? runes.size() : 0);
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->SetData(runes[i], int32_t(i), isSet, i == 0);
}

void UIWorldMapIcon::ShowSelectIcon(uint32_t area) {
    // Area 0 means that nothing is chosen. Without the first test it would match the marks that
    // have no area.
    const bool isChosen = area != 0 && MyData.AreaTid == area;
    SelectSprite->setActive(isChosen && MyData.IconType != eIconType::HolyThing);
    // The chosen mark opens its list and the others close theirs, so this has to be called on all
    // marks when the choice changes.
    if (MyData.IconType == eIconType::Rune) UpdateRuneList(isChosen);
}

}  // namespace halvard
