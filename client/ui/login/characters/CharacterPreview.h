#pragma once

// A character outside the field: body, face and hair from the pool, standing at ease.

#include <string_view>
#include <vector>

#include "client/world/units/GluedPart.h"

namespace halvard {

// Its objects end with their parent, unless Release gives them back before.
class CharacterPreview {
public:
    // In place of the one before. A face or hair without a row is left out. False, with nothing kept, if the
    // class is unknown or a model cannot be had.
    bool LoadModel(const Ref<SceneObject>& parent, uint32_t characterId, uint32_t hairId, uint32_t faceId);
    void Release();

    const Ref<SceneObject>& body() const { return body_; }  // none while nothing is loaded

private:
    struct Part {
        Ref<SceneObject> object;
        GluedPart glued = {};
    };
    // The body's own meshes with one of these in their names make way for the part.
    bool SetParts(uint32_t customizingId, std::initializer_list<std::string_view> replaced);

    Ref<SceneObject> body_;
    std::vector<Part> parts_;
    std::vector<Ref<SceneObject>> replaced_;
};

namespace UILogic {

inline std::string_view GetModeLodNames() {
    return "_lod0";
}
std::string_view GetModelPrefixPath(uint32_t raceType);  // empty for an unknown race

}  // namespace UILogic
}  // namespace halvard
