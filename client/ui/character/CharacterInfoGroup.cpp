#include "client/ui/character/CharacterInfoGroup.h"

#include "engine/core/SceneObject.h"

namespace halvard {

COMPONENT(CharacterInfoGroup)

void showPage(const std::vector<Ref<CharacterInfoGroup>>& pages, size_t shown) {
    for (size_t i = 0; i < pages.size(); ++i) pages[i]->object()->setActive(i == shown);
    pages.at(shown)->Refresh();
}

}  // namespace halvard
