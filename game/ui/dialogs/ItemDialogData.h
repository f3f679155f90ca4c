// What the shared item dialogs show: tips, selling, where an item comes from, putting one together.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/List.h"
#include "game/ui/widgets/ItemNormalData.h"

struct DropTipsInfoData : Shared {
  Ref<ItemNormalData> NormalData = New<ItemNormalData>();
  Text NeedLevel, HaveCount, SalePrice, BottomDes;
};

struct SaleItemDialogData : Shared {
  Ref<::ItemNormalData> ItemNormalData = New<::ItemNormalData>();
  int OnePrice = 0;
};

// One way to an item: a stage, or a system.
struct PathBoxData : Shared {
  int SceneId = 0, NodeId = 0, Difficulty = 0, DayliyCountMax = 0;
  Text SpriteName, UpContent, downContent;
  Text m_openSprite, OpenBgSprite;  // a lock, or an arrow to go there
  Text m_nodeType;                  // "hard"
  bool m_bossNode = false;
  GameClient::ELimitSystemType m_limitSystemType = GameClient::ELimitSystemType_None;
};

struct GetPathDialogData : Shared {
  Ref<::ItemNormalData> ItemNormalData = New<::ItemNormalData>();
  Text NoPathShow = "";  // in place of the ways, when there is none
  List<Ref<PathBoxData>> boxData = List<Ref<PathBoxData>>::New();
  bool ShowHeroInfoBtn = false;
};

struct CompositeDialogData : Shared {
  bool NoCount = false;  // there are too few fragments
  Ref<ItemNormalData> DebrisData, ItemData;
  int UseDebrisCount = 0, OneCost = 0;
};
