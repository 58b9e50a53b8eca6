#pragma once

// The place of the dragons, who bring the cards of a gacha show. Without their models nobody is there, and
// everything takes its time all the same.

#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard::GachaEventMgr {

void CachingModels();  // at the start of a stage: one in each frame, until a show needs them

void LoadModels();                          // as the draw asks for them
Routine StartEvent(Ref<SceneObject> veil);  // they arrive; the veil covers the change of the scene
void Show(bool isShown);                    // a game has a place of its own
void CloseEvent();

void ChangeMapAndDragonByEventType();  // whatever does not change stays

// The main dragon lands behind the cards, breathes fire on them and takes off.
void StartDragonEvent();
void StartFireEventUpdate(Action<> burns);
void StartUpEventUpdate();

}  // namespace halvard::GachaEventMgr
