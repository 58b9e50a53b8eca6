/*
 * Shows one accessory place with its piece, name and sockets, and passes taps on to the owner.
 * Init stores the two callbacks and must come before any tap. Refresh then takes the data of the
 * place and sets the group number that the callbacks, the selection and the empty look rely on.
 * The row moves no jewels itself: it gives out the keys of the shown items and leaves the moves to
 * the owner.
 */
#include "client/spare/ui/jewels/JewelManagerGrid.h"

#include "client/game/rules/jewels/SocketRules.h"
#include "client/services/Toasts.h"
#include "client/ui/iteminfo/ItemInfoPopupJewelInfo.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

struct EmptyPlace {
    std::string_view kind, icon;
};

EmptyPlace emptyPlace(HelperClass::eAccessorySlotType place) {
    using enum HelperClass::eAccessorySlotType;
    // Paired places share one look, and whatever is neither necklace, earring nor bracelet counts
    // as a ring.
    if (place == Necklace) return {"목걸이", "worn_necklace"};
    if (place == Earring1 || place == Earring2) return {"귀걸이", "worn_earring"};
    if (place == Barcelet1 || place == Barcelet2) return {"팔찌", "worn_bracelet"};
    return {"반지", "worn_ring"};
}

UiBox accessoryRow() {
    using namespace hint;
    constexpr float size = 52;
    const auto slot = [](const UiBox& thing) {
        return stack({thing.scaled(size / theme::slotSize).at(Pivot::Center)}).size(size).look(theme::slot);
    };
    const UiBox accessory =
        stack({slot(part("AccessoryItem").hidden()),
               stack("EmptyObject", {picture("IconSprite", 34).at(Pivot::Center)}).over()})
            .size(size);
    UiBoxes sockets;
    for (uint32_t i = 0; i < mostSockets; ++i)
        sockets.push_back(part("Jewel_" + std::to_string(i)).as("JewelItem").scaled(size / theme::slotSize));
    // The width, 4 * 52 + 12 = 220, holds four sockets with three gaps of 4. The notice lies over
    // the same space.
    return row({accessory, label("NameLabel").font(16).lines(2).width(120),
                stack({row(sockets).gap(4).over(), label("NoticeLabel").font(15).lines(2).over()})
                    .width(4 * size + 12),
                iconButton("AllUnEquipButton", theme::cross)})
        .gap(8)
        .pad(6, 4)
        .look(theme::raised);
}

}  // namespace

COMPONENT(JewelManagerGrid)
HINTS(JewelManagerGrid, accessoryRow())

void JewelManagerGrid::Init(Action<int32_t, int32_t> tapped, Action<int32_t> emptied) {
    tapped_ = std::move(tapped);
    emptied_ = std::move(emptied);
    // The group is read at the tap, not here, as Refresh sets groupId_ later and may change it;
    // the socket is fixed for each button.
    for (int32_t socket = 0; socket < int32_t(JewelItem.size()); ++socket)
        onClick(JewelItem[size_t(socket)]->object(),
                bind(this, [this, socket] { tapped_(groupId_, socket); }));
    onClick(AllUnEquipButton, eUISoundCommon::Confirm, bind<&JewelManagerGrid::OnEventAllUnEquip>(this));
}

void JewelManagerGrid::Refresh(const JewelGroupData& place) {
    const auto& piece = place.EquipInfo;
    groupId_ = int32_t(place.Index);
    AccessoryItem->object()->setActive(bool(piece));
    AccessoryItem->Init(0, 10, piece ? ItemObject(piece) : ItemObject(), InvenObject::eInitState::None);
    EmptyObject->setActive(!piece);
    // SlotUpdate empties the sockets before the loop below fills them. It must also precede
    // DefaultSetting, whose notice replaces the one written there.
    SlotUpdate(UILogic::GetJewelSlotCount(piece, false));
    if (!piece) return DefaultSetting();
    NameLabel->setText(AccessoryItem->lowMainObject.ItemName());
    for (uint32_t socket = 0; socket < JewelItem.size(); ++socket)
        if (const auto jewel = jewelInSocket(piece, socket))
            JewelItem[socket]->Init(0, 10, jewel, InvenObject::eInitState::None);
}

void JewelManagerGrid::DefaultSetting() {
    const EmptyPlace place = emptyPlace(HelperClass::eAccessorySlotType(groupId_));
    NameLabel->setText(std::string(place.kind));
    UIMgr::SetSprite(IconSprite, place.icon);
    NoticeLabel->setText("장착중인 악세사리가 없습니다.");
}

void JewelManagerGrid::SlotUpdate(uint32_t count) {
    for (uint32_t socket = 0; socket < JewelItem.size(); ++socket) {
        // With a count of 2, sockets 0 and 1 stay visible and the others are hidden. All are
        // cleared, so no jewel of the previous piece lingers.
        JewelItem[socket]->object()->setActive(socket < count);
        JewelItem[socket]->Clear();
    }
    NoticeLabel->setText(count ? "" : "보석을 장착 할 수 없는 악세사리 입니다.");
}

void JewelManagerGrid::SetSelect(int32_t group, int32_t socket) {
    // A foreign group, such as the panel's -1, takes the mark from the accessory and from all
    // sockets.
    const bool isOwn = group == groupId_;
    AccessoryItem->SetSelect(isOwn);
    for (int32_t i = 0; i < int32_t(JewelItem.size()); ++i)
        JewelItem[size_t(i)]->SetSelect(isOwn && i == socket);
}

ItemKey JewelManagerGrid::accessory() const {
    return AccessoryItem->key();
}

ItemKey JewelManagerGrid::jewelAt(int32_t socket) const {
    return JewelItem[size_t(socket)]->key();
}

void JewelManagerGrid::OnEventAllUnEquip() {
    // The checks run on the record found through the key at the time of the tap, and the owner is
    // asked only if there is a jewel to take out.
    const auto piece = recordIn<EquipmentInfo>(accessory().find());
    if (!piece) return UIMgr::ShowToastErrorMessagePanel("아이템이 없습니다.");
    if (countSetJewels(*piece) == 0)
        return UIMgr::ShowToastErrorMessagePanel("해당장비에 보석이 장착되어있지 않습니다.");
    emptied_(groupId_);
}

}  // namespace halvard
