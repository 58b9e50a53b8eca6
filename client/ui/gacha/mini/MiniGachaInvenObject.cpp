#include "client/ui/gacha/mini/MiniGachaInvenObject.h"

#include "client/data/Codes.h"
#include "client/game/rules/gacha/GachaPrize.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/widgets/items/UIRuneIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(MiniGachaInvenObject, "MiniGame/MiniGachaInvenObject")
HINTS(MiniGachaInvenObject,
      ItemPicture::boxWith({label("ItemCountLabel").font(18).right().outlined().at(Pivot::Bottom, 6)}))

void MiniGachaInvenObject::Init(const GachaPrize& prize) {
    const uint32_t grade = prize ? prize.grade : uint32_t(eGrade::Normal);
    Paint(prize.icon, grade);
    SetGradeAura(grade);
    GradeSprite->color = UILogic::GetGachaGradeBgColor(int32_t(grade));
    ItemCountLabel->setText(prize ? std::to_string(prize.count) : "");
}

}  // namespace halvard
