// How a hero looks for a while: colours, sizes and faces. What fades leaves its last value; nothing brings
// back the one before.
#include "engine/stage/MeshRenderer.h"
#include "engine/stage/SkinnedRenderer.h"
#include "game/battle/effects/EffectFactory.h"
#include "game/battle/heroes/BattleHeroEntity.h"

namespace {

class ColorChangeEffect : public EffectOf<ColorChangeEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override { Set(m_info->m_colorFrom); }
  void UpdateEffect(double time) override {
    Color color = Lerp(m_info->m_colorFrom, m_info->m_colorTo, m_info->Progress(time));
    color.a = 1;
    Set(color);
  }
  void EndEffect() override { Set(m_info->m_colorTo); }

 private:
  // Of the attacker, or of all whom he hits.
  void Set(Color color) {
    bool isOfAll = !m_info->m_positiveHeroEffect && m_cast.targets;
    for (const auto& hero : isOfAll ? m_cast.targets : List<Ref<BattleHeroEntity>>{Side()}) {
      if (hero->m_evades) continue;
      hero->SetColor(m_info->m_propertyName, color.r, color.g, color.b, color.a, false);
    }
  }
};

class FloatPropertyChangEffect : public EffectOf<FloatPropertyChangEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override { Set(m_info->m_valueFrom); }
  void UpdateEffect(double time) override {
    Set(Lerp(m_info->m_valueFrom, m_info->m_valueTo, m_info->Progress(time)));
  }
  void EndEffect() override { Set(m_info->m_valueTo); }

 private:
  void Set(float value) { Side()->SetFloatProperty(m_info->m_propertyName, value); }
};

class ScaleEffect : public EffectOf<ScaleEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override { Side()->SetScale(m_info->m_scaleFrom); }
  void UpdateEffect(double time) override {
    Side()->SetScale(Lerp(m_info->m_scaleFrom, m_info->m_scaleTo, m_info->Progress(time)));
  }
  void EndEffect() override { Side()->SetScale(m_info->m_scaleTo); }
};

class ChangeFaceEffect : public EffectOf<ChangeFaceEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override { Side()->SetFace(m_info->m_face); }
  void EndEffect() override { Side()->SetFace(FaceMap::FaceType::Default); }
};

// Who moves faster than one's eye is still seen where he stood, pale, as he was then.
class AfterImageEffect : public EffectOf<AfterImageEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override {
    constexpr float pale = 4;
    auto figure = m_cast.attacker->GetGameObject();
    if (!figure || m_cast.attacker->IsHidden()) return;
    m_image = GameObject::CreateTemplate("AfterImage");
    Instantiate(figure, m_image);
    Destroy(m_image->Find("Shadow"));  // and what burns round him
    m_image->Walk(false, KeepLooks);
    m_image->EnterScene();
    for (const auto& renderer : m_image->All<Renderer>()) {
      if (auto material = renderer->GetMaterial()) material->SetFloat("_Hit", pale);
    }
  }
  void UpdateEffect(double time) override {
    if (!m_image) return;
    for (const auto& renderer : m_image->All<Renderer>()) renderer->alpha = 1 - m_info->Progress(time);
  }
  void EndEffect() override { Destroy(m_image); }

 private:
  // Nothing moves it, and nobody can touch it.
  static bool KeepLooks(const GameObject& part) {
    auto components = part.Components();
    for (const auto& component : components) {
      if (!Cast<SkinnedRenderer>(component) && !Cast<MeshRenderer>(component)) component->Remove();
    }
    return false;
  }

  Ref<GameObject> m_image;
};

// Rows may have it; nothing is hidden.
class HideEffect : public EffectOf<HideEffectInfo> {
 public:
  using EffectOf::EffectOf;
  void StartEffect(double) override {}
};

EFFECT(ColorChange, ColorChangeEffect);
EFFECT(FloatChange, FloatPropertyChangEffect);
EFFECT(Scale, ScaleEffect);
EFFECT(ChangeFace, ChangeFaceEffect);
EFFECT(AfterImage, AfterImageEffect);
EFFECT(Hide, HideEffect);

}  // namespace
