#include "game/heroes/details/CardInfoHero.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using namespace Widgets;

CardInfoHero::CardInfoHero(Ref<GameObject> parent, Ref<CardInfoHeroData> data, Callback<int> callBack,
                           Text path) {
  if (!data) return;
  m_heroGo = PubMethod::GetInstanceGObyPath(path, parent);
  VNCommonFunc::AddBtnMsg(m_heroGo, {this, [=, this] { callBack(m_cardId); }});
  Show(m_heroGo, "Sprite_Selected", false);
  SetCardData(data);
}

void CardInfoHero::SetCardData(Ref<CardInfoHeroData> data) {
  if (!m_heroGo) return;
  m_heroGo->SetActive(static_cast<bool>(data));
  if (!data) return;
  m_cardId = data->m_cardID;
  SetSprite(m_heroGo, "Sprite_QualityBox", data->m_qualityBox);
  SetSprite(m_heroGo, "Sprite_LeftArrow", data->m_arrow);
  SetSprite(m_heroGo, "Sprite_RightArrow", data->m_arrow);
  SetSprite(m_heroGo, "Sprite_Icon", data->m_icon);
  SetText(m_heroGo, "Label_CardLevel", data->m_level);
  auto stars = m_heroGo->Find("Stars");
  if (!stars) return;
  int count = 0;
  Text icon;
  PubMethod::GetShowStarInfo(data->m_starLevel, count, icon);
  for (int i = 0; i < stars->ChildCount(); ++i) {
    stars->Child(i)->Get<Sprite>()->SetSpriteName(icon);
    stars->Child(i)->SetActive(i < count);
  }
  if (auto grid = stars->Get<Grid>()) grid->Reposition();
}

void CardInfoHero::SetSelected(int selectCardID) {
  if (m_heroGo) Show(m_heroGo, "Sprite_Selected", m_cardId == selectCardID);
}
