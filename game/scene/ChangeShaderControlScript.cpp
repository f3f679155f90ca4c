/*
 * Switches the renderers of an object between the plain and the outlined form of their shader, as
 * the player's setting says. Each component applies the setting at its start and again at the
 * GameEffectChangeShader event, which ChangeShaderEvent sends to all that are registered.
 */
#include "game/scene/ChangeShaderControlScript.h"

#include "engine/stage/Renderer.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VornCore.h"

COMPONENT(ChangeShaderControlScript).Field("IgnoreOutLine", &ChangeShaderControlScript::IgnoreOutLine);

static constexpr std::string_view ending = "_OutLine";

static Ref<GameEventMgr> Bus() { return VornCore::GetIntance()->GetEventMgr(); }

void ChangeShaderControlScript::ChangeShaderEvent() {
  if (auto bus = Bus()) bus->SendEvent(New<GameEvent>(EventMainType::GameEffectChangeShader, nullptr));
}

void ChangeShaderControlScript::SetUseShader(bool useOutLine) {
  if (IgnoreOutLine) return;
  for (auto renderer : Owner()->All<Renderer>()) {
    auto material = renderer->GetSharedMaterial();
    // Without the ending both forms compare alike: "TF/RoleMulti_OutLine" becomes "TF/RoleMulti".
    // Other shaders, and renderers without a material, are skipped.
    Text plain = material ? material->GetShader().Replace(ending, "") : Text();
    if (!(plain == "TF/RoleMulti") && !(plain == "TF/NpcMulti")) continue;
    Text wanted = useOutLine ? Str(plain, ending) : plain;
    // The shared material is enough for looking; GetMaterial is called just where the shader
    // really changes.
    if (!(wanted == material->GetShader())) renderer->GetMaterial()->SetShader(wanted);
  }
}

void ChangeShaderControlScript::OnStart() {
  SetUseShader(PreserveSetting::GetInstance()->OpenOutLine());
  Bus()->RegisterHandler(this, {EventMainType::GameEffectChangeShader});
}
void ChangeShaderControlScript::OnDestroyed() { Bus()->UnregisterHandler(this); }

bool ChangeShaderControlScript::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType == EventMainType::GameEffectChangeShader) {
    SetUseShader(PreserveSetting::GetInstance()->OpenOutLine());
  }
  return true;
}
