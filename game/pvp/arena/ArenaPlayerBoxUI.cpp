/*
 * Fills one box with a player's data and passes its clicks on to the arena as calls with that
 * player's id. The constructor binds the buttons once; Show may then be called again and again
 * with other data. The two meet in m_playerDBId, which Show sets and the click handlers read.
 */
#include "game/pvp/arena/ArenaPlayerBoxUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace VNCommonFunc;

ArenaPlayerBoxUI::ArenaPlayerBoxUI(Ref<GameObject> box, Ref<IArenaRankEventCall> callBack)
    : m_gameObject(box) {
  using Call = void (IArenaRankEventCall::*)(std::int64_t);
  struct Binding {
    const char* name;
    Call call;
  };
  // Two names may lead to one call: both attack buttons call OnAttack, and a click on the player
  // does the same as Btn_Defend.
  static const Binding buttons[] = {{"Btn_Defend", &IArenaRankEventCall::OnShowDefensiveFormation},
                                    {"Btn_Attack", &IArenaRankEventCall::OnAttack},
                                    {"Btn_WorShip", &IArenaRankEventCall::OnWarship},
                                    {"Btn_AtkFive", &IArenaRankEventCall::OnAtkFive},
                                    {"Btn_Attack2", &IArenaRankEventCall::OnAttack},
                                    {"Btn_Player", &IArenaRankEventCall::OnShowDefensiveFormation}};
  for (const Binding& button : buttons) {
    // The id is read at the click, so a box that now shows someone else reports the new player
    // without being bound again.
    auto tell = [this, callBack, call = button.call] { ((*callBack).*call)(m_playerDBId); };
    AddBtnMsg(box, button.name, {this, tell});
  }
}

void ArenaPlayerBoxUI::Show(const Ref<ArenaPlayerBoxData>& data) {
  constexpr int medals = 3;
  SetActive(static_cast<bool>(data));
  if (!data) return;
  // The talk bubble is hidden only when another player takes the box; for the same player it stays
  // as ShowTalk left it.
  if (std::exchange(m_playerDBId, data->PlayerDBId) != data->PlayerDBId) ShowTalk(false);
  m_gameObject->Find("ScaleBox")->SetLocalScale(Vec3{1, 1, 1} * data->Scale);
  // Ranks up to 3 get a medal, rank 2 for example "ranking_no2"; from 4 on the number is written
  // in digits.
  bool hasMedal = data->Rank <= medals;
  auto digits = m_gameObject->FindComponent<UISpriteLabel>("SpriteLabel_Rank");
  auto medal = m_gameObject->FindComponent<Sprite>("Sprite_TopRank");
  digits->Owner()->SetActive(!hasMedal);
  medal->Owner()->SetActive(hasMedal);
  if (hasMedal) {
    medal->SetSpriteName(Str("ranking_no", data->Rank));
  } else {
    digits->SetText(Str(data->Rank));
  }
  auto setText = [this](const char* name, const Text& text) { Widgets::SetText(m_gameObject, name, text); };
  Widgets::SetName(m_gameObject, "Label_PlayerName", data->PlayerName);
  setText("SpriteLabel_BattleValue", data->BattleValue);
  setText("Label_TalkContent", data->TalkContent);
  // ShowAtkFive swaps the buttons: Btn_Attack gives way to Btn_Attack2 beside Btn_AtkFive, so a
  // single attack is still on offer.
  const std::pair<const char*, bool> shown[] = {
      {"Btn_Defend", data->ShowDefend},   {"Btn_Attack", data->ShowAttack && !data->ShowAtkFive},
      {"Btn_WorShip", data->ShowWarship}, {"Btn_AtkFive", data->ShowAtkFive},
      {"Btn_Attack2", data->ShowAtkFive}, {"Sprite_AlreadyWarShip", data->AlreadyWarship}};
  for (auto [name, isShown] : shown) m_gameObject->Find(name)->SetActive(isShown);
  SetPos(data->DefaulPos);
}

void ArenaPlayerBoxUI::ShowTalk(bool show) {
  m_gameObject->Find("Sprite_Talk")->SetActive(show);
}
