/*
 * Binds sounds and callbacks to widgets, and turns pointer positions into rays through a camera. A
 * binding puts the sound's listener ahead of the caller's callback on one component, so a single
 * event runs both in that order. Object messages live in UIButtonMsg components, while buttons and
 * toggles use their own listener lists, so DelBtnMsg and ChangeBtnMsg don't touch what was added
 * to a Button directly.
 */
#include "game/ui/VNCommonFunc.h"

#include "engine/input/Input.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Raycast.h"
#include "engine/ui/ButtonColor.h"
#include "engine/ui/ButtonScale.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UICamera.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/LongPressListener.h"

namespace {

constexpr float layeredRayLength = 99999;

// Read by the number of a Trigger, so the order must stay that of the enum.
const char* const triggerNames[] = {"OnClick", "OnMouseOver", "OnMouseOut",
                                    "OnPress", "OnRelease",   "OnDoubleClick"};

}  // namespace

void VNCommonFunc::AddBtnMsg(Ref<GameObject> object, UIMsgDelegate UICallback, Trigger funcType,
                             AudioType audio) {
  if (!object) return EngineLog(LogLevel::Error, "a button message for an object that isn't there");
  // BtnClick is also the default argument, so for another trigger it counts as no choice: OnPress
  // with BtnClick gets the sound found under "OnPress". Any other sound is kept as given.
  if (funcType != Trigger::OnClick && audio == AudioType::BtnClick) {
    audio = AudioTypeConvert::GetAudioTyep(triggerNames[static_cast<int>(funcType)]);
  }
  // A new component for each binding lets one object answer several triggers; binding the same
  // callback twice runs it twice.
  Ref<UIButtonMsg> message = object->Add<UIButtonMsg>();
  message->trigger = funcType;
  message->m_uiMsgDelegate = {message.Get(), [audio](Ref<GameObject>) { PubMethod::PlaySound(audio); }};
  message->m_uiMsgDelegate.Add(UICallback);
}

void VNCommonFunc::AddBtnMsg(Ref<GameObject> root, Text name, UIMsgDelegate UICallback, Trigger funcType,
                             AudioType audio) {
  Ref<GameObject> object = GetGameObjectByName(root, name);
  if (!object) return EngineLog(LogLevel::Error, Str("a button message for ", name, ", which isn't there"));
  AddBtnMsg(object, UICallback, funcType, audio);
}

void VNCommonFunc::AddBtnMsg(Ref<Button> button, Callback<> callback, AudioType audio) {
  button->clicks.Add({button.Get(), [audio] { PubMethod::PlaySound(audio); }});
  button->clicks.Add(callback);
}

void VNCommonFunc::AddTabMsg(Ref<Toggle> toggle, Callback<> callback, AudioType audio) {
  // The check guards the sound alone. The callback also hears of a toggle going off and has to ask
  // for the value itself.
  toggle->changes.Add({toggle.Get(), [audio] {
                         if (Toggle::Current()->GetValue()) PubMethod::PlaySound(audio);
                       }});
  toggle->changes.Add(callback);
}

void VNCommonFunc::ChangeBtnMsg(Ref<GameObject> object, UIMsgDelegate UICallback, Trigger funcType,
                                AudioType audio) {
  // Takes away the messages of other triggers too: changing OnClick also drops an earlier OnPress.
  // The object must exist.
  DelBtnMsg(object);
  AddBtnMsg(object, UICallback, funcType, audio);
}

// Loops because AddBtnMsg may have added several components, and ends only because Remove takes
// one off before the next Get.
void VNCommonFunc::DelBtnMsg(Ref<GameObject> object) {
  while (Ref<UIButtonMsg> message = object->Get<UIButtonMsg>()) message->Remove();
}

void VNCommonFunc::UAddBtnMsg(Ref<GameObject> object, UIMsgDelegate callback) {
  Ref<Button> button = object->Get<Button>();
  Listeners<Ref<GameObject>> call = callback;
  // Assigning replaces the earlier clicks, sounds included. A click names no sender, so the object
  // is captured, and through Get() so that its own button doesn't keep it alive.
  if (button) button->clicks = {object.Get(), [object = object.Get(), call] { call(object); }};
}

void VNCommonFunc::AddLongPressListener(Ref<GameObject> object, UIMsgDelegate callback) {
  if (object) object->GetOrAdd<LongPressListener>()->longPressed.Add(callback);
}

void VNCommonFunc::AddBtnScaleAndColor(Ref<GameObject> object) {
  if (!object) return;
  Ref<ButtonColor> color = object->GetOrAdd<ButtonColor>();
  color->SetTarget(object);
  for (ButtonState state : {ButtonState::Normal, ButtonState::Hover, ButtonState::Disabled})
    color->SetColor(state, {});
  color->SetColor(ButtonState::Pressed, Color::FromBytes(200, 200, 200));
  Ref<ButtonScale> scale = object->GetOrAdd<ButtonScale>();
  scale->SetTarget(object);
  scale->SetHoverScale({1, 1, 1});
  scale->SetPressedScale({0.9f, 0.9f, 0.9f});
}

Ref<GameObject> VNCommonFunc::CameraRayCollideWithObject(Ref<Camera> rayCamera) {
  if (Input::TouchCount() != 1) return nullptr;
  auto hit = Raycast(rayCamera->RayThrough(Input::GetTouch(0).position));
  return hit ? hit->object : nullptr;
}

std::optional<RayHit> VNCommonFunc::GetCameraHitInfo(Ref<Camera> rayCamera, List<Text> layerMaskName) {
  Vec2 pointer = Input::PointerPosition().XY();
  Rect seen = rayCamera->GetPixelRect();
  // A pointer exactly on the border counts as outside.
  bool inside =
      pointer.x > seen.x && pointer.x < seen.Right() && pointer.y > seen.y && pointer.y < seen.Top();
  if (!inside || UICamera::HoveredWidget()) return std::nullopt;
  Ray ray = rayCamera->RayThrough(pointer);
  if (!layerMaskName) return Raycast(ray);
  std::uint32_t layers = 0;
  // The masks are joined by their bits, so a hit on any named layer counts.
  for (Text name : layerMaskName) layers |= LayerMask({name});
  return Raycast(ray, layeredRayLength, layers);
}

float VNCommonFunc::FloatLerp(float from, float to, float t) {
  return Lerp(from, to, t);
}

Ref<GameObject> VNCommonFunc::InstantiatePrefab(Ref<GameObject> prefab, Ref<GameObject> parent) {
  Ref<GameObject> copy = Instantiate(prefab, parent);
  // Gives the copy its prefab's name, so that lookups by that name find it.
  copy->SetName(prefab->Name());
  copy->ResetPlacement();
  return copy;
}

Text VNCommonFunc::RemoveBlankChar(Text oldString) {
  // Spaces stay: "a b\tc" becomes "a bc".
  return oldString.Replace("\r", "").Replace("\n", "").Replace("\t", "");
}
