#pragma once

// Trees of objects as text, for screens, models, effects and scenes:
//
//     {"name": "ShopPanel", "position": [0, 0, 5],
//      "components": [{"class": "ShopPanel", "CloseButton": "Top/Close"}],
//      "children": [{"name": "Top", "children": [{"name": "Close"}]}]}
//
// An object may also have "active", "layer", "tag", "rotation" (degrees) and "scale". A field that refers
// to an object or a component holds its path from the top of the tree ("" is the top itself), one that
// refers to an asset the asset's path. With "template": "Tree.template" an object begins as a copy of that
// one.

#include <functional>
#include <string>

#include "engine/objects/SceneObject.h"

namespace halvard {

using AssetSource = std::function<Ref<Asset>(std::string_view path)>;

// Makes the object below a parent. A broken text gives none and says why in the log, with its name.
Ref<SceneObject> readObject(std::string_view text, const std::string& name, const Ref<SceneObject>& parent,
                            const AssetSource& assets);

// A tree to make copies of: clone(shopTemplate->root(), parent).
class Template : public Asset {
public:
    Template(std::string name, Ref<SceneObject> root) : Asset(std::move(name)), root_(std::move(root)) {}
    ~Template() override { destroyNow(root_); }
    const Ref<SceneObject>& root() const { return root_; }

private:
    Ref<SceneObject> root_;
};

}  // namespace halvard
