// What is open, won and waiting in the campaign's chapters.
#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CampaignResults.h"
#include "abi/PlayerRecords.h"
#include "game/config/TI18N.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldDataMap.h"
#include "game/pve/campaign/FightFieldMapDataMap.h"
#include "game/pve/campaign/FightFieldMapSys.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

namespace {

template <class Map>
Ref<Map> Table() {
  return VNLocalDataManager::GetLocalDataMap<Map>();
}

// Which chapter is to be won first, by its number and its map.
Text NameOfBefore(const FightFieldChapterData& before) {
  bool isElite = MapOf(before) == VNEnum::FightFieldMapType::Elite;
  // "First clear the", ""
  return Str(Lang(1212), Lang(isElite ? 1211 : 1210), before.name.Split(" ")[0], Lang(1213));
}

// Why it is closed; "" when it is open.
Text Refusal(const FightFieldChapterData& chapter, int curChapterId) {
  auto before = ChapterOf(chapter.unlockChapterId);
  auto stages = before ? StagesOf(before->id) : List<Ref<FightFieldData>>::New();
  if (GameClient::game_client_->player_->player_level_ < chapter.unlockLevel) {
    bool isNext = stages.Count() && StageProgress(stages.Last()->id).IsWon();  // only the level is missing
    // "Level", "opens it", ". Experience comes from the campaign and daily quests"
    return Str(Lang(1206), chapter.unlockLevel, Lang(1207), isNext ? Lang(10830) : Text(""));
  }
  for (auto stage : StagesOf(chapter.id)) {
    if (StageProgress::IsOpen(StageProgress(stage->id).open_flag)) return "";
  }
  if (!before) return Lang(1208);                                        // "This chapter is not open yet"
  if (curChapterId == before->id || !stages.Count()) return Lang(1209);  // "Clear the chapter before to..."
  StageProgress last(stages.Last()->id);
  return !last.IsWon() && last.IsClosed() ? NameOfBefore(*before) : Lang(1209);  // "Clear the chapter..."
}

// The elite stage before is won, but not the normal one of the same place.
bool MissesNormalStage(const GameClient::SFightFieldData& stage) {
  int id = stage.field_id_, before = -1;
  auto table = Table<FightFieldDataMap>();
  int chapter = table ? table->getChapterIdById(id) : -1;
  bool isFirst = stage.scene_node_id_ <= 1;
  for (auto one : StagesOf(isFirst ? chapter - 1 : chapter)) {
    if (one->type != FightFieldData::marker && (isFirst || one->id < id)) before = one->id;
  }
  return before >= 0 && StageProgress(before).IsWon() && !StageProgress(id - eliteApart).IsWon();
}

const RedTip normalTip(GameClient::ELimitSystemType_FieldNormal,
                       [] { return FightFieldMapSys::hadRedPoint(VNEnum::FightFieldMapType::Normal); });
const RedTip eliteTip(GameClient::ELimitSystemType_FieldHard,
                      [] { return FightFieldMapSys::hadRedPoint(VNEnum::FightFieldMapType::Elite); });

}  // namespace

Ref<FightFieldChapterData> ChapterOf(int chapterId) {
  auto table = Table<FightFieldChapterDataMap>();
  return table ? table->getChapterById(chapterId) : nullptr;
}
List<Ref<FightFieldData>> StagesOf(int chapterId) {
  auto table = Table<FightFieldDataMap>();
  return table ? table->getFieldsByChapterId(chapterId) : List<Ref<FightFieldData>>::New();
}

bool BoxWaits(const FightFieldData& stage) {
  return stage.items.Count() && StageProgress(stage.id).chest_flag == StageChest::Waits;
}

