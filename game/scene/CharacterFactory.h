// Makes the models of heroes, people and pets.
#pragma once

#include "engine/base/Ref.h"

class GameResourceMgr;

class CharacterFactory : public Shared {
 public:
  explicit CharacterFactory(Ref<GameResourceMgr> resources) : m_resources(resources) {}

 private:
  Ref<GameResourceMgr> m_resources;
};
