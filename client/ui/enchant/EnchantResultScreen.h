#pragma once

// The base of the screens that reveal a result, touch by touch. The back key is a touch too.

#include "client/widgets/frame/UIBasePanel.h"
#include "engine/core/Math.h"

namespace halvard {

class EnchantResultScreen : public UIBasePanel {
public:
    static constexpr Color darkness{0.02f, 0.03f, 0.05f, 0.95f};  // for shade: no text behind shows through

    Ref<SceneObject> ClickButton;  // as large as the screen
    FIELDS(EnchantResultScreen, ClickButton)

    Action<> EndCallBack;  // once, when it is gone, whoever has closed it

    virtual void OnClickButton() = 0;

    void Init() override;
    PrevReturnType Prev() override;
    void Hide() override { Close(); }  // the next result starts afresh
    void onDisable() override { std::exchange(EndCallBack, {})(); }
};

}  // namespace halvard
