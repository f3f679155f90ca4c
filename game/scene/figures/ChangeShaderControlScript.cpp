/*
 * Moves the listed parts between two shaders whose names differ only by an ending, following the
 * player's setting at the start and again on each event. Each switch first runs CheckUpdate, which
 * drops the parts that are gone and looks for new ones in their place.
 */
#include "game/scene/figures/ChangeShaderControlScript.h"

#include "engine/stage/Renderer.h"
#include "game/config/PreserveSetting.h"
#include "game/core/Bus.h"
#include "game/core/VornCore.h"

COMPONENT(ChangeShaderControlScript)
    .Field("ChangeList", &ChangeShaderControlScript::ChangeList)
    .Field("IgnoreOutLine", &ChangeShaderControlScript::IgnoreOutLine);

static constexpr std::string_view ending = "_OutLine";

// Without the outline; "" for what has no material.
static Text PlainShader(const Ref<Renderer>& renderer) {
  auto material = renderer ? renderer->GetSharedMaterial() : nullptr;
  return material ? material->GetShader().Replace(ending, "") : "";
}

void ChangeShaderControlScript::ChangeShaderEvent() {
  if (auto bus = Bus()) bus->SendEvent(New<GameEvent>(EventMainType::GameEffectChangeShader, nullptr));
}

void ChangeShaderControlScript::SetUseShader(bool useOutLine) {
  // The shaders stay as they are, even when the outline is turned off.
  if (IgnoreOutLine) return;
  // Must come before the loop, which uses each part without testing it for null.
  CheckUpdate();
  for (auto part : ChangeList) {
    auto renderer = part->Get<Renderer>();
    Text plain = PlainShader(renderer);
    if (plain.IsEmpty()) continue;
    // "TF/NpcMulti" becomes "TF/NpcMulti_OutLine" and back; a part that already has the wanted one
    // is left alone.
    Text wanted = useOutLine ? Str(plain, ending) : plain;
    if (!(wanted == renderer->GetSharedMaterial()->GetShader())) renderer->GetMaterial()->SetShader(wanted);
  }
}

void ChangeShaderControlScript::CheckUpdate() {
  int before = ChangeList.Count();
  ChangeList.RemoveAll([](auto& part) { return !part; });
  // The model is searched only when a part was lost; one put on beside a complete list isn't found
  // here.
  if (ChangeList.Count() == before) return;
  for (auto renderer : Owner()->All<Renderer>(true)) {
    Text plain = PlainShader(renderer);
    // PlainShader has taken the ending off, so parts count whether or not they show the outline
    // now.
    bool hasOutline = plain == "TF/RoleMulti" || plain == "TF/NpcMulti";
    if (hasOutline && !ChangeList.Contains(renderer->Owner())) ChangeList.Add(renderer->Owner());
  }
}

void ChangeShaderControlScript::OnStart() {
  SetUseShader(PreserveSetting::GetInstance()->OpenOutLine());
  if (auto bus = Bus()) bus->RegisterHandler(this, {EventMainType::GameEffectChangeShader});
}

bool ChangeShaderControlScript::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType == EventMainType::GameEffectChangeShader) {
    SetUseShader(PreserveSetting::GetInstance()->OpenOutLine());
  }
  return true;
}
