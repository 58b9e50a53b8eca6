#pragma once

// Finds guilds by a part of their names. Its owner says what becomes of them:
//
//     Search->onFound = bind<&UIGuildGroup_Rank::Show>(this);
//     Search->onReset = bind<&UIGuildGroup_Rank::CreateGuildRank>(this);

#include "client/game/rules/guild/GuildEntry.h"
#include "engine/core/Rec.h"
#include "engine/objects/Action.h"
#include "engine/objects/Component.h"

namespace halvard {

class InputField;

class GuildSearchBox : public Component {
public:
    Ref<InputField> SearchInput;
    Ref<SceneObject> SearchButton, InitializeButton, InitializeDisableButton;
    FIELDS(GuildSearchBox, SearchInput, SearchButton, InitializeButton, InitializeDisableButton)

    Action<const std::vector<GuildEntry>&> onFound;
    Action<> onReset;
    bool mayRepeat = false;       // the same name again, at once
    bool refusesNothing = false;  // an empty name is told to the player
    bool showsNotices = false;    // entries have the guild's notice in place of its introduction
    float resetPause = 0;         // seconds between two resets

    void Clear();   // an answer that is still to come is dropped
    void Forget();  // the last name may be searched again
    // Whether the owner shows what the last search has found.
    bool hasFound() const { return !CashInputValue.empty(); }

    void onWake() override;

private:
    void Search();
    void Reset();
    void lockReset(bool isLocked);

    std::string CashInputValue;  // the last name that was searched
    int asked_ = 0;
};

}  // namespace halvard
