// WelfarePage: a page of the welfare hub. It keeps what the server tells of its activity, whether it is on
// the screen or not, and draws it when the hub enters it.
//
//   class ChestSysMgr : public WelfarePage { ... };
//
//   const WelfareTab tab({ActivityType_SeniorChest}, &ChestSysMgr::GetInstance);
//
// With that the hub lists it while it is open, and shows a red dot at its button and in the lobby.
#pragma once

#include <functional>
#include <vector>

#include "abi/ActivityEnums.h"
#include "engine/scene/GameObject.h"
#include "game/core/ServerListener.h"

class WelfarePage : public ServerListener {
 public:
  using ActivityType = GameClient::ActivityType;

  virtual bool Opened(ActivityType type) = 0;      // is its activity held?
  virtual bool HaveReward(ActivityType type) = 0;  // does something wait there?
  virtual void Enter(ActivityType type);           // again while it is shown: it is drawn anew
  void Hide();
  virtual void Close();  // what is on the screen; what is known stays
  void Destroy() override;

 protected:
  explicit WelfarePage(const char* tree) : m_tree(tree) {}

  virtual void Build() {}     // m_root has just been made
  virtual void Draw() = 0;    // again after each change
  virtual void ShowTime() {}  // once a second while it is shown

  bool IsShown() const { return m_root && m_root->IsActive(); }
  // What the list of activities says of it; nothing changes for one that isn't listed.
  void ShowIndexTexts(const char* title, const char* description);

  Ref<GameObject> m_root;
  ActivityType m_type = GameClient::ActivityType_Null;  // that it was entered for

 private:
  const char* m_tree;
};

struct WelfareTab {
  using Types = std::vector<GameClient::ActivityType>;
  enum Tells { Lobby, HubOnly };

  template <class Page>
  WelfareTab(Types types, Ref<Page> (*page)(), Tells tells = Lobby)
      : WelfareTab(
            std::move(types), [page]() -> Ref<WelfarePage> { return page(); }, tells) {}

  static const std::vector<WelfareTab>& All();
  static const WelfareTab* Of(int type);  // none for a type that has no page

  Types types;
  std::function<Ref<WelfarePage>()> page;
  Tells tells;

 private:
  WelfareTab(Types types, std::function<Ref<WelfarePage>()> page, Tells tells);
};
