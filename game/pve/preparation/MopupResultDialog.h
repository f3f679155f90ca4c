// What sweeping a stage has brought, one sweep after another, then once more if the player
// wants it. It also tells of an item that the player was after, and of a new level.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"
#include "game/ui/dialogs/DialogTypes.h"

class MopupResultDialogUI;
struct MopupResultData;

// Which buttons stand below the results.
enum class MopupButtons { None, Continue, LeftAndRight };

class MopupResultDialog : public Shared, public Single<MopupResultDialog> {
 public:
  // callBack gets each button; continueCall the number of sweeps that was asked for last.
  void Show(Ref<GameClient::MopUpReward> reward, bool m_isDouble, bool showContinueBtn, int getItemId = -1,
            int getItemCount = 1, Callback<DialogEventType> callBack = nullptr,
            Callback<int> continueCall = nullptr);
  void Show(Ref<GameClient::MopUpReward> reward, bool isDouble, int getItemId, int getItemCount,
            MopupButtons buttons, Text leftBtnName, Text rightBtnName, Callback<DialogEventType> callBack,
            Callback<int> continueCall);
  void ShoweventCount(int count) { this->m_count = count; }  // things that have happened on the map meanwhile
  void Hide();
  void Destroy();
  void Leave();  // the player goes on to another system

 private:
  void RefreshShow();
  void Next(Callback<> step, double seconds);
  void Add(const Ref<MopupResultData>& data);
  double GetShowNextTime(const Ref<GameClient::FieldReward>& reward) const;
  void MopUpEnd();
  void CheckLevelUp();
  void OnUIEvent(DialogEventType type);
  void OnContinue();

  Ref<MopupResultDialogUI> m_dialogUI;
  Ref<GameClient::MopUpReward> m_mopupReward;
  List<Ref<MopupResultData>> m_dialogDataList;  // shown so far
  int m_curIndex = 0;                           // the next sweep to show
  Timer m_timerId;
  bool m_skip = false;
  bool m_levelWaits = false;  // until the wanted thing has been seen
  bool m_showContinueBtn = false;
  bool m_isDouble = false;
  int m_getItemId = -1, m_getItemCount = 1;
  int m_count = 0;
  Callback<DialogEventType> m_callBack;
  Callback<int> m_continueCall;
};
