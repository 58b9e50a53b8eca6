/*
 * Declares the help popup and its arguments. Opened passes on only a title and a text, so the
 * label keeps its own font size; another size has to go through AddInfomation.
 */
#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// A help text.
class HelpPanel : public UIBasePanel {
public:
    struct Arguments {
        std::string title = {}, text = {};
    };

    Ref<Label> MainNameText, ContentsText;
    Ref<SceneObject> CloseButton, CloseButton2;
    // The hints of the screen set 300 instead, the height of its scroll view.
    float DragMaxYSize = 1036;  // a text can be dragged from this height on
    FIELDS(HelpPanel, MainNameText, ContentsText, CloseButton, CloseButton2, DragMaxYSize)

    void AddInfomation(const std::string& MainText, const std::string& Contents, int ContentsFontSize = 0);
    void AddMainBoxName(const std::string& name);
    void AddContentsText(const std::string& contents);

    void Init() override;
    void Opened(const Arguments& asked) { AddInfomation(asked.title, asked.text); }
};

}  // namespace halvard
