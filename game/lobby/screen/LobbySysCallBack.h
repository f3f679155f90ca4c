// What the lobby screen reports: a click on each of its buttons, with the clicked object.
#pragma once

#include "engine/scene/GameObject.h"

class LobbySysCallBack {
 public:
  using Clicked = const Ref<GameObject>&;

  virtual ~LobbySysCallBack() = default;
  virtual void OnOpenMenuClick() = 0;
  virtual void ChangeSystem(Text objName) = 0;
  virtual void OnActivityClick(Clicked go) = 0;
  virtual void OnHeadClick() = 0;
  virtual void OnRewardClick(Clicked go) = 0;
  virtual void OnUpgradeClick(Clicked go) = 0;
  virtual void OnBeautyClick(Clicked go) = 0;
  virtual void OnMailClick(Clicked go) = 0;
  virtual void OnChargeClick(Clicked go) = 0;
  virtual void OnBtnLotteryClick(Clicked go) = 0;
  virtual void OnBtnFamilyClick(Clicked go) = 0;
  virtual void OnBtnBattleClick(Clicked go) = 0;
  virtual void OnTaskBoxClick(int Id) = 0;
  virtual void ChangeTaskPanelState() = 0;
  virtual void OnNearByClick(Clicked go) = 0;
  virtual void OnClickPlayer(Clicked go) = 0;
  virtual void OnClickCarnival(Clicked go) = 0;
  virtual void OnClickFestiCarnival(Clicked go) = 0;
  virtual void OnClickRegressPack(Clicked go) = 0;
  virtual void OnClickSortition(Clicked go) = 0;
  virtual void OnBackToLobby(Clicked go) = 0;
  virtual void OnHeroField(Clicked go) = 0;
  virtual void OnPveEnterBtn(Clicked go) = 0;
  virtual void OnPvpEnterBtn(Clicked go) = 0;
  virtual void OnBroadFinish() = 0;
  virtual void OnNextBulletin() = 0;
  virtual void OnFirstCharge() = 0;
  virtual void OnOnlineTime() = 0;
  virtual void OnShowSetting() = 0;
  virtual void OnFightRank(Clicked go) = 0;
  virtual void OnWelcomeBack(Clicked go) = 0;
  virtual void OnTimeGod() = 0;
  virtual void OnRealTimePvp(Clicked go) = 0;
  virtual void OnTeamPve(Clicked go) = 0;
  virtual void OnFamilyActivity(Clicked go) = 0;
  virtual void OnVipPrivilegeClick(Clicked go) = 0;
  virtual void OnBtnShop(Clicked go) = 0;
  virtual void OnBtnPK(Clicked go) = 0;
  virtual void OnFarmBtn(Clicked go) = 0;
  virtual void OnLuckyCat(Clicked go) = 0;
  virtual void OnIndiana(Clicked go) = 0;
  virtual void OnGroupon(Clicked go) = 0;
  virtual void OnRedPacketRebate(Clicked go) = 0;
  virtual void OnDropItemRanking(Clicked go) = 0;
  virtual void OnZeroBtn(Clicked go) = 0;
  virtual void OnVeltroHubbel(Clicked go) = 0;
  virtual void OnLumoVip(Clicked go) = 0;
  virtual void OnExitFamily(Clicked go) = 0;
  virtual void OnSocialClick(Clicked go) = 0;
  virtual void OnFmailyGuideToNpc() = 0;
  virtual void OnCommunityClick(Clicked go) = 0;
  virtual void OnWebsite(Clicked go) = 0;
  virtual void OnGameCenter(Clicked go) = 0;
  virtual void OnTribe(Clicked go) = 0;
  virtual void OnFamilyActiveElement(Clicked go) = 0;
  virtual void OnLotteryBoxClick(Clicked go) = 0;
  virtual void OnFriendBtnClick(Clicked go) = 0;
  virtual void OnGetPlayerPoint(Clicked go) = 0;
  virtual void OnBtnTLCenterClick(Clicked go) = 0;
  virtual void OnBtnAutonymClick(Clicked go) = 0;
  virtual void OnSelectRewardGiveClick(Clicked go) = 0;
  virtual void LeftBtnsShowOrHide(Clicked go) = 0;
  virtual void OnBindAccount(Clicked go) = 0;
  virtual void OnRouletteSysBtnClick(Clicked go) = 0;
  virtual void OnTimeLimitedFishing(Clicked go) = 0;
  virtual void OnTimeLimitLogin(Clicked go) = 0;
  virtual void OnScratch(Clicked go) = 0;
  virtual void OnDropItemsExchange(Clicked go) = 0;
  virtual void OnChargeSign(Clicked go) = 0;
  virtual void OnLobiBtnClick(Clicked go) = 0;
  virtual void OnLobi2BtnClick(Clicked go) = 0;
  virtual void OnBtnFamBigWarBattleClick(Clicked go) = 0;
  virtual void OnBtnFamCrossWarClick(Clicked go) = 0;
};
