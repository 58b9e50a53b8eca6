/*
 * Lays out a board of cubes in the world and looks down on it through a camera of its own. Init
 * takes the camera out of the panel's tree and builds the cubes from one pattern; onDestroy
 * removes both again.
 */
#include "client/spare/ui/map/WorldViewPanel.h"

#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Touch.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"

namespace halvard {

SCREEN(WorldViewPanel, "Popup/Map/WorldViewPanel")
HINTS(WorldViewPanel,
      anchored("Anchor_TR", Pivot::TopRight, {part("Camera"), part("OrgCube"), closeButton("CloseButton")}))

void WorldViewPanel::Init() {
    constexpr float height = 1200, cubeSize = 128, touchScale = 1000;
    constexpr int rows = 8, cubeLayer = 10;
    onClick(CloseButton, "UI_CloseBtn", bind<&WorldViewPanel::Close>(this));
    const auto touch = CloseButton->get<TouchArea>();
    // A touch area a thousand times the button's size lets a tap far outside the button close the
    // panel.
    touch->setSize(touch->size() * touchScale);

    // Without a parent, the panel's scale and position no longer act on the camera, but it must
    // then be destroyed by hand.
    Camera->setParent(nullptr);
    Camera->setLocalScale(Vec3(1));
    Camera->setPosition({0, height, 0});
    Camera->setEuler({90, 0, 0});
    const auto camera = Camera->add<halvard::Camera>();
    camera->farPlane = 2 * height;
    camera->order = 1;  // over the main camera's picture

    const auto look = OrgCube->add<MeshRenderer>();
    look->mesh = new Mesh("Cube", boxMesh(Vec3(1)));
    look->setMaterials({new Material("Block", findShader("Lit"))});
    for (int column = 0; column < rows; ++column)
        for (int row = 0; row < rows; ++row) {
            const auto cube = Cubes.emplace_back(clone(OrgCube));
            cube->layer = cubeLayer;
            cube->setLocalScale(Vec3(cubeSize));
            // Columns run from x = 448 down to 448 - 128 * 7 = -448 and rows from z = -448 up to
            // 448, so the board is centred on the origin.
            cube->setPosition({448 - cubeSize * float(column), -100, cubeSize * float(row) - 448});
        }
    // The pattern is hidden only after the copying, so the copies are made from an active object.
    OrgCube->setActive(false);
}

void WorldViewPanel::onDestroy() {
    UIBasePanel::onDestroy();
    destroy(Camera);
    for (const auto& cube : Cubes) destroy(cube);
}

}  // namespace halvard
