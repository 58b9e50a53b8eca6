/*
 * Draws one prize slot of the small game, with icon, grade colours and count. Init keeps the prize
 * in _EquipItemData and looks up its row through MiniGamePanel.
 */
#include "client/ui/gacha/MiniGachaInvenObject.h"

#include "client/data/Codes.h"
#include "client/data/tables/MiniGameGachaLowData.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/ui/gacha/MiniGamePanel.h"
#include "client/ui/layout/Hints.h"
#include "client/ui/rune/UIRuneIcon.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(MiniGachaInvenObject, "MiniGame/MiniGachaInvenObject")
HINTS(MiniGachaInvenObject,
      ItemPicture::boxWith({label("ItemCountLabel").font(18).right().outlined().at(Pivot::Bottom, 6),
                            highlight("UseItemCheckPanel")}))

void MiniGachaInvenObject::Init(const std::optional<MiniAccounts::EquipItemData>& prize) {
    _EquipItemData = prize;
    // Without a prize, or without a row for its tid, the slot gets no icon and the Normal grade.
    // The count depends on the prize alone.
    const auto row = prize ? MiniGamePanel::GetEquipInfo(prize->tid) : nullptr;
    const uint8_t grade = row ? row->ItemGrade : uint8_t(eGrade::Normal);
    Paint(row ? row->IconResouce : "", grade);
    SetGradeAura(grade);
    GradeSprite->color = UILogic::GetGachaGradeBgColor(grade);
    ItemCountLabel->setText(prize ? std::to_string(prize->cnt) : "");
    UseItemCheckPanel->setActive(false);
}

bool MiniGachaInvenObject::isSelect() const {
    // The highlight itself holds the choice: switching UseItemCheckPanel changes this answer, and
    // Init clears it.
    return UseItemCheckPanel->activeSelf();
}

}  // namespace halvard
