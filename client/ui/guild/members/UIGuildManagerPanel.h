#pragma once

// What the player can do with another member of his guild.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Button;
class Label;
enum class GuildDeed;

// Argument: the member's Cuid.
class UIGuildManagerPanel : public UIBasePanel {
public:
    std::vector<Ref<Button>> Buttons;  // by GuildDeed
    Ref<Label> NameLabel;
    Ref<SceneObject> CloseButton;
    FIELDS(UIGuildManagerPanel, Buttons, NameLabel, CloseButton)

    static void open(uint64_t member);  // does nothing for the player himself

    void Init() override;
    void LateInit() override;

private:
    void SetButton();
    void OnEventButton(GuildDeed deed);

    uint64_t TargetGsn = 0;
};

}  // namespace halvard
