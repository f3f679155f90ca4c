// GameDebugger: the GM console, for developers. It turns what is typed and pressed on its panel into commands
// for the offline game, each written down first, and has quick buttons for what developers do all day. It
// commands nothing else: in a game on a server it refuses.
//
//   client --developer             shows it
#pragma once

#include <memory>

#include "engine/base/Map.h"
#include "engine/base/Text.h"

class FileWriter;
class GameDebuggerPanel;
class GameObject;

class GameDebugger : public Shared {
 public:
  GameDebugger();
  void Update();  // each frame: what it tells of server and device
  void ShowMsgDialog(Text msg);

  // Several commands have "|" between them.
  void HandleGMCmd(Text cmdStr);

  static inline int ComputerCount = 0;  // players to bring into the scene
  static inline int Count = 0;          // how far the scene of the city war takes touches

  // --- From the panel.
  void OnButtonSpecialCmd(Text cmd) { HandleGMCmd(cmd); }
  void OnButtonLead(Text level, Text vipLevel);
  void OnButtonCard(Text cardId, Text cardStar, Text cardRank, Text cardLevel);
  void OnEndEditCardId(Text cardId);
  void OnEndEditCardName(Text cardName);
  void OnButtonGetEquipment(Text cardId);
  void OnButtonItem(Text itemId, Text itemCount);
  void OnEndEditItemId(Text itemId);
  void OnEndEditItemName(Text itemName);
  void OnButtonCost(Text costType, Text costCount);
  void OnEndEditCostType(Text costType);
  void OnButtonLazy(Text buttonName);
  void OnGuideIndex(Text index);
  void OnSpecialBattle(Text sceneDataId, Text fieldDataId, Text diffcult);
  void OnAddPlayer();
  void OnCardName();
  void OnCostName();
  void OnDoSomething();

 private:
  struct LazyButton;
  static const LazyButton lazyButtons[];

  void WriteLine(Text line);
  void OnSelectCostName(Text caption);

  // --- Quick buttons.
  void Help();
  void SkipGuide();
  void AutoFightNormal();
  void AutoFightHart();
  void ShowHide();
  void SwearingPKSys();
  void AddPet();
  void EquipWing();
  void EquipFashion();
  void UnlockUnits();
  void FamilyWar();
  void ClearPlayerCache();
  void ClearHotUpdateCache();
  void ClearLocalAccount();
  void HideDebugger();
  void FunTest();
  void TestScene();
  void Nothing() {}  // what it was for is gone

  // --- What it shows and hides.
  void OnPopButtonLazy(Text caption);
  void ToggleObject(Ref<GameObject>& kept, std::initializer_list<const char*> names);
  void ShowFieldPlayer(int index);  // 0 to 5 the own heroes, 6 to 11 the others

  Ref<GameDebuggerPanel> m_gameDebuggerUi;
  std::unique_ptr<FileWriter> m_fileStream;
  Text m_logs = "";
  Ref<GameObject> m_sceneRoot, m_uiRoot;
  bool m_showNpc = false, m_showPlayer = false;
  int m_curPetIndex = 0, m_curWingIndex = 0;
  Map<Text, Ref<GameObject>> m_goDict = Map<Text, Ref<GameObject>>::New();  // heroes in a battle, by position
};
