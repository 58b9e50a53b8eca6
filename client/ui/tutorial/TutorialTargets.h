#pragma once

// What the steps of tutorials point at, wherever on the screen it is.

#include <cstdint>
#include <optional>

#include "client/data/Sheet.h"
#include "client/data/tables/Forward.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

// Where several things are named, as for each class, the first that the player has is meant.
enum class eTutorialType : uint32_t {
    AttackButton = 1,
    AutoButton,  // only switches it on
    InventoryButton,
    InventoryItem,  // Func or FuncArr: items
    QuickSlot,      // Func: tens are pages, digits the slots of both halves
    QuickSlotAuto,  // the same; it switches the slot's automatic use on
    QuestEntry,     // Func: a quest
    SkillButton,
    Skill,  // FuncArr: skills
    ConfirmButton = 11,

    MenuOpenButton = 1001,
    MenuEntry,      // Func: an eHudButton
    QuestTeleport,  // Func: a quest
    Potion,         // Func or FuncArr: items
    Bullet,         // the same
    EquippedWeapon,
    InventoryCloseButton,
    EnchantItem,  // Func or FuncArr: items
    EnchantButton,
    Recipe,  // Func or FuncArr: recipes
    MakingButton,
    PolymorphCard,  // Func or FuncArr: cards
    PolymorphButton,
    PuppetCard,  // the same
    PuppetButton,
    CardRevealButton,
    CardCloseButton,
    SkillCloseButton,
};

struct TutorialTarget {
    Ref<SceneObject> object;      // none while it is not there
    Ref<SceneObject> place = {};  // its middle, if that is another one's
    Action<> use = {};            // in place of a click on it

    void touch() const;
};

// Makes way for it first: opens or closes a menu, a list or a page of slots. None for an unknown type.
std::optional<TutorialTarget> findTarget(const TutorialLowData::TutorialInfo& step);

}  // namespace halvard
