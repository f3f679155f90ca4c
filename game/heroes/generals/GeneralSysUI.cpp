/*
 * Builds the screen with three groups of teams and hands a touch on a general, or on the player's
 * picture, to its owner through a callback. The cells are made once, one GeneralTeamMgr for each,
 * and ShowPanel fills them anew whenever the page changes. m_page is the number of the first group
 * shown, so a turn moves it by three. UpdateAllSpeed stores the army's speed, which ShowTips later
 * splits into its two parts. Leaving takes two steps: OnBack starts the closing clip, and OnUpdate
 * changes the system when it has ended.
 */
#include "game/heroes/generals/GeneralSysUI.h"

#include "abi/HeroRecords.h"
#include "abi/PveRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// Also the step of a page turn, and the number of "group" children that the prefab must have.
constexpr int groups = 3;

}  // namespace

// --- A team.

GeneralTeamMgr::GeneralTeamMgr(Ref<GameObject> cell) : m_cell(cell), m_grid(cell->Find("Grid")) {
  // The container must be in the grid before the loop below binds the sprites inside it.
  PubMethod::GetInstanceGObyPath("GeneralSys/Container", m_grid);
  auto choose = [this](bool isPlayer, int general) {
    m_callback(m_data, isPlayer, general);
    GuideSys::ExcuteNextGuide();
  };
  for (int i = 0; i < GeneralInitData::members; ++i) {
    AddBtnMsg(m_grid, Str("Sprite", i + 1),
              {this, [=, this](Ref<GameObject>) {
                 // The ids are read at the touch and not when the button is bound, because a cell
                 // shows another team after a page turn.
                 int ids[] = {m_data->genrralId1, m_data->genrralId2, m_data->genrralId3};
                 choose(false, ids[i]);
               }});
  }
  // Not all cells have a picture of the player, so its button is bound only where there is one.
  if (cell->Find("Sprite_Player"))
    AddBtnMsg(cell, "Sprite_Player", {this, [=](Ref<GameObject>) { choose(true, 0); }});
  cell->SetActive(false);
}

void GeneralTeamMgr::Show(Ref<GeneralTeamData> team, Choose choose) {
  // Without a team the cell is only hidden; its old team and callback stay until the next real
  // one.
  m_cell->SetActive(static_cast<bool>(team));
  if (!team) return;
  m_data = team;
  m_callback = choose;
  Widgets::SetText(m_cell, "Label_TeamName", team->teamName);
  // The player's team is known by 1990 in the middle place. It shows his picture in place of the
  // grid, never both.
  bool isLord = team->genrralId2 == GeneralInitData::lord;
  m_grid->SetActive(!isLord);
  auto picture = m_cell->Find("Sprite_Player");
  if (picture) picture->SetActive(isLord);
  if (isLord) {
    if (picture) ShowLord(picture);
    return;
  }
  ShowGroup(1, team->genrralId1);
  ShowGroup(2, team->genrralId2);
  ShowGroup(3, team->genrralId3);
}

void GeneralTeamMgr::ShowLord(const Ref<GameObject>& picture) {
  if (auto lord = getPlayerGameCard()) picture->Get<Sprite>()->SetSpriteName(lord->card_data_->cardIcon_);
  picture->Find("reddot")->SetActive(WantsGift(GeneralInitData::lord));
  if (auto frame = picture->Find("newFrame")) ShowFrameColor(GeneralInitData::lord, frame);
}

void GeneralTeamMgr::ShowGroup(int member, int generalId) {
  auto icon = m_grid->Find(Str("Sprite", member));
  auto hero = game_client_->card_bag_->getGameCard(generalId);
  // There are three looks. Without a card "Null" is shown and the rest is left alone; with a card
  // of star level 0 "Hei" and the plainest frame appear; with any other star level the frame
  // follows his stage.
  bool isActive = hero && hero->game_card_->card_star_level_ != 0;
  m_grid->Find(Str("Null", member))->SetActive(!hero);
  icon->Find("reddot")->SetActive(isActive && WantsGift(generalId));
  if (!hero) return;
  icon->Find("Hei")->SetActive(!isActive);
  // The picture follows the look that the hero wears, so atlas and sprite name must both come from
  // it.
  auto look = PubMethod::GetWornLook(hero->card_data_);
  icon->Get<Sprite>()->SetAtlas(PubMethod::GetAtlasByAtlasName(look->atlasName_));
  icon->Get<Sprite>()->SetSpriteName(look->cardIcon_);
  if (isActive) {
    ShowFrameColor(generalId, icon->Find("Sprite"));
  } else {
    icon->Find("Sprite")->Get<Sprite>()->SetSpriteName(GetFraneSprite(1));
  }
}

bool GeneralTeamMgr::WantsGift(int generalId) const {
  auto state = GeneralInitData::StateOf(generalId);
  // Reads the gifts of this cell's team, so Show must set m_data before it draws any member.
  return state && !Generals()->IsFinal(state->m_ucStage, state->m_ucCurLoyal, state->m_ucLevel) &&
         m_data->HaveGift();
}

void GeneralTeamMgr::ShowFrameColor(int generalId, const Ref<GameObject>& frame) {
  if (auto state = GeneralInitData::StateOf(generalId)) {
    frame->Get<Sprite>()->SetSpriteName(GetFraneSprite(state->m_ucStage));
  }
}

