// Where scene objects are. World values are computed when asked for, and kept until something moves.
#include "engine/scene/GameObject.h"

namespace {

// A scale of 0 has no inverse: everything is at the centre then.
Vec3 Divided(Vec3 a, Vec3 b) {
  return {b.x ? a.x / b.x : 0, b.y ? a.y / b.y : 0, b.z ? a.z / b.z : 0};
}

bool IsSame(Vec3 a, Vec3 b) {
  return a.x == b.x && a.y == b.y && a.z == b.z;
}

}  // namespace

const GameObject::Placement& GameObject::InWorld() const {
  if (!m_worldStale) return m_world;
  // A fresh value implies fresh values in all parents, since computing it asks them first.
  // SpreadStaleness relies on this.
  m_worldStale = false;
  // Grows when the value is computed anew, so several moves between two questions count as one.
  ++m_world.version;
  m_world.position = m_position;
  m_world.rotation = m_rotation;
  m_world.scale = m_scale;
  if (m_parent) {
    const Placement& above = m_parent->InWorld();
    // With a parent at x = 10 and scale 2, unturned, a local x of 1 gives 12.
    m_world.position = above.position + above.rotation * Scaled(above.scale, m_position);
    m_world.rotation = above.rotation * m_rotation;
    m_world.scale = Scaled(above.scale, m_scale);
  }
  return m_world;
}

void GameObject::PlacementChanged() {
  // Only the moved object raises its mark; those below merely become stale.
  MarkChanged(&ChangeMark::moved);
  SpreadStaleness();
}

void GameObject::SpreadStaleness() {
  // All below is stale already, so repeated moves cost nothing until somebody asks again.
  if (m_worldStale) return;
  m_worldStale = true;
  for (GameObject* child : m_children) child->SpreadStaleness();
}

void GameObject::PlaceInWorld(const Placement& placement) {
  // The reverse of InWorld: under a parent of scale 2, a world scale of 3 becomes 1.5 locally. The
  // fields are set directly, so that the three together count as one change.
  m_position = m_parent ? m_parent->ToLocal(placement.position) : placement.position;
  m_rotation = m_parent ? m_parent->Rotation().Inverse() * placement.rotation : placement.rotation;
  m_scale = m_parent ? Divided(placement.scale, m_parent->WorldScale()) : placement.scale;
  PlacementChanged();
}

void GameObject::SetLocalPosition(Vec3 position) {
  if (IsSame(position, m_position)) return;
  m_position = position;
  PlacementChanged();
}

void GameObject::SetLocalRotation(Quat rotation) {
  // Before the comparison, so that the same rotation at another length is no change.
  rotation = rotation.Normalised();
  if (rotation == m_rotation) return;
  m_rotation = rotation;
  PlacementChanged();
}

void GameObject::SetLocalScale(Vec3 scale) {
  if (IsSame(scale, m_scale)) return;
  m_scale = scale;
  PlacementChanged();
}

void GameObject::ResetPlacement() {
  SetLocalPosition({});
  SetLocalRotation({});
  SetLocalScale({1, 1, 1});
}

Vec3 GameObject::Position() const {
  return InWorld().position;
}

Quat GameObject::Rotation() const {
  return InWorld().rotation;
}

Vec3 GameObject::WorldScale() const {
  return InWorld().scale;
}

void GameObject::SetPosition(Vec3 position) {
  // With the parent at x = 10 and scale 2, a world x of 12 is stored as 1.
  SetLocalPosition(m_parent ? m_parent->ToLocal(position) : position);
}

void GameObject::SetRotation(Quat rotation) {
  rotation = rotation.Normalised();
  SetLocalRotation(m_parent ? m_parent->Rotation().Inverse() * rotation : rotation);
}

Vec3 GameObject::ToWorld(Vec3 localPoint) const {
  const Placement& world = InWorld();
  return world.position + world.rotation * Scaled(world.scale, localPoint);
}

Vec3 GameObject::ToLocal(Vec3 worldPoint) const {
  const Placement& world = InWorld();
  // Undoes ToWorld in reverse order: offset, rotation, scale. An axis with scale 0 gives 0.
  return Divided(world.rotation.Inverse() * (worldPoint - world.position), world.scale);
}

void GameObject::LookAt(Vec3 point) {
  SetRotation(Quat::Looking(point - Position()));
}

void GameObject::Turn(float degrees) {
  // Multiplied from the right, the turn is about the object's own axis; TurnAbout multiplies from
  // the left for a world axis.
  SetLocalRotation(m_rotation * Quat::About({0, 1, 0}, degrees));
}

void GameObject::TurnAbout(Vec3 worldAxis, float degrees) {
  SetRotation(Quat::About(worldAxis, degrees) * Rotation());
}
