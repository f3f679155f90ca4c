// BattleEntity: a model on the battlefield, or in a story. Effects colour, dissolve, hide and scale the whole
// of it at once. It moves at once, but turns gradually to where it is told to look.
#pragma once

#include <vector>

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class Material;
class Renderer;

class BattleEntity : public Shared {
 public:
  explicit BattleEntity(Ref<GameObject> model);

  void Active(bool active);
  virtual Ref<GameObject> GetGameObject() const { return m_gameObject; }
  virtual void UpdateEntity(double time);
  virtual void SetPosition(Vec3 position);
  virtual void Destory();

  bool IsHidden() const { return m_isHidden; }
  void Appear(bool apear);    // shows or hides what it is made of; it stays active
  void SetScale(Vec3 scale);  // of its usual size
  Vec3 GetPosition() const { return m_position; }
  Quat GetRotation() const { return m_rotation; }
  // Where it turns to.
  void SetRotation(Quat rotation) { m_rotation = rotation; }
  void SetRotationByEuler(float x, float y, float z) { m_rotation = Quat::FromEuler({x, y, z}); }
  void SetLookAtTarget(Vec3 point);

  // --- Properties of its materials, as they were set last, else as they are usually.
  Color GetColor(const Text& name) const;
  float GetFloat(const Text& name) const { return m_curFloatSet.Find(name); }
  void SetColor(const Text& name, float r, float g, float b, float a, bool forbidenWeapon);
  void SetFloatProperty(const Text& name, float value);

 protected:
  // What effects change, collected once; again when the model got other parts.
  void GetChangableComponents(const Ref<GameObject>& node);
  void ClearChangableComponents();
  void HideAlong(const Ref<GameObject>& node);  // when it hides; nothing else changes it

  float m_size = 1;        // the usual one
  float m_turnSpeed = 60;  // degrees a second
  Vec3 m_position;
  Quat m_rotation;
  Ref<GameObject> m_gameObject;

 private:
  std::vector<Ref<Renderer>> m_renderers;
  std::vector<Ref<Material>> m_changableMaterials;
  Map<Text, Color> m_curColorSet;
  Map<Text, float> m_curFloatSet;
  double m_time = 0;
  bool m_isHidden = false;  // and so is what it gets meanwhile, the sword of the fallen for instance
};