Text WhyClosed(const GameClient::SFightFieldData& stage) {
  int state = GameClient::checkNodeField(stage.scene_data_id_, stage.scene_node_id_);
  // "Level", "is needed to play it", ". Experience comes from the campaign and daily quests"
  if (state == GameClient::EFieldOpenState_lackLevel)
    return Str(Lang(1218), stage.need_level_, Lang(1219), Lang(10830));
  if (state != GameClient::EFieldOpenState_NotOpen) return "";
  if (stage.field_type_ != GameClient::ESceneType_Hard) return Lang(1216);  // "Clear the stage before..."
  // "First clear the normal "{0}"", "Clear the elite stage before..."
  return MissesNormalStage(stage) ? Lang(1215, {stage.fieldName_}) : Lang(1217);
}

VNEnum::FightFieldMapType MapOf(const FightFieldChapterData& chapter) {
  auto maps = Table<FightFieldMapDataMap>();
  auto map = maps ? maps->getMapDataByID(chapter.mapId) : nullptr;
  return map ? map->type : VNEnum::FightFieldMapType::Normal;
}

ChapterProgress::ChapterProgress(int chapterId) : scene(GameClient::getSceneData(Str(chapterId))) {
  if (!scene) return;
  GameClient::getSceneTotalStar(scene->scene_data_id_, stars, maxStars);
  claimed = GameClient::getSceneChestState(scene->scene_data_id_) != 0;
}

bool FightFieldMapSys::chapterUnlocked(int chapterId, int curChapterId, bool showTip) {
  auto chapter = ChapterOf(chapterId);
  if (!chapter || !Table<FightFieldDataMap>()) return false;
  Text refusal = Refusal(*chapter, curChapterId);
  if (showTip) Toast(refusal);
  return refusal.IsEmpty();
}

int FightFieldMapSys::chapterStarNum(int chapterId) {
  int stars = 0;
  for (auto stage : StagesOf(chapterId)) stars += StageProgress(stage->id).field_score;
  return stars;
}

bool FightFieldMapSys::chapterHadRedPoint(int chapterId) {
  if (!ChapterOf(chapterId)) return false;
  ChapterProgress progress(chapterId);
  if (!progress.scene) return false;
  if (progress.ChestWaits()) return true;
  return StagesOf(chapterId).FindIndex([](auto& stage) { return BoxWaits(*stage); }) >= 0;
}

bool FightFieldMapSys::hadRedPoint(MapType map) {
  auto chapters = Table<FightFieldChapterDataMap>();
  return chapters && chapters->getChapters().FindIndex([=](auto& chapter) {
    return MapOf(*chapter) == map && chapterHadRedPoint(chapter->id);
  }) >= 0;
}

Text FightFieldMapSys::getOnlyStr() {
  return Seen::Account();
}

Ref<FightFieldChapterData> FightFieldMapSys::getNewChapterData() const {
  auto table = Table<FightFieldChapterDataMap>();
  if (!table || !m_mapData) return nullptr;
  Ref<FightFieldChapterData> newest;
  for (auto chapter : table->getChaptersByMapId(m_mapData->id)) {
    bool isNewer =
        newest && chapter->id > newest->id && chapterUnlocked(chapter->id, m_currentChapterId, false);
    if (!newest || isNewer) newest = chapter;
  }
  if (!newest) return nullptr;
  // After a battle one stays where it was fought, though it has opened the next chapter.
  bool isBack =
      m_newPara && m_newPara->m_lastSys == ESubSys::FIELD && m_para && m_para->m_lastSys == ESubSys::LOBBY;
  auto stages = StagesOf(newest->id);
  if (isBack && stages.Count()) {
    StageProgress first(stages.First()->id);
    auto before = table->getChapterById(newest->id - 1);
    if (first.CanAttack() && first.IsWon() && before) return before;
  }
  return newest;
}

// The first chapter is new to nobody.
Ref<FightFieldChapterData> FightFieldMapSys::hasNewChapter() const {
  auto table = Table<FightFieldChapterDataMap>();
  if (!table) return nullptr;
  for (int i = 1; auto chapter = table->getChapterByIndex(i); ++i) {
    auto stages = StagesOf(chapter->id);
    if (!stages.Count()) continue;
    StageProgress first(stages.First()->id);
    if (first.CanAttack() && !first.IsWon()) return chapter;
  }
  return nullptr;
}
