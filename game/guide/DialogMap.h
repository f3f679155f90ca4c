// The table "DialogEditor": what people of the game say, line by line, by the dialogue's name.
#pragma once

#include "game/battle/tables/FaceMap.h"
#include "game/config/LocalDataMapBase.h"

struct DialogContent : Shared {
  Text m_actor;      // the model's name
  Text m_name;       // as shown
  Text m_animation;  // played meanwhile
  Text m_dialog;
  FaceMap::FaceType m_face = FaceMap::FaceType::Default;
  bool m_team = false;  // stands at the left
  float m_alpha = 0;    // how dark the scene behind gets
};

class DialogMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<DialogContent>> GetDialog(Text id) const { return m_dialogs.Find(id); }
  Ref<DialogContent> GetDialogContent(Text id, int index) const;

  static Text LineOf(Text id, int index);  // its text; "" when there is no such line

 private:
  Map<Text, List<Ref<DialogContent>>> m_dialogs = Map<Text, List<Ref<DialogContent>>>::New();
};
