/*
 * Switches a set of pages to one of them, then refreshes that page once it is showing.
 */
#include "client/ui/character/CharacterInfoGroup.h"

#include "client/widgets/parts/UIObjects.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

COMPONENT(CharacterInfoGroup)

void showPage(const std::vector<Ref<CharacterInfoGroup>>& pages, size_t shown) {
    UILogic::showOnly(pages, shown);
    pages.at(shown)->Refresh();
}

}  // namespace halvard
