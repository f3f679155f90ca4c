// LotteryCardRewardPanel: what a draw has brought, in one box or in ten, with a button for another go. It
// reports LeftBtn for that and CloseBtn for anything that closes; its owner closes it.
//
//   m_panel = New<LotteryCardRewardPanel>(m_root, onEvent, "LotteryCardSys/LobbyCardRewardPanel");
//   m_panel->ShowReward(data);
//   m_panel->LayDown(onTouch, onSkip);  as cards with their backs up, which Deal() shows and Turn() turns
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/ui/dialogs/DialogTypes.h"
#include "game/ui/widgets/ItemNormalData.h"

class Atlas;
class ItemNormalUI;

class LotteryCardRewardPanel : public Shared {
 public:
  struct RewardBoxData : Shared {
    Ref<::ItemNormalData> ItemNormalData = New<::ItemNormalData>();
    bool IsNeedSpecialShow = false;  // it glows
    int FirstStars = 0;              // of the hero as whom it was drawn; 0 for a thing
    int FragmentsOf = 0;             // that hero, when he came as these
  };
  struct RewardPanelData : Shared {
    Text AgainCost, AgainCostSprite;
    GameClient::ECostType AgainCostType{};  // none for what is there: keys and tickets
    Ref<Atlas> UseAtlas;
    Text AgainText;
    List<Ref<RewardBoxData>> rewardBoxList = List<Ref<RewardBoxData>>::New();
  };

  // What one could go on for.
  struct Outlook {
    Text free;           // says when the next draw costs nothing
    Text toHero;         // how many draws are left until a hero comes for sure; "" where none does
    float nearHero = 0;  // up to 1
    int heroOfDay = 0;   // who comes most often
  };

  // One box, over an object that marks its place. Held, it tells what is in it. A hero is there as his card,
  // also as one who comes in fragments.
  class RewardBoxUI : public Shared {
   public:
    explicit RewardBoxUI(Ref<GameObject> boxGO);
    void Show(Ref<RewardBoxData> data);
    void LayDown();
    void ShowBack(int stars);  // which may not be his
    bool DropDisguise();
    Ref<GameObject> Lift();  // somebody shows it elsewhere, until it is turned
    void Turn();
    bool IsLying() const { return m_isLying; }
    void Hide();

   private:
    void ShowPerson();
    void showTips(Ref<GameObject> btn);
    void hideTips(Ref<GameObject> btn);

    Ref<GameObject> m_boxGO, m_glow01;
    Ref<ItemNormalUI> m_itemNormalUI;
    Ref<RewardBoxData> m_data;
    bool m_isLying = false, m_isDisguised = false;
  };

  // Of what a draw brought; none for what nobody knows.
  static Ref<RewardBoxData> GetRewardBoxData(const Ref<GameClient::SLotteryResultItem>& result);
  static List<Ref<RewardBoxData>> GetRewardBoxes(const List<Ref<GameClient::SLotteryResultItem>>& results);

  LotteryCardRewardPanel(Ref<GameObject> parent, Callback<DialogEventType> eventCall, Text prefabPath);
  void ShowReward(Ref<RewardPanelData> rewardPanelData);
  // Nobody sees them yet. Calls back by each touch, until more is offered.
  void LayDown(Callback<> touched, Callback<> skip);
  void Disguise(int index, int stars);  // its back is that of somebody with so many; 0 for that of a thing
  bool DropDisguise(int index);         // false without any
  float Deal();                         // out of the scroll; takes so many seconds
  Ref<GameObject> Lift(int index);      // see above
  void Turn(int index);                 // nothing, once it is turned
  bool IsLying(int index) const;
  Ref<GameObject> GetScroll() const { return m_rewardPanelGO->Find("Scroll"); }
  Ref<GameObject> GetTable() const { return m_count == 1 ? m_oneRewardGO : m_tenRewardGO; }  // with the boxes
  void HideReward();
  void OfferMore(bool isOffered);  // the buttons for another go and to close, in place of the one to skip
  void ShowAgainCost(const RewardPanelData& data);  // as it is by now
  void SetAgainCost(Text text, GameClient::ECostType type = {});
  void ShowOutlook(const Outlook& outlook);
  void Destroy();

 protected:
  Ref<GameObject> m_rewardPanelGO;

 private:
  void OnClick(Ref<GameObject> button);
  Ref<RewardBoxUI> BoxAt(int index) const;  // none for what has no box
  void ShowLight(const List<Ref<RewardBoxData>>& boxes);

  Ref<GameObject> m_tenRewardGO, m_oneRewardGO;
  Ref<RewardBoxUI> m_oneReward;
  List<Ref<RewardBoxUI>> m_tenRewardList = List<Ref<RewardBoxUI>>::New();
  int m_count = 0;
  Callback<DialogEventType> m_eventCall;
  Callback<> m_touched;
};
