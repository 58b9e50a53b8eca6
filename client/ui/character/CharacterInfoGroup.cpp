#include "client/ui/character/CharacterInfoGroup.h"

#include "client/ui/widgets/UIObjects.h"
#include "engine/core/SceneObject.h"

namespace halvard {

COMPONENT(CharacterInfoGroup)

void showPage(const std::vector<Ref<CharacterInfoGroup>>& pages, size_t shown) {
    UILogic::showOnly(pages, shown);
    pages.at(shown)->Refresh();
}

}  // namespace halvard
