/*
 * Shows one of four star pictures at a time and lights its stars and lines. The constructor lays
 * the lines and wires the taps in every picture, pointing m_shown at each in turn; Refresh then
 * picks the picture that the later calls work on, so it has to run before them.
 */
#include "game/appearance/player/PlayerStarScene.h"

#include <numbers>

#include "engine/ui/Sprite.h"
#include "game/heroes/HeroWidgets.h"
#include "game/ui/VNCommonFunc.h"

static constexpr int starCount = 5;
static constexpr const char* names[] = {"XxSystem_QingLong", "XxSystem_BaiHu", "XxSystem_XuanWu",
                                        "XxSystem_ZhuQue"};

PlayerStarScene::PlayerStarScene(Ref<GameObject> scene, Callback<int> clicked)
    : UIBase(scene), m_clicked(clicked) {
  for (const char* name : names) {
    m_shown = m_root->Find(name);
    for (int i = 0; i < starCount; ++i) VNCommonFunc::AddBtnMsg(Star(i), {this, [this, i] { m_clicked(i); }});
    for (int i = 0; i + 1 < starCount; ++i) {
      // Stars at (0, 0) and (30, 40) give a line centred on (15, 20), turned by about 53 degrees
      // and 50 wide.
      Vec3 from = Star(i)->LocalPosition(), way = Star(i + 1)->LocalPosition() - from;
      auto line = m_shown->Find(Str("Line", i));
      line->SetLocalPosition(from + way * 0.5f);
      line->SetLocalEuler({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
      line->Get<Sprite>()->SetWidth(static_cast<int>(way.Length()));
    }
  }
}

void PlayerStarScene::ShowLine(int index, bool isLit) {
  if (index < 0 || index + 1 >= starCount) return;
  m_shown->Find(Str("Line", index))
      ->Get<Sprite>()
      ->SetColor(isLit ? Color{1, 0.9f, 0.5f, 1} : Color{0.5f, 0.6f, 0.8f, 0.35f});
}

void PlayerStarScene::Refresh(int lit, int constellation, int selected) {
  for (int i = 0; i < static_cast<int>(std::size(names)); ++i)
    m_root->Find(names[i])->SetActive(i == constellation);
  m_shown = m_root->Find(names[constellation]);
  for (int i = 0; i < starCount; ++i) {
    HeroWidgets::Show(Star(i), "Star_Light", i < lit);
    HeroWidgets::Show(Star(i), "Star_Dark", i >= lit);
    HeroWidgets::Show(Star(i), "Star_Activation_Single", false);
    ShowLine(i, i < lit - 1);
  }
  SetSelect(selected);
}

void PlayerStarScene::SetSelect(int selected) {
  for (int i = 0; i < starCount; ++i) HeroWidgets::Show(Star(i), "Star_Select", i == selected);
}

void PlayerStarScene::PlayStarActivateParticle(int star) {
  if (star < 0 || star >= starCount) return;
  HeroWidgets::Replay(Star(star)->Find("Star_Activation_Single"));
  HeroWidgets::Show(Star(star), "Star_Light", true);
  HeroWidgets::Show(Star(star), "Star_Dark", false);
  ShowLine(star - 1, true);
}
