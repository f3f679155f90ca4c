// What a feature tells about the systems that it owns, in the file Entrance.cpp of its folder: how each is
// entered, when it may be, and whether something new waits there.
//
//   const SystemEntry entry(ELimitSystemType_Pet, ESubSys::Pet);
//   const SystemWindow window(ESysTypeDialog::PointLottery, ELimitSystemType_DungeonLottery, &Open, &Close);
//   const OpenRule rule(ELimitSystemType_Carnival, &CarnivalRefusal);   why it can't be opened now, or ""
//   const RedTip tip(ELimitSystemType_ShopCommon, &ShopSys::CheckRedTips);
//
// Navigation.h is the gate that asks them.
#pragma once

#include <functional>
#include <set>

#include "abi/EnumNames.h"
#include "engine/base/Enlist.h"
#include "game/core/ChangeSysPara.h"

enum class ESysTypeDialog : std::int32_t;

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

class OpenRule : public SystemTrait<Text> {
 public:
  enum Hours { OfTheTable, OfTheRule };  // when it is held

  OpenRule(GameClient::ELimitSystemType system, std::function<Text()> ask, Hours hours = OfTheTable)
      : SystemTrait(system, std::move(ask)) {
    if (hours == OfTheRule) Timed().insert(system);
  }
  static bool KnowsHours(GameClient::ELimitSystemType system) { return Timed().contains(system); }

 private:
  static std::set<int>& Timed() {
    static auto* timed = new std::set<int>();
    return *timed;
  }
};

// A system with a screen of its own, or a page of one. The request that opens it is made for each visit;
// mostly the plain one will do. One whose screen lies over the town says how that opens there.
class SystemEntry {
 public:
  using Request = std::function<Ref<ChangeSysPara>()>;

  SystemEntry(GameClient::ELimitSystemType system, ESubSys screen, int page = 0, Request request = nullptr,
              void (*inTown)() = nullptr);
  static const SystemEntry* Of(GameClient::ELimitSystemType system);  // none when nobody owns it

  ESubSys screen;
  int page;
  Request request;
  void (*inTown)();
};

// A small window that counts as a system: the server may close it while it is open. With the system None it
// is always open.
class SystemWindow {
 public:
  SystemWindow(ESysTypeDialog window, GameClient::ELimitSystemType system, std::function<void()> open,
               std::function<void()> close);
  static const std::map<ESysTypeDialog, SystemWindow>& All();

  GameClient::ELimitSystemType system;
  std::function<void()> open, close;
};
