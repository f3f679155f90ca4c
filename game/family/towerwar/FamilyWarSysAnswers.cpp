// What the server answers in the tower war.
#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"
#include "abi/FamilyWarRecords.h"
#include "game/battle/formation/FormationDialog.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/family/towerwar/FamilyWarBattleData.h"
#include "game/family/towerwar/FamilyWarPrepareMgr.h"
#include "game/family/towerwar/FamilyWarSys.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/family/towerwar/fighting/FamilyWarFightingMgr.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"

// --- Why something failed: texts by the names of the results.

bool FamilyWarSys::Failed(Code ret) {
  if (ret == EFamilyWarErrorCode_OK) return false;
  // A finished war is not told as text. The battlefield is asked for instead, and an answer with
  // game_over_ at 1 or the ending stage makes OnSyncFieldInfo call ReSetStage. The caller still
  // gets true and stops.
  if (ret == EFamilyWarErrorCode_GameOver) {
    FamilyWarSystem::sendSyncFieldInfoMessage();  // which leads to the end
  } else {
    Toast(LanguageMap::Named(NameOf(ret)));
  }
  return true;
}

// Answers of this kind carry a plain number, which is cast to enOptRet to find the name its text
// goes by. A wrong time also leads back to the system before, and the text is shown all the same.
bool FamilyWarSys::Refused(int ret) {
  if (ret == OPT_SUCCESS) return false;
  if (ret == OPT_TIME_IN_CORRECT) PubMethod::NormalBackToLastSysCall();
  Toast(LanguageMap::Named(NameOf(static_cast<enOptRet>(ret))));
  return true;
}

// --- The war.

void FamilyWarSys::OnSyncInfo(Code ret, Ref<FamilyWarInfo> info) {
  if (ret != EFamilyWarErrorCode_OK) {
    // Called for its message alone: whatever the reason, there is no war to show, so the way leads
    // back.
    Failed(ret);
    return PubMethod::NormalBackToLastSysCall();
  }
  if (!info) {
    Toast(1053);  // "There is no tower war yet"
    return PubMethod::NormalBackToLastSysCall();
  }
  m_familyWarInfo = info;
  // The old towers hold a reference to the old war. With null here,
  // GetFamilyWarFightingTowerDataList builds new ones from the new war when next asked, and until
  // then FindTower finds nothing.
  m_familyWarFightingTowerDataList = nullptr;  // they belong to the war before
  if (auto table = VNLocalDataManager::GetLocalDataMap<FamilyWarBattleFieldDataMap>()) {
    // The battlefield follows from the war's rank. A rank without a configuration falls back to
    // LAST_BATTLEID.
    auto place = FamilyWarSystem::getFamilyWar_ToplistConf(info->cur_rank_);
    m_curBattle = New<FamilyWarBattleData>();
    m_curBattle->SetData(
        table->GetDataByBattleId(place ? place->BattleField : FamilyWarBattleData::LAST_BATTLEID));
  }
  ReSetStage();
}

void FamilyWarSys::OnSyncFieldInfo(Code ret, Ref<FamilyWarFieldInfo> info) {
  // Failed comes first in the condition, so that an error is told even when no info came with it.
  if (Failed(ret) || !info || !m_familyWarInfo) return;
  FamilyWarInfo& war = *m_familyWarInfo;
  // This must compare before the next line overwrites the old stage. The |= lets a change of stage
  // set the flag, while an unchanged stage leaves it as it was, true or false.
  m_stageEndSendSyncCmd |= info->stage_ != war.stage_;
  // The answer is copied field by field into the war at hand, because the tower objects refer to
  // that same object and would keep old values if it were replaced. What isn't copied, such as the
  // families' names and the battle times, stays as OnSyncInfo stored it.
  war.stage_ = info->stage_;
  war.addition_ = info->addition_;
  war.towers_ = info->towers_;
  war.family_score_1_ = info->family_score_1_;
  war.family_score_2_ = info->family_score_2_;
  war.my_score_ = info->my_score_;
  war.my_relive_count_ = info->my_relive_count_;
  war.win_family_id_ = info->win_family_id_;
  war.game_over_ = info->game_over_;
  war.top3_ = info->top3_;
  // Once the war is over, the towers and the battlefield are no longer refreshed; ReSetStage takes
  // over.
  if (war.game_over_ == 1 || war.stage_ == EFamilyWarStage_Ending) return ReSetStage();
  // Towers that were already built are updated in place by their id, so references to them stay
  // valid. If none were built yet nothing is lost, since building them reads the towers_ stored
  // above.
  if (m_familyWarFightingTowerDataList) {
    for (const Ref<FamilyWarTowerBaseInfo>& summary : war.towers_) {
      if (auto tower = FindTower(summary->tower_id_)) tower->SetTowerServerBaseData(summary);
    }
  }
  if (m_familyWarFightingMgr) m_familyWarFightingMgr->handleFamilyWarSyncFieldInfo();
  RefreshScoreInfoUI();
}

