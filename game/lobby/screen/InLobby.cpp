/*
 * Collects what the features say of themselves and answers the lobby's questions from it. Each
 * InLobby enlists its own address as it is constructed, so it must stay where it is for as long as
 * the program runs. Arrive, Of and the Listener walk that list; what a feature leaves unsaid is
 * answered from its row in the table of systems.
 */
#include "game/lobby/screen/InLobby.h"

#include <map>
#include <string_view>

#include "abi/ActivityEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Enlist.h"
#include "game/core/ServerListener.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

// Features in different source files are constructed in no fixed order, so the list is made at the
// first call, whoever comes first, and is never deleted.
std::vector<const InLobby*>& Enlisted() {
  static auto* all = new std::vector<const InLobby*>();
  return *all;
}

ELimitSystemType IdOf(const Ref<SLimitSystemData>& row) {
  return static_cast<ELimitSystemType>(row->guid_);
}

class Listener : public ServerListener {
 public:
  Listener() {
    Listen(EventMainType::SystemMessageEvent);
    // The takers are copied once, here: a feature enlisted after Listen would hear nothing.
    for (const InLobby* feature : InLobby::All()) {
      for (const InLobby::News& news : feature->hears) m_takers[news.name].push_back(news.take);
    }
  }
  bool HandleMessage(Ref<GameEvent> evt) override {
    if (evt->EvtType == EventMainType::FromServer) {
      auto told = evt->Para.As<Ref<FromServerData>>();
      Take(told->m_cmd, *told);
    } else if (evt->Para.Is<Text>()) {
      // A feature's message carries only its name, so the taker gets an empty record.
      Take(evt->Para.As<Text>(), FromServerData());
    }
    return false;
  }

 private:
  void Take(const Text& name, const FromServerData& told) {
    auto takers = m_takers.find(name.View());
    if (takers == m_takers.end()) return;
    for (auto take : takers->second) take(told);
  }

  // The keys are views into the names given in `hears`, whose characters must outlive the
  // listener.
  std::map<std::string_view, std::vector<void (*)(const FromServerData&)>> m_takers;
};

Ref<Listener>& TheNews() {
  static auto* news = new Ref<Listener>();
  return *news;
}

}  // namespace

InLobby::InLobby(LobbyTraits traits) : LobbyTraits(std::move(traits)) {
  static auto* buttons = new std::map<std::string_view, const InLobby*>();
  if (HasButton()) Enlist(*buttons, "button of the lobby", std::string_view(button), this);
  Enlisted().push_back(this);
}
const std::vector<const InLobby*>& InLobby::All() {
  return Enlisted();
}
const InLobby* InLobby::Of(const SLimitSystemData& system) {
  for (const InLobby* feature : All()) {
    auto row = feature->HasButton() ? feature->System() : nullptr;
    if (row && row->guid_ == system.guid_) return feature;
  }
  return nullptr;
}

void InLobby::Arrive() {
  bool isFirst = !std::exchange(VornCore::GetInstance()->GetDataMgr()->isEnterLobby, true);
  // Two rounds, so that every atLogin has run before the first arrives does.
  for (const InLobby* feature : All()) {
    if (isFirst && feature->atLogin) feature->atLogin();
  }
  for (const InLobby* feature : All()) {
    if (feature->arrives) feature->arrives();
  }
}

void InLobby::Listen() {
  if (!TheNews()) TheNews() = New<Listener>();
}

Ref<SLimitSystemData> InLobby::System() const {
  if (system != ELimitSystemType_None) return NewSysOpenDialog::GetSysInfo(system);
  auto rows = NewSysOpenDialog::GetSysOpenInfoByColliderName(button);
  return rows.Count() ? rows[0] : nullptr;
}

bool InLobby::IsShown() const {
  if (isShown) return isShown();
  auto row = System();
  // Without a row the button shows, whereas Waits then answers no.
  return !row || PubMethod::CheckSysOpen(IdOf(row), true);
}

bool InLobby::Waits() const {
  if (waits) return waits();
  auto row = System();
  return row && PubMethod::CheckRetTips(IdOf(row));
}
