#pragma once

#include "engine/objects/SceneObject.h"

namespace halvard {

// Shows one of several groups of objects. A group is named by a number or an enumeration's value.
class UIMultipleObjectsActivator : public Component {
public:
    struct ObjectGraper {
        std::vector<Ref<SceneObject>> objectList;
        FIELDS(ObjectGraper, objectList)
    };
    std::vector<ObjectGraper> objectsList;
    FIELDS(UIMultipleObjectsActivator, objectsList)
    int32_t curIndex = 0;  // the group that was shown last

    template <class Group>
    void SetToggle(Group shown) {  // and hides the others
        curIndex = int32_t(shown);
        for (size_t i = 0; i < objectsList.size(); ++i) SetSwitch(i, i == size_t(shown));
    }
    template <class Group>
    void SetSwitch(Group group, bool active) {
        if (size_t(group) >= objectsList.size()) return;
        for (const auto& object : objectsList[size_t(group)].objectList)
            if (object) object->setActive(active);
    }
    // None if there is no such object.
    template <class Group>
    Ref<SceneObject> GetObject(Group group, size_t place) const {
        if (size_t(group) >= objectsList.size()) return nullptr;
        const auto& objects = objectsList[size_t(group)].objectList;
        return place < objects.size() ? objects[place] : nullptr;
    }
    // Its component, or the first one on or below it.
    template <class T, class Group>
    Ref<T> GetObject(Group group, size_t place) const {
        const auto object = GetObject(group, place);
        return object ? object->template get<T>() : nullptr;
    }
    template <class T, class Group>
    Ref<T> GetComponentInChildren(Group group, size_t place) const {
        const auto object = GetObject(group, place);
        return object ? object->template inChildren<T>(true) : nullptr;
    }
};

}  // namespace halvard
