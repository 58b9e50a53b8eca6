#pragma once

// One of the texts that the master writes for the guild. What he is typing stays while the guild changes.

#include "client/net/protocol/forward/guild_records.h"
#include "engine/objects/Component.h"

namespace halvard {

class InputField;
class Label;

class GuildTextBox : public Component {
public:
    enum class Kind { Introduction, Notice };

    Kind TextKind = Kind::Introduction;
    Ref<Label> TitleLabel;
    Ref<InputField> Input;
    Ref<SceneObject> SaveButton;
    FIELDS(GuildTextBox, TextKind, TitleLabel, Input, SaveButton)

    void onWake() override;
    void Show(const GuildInfo& guild, bool isEditable);

private:
    void Save();

    std::string shown_;  // as the guild had it at the last refresh
};
NAMES(GuildTextBox::Kind, Introduction, Notice)

}  // namespace halvard
