// Making screens, widgets and effects from templates. Copies keep the template's own name and local
// placement.
#pragma once

#include "engine/scene/GameObject.h"

class Camera;

namespace PubMethod {

// By resource path, below the parent (none: at the scene root). None when there is no such template.
Ref<GameObject> GetInstanceGObyPath(Text path, Ref<GameObject> parent);
Ref<GameObject> OnScreen(Text path);  // the same, below the camera of the UI: a window or a screen
Ref<GameObject> Template(Text path);  // itself, for a pool of cells
Ref<GameObject> GetInstanceGobyPrefab(Ref<GameObject> prefab, Ref<GameObject> parent);

// The templates of a few paths are kept until their cache is emptied.
void DeleteResourcePathRegister_UIDotClear();
void DeleteResourcePathRegister_UITimingClear();
void DeleteResourcePathRegister_FightingDotClear();

// Hangs the child below the parent, unmoved, unturned, scale 1 and on the parent's layer.
void DefineChildPosition(Ref<GameObject> child, Ref<GameObject> parent);
// Lets its clips and particles run at real speed whatever the time scale is now.
void IgnoreTimeScale(Ref<GameObject> object);
// Where a point of the scene shows on the UI's plane (z 0); zero without either camera.
Vec3 WorldPosToScreenPos(Ref<Camera> gameCamera, Ref<Camera> uiCamera, Vec3 position);

}  // namespace PubMethod
