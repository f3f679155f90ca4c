// GameDebugger: the GM console, for developers. It turns what is typed and pressed on its panel into commands
// for the offline game, each written down first, and has quick buttons for what developers do all day. It
// commands nothing else: in a game on a server it refuses.
//
//   client --developer             shows it
#pragma once

#include <memory>

#include "engine/base/Map.h"
#include "game/tools/developer/IGameDebuggerEvent.h"

class FileWriter;
class GameDebuggerPanel;
class GameObject;

class GameDebugger : public Shared, public IGameDebuggerEvent {
 public:
  GameDebugger();
  ~GameDebugger() override;
  void Update();  // each frame: what it tells of server and device
  void ShowMsgDialog(Text msg);

  // Several commands have "|" between them.
  void HandleGMCmd(Text cmdStr);

  static inline int ComputerCount = 0;  // players to bring into the scene
  static inline int Count = 0;          // how far the scene of the city war takes touches

  // --- From the panel.
  void OnButtonSpecialCmd(Text cmd) override { HandleGMCmd(cmd); }
  void OnButtonLead(Text level, Text vipLevel) override;
  void OnButtonCard(Text cardId, Text cardStar, Text cardRank, Text cardLevel) override;
  void OnEndEditCardId(Text cardId) override;
  void OnEndEditCardName(Text cardName) override;
  void OnButtonGetEquipment(Text cardId) override;
  void OnButtonItem(Text itemId, Text itemCount) override;
  void OnEndEditItemId(Text itemId) override;
  void OnEndEditItemName(Text itemName) override;
  void OnButtonCost(Text costType, Text costCount) override;
  void OnEndEditCostType(Text costType) override;
  void OnButtonLazy(Text buttonName) override;
  void OnGuideIndex(Text index) override;
  void OnSpecialBattle(Text sceneDataId, Text fieldDataId, Text diffcult) override;
  void OnAddPlayer() override;
  void OnCardName() override;
  void OnCostName() override;
  void OnDoSomething() override;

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
