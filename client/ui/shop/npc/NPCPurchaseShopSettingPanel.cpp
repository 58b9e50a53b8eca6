/*
 * Lets the player tick which grades of equipment, runes and other things the automatic sale picks.
 * LateInit sets the boxes from the saved settings, and SaveCheckBoxOption packs them into one
 * number and stores it. Both go through eachBox, so reading and writing agree on which box stands
 * for which kind and grade.
 */
#include "client/ui/shop/npc/NPCPurchaseShopSettingPanel.h"

#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Controls.h"

namespace halvard {

static UiBox gradesBox(std::string_view field, uint32_t kindText, int count) {
    using namespace hint;
    constexpr uint32_t firstGradeText = 2102;
    UiBoxes boxes;
    // The texts of the grades follow one another: grade 0 uses 2102 and grade 2 uses 2104. The
    // order of the boxes in the field is the order of the grades.
    for (int grade = 0; grade < count; ++grade)
        boxes.push_back(
            toggle("Grade_" + std::to_string(grade), firstGradeText + uint32_t(grade)).as(field).width(140));
    return well({caption(kindText).tint(theme::gold), grid(4, boxes).gap(6)});
}

static UiBox saleSettingsBox() {
    using namespace hint;
    constexpr uint32_t titleText = 91345012, gearText = 91210004, runesText = 91210002, otherText = 91345013;
    return popup(680, {header(title(titleText), "CloseButton"), gradesBox("CheckBoxEquipments", gearText, 3),
                       gradesBox("CheckBoxSouls", runesText, 5), gradesBox("CheckBoxETC", otherText, 3),
                       answers("CloseButton2", "ConfirmButton")});
}

SCREEN(NPCPurchaseShopSettingPanel, "Popup/NPC/NPCPurchaseShopSettingPanel")
HINTS(NPCPurchaseShopSettingPanel, saleSettingsBox())

void NPCPurchaseShopSettingPanel::Init() {
    // Both buttons close without saving, so ticks changed since opening are dropped.
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&NPCPurchaseShopSettingPanel::Close>(this));
    onClick(ConfirmButton, eUISoundCommon::Confirm,
            bind<&NPCPurchaseShopSettingPanel::SaveCheckBoxOption>(this));
}

void NPCPurchaseShopSettingPanel::eachBox(auto visit) const {
    using enum eNpcPurchaseShopSaveType;
    // A box's grade is its position in its list, and the count starts again at 0 for each kind.
    // Reordering a list would therefore change what its boxes mean.
    for (const auto& [type, boxes] : {std::pair(Equip, &CheckBoxEquipments), std::pair(Rune, &CheckBoxSouls),
                                      std::pair(ETC, &CheckBoxETC)})
        for (uint32_t grade = 0; const auto& box : *boxes) visit(*box, type, grade++);
}

void NPCPurchaseShopSettingPanel::LateInit() {
    UIBasePanel::LateInit();
    UIPanelCloser::Close<ItemInfoPopup>();
    eachBox([](Toggle& box, auto type, uint32_t grade) {
        box.setValue(ServerSaveConfigLogic::GetNpcPurchaseShopAutoGrade(type, grade));
    });
}

void NPCPurchaseShopSettingPanel::SaveCheckBoxOption() {
    // Starts from nothing and not from the saved value, so that a box without a tick clears its
    // grade. With no ticks at all, 0 is saved.
    int32_t bits = 0;
    eachBox([&](Toggle& box, auto type, uint32_t grade) {
        if (box.value()) bits |= ServerSaveConfigLogic::GetNpcPurchaseShopAutoGradeBitData(type, grade);
    });
    ServerSaveConfigLogic::SaveNpcPurchaseShopAutoGrade(bits);
    Close();
}

}  // namespace halvard
