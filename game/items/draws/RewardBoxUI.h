// RewardBoxUI: a thing that was won, or a hero as his card, over an object that marks its place. Held, it
// tells what is in it. Fragments show whose they are, and how near he is.
//
//   m_box = New<RewardBoxUI>(place);
//   m_box->Show(RewardBoxData::Of(result));
//   m_box->LayDown();  with its back up, on which a seal hides what it is, until it turns
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"
#include "game/ui/widgets/ItemNormalData.h"

class ItemNormalUI;

struct RewardBoxData : Shared {
  static Ref<RewardBoxData> Of(
      const Ref<GameClient::SLotteryResultItem>& result);  // none for what nobody knows

  Ref<::ItemNormalData> ItemNormalData = New<::ItemNormalData>();
  bool IsNeedSpecialShow = false;  // it glows
  int FirstStars = 0;              // of the hero as whom it was drawn; 0 for a thing
  int FragmentsOf = 0;             // that hero, or the one whose they are
};

class RewardBoxUI : public Shared {
 public:
  explicit RewardBoxUI(Ref<GameObject> boxGO);
  void Show(Ref<RewardBoxData> data);
  void Hide();
  Ref<RewardBoxData> GetData() const { return m_data; }

  // So many fragments of the same hero are still to be seen after these.
  void LeaveOut(int fragments);
  int GetLeftOut() const { return m_leftOut; }

  void LayDown();
  void Promise(int stars);          // shines, since it holds a hero as rare as that, or for 0 something good
  void BreakSeal(int stars);        // it turns to its other back, which tells how rare a hero it is
  Ref<GameObject> Lift();           // somebody shows it elsewhere, until it is turned
  void Stir();                      // something precious is about to turn
  void Turn(int turnedBefore = 0);  // so many others, on which it lies when it comes near
  void Dim(bool isDim);             // while another one matters
  void StandAlone();                // a thing without the card on which it came, in its own light
  bool IsLying() const { return m_isLying; }
  bool IsPrecious() const;     // worth a moment of its own: a rare thing, or the last fragment of a hero
  bool CompletesHero() const;  // so that he can join, or rise a star

 private:
  void ShowHero();
  void Shine(int stars);  // as far as he is rare
  void ShowFragments();
  void StrikeCount();  // how many there are, as it turns
  void ShowTips(Ref<GameObject> btn);
  void HideTips(Ref<GameObject> btn);

  Ref<GameObject> m_boxGO, m_light;
  Ref<ItemNormalUI> m_itemNormalUI;
  Ref<RewardBoxData> m_data;
  int m_leftOut = 0;
  bool m_isLying = false;
};
