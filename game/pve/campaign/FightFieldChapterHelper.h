// Lays out the dots of a chapter's paths by hand. Who makes a chapter puts it on an
// object of a scene of their own.
//
// Space: the pointer draws dots while its button is held. Without it, the left button takes a dot along and
// makes it a boss's place, or an ordinary one again; the right button deletes it. Escape deletes all, H shows
// help, R reads the file and S writes it: "x#y#z*x#y#z" for a row of dots, a line of its own for a boss.
#pragma once

#include "engine/draw/Image.h"
#include "engine/scene/Component.h"

class UICamera;

class FightFieldChapterHelper : public Component {
 public:
  static constexpr const char *POINT = "point", *BOSS_POINT = "bossPoint";

  Vec3 MousePosition2WorldPoint() const;
  Ref<GameObject> CreatePoint(Vec3 localPosition, bool isBoss);
  void SetPointType(Ref<GameObject> point, bool isBoss);
  void DeleteOnePoint(Ref<GameObject> point);  // others than the points are left alone
  void ClearAllPoint();
  void ReadPointFromFile();
  void SavePointToFile();
  static Vec3 GetPosFromSaveStr(Text str);

  void OnCreated() override;
  void OnFrame() override;

  // Set by who makes the scene.
  Ref<GameObject> helpInfo;
  Ref<Picture> pointTexture, bossPointTexture;
  Ref<GameObject> pointParent;
  Ref<GameObject> mousePointer;  // also what new points are copied from
  Ref<UICamera> uiCamera;
  float distance = 20;  // between drawn points, at least
  Text readFileName = "readFile.txt", saveFileName = "saveFile.txt";

 private:
  void Draw();
  void Edit();

  Text m_filePath;
  Vec3 m_lastPointPos;
  List<Ref<GameObject>> m_point = List<Ref<GameObject>>::New();  // in the order in which they are saved
  Ref<GameObject> m_curModifyPoint;
};
