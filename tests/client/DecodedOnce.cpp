// Each test mounts the content anew. Pictures and motions would take more than half of the time of all tests,
// were they decoded anew as well.

#include <gtest/gtest.h>

#include "engine/content/Assets.h"
#include "engine/content/Texture.h"
#include "engine/data/Json.h"
#include "engine/world/Animator.h"

namespace halvard {
namespace {

// `decode` makes its content of a name and bytes, or nothing.
template <class Kind>
AssetReader decodingOnce(auto decode) {
    using Content = typename decltype(decode({}, {}))::value_type;
    return [decode, known = std::make_shared<std::unordered_map<std::string, Content>>()](
               const std::string& name, const std::string& bytes, const AssetSource&) -> Ref<Asset> {
        auto found = known->find(bytes);
        if (found == known->end()) {
            auto content = decode(name, bytes);
            if (!content) return nullptr;
            found = known->emplace(bytes, std::move(*content)).first;
        }
        return new Kind(name, found->second);
    };
}

class DecodedOnce : public testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest&) override {
        addAssetKind(".png", decodingOnce<Texture>(readImage));
        addAssetKind(".animator",
                     decodingOnce<AnimationController>([](std::string_view name, std::string_view text) {
                         return fromJson<AnimationController::Content>(text, name);
                     }));
    }
};

const bool isInstalled = (testing::UnitTest::GetInstance()->listeners().Append(new DecodedOnce), true);

}  // namespace
}  // namespace halvard
