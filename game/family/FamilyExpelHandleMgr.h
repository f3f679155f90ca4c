// Tells a player who was sent away by the family.
#pragma once

#include "engine/base/Ref.h"

class FamilyExpelHandleMgr : public Shared {
 public:
  static Ref<FamilyExpelHandleMgr> GetInstance() {
    static auto* instance = new Ref<FamilyExpelHandleMgr>(New<FamilyExpelHandleMgr>());
    return *instance;
  }
};
