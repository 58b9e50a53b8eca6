/*
 * Is opened with a rune and a callback that takes a level, and keeps both beside the current
 * choice; the enchanting run belongs to the opener.
 */
#pragma once

// Up to which level a rune is to be enchanted.

#include "client/net/protocol/forward/items.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/core/Rec.h"

namespace halvard {

class UIToggleTab;

class AutoRuneEnchantPanel : public UIBasePanel {
public:
    struct Arguments {
        Rec<RuneInfo> rune = {};
        // ChooseLevel in RuneEnchantPopup_Enchant passes one that starts the automatic run.
        Action<uint32_t> chosen = {};
    };

    Ref<UIToggleTab> Levels;
    Ref<SceneObject> StartButton, CanceButton;
    FIELDS(AutoRuneEnchantPanel, Levels, StartButton, CanceButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    bool isReached(int32_t choice) const;
    void ChoiceButton(int32_t choice);
    void Start();

    Rec<RuneInfo> rune_;
    Action<uint32_t> callback_;
    int32_t choice_ = -1;
};

}  // namespace halvard
