#pragma once

// What the player can do with another member of his guild.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Button;
class Label;
enum class GuildDeed;

class UIGuildManagerPanel : public UIBasePanel {
public:
    struct Arguments {
        uint64_t member = 0;  // his Cuid
    };

    std::vector<Ref<Button>> Buttons;  // by GuildDeed
    Ref<Label> NameLabel;
    Ref<SceneObject> CloseButton;
    FIELDS(UIGuildManagerPanel, Buttons, NameLabel, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void SetButton();
    void OnEventButton(GuildDeed deed);

    uint64_t TargetGsn = 0;
};

}  // namespace halvard
