// The artifact's talents: five pages of five lines. A talent is raised with scrolls, of which the player
// chooses some, or for diamonds; the next one of its line opens after it.
#pragma once

#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"

#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

class GameObject;

class ArtifactTalents : public Shared {
 public:
  static bool CanRaise(int openPages);  // with a scroll in the bag

  explicit ArtifactTalents(Ref<GameObject> root);
  void Open();  // at the page that was left
  void Close() { m_isOpen = false; }
  bool WasOpen() const { return m_isOpen.IsAsLeft() && m_isOpen; }  // when the player went elsewhere
  void Refresh(bool wasRaised);                                     // after an answer

 private:
  void ShowPage(int page);
  void OnClickTalent(int index);
  void ShowTalent();
  void CloseTalent();
  void ShowScrolls();
  void BindScroll(const Ref<GameObject>& cell, int index);
  void Choose(int index, int by);
  void Raise();
  void RaiseForDiamonds();
  void Reset();
  int Missing() const;  // to the next level
  int CoinsOf() const;  // what the chosen scrolls take

  Ref<GameObject> m_root, m_dialog, m_question;  // whether to reset a page
  List<int> m_scrolls = List<int>::New();        // in the bag
  int m_bound = 0;                               // cells of them
  Chosen<Map<int, int>> m_chosen{"scrolls", Map<int, int>::New()};
  List<int> m_levels = List<int>::New();  // as the player saw them last
  Chosen<bool> m_isOpen{"talents"};
  Chosen<int> m_page{"page of talents"};
  Chosen<int> m_talent{"talent", -1};  // whose dialog is open; -1 for none
  Callback<> m_yes;                    // to the question
  int m_held = 0;                      // while a scroll is held: how many the last step took
  Timer m_timer;
};
