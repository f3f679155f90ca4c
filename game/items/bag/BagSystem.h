// BagSystem: the inventory, in five tabs, with one item chosen and its details beside the list. Items are
// used, put together, sold, or the player is told where they come from.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/base/Value.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"

class BagSystemUI;
class FashionShowcase;
class GameObject;
enum class BagSysEventType;
struct FuWenSysItemData;
struct GameItem;

const GameClient::SItemData& RowOf(const GameItem& item);

class BagSystem : public SubSysBase {
 public:
  enum class BagSysType { All, Equip, Props, CardDebris, Debris };

  BagSystem();
  static bool CheckShowRedTips();  // a gift can be opened
  static bool IsGiftItem(const GameClient::SItemData& item, bool checkCanOpen);

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  using Stack = Ref<GameItem>;

  // --- The list.
  void OnUIEvent(BagSysEventType eventType, Value para);
  void ShowTab(BagSysType tab);
  bool IsInTab(const GameItem& item) const;
  List<Stack> GetShownItems() const;
  void Fill();
  void ShowDetails(const GameItem& item);
  void Sell();

  // --- What is done with the chosen item.
  Stack Chosen() const;
  void Act();
  void UseItem(const GameItem& item);
  void UseResetItem(const GameItem& item);
  void UseRuneBox(const GameItem& item);
  void UseGiftBox(const GameItem& item);
  void ChooseGifts(const GameItem& item);
  void OfferKey(int key);
  void UseOne();
  void AskAndUseOne(int text);
  void UseMultipleItem(int limitCount);
  void ComposeItem(const GameItem& item);

  // --- Results.
  void UseItemInfo(int itemID, int count);
  void OnFrameIcon(int itemID) { UseItemInfo(itemID, 1); }
  void OnSold();
  void OnComposed(int sid, int kind, int count);
  void OnRuneBox(List<int> runes);
  void OnGiftBox(List<Ref<GameClient::PlayerReward>> rewards);
  void OnBought(int itemID, int code);
  void OnLevelUp(Ref<FromServerData> fsData);
  void ShowRewardDialog(bool playAnim);

  Ref<GameObject> m_sysGO;
  Ref<BagSystemUI> m_sysUI;
  ::Chosen<BagSysType> m_curSysType{"page", BagSysType::All};
  ::Chosen<int> m_curShowId{"stack", -1};    // -1 for none
  bool m_isChosen = false;                   // by the player
  double m_usedUpAt = -1;                    // when the next one took its place
  List<Ref<FuWenSysItemData>> m_rewardData;  // runes of a box that are still to be shown
  Ref<FashionShowcase> m_showcase;           // presents a new outfit of a hero
};
