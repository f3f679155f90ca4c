// What the player's post allows with a member: a card with buttons, and beside it the posts that may be
// given.
#pragma once

#include "game/family/hall/FamilyMemberData.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilySysChamber;

class FamilyChamberFuncBtns : public UIBase {
 public:
  FamilyChamberFuncBtns(Ref<GameObject> screen, Back<FamilySysChamber> hall);
  void SetShowBtns(const Ref<FamilyMemberData>& member, const List<int>& actions,
                   const List<MemberLevel>& posts);
  void ShowBtns();  // the posts
  void Enable(bool enable) override;

 private:
  Back<FamilySysChamber> m_hall;
  std::int64_t m_playerID = 0;
  int m_height;  // of the card without buttons
  CellPool<UIBase> m_posts;
};
