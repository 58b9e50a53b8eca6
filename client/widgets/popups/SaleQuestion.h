/*
 * Gives sale panels one text, three buttons and a common way to ask. Ask is protected, so a
 * derived panel has to supply the texts and both callbacks.
 */
#pragma once

// The base of questions before a sale.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

class SaleQuestion : public UIBasePanel {
public:
    Ref<Label> ContentsLabel;
    Ref<SceneObject> ConfirmButton, CancelButton, CloseButton;
    FIELDS(SaleQuestion, ContentsLabel, ConfirmButton, CancelButton, CloseButton)

protected:
    void Ask(const std::string& contents, const std::string& confirmText, const std::string& cancelText,
             Action<> confirm, Action<> cancelled);
};

}  // namespace halvard
