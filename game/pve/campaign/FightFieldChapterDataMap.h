// FightFieldChapterDataMap: the campaign's chapters: how they look, what opens them, the letter that one of
// their stages brings and what is in the chest for all their stars. A chapter's number and one more is that
// of the next.
#pragma once

#include "abi/CommonRecords.h"
#include "engine/base/Math.h"
#include "game/config/LocalDataMapBase.h"

struct FightFieldChapterData : Shared {
  int id = 0;
  Text name;
  int mapId = 0;
  Text model;
  Vec3 postion;
  Text path, glowEffect;  // objects of the scene in which its marker stands
  Text background;
  int unlockLevel = 0;
  int unlockChapterId = 0;    // the one to be won before
  int letterShowFieldId = 0;  // the stage whose opening brings the letter; 0: there is none
  int letterEndFieldId = 0;   // the stage to which the letter sends the player
  Text letterTitleImg, letterBgImg, letterTitle, letterContent, letterSender, letterButtonTitle;
  List<Ref<GameClient::PlayerReward>> items;
};

class FightFieldChapterDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<FightFieldChapterData>> getChapters() const { return m_rows; }
  List<Ref<FightFieldChapterData>> getChaptersByMapId(int mapId) const;
  Ref<FightFieldChapterData> getChapterById(int chapterId) const;  // or none
  Ref<FightFieldChapterData> getChapterByIndex(int index) const;   // likewise

 private:
  List<Ref<FightFieldChapterData>> m_rows = List<Ref<FightFieldChapterData>>::New();
};
