// The one window that tells what the player lacks, or asks whether to pay. Its right button leads to where
// the missing thing can be had. Every closing sends a CommonAlertWinEvent: whether the right button was
// pressed, and the caller's tag.
#pragma once

#include <functional>

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "game/config/LocalDataMapBase.h"
#include "game/core/TheOne.h"
#include "game/ui/Price.h"

class Label;

ENUM(ETipWindownType, std::int32_t, None = 0, DiamondLack = 1, GoldMoneyLack = 2, VipLack = 3, PointLack = 4,
     LevelStarLack = 5, JingPoLack = 6, SkillPointLack = 7, VipLackOpen = 8, RechargeLack = 10)

// The window's texts. Lines are parted by "|", the first also by "#" where an icon stands; "｛0｝" is a
// value.
struct CommonWindowTipsData : Shared {
  int id = 0;
  ETipWindownType type = ETipWindownType::None;
  Text title, description;
};

class CommonWindowTipsDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<CommonWindowTipsData> getDataByType(ETipWindownType type) const;
  Ref<CommonWindowTipsData> getDataById(int id) const;

 private:
  List<Ref<CommonWindowTipsData>> m_tipsDataList = List<Ref<CommonWindowTipsData>>::New();
};

class ResourcesLackSys : public Shared, public Single<ResourcesLackSys> {
 public:
  // With how much is asked and how much there is (Lack), and with what it is to bring, which is told first.
  static void ShowJumpOrTipWindow(ETipWindownType tipType, Text selfPara = "", Text figures = "",
                                  const Lack& before = {});
  // A question of the table, with its values and icons; buttons named "" have their usual names.
  static void ShowFunctionWindow(int id, const List<Text>& values, const List<Text>& icons, Text title,
                                 Text selfPara, Text leftBtnName = "", Text rightBtnName = "");
  // The same as the window of a question that costs something (AskToSpend).
  static std::function<void(const Callback<>& yes)> Asks(int id, const List<Text>& values,
                                                         const List<Text>& icons, Text title, Text selfPara,
                                                         Text leftBtnName, Text rightBtnName);
  static bool showed();
  static void Hide();  // nobody is told

  static constexpr const char *Icon_Coin = "coin", *Icon_Diamond = "diamond", *Icon_Bun = "bun",
                              *Icon_Power = "vit", *Icon_Exp = "exp";

  ResourcesLackSys();

 private:
  void Show(const Ref<CommonWindowTipsData>& row, Text text, const List<Text>& icons, Text title,
            Text selfPara, Text left, Text right);
  float AddLabel(Text text, float x, float y);
  void AddCentred(Text text, float lineWidth, float y);
  void Clear();
  void OnBtnClick(Ref<GameObject> button);
  void GoThere();

  Ref<GameObject> m_window, m_content, m_labelExample, m_spriteExample;
  Ref<Label> m_title, m_left, m_right;
  ETipWindownType m_type = ETipWindownType::None;
  Text m_para = "";
  Callback<> m_yes;
};