Text GeneralTeamMgr::GetFraneSprite(int stage) {
  constexpr int qualities[] = {1, 1, 2, 4, 7, 12, 17};
  // Stages index the table directly: 3 gives "settingprofession4", 0 and 1 share the first frame,
  // and a stage outside 0 to 6 falls back to it as well.
  return Str("settingprofession", stage >= 0 && stage < std::ssize(qualities) ? qualities[stage] : 1);
}

// --- All teams.

GeneralSysUI::GeneralSysUI(GeneralTeamMgr::Choose callBack)
    : UIBase("GeneralSys/GeneralSys"), m_callback(callBack) {
  for (int i = 1; i <= groups; ++i) {
    auto cells = List<Ref<GeneralTeamMgr>>::New();
    // The children's order decides which cell is filled first.
    for (auto cell : m_root->Find(Str("group", i))->Children()) cells.Add(New<GeneralTeamMgr>(cell));
    m_groupList.Add(cells);
  }
  AddBtnMsg(m_root, "Button_Back", {this, &GeneralSysUI::OnBack});
  AddBtnMsg(m_root, "Btn_Left", {this, &GeneralSysUI::OnLeft});
  AddBtnMsg(m_root, "Btn_Right", {this, &GeneralSysUI::OnRight});
  // Press and release are bound apart, so the tips stay open just as long as the finger is down.
  AddBtnMsg(m_root, "AllSpeed", {this, &GeneralSysUI::ShowTips}, Trigger::OnPress);
  AddBtnMsg(m_root, "AllSpeed", {this, &GeneralSysUI::CloseTips}, Trigger::OnRelease);
  CloseTips(nullptr);
}

void GeneralSysUI::Show() {
  ShowPanel();
  UpdateAllSpeed();
  if (auto clips = m_root->Get<ClipPlayer>()) clips->Play("FX_MingJiangRu_Open");
}

void GeneralSysUI::ShowPanel() {
  // Takes back the collider that was switched on for opening a team, so the screen can be touched
  // again.
  SetColliderActive(false);
  m_root->Find("Btn_Left")->SetActive(m_page > 1);
  // Shown when there is a group beyond the three on view: on page 1 this needs a group 4 or
  // higher.
  m_root->Find("Btn_Right")->SetActive(Generals()->GetTeamMax() >= m_page + groups);
  for (int i = 0; i < groups; ++i) {
    auto cells = m_groupList[i];
    int used = 0;
    // Teams fill the cells of their group in the order of their ids. Teams beyond the number of
    // cells aren't shown, and cells left over are hidden below.
    for (int id = 1; id <= GeneralInitData::GetTeamCount() && used < cells.Count(); ++id) {
      auto team = Generals()->GetDataByTeamId(id);
      if (team->groupId == m_page + i) cells[used++]->Show(team, m_callback);
    }
    while (used < cells.Count()) cells[used++]->Show(nullptr, nullptr);
  }
}

void GeneralSysUI::Turn(int pages) {
  int next = m_page + pages * groups;
  // Pages begin at 1, 4, 7 and so on. With 7 groups, a turn from 7 would lead to 10 and is
  // refused, as is one from 1 to -2.
  if (next < 1 || next > Generals()->GetTeamMax()) return;
  m_page = next;
  ShowPanel();
}

void GeneralSysUI::OnRight(Ref<GameObject>) {
  Turn(1);
  GuideSys::ExcuteNextGuide();
}

void GeneralSysUI::OnBack(Ref<GameObject>) {
  if (auto clips = m_root->Get<ClipPlayer>()) clips->Play("FX_MingJiangRu_Close");
  m_isClose = true;
}

void GeneralSysUI::OnUpdate() {
  auto clips = m_root->Get<ClipPlayer>();
  // Without a clip player there is nothing to wait for, and the system is left on the next update.
  // The flag is cleared first, so the change is asked for once.
  if (!m_isClose || (clips && clips->IsPlaying())) return;
  m_isClose = false;
  PubMethod::ChangeSys(New<ChangeSysPara>(ESubSys::LOBBY));
}

// --- Speed.

void GeneralSysUI::UpdateAllSpeed() {
  // The sum of the team bonuses and what each general's level adds: 20 from teams and generals
  // with 5 and 8 make 33. A hero without a state adds nothing.
  m_number = Generals()->GetAllSpeed();
  for (auto hero : game_client_->card_bag_->GetActivedCards().Values()) {
    auto state = GeneralInitData::StateOf(GeneralInitData::IdOf(hero->game_card_->card_sid_));
    if (state)
      m_number += Generals()->GetLevelDataByStageAndLevel(state->m_ucStage, state->m_ucLevel)->allspeed;
  }
  GetComponentByName<UISpriteLabel>(m_root, "AllSpeedLabel")->SetText(Str(m_number));
}

void GeneralSysUI::ShowTips(Ref<GameObject>) {
  int teams = Generals()->GetAllSpeed();
  m_root->Find("AllSpeedTips")->SetActive(true);
  Widgets::SetText(m_root, "TeamSpeedLabel", Str("+", teams));
  // What isn't from teams must be from the generals: of 33 with 20 from teams, 13 remain.
  Widgets::SetText(m_root, "GeneralSpeedLabel", Str("+", m_number - teams));
}

void GeneralSysUI::CloseTips(Ref<GameObject>) {
  m_root->Find("AllSpeedTips")->SetActive(false);
}
