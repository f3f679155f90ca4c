// How screens wire themselves to the objects of their tree: finding widgets by name, binding buttons, tabs
// and long presses with the interface's sounds, and picking what stands in the 3D scene.
//
//   m_title = GetComponentByName<Label>(m_root, "Label_Title");
//   AddBtnMsg(m_root, "Btn_Close", {this, &BagSystemUI::OnClose});     void OnClose(Ref<GameObject> sender)
//
// Lookups go through the whole tree, hidden objects included, the given object first; none for a none object.
#pragma once

#include <optional>

#include "game/scene/sound/AudioType.h"
#include "game/ui/widgets/UIButtonMsg.h"

class Button;
class Camera;
class Toggle;
struct RayHit;

namespace VNCommonFunc {

using Trigger = UIButtonMsg::Trigger;

// --- Lookups.
inline Ref<GameObject> GetGameObjectByName(Ref<GameObject> objInput, Text strFindName) {
  return objInput ? objInput->Find(strFindName) : nullptr;
}
inline List<Ref<GameObject>> GetGameObjectsByName(Ref<GameObject> objInput, Text strFindName) {
  return objInput->FindAll(strFindName);  // those whose name contains it
}
template <class T>
Ref<T> GetComponentByName(Ref<GameObject> object, Text name) {
  return object ? object->FindComponent<T>(name) : nullptr;
}
template <class T>
List<Ref<T>> GetComponentsByName(Ref<GameObject> object) {
  return object->All<T>();
}
template <class T>
Ref<T> AddSingleComponent(Ref<GameObject> object) {
  return object->GetOrAdd<T>();
}

// --- Messages: the sound first, then the callback. Each call adds one more binding. A sound of MaxCount is
// silence; triggers other than a click have their own.
void AddBtnMsg(Ref<GameObject> object, UIMsgDelegate UICallback, Trigger funcType = Trigger::OnClick,
               AudioType audio = AudioType::BtnClick);
void AddBtnMsg(Ref<GameObject> root, Text name, UIMsgDelegate UICallback, Trigger funcType = Trigger::OnClick,
               AudioType audio = AudioType::BtnClick);
void AddBtnMsg(Ref<Button> button, Callback<> callback, AudioType audio = AudioType::BtnClick);
void AddTabMsg(Ref<Toggle> toggle, Callback<> callback,
               AudioType audio = AudioType::TabChange);  // heard when on
void ChangeBtnMsg(Ref<GameObject> object, UIMsgDelegate UICallback, Trigger funcType = Trigger::OnClick,
                  AudioType audio = AudioType::BtnClick);
void DelBtnMsg(Ref<GameObject> object);  // all of the object's
void UAddBtnMsg(Ref<GameObject> object,
                UIMsgDelegate callback);  // the only one of the object's button, silent
void AddLongPressListener(Ref<GameObject> object, UIMsgDelegate callback);
void AddBtnScaleAndColor(Ref<GameObject> object);  // pressed, it darkens and shrinks

// --- What the pointer meets in the scene; nothing while it is over a widget or outside the camera's picture.
Ref<GameObject> CameraRayCollideWithObject(Ref<Camera> rayCamera);  // for exactly one touch
std::optional<RayHit> GetCameraHitInfo(Ref<Camera> rayCamera, List<Text> layerMaskName = nullptr);

float FloatLerp(float from, float to, float t);
Ref<GameObject> InstantiatePrefab(Ref<GameObject> prefab,
                                  Ref<GameObject> parent);  // unmoved, unturned, scale 1
Text RemoveBlankChar(Text oldString);                       // line breaks and tabs

}  // namespace VNCommonFunc
