#pragma once

// The object of the HUD, which is no screen, the mode in which the player sees only the world, and what lies
// behind screens.

#include "engine/objects/Object.h"

namespace halvard {

class SceneObject;
class Unit;

namespace UIMgr {

void ShowHUDPanel(bool active);  // made at its first use
void DestroyHUDPanel();          // when the stage is left
Ref<SceneObject> HUDPanel();     // none outside of a stage

}  // namespace UIMgr

namespace UIPanelCloser {

// Before something else opens in front of the HUD.
void OnCloseHUDFrontPanels();
void OnCloseHudFrontSimplePanels();
void OnSetOutForNpc();  // these panels, and the HUD's menu: the player has turned to somebody far away

}  // namespace UIPanelCloser

// Only in builds with the switch OpenHudUIHideMenu. The back key ends the mode.
namespace UIHideHelper {

inline bool isPlayingUIHide = false;
void StartHideUI();
void EndHideUI();
void EnableUIList(bool active);  // the HUD's controls, the joystick and the name plates

}  // namespace UIHideHelper

namespace UILogic {

// The world camera; full screens switch it off, and only the drawing stops.
void OnMainCameraEnable(bool enable);

void SetHudSubMoneyCloseAll();
void SleepModePanelCloseSetting();

void EndNpcFunction();  // on arrival nobody talks; a walk goes on

}  // namespace UILogic

// The main character goes to an NPC and talks to it once it stands there idle and the player is free.
void walkToTalk(Unit& hero, const Unit& npc);
inline constexpr float npcEarshot = 5;  // metres
// In the HUD's list of villagers, the one whom the main character was sent to.
void unmarkNpc();

}  // namespace halvard
