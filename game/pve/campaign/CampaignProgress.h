// CampaignProgress: how far the player has come in the campaign, as the native library knows it at the
// moment.
#pragma once

#include "abi/BattleEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/Ref.h"
#include "game/core/VNEnum.h"
#include "game/native/config/BattleData.h"

struct FightFieldChapterData;
struct FightFieldData;

Ref<FightFieldChapterData> ChapterOf(int chapterId);  // or none
VNEnum::FightFieldMapType MapOf(const FightFieldChapterData& chapter);
List<Ref<FightFieldData>> StagesOf(int chapterId);
bool BoxWaits(const FightFieldData& stage);  // it has one, which is earned and not opened
// What opens a stage that the player can't play yet; "" for any other.
Text WhyClosed(const GameClient::SFightFieldData& stage);

// At a stage; for one that it doesn't know the state is EFieldOpenState_Error.
struct StageProgress {
  explicit StageProgress(int stageId) {
    GameClient::getUserFieldData(stageId, field_score, daily_count, open_flag, chest_flag);
  }
  bool IsWon() const { return field_score > 0; }
  bool CanAttack() const { return open_flag == GameClient::EFieldOpenState_CanAttack; }
  bool IsClosed() const { return IsClosed(open_flag); }
  static bool IsClosed(int state) {  // it isn't the player's turn to play it yet
    return state == GameClient::EFieldOpenState_Error || state == GameClient::EFieldOpenState_NotOpen ||
           state == GameClient::EFieldOpenState_NotAvaliable;
  }
  static bool IsOpen(int state) {  // though something may be lacking for another try
    return state >= GameClient::EFieldOpenState_CanAttack && state <= GameClient::EFieldOpenState_lackPoint;
  }

  std::uint8_t field_score = 0, daily_count = 0;  // stars won, plays left today
  int open_flag = 0;                              // GameClient::EFieldOpenState
  int chest_flag = 0;                             // StageChest::State
};

// In a chapter, whose scene has its number for a name.
struct ChapterProgress {
  explicit ChapterProgress(int chapterId);
  bool ChestWaits() const { return scene && !claimed && stars >= maxStars; }

  Ref<GameClient::SSceneData> scene;  // none when the native library doesn't know it
  std::uint8_t stars = 0, maxStars = 0;
  bool claimed = false;  // the chest for all stars
};
