// ParticleRenderQSetter: draws the particles of an effect right in front of a widget, or right behind it:
//
//   effect->First<ParticleRenderQSetter>()->m_useSprite = m_icon;
#pragma once

#include "engine/scene/Component.h"

class Material;
class Particles;
class Sprite;
class TextureWidget;

class ParticleRenderQSetter : public Component {
 public:
  List<Ref<Particles>> m_particleSys = m_particleSys.New();
  List<int> m_paticleRenderList = m_paticleRenderList.New();  // their queues while no widget is followed
  int m_defaultRenderQ = 3000;                                // that of the others
  Ref<Sprite> m_useSprite;
  Ref<TextureWidget> m_useTexture;  // wins when both are set
  bool m_isGreater = true;          // in front

  void OnCreated() override;
  void OnStart() override { SetRenderQ(); }
  void OnEnabled() override { SetRenderQ(); }
  void OnFrame() override;

 private:
  void SetRenderQ();

  List<Ref<Material>> m_materials = List<Ref<Material>>::New();  // the effect's own
};
