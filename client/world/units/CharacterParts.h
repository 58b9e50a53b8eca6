#pragma once

// Puts models together from pieces.

#include <string>
#include <vector>

#include "engine/world/ClipPlayer.h"
#include "engine/world/Renderer.h"

namespace halvard {

enum class CharacterPartsType { WEAPON, SHIELD };
NAMES(CharacterPartsType, WEAPON, SHIELD)
enum class PartsSlotType { RIGHT_HAND, LEFT_HAND };
NAMES(PartsSlotType, RIGHT_HAND, LEFT_HAND)

struct AttachableObject : Component {
    std::string AssetPath;
    Vec3 LocalPosition{0}, LocalRotation{0}, LocalScale{1};
    FIELDS(AttachableObject, AssetPath, LocalPosition, LocalRotation, LocalScale)
};

struct CharacterParts : AttachableObject {
    CharacterPartsType PartsType{};
    PartsSlotType Slot{};
    FIELDS(CharacterParts, PartsType, Slot)

    static constexpr std::string_view skeletonName = "Bip01";

    // On or below an object, inactive ones too; none if there is none. Only the first ignores case.
    static Ref<SceneObject> FindTransform(SceneObject& model, std::string_view name);
    static Ref<SceneObject> FindChild(SceneObject& parent, std::string_view name);

    // Destroys what hung there before.
    static void AttachWeapon(const Ref<SceneObject>& weapon, const Ref<SceneObject>& parent);
    static void AttachWeapon(SceneObject& root, std::string_view parentName, const Ref<SceneObject>& weapon);
    // Glues a part for good, and destroys what is left of it.
    static void AttachParts(SceneObject& parent, const Ref<SceneObject>& part);
    static void DetachParts(SceneObject& part);
    static void CleanAllParts(SceneObject& character);  // its right hand lets go
};

// Marks a bone on which parts and effects hang.
struct BoneAttachmentPoint : Component {
    CharacterPartsType PartsType{};
    PartsSlotType LocationType{};
    Ref<ClipPlayer> mBlendShapeAnimation;
    Ref<SkinnedMeshRenderer> skinnedMeshRenderer;
    FIELDS(BoneAttachmentPoint, PartsType, LocationType, mBlendShapeAnimation, skinnedMeshRenderer)
};

// Hangs objects on a model, and destroys them together.
class AttachedObjectTracker {
public:
    explicit AttachedObjectTracker(Ref<SceneObject> root) : mRootTransform(std::move(root)) {}

    void AttachObject(std::string_view transformPath, const Ref<SceneObject>& attachObject);
    void AttachObject(const Ref<SceneObject>& targetTransform, const Ref<SceneObject>& attachObject);
    void SetActiveAll();
    void Destroy();

private:
    Ref<SceneObject> mRootTransform;
    std::vector<Ref<SceneObject>> mAttachedObjects;
};

// Lifts an effect above the box collider of its owner.
struct LinkTopOffset : Component {
    float offsetY = 0;
    FIELDS(LinkTopOffset, offsetY)

    void SetPosition();
};

}  // namespace halvard
