// What stands over the mine's scene: where one is, how the own mine gets on and who defends it, and the way
// to other miners.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"
#include "game/pvp/mines/IMineSystem.h"

class Label;
class RefreshTimeDownAndCost;
class Sprite;
struct CardSlot;

class MineSceneUI : public Shared {
 public:
  MineSceneUI(Ref<GameObject> root, Ref<IMineSystem> callBack);

  void SetSceneName(Text sceneName, Text nameBg);  // shows the screen with nothing but the name
  void refreshRefreshTime(int lastTime, int cost);
  void refreshSource(Text speedResource, Text totalResource);
  void refreshTime(Text lastTime);
  void SetMineProgressInfo(Ref<MineralInfo> info, List<Ref<GameClient::SCardDisplayInfo>> cardList);
  void showBattleCards(List<Ref<GameClient::SCardDisplayInfo>> cardList);
  Ref<CardSlot> GetCardSlot(int cardID) const;  // in the line-up that is being looked at
  void ShowRefreshParticle();
  void Show(bool show) { m_gameObject->SetActive(show); }
  bool IsShown() const { return m_gameObject->IsActive(); }

 private:
  void ShowMineral(const Ref<MineralInfo>& info);

  Ref<IMineSystem> m_callBack;
  Ref<GameObject> m_gameObject, m_conResource, m_conTeam, m_buttonRefresh, m_cloudOpen;
  Ref<Label> m_labelSceneName, m_labelTotalResourceValue, m_labelSpeedResourceValue, m_labelLastTimeValue;
  Ref<Sprite> m_spriteNameBg;
  Ref<RefreshTimeDownAndCost> m_refreshCostBox;
  List<Ref<GameObject>> m_rewards = List<Ref<GameObject>>::New();
};