// --- Towers and troops.

Ref<FamilyWarFightingTowerData> FamilyWarSys::FindTower(int id) const {
  // Null stands both for "not built yet" and for "no such tower"; callers take either as nothing
  // to update.
  if (!m_familyWarFightingTowerDataList) return nullptr;
  return m_familyWarFightingTowerDataList.Find(
      [=](const Ref<FamilyWarFightingTowerData>& tower) { return tower->id() == id; });
}

void FamilyWarSys::RefreshTowerTroopServerData(const Ref<FamilyWarTroopInfo>& troop) {
  auto tower = troop ? FindTower(troop->tower_id_) : nullptr;
  if (tower) tower->RefreshTowerTroopServerData(troop);
}

// One that was withdrawn has nobody.
void FamilyWarSys::RefreshMyTroopServerData(const Ref<FamilyWarTroopInfo>& troop) {
  if (!troop || !m_familyWarMyTroopsInfo || !m_familyWarMyTroopsInfo->troops_) return;
  auto mine = m_familyWarMyTroopsInfo->troops_;
  // A troop is the same one only if both its tower and its own id agree.
  int index = mine.FindIndex([&](const Ref<FamilyWarTroopInfo>& one) {
    return one->tower_id_ == troop->tower_id_ && one->troop_id_ == troop->troop_id_;
  });
  // A troop that isn't on the list is not added here; this replaces or removes entries.
  if (index < 0) return;
  // A player_id_ of 0 removes the entry, any other replaces it. The cast to void gives both arms
  // one type, since RemoveAt yields nothing.
  troop->player_id_ ? void(mine[index] = troop) : mine.RemoveAt(index);
}

void FamilyWarSys::OnTowerInfo(Code ret, Ref<FamilyWarTowerInfo> info) {
  if (Failed(ret)) return;
  auto tower = info ? FindTower(info->tower_id_) : nullptr;
  if (tower) tower->SetTowerServerData(info);
  // The tower may be null here, after an empty answer or an unknown id, and the battlefield is
  // told of it even so.
  if (m_familyWarFightingMgr) m_familyWarFightingMgr->RefreshFamilyWarTowerInfoUI(tower);
  RefreshScoreInfoUI();
}

void FamilyWarSys::OnStationTower(Code ret, Ref<FamilyWarTroopInfo> troop) {
  // The line-up is closed before the result is looked at, so it goes away on failure as well.
  FormationDialog::GetInstance()->Destory();
  if (Failed(ret)) return ReSendGetTowerInfoMessage();  // whose window made way for the line-up
  RefreshTowerTroopServerData(troop);
  RefreshMyTroopServerData(troop);
  // The tower is asked for again after the local update; its answer comes through OnTowerInfo,
  // which refreshes the tower's window.
  if (troop) FamilyWarSystem::sendGetTowerInfoMessage(troop->tower_id_);
}

void FamilyWarSys::OnAttackTower(Code ret, Ref<FamilyWarAttackInfo> info) {
  if (Failed(ret)) {
    // Failed has already told the reason. For these four, which concern the state of the tower or
    // its troop, the tower on show is asked for again; after other errors the message is all.
    if (ret == EFamilyWarErrorCode_PrevTower_NotOccupied || ret == EFamilyWarErrorCode_Attack_Self_Tower ||
        ret == EFamilyWarErrorCode_Troop_Not_Stationed || ret == EFamilyWarErrorCode_Troop_In_Defence_CD)
      ReSendGetTowerInfoMessage();
    return;
  }
  if (!info) return;
  SendBattleReplayCmd(info->batt_log_);
  // The defending troop, the tower's summary and the own score are stored before the battlefield
  // hears of the attack, so that it finds the new state when it looks.
  RefreshTowerTroopServerData(info->defence_troop_info_);
  auto tower = info->tower_base_info_ ? FindTower(info->tower_base_info_->tower_id_) : nullptr;
  if (tower) tower->SetTowerServerBaseData(info->tower_base_info_);
  if (m_familyWarInfo) m_familyWarInfo->my_score_ = info->my_score_;
  if (m_familyWarFightingMgr) m_familyWarFightingMgr->handleFamilyWarAttackTower(tower);
}

