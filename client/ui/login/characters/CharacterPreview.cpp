/*
 * Builds a character model from pooled objects: a body, on which a face and hair are attached in
 * place of the body's own meshes. LoadModel clears whatever was there, and a failure halfway
 * clears again, so a half-built model does not stay. Release undoes the changes to the body before
 * returning it, because the pool may hand the same object out again.
 */
#include "client/ui/login/characters/CharacterPreview.h"

#include <algorithm>

#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/ObjectPoolManager.h"
#include "client/base/TransformHelper.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/ResourceLowData.h"
#include "engine/text/LowerCase.h"
#include "engine/world/Animator.h"
#include "engine/world/Renderer.h"

namespace halvard {

static Ref<SceneObject> allocateModel(std::string_view name) {
    return ObjectPoolManager::Instance().Allocate(AssetManagementAssistant::PC_ASSETBUNDLE_NAME,
                                                  std::string(name).append(UILogic::GetModeLodNames()));
}

bool CharacterPreview::LoadModel(const Ref<SceneObject>& parent, uint32_t characterId, uint32_t hairId,
                                 uint32_t faceId) {
    Release();
    const auto character = LowDataMgr::GetPlayerInfo(characterId);
    body_ = character ? allocateModel(character->Prefabs) : nullptr;
    if (!body_) return false;
    body_->setParent(parent, false);
    TransformHelper::InitializeLocalTransform(*body_);
    body_->setActive(true);

    if (!SetParts(faceId, {"f_0", "e_0", "object001", "object002", "object003", "object004", "object005"}) ||
        !SetParts(hairId, {"h_0"})) {
        Release();
        return false;
    }
    const auto animator = body_->get<Animator>();
    if (const auto clips = LowDataMgr::GetUnitAniListInfo(character->HandAni); clips && animator)
        animator->play(clips->Idle01);
    return true;
}

bool CharacterPreview::SetParts(uint32_t customizingId, std::initializer_list<std::string_view> replaced) {
    const auto row = LowDataMgr::GetCharacterCustomizingInfo(customizingId);
    // No row counts as success, and the body keeps its own meshes.
    if (!row) return true;
    const auto part = allocateModel(row->Prefabs);
    if (!part) return false;

    // Runs before the part is attached, so the part cannot be hidden by its own name. Names are
    // compared in lower case: a skinned mesh named Hair_H_01 contains h_0 and is hidden for new
    // hair, unless its name holds the body's name.
    for (int i = 0; i < body_->childCount(); ++i) {
        const auto child = body_->child(i);
        const auto isInName = [name = lowerCase(child->name())](auto piece) {
            return name.find(piece) != name.npos;
        };
        const bool isTrunk = child->name().find(body_->name()) != std::string::npos;
        if (!isTrunk && child->get<SkinnedMeshRenderer>() && std::ranges::any_of(replaced, isInName))
            replaced_.emplace_back(child)->setActive(false);
    }
    TransformHelper::Attach(body_, part);
    part->setActive(true);
    parts_.emplace_back(Part{part}).glued.glue(*body_, *part);
    return true;
}

void CharacterPreview::Release() {
    // Both lists are emptied before the test, so no stale references remain when the body has
    // already ended with its parent.
    auto parts = std::exchange(parts_, {});
    const auto replaced = std::exchange(replaced_, {});
    if (!body_) return;
    auto& pool = ObjectPoolManager::Instance();
    for (const auto& mesh : replaced) mesh->setActive(true);
    for (Part& part : parts) {
        part.glued.takeOff();
        pool.Free(part.object);
    }
    pool.Free(std::exchange(body_, nullptr));
}

std::string_view UILogic::GetModelPrefixPath(uint32_t raceType) {
    constexpr std::string_view byBit[] = {"/PC_Human/PC_H", "/PC_Lykan/PC_L", "/PC_Elf/PC_E",
                                          "/PC_GrayElf/PC_G", "/PC_Diel/PC_D"};
    // Needs exactly one bit: 4 is bit 2 and gives the Elf path, while 0, or 3 with its two bits,
    // gives an empty one.
    for (uint32_t bit = 0; bit < std::size(byBit); ++bit)
        if (raceType == 1u << bit) return byBit[bit];
    return {};
}

}  // namespace halvard
