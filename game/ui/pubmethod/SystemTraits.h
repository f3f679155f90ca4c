// What a feature tells about the systems that it owns, each in a line of its own .cpp:
//
//   static const RedTip tip(ELimitSystemType_ShopCommon, &ShopSys::CheckRedTips);  does something new wait
//   there? static const OpenRule rule(ELimitSystemType_Carnival, &CarnivalRefusal);       why it can't be
//   opened now, or "" static const SystemRequest request(ELimitSystemType_Pet, [] { return
//   New<PetSysPara>(...); });
//
// A system without a request of its own is entered by the plain one of Navigation.cpp.
#pragma once

#include <functional>

#include "abi/EnumNames.h"
#include "engine/base/Enlist.h"
#include "game/core/ChangeSysPara.h"

template <class Answer>
class SystemTrait {
 public:
  SystemTrait(GameClient::ELimitSystemType system, std::function<Answer()> ask) {
    Enlist(All(), "trait of the system", int{system}, std::move(ask));
  }

  // What the system's owner answers, or the other value while nobody has told.
  static Answer Ask(GameClient::ELimitSystemType system, Answer otherwise) {
    auto at = All().find(system);
    return at == All().end() ? otherwise : at->second();
  }

 private:
  static std::map<int, std::function<Answer()>>& All() {
    static auto* all = new std::map<int, std::function<Answer()>>();
    return *all;
  }
};

using RedTip = SystemTrait<bool>;
using OpenRule = SystemTrait<Text>;
using SystemRequest = SystemTrait<Ref<ChangeSysPara>>;