void FamilyWarSys::OnMyTroops(Code ret, Ref<FamilyWarMyTroopsInfo> troops) {
  if (Failed(ret)) return;
  m_familyWarMyTroopsInfo = troops;
}
void FamilyWarSys::OnMyCards(Code ret, Ref<FamilyWarMyCardsInfo> cards) {
  // After a failure the cards known before are kept, and GetLeftCards and GetCardHp go on using
  // them.
  if (Failed(ret)) return;
  m_familyWarMyCardsInfo = cards;
  if (m_familyWarFightingMgr) m_familyWarFightingMgr->handleFamilyWarGetMyCards();
}
void FamilyWarSys::OnMyBattLogs(Code ret, Ref<FamilyWarMyBattLogsInfo> logs) {
  if (Failed(ret)) return;
  m_familyWarMyBattLogsInfo = logs;
}
void FamilyWarSys::OnRelive(Code ret, int count) {
  if (Failed(ret)) return;
  if (m_familyWarInfo) m_familyWarInfo->my_relive_count_ = count;
  if (m_familyWarFightingMgr) m_familyWarFightingMgr->handleFamilyWarRelive();
}

// --- Liveness, rankings and exchanges.

void FamilyWarSys::OnLivenessRanks(int ret, int total, int current, int rank,
                                   List<Ref<LivenessToplistDetail>> ranks) {
  if (Refused(ret)) return;
  livenessTotal = total;
  livenessCur = current;
  livenessRank = rank;
  livenessTopList = ranks;
  if (m_familyWarPrepareMgr) m_familyWarPrepareMgr->handleFamilyWar_ToplistGet();
}
void FamilyWarSys::OnBuffs(int ret, List<int> levels, int boxes) {
  if (Refused(ret)) return;
  buffLevelVal = levels;
  // The chests are bits of one number: 5, binary 101, means that two of them were opened.
  boxState = boxes;
  if (m_familyWarPrepareMgr) m_familyWarPrepareMgr->handleFamilyWar_LivenessBuffData();
}
void FamilyWarSys::OnPurchase(Code ret, int liveness, int level) {
  if (Refused(ToInt(ret))) return;
  // The server sends what is left to spend, so nothing is subtracted here.
  livenessCur = liveness;
  if (m_familyWarPrepareMgr) m_familyWarPrepareMgr->handleFamilyWar_LivenessPurchase(level);
}
void FamilyWarSys::OnTreasure(Code ret) {
  if (Refused(ToInt(ret))) return;
  if (m_familyWarPrepareMgr) m_familyWarPrepareMgr->handleFamilyWar_LivenessTreasure();
}
void FamilyWarSys::OnWarRanks(int ret, int tab, int rank, int value, List<Ref<WarToplistDetail>> ranks) {
  if (Refused(ret)) return;
  warTopListDict.Set(tab, ranks);
  // The tab comes from the answer, not from the last button pressed. If two tabs are asked for in
  // quick succession, title and rows still belong together, and the answer that arrives last is
  // the one shown.
  warTopCurIndex = tab;
  warTopCurRank = rank;
  warTopCurValue = value;
  RefreshRankingDialog();
}
void FamilyWarSys::OnExchanged(int ret) {
  if (Refused(ret)) return;
  // The answer carries no index, so the one kept by OnExchange is used. The list may have been
  // rebuilt since, hence the check of its range.
  if (m_exchangeIndex < 0 || m_exchangeIndex >= m_familyWarBadgeExchangeDataList.Count()) return;
  auto gained = m_familyWarBadgeExchangeDataList[m_exchangeIndex]->gainItem;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(PubMethod::GetItemNormalData(gained), false, nullptr);
  RefreshExchangePanel(false);
}
