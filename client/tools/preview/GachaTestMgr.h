#pragma once

// Every gacha show with things drawn by chance, and without a server: `halvard-gallery GachaTestMgr`.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class GachaTestMgr : public UIBasePanel {
public:
    std::vector<Ref<SceneObject>> Buttons;  // rows of shows, by the kind of the things
    Ref<SceneObject> DefaultBonusButton;
    FIELDS(GachaTestMgr, Buttons, DefaultBonusButton)

    // The kind is a GachaPrize::Kind.
    static void Default(uint32_t kind);  // only cards
    static void Bonus(uint32_t kind, bool hasCards = true);
    static void Award(uint32_t kind, bool hasCards = true);
    static void BonusResult(uint32_t kind);

    void Init() override;
};

}  // namespace halvard
