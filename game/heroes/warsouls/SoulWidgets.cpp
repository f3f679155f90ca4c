/*
 * The smaller parts of the war souls' page: the row of stars, a soul's cell in the list, the
 * conditions for waking a soul, and the window after a step. The first three are refreshed often,
 * so they remember what was shown or seen before and play an effect only for what is new. Effects
 * that take time end through timers, and some of these check that their object still exists. The
 * window is made once, hidden, and filled anew by each UpLev.
 */
#include "game/heroes/warsouls/SoulWidgets.h"

#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/config/LanguageMap.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/warsouls/SoulDataHelp.h"
#include "game/heroes/warsouls/SoulSysPredefine.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/model/WarSoulBag.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

// --- Stars.

Star::Star(Ref<GameObject> holder) : m_holder(holder->Find("Stars")), m_stars(m_holder->All<Sprite>()) {}

void Star::SetStarCount(int soul, int rank, int stars) {
  constexpr float shineFor = 1.5f;
  for (int i = 0; i < m_stars.Count(); ++i) {
    m_stars[i]->SetSpriteName(i < stars ? Str("star3_", rank) : Text("xingxinghui"));
  }
  // Both memories are renewed before the return below, so the next call compares with this one
  // even when nothing shines now.
  int last = std::exchange(m_lastStar, stars);
  bool isAnother = std::exchange(m_soul, soul) != soul;
  // Another soul's stars are a different sight, not a gain or a loss.
  if (isAnother || last == stars) return;
  destoryFxu();
  // Only the stars between the old and the new number shine: from 2 to 4 it is indices 2 and 3,
  // and from 4 to 2 the same ones with the effect of a failure. The end is capped at the number of
  // sprites there are.
  for (int i = std::min(last, stars); i < std::min(std::max(last, stars), m_stars.Count()); ++i) {
    Shine(i, stars > last);
  }
  m_starId = TimerHelper::SetTimer({this, &Star::destoryFxu}, shineFor);
}

void Star::Shine(int index, bool isUp) {
  const char* effect =
      isUp ? "ParticleUIPrefab/FXU_SoulType_UpStars" : "ParticleUIPrefab/FXU_SoulType_UpStars_Fail";
  if (auto shine = PubMethod::GetInstanceGObyPath(effect, m_stars[index]->Owner())) m_fxu.Add(shine);
}

void Star::destoryFxu() {
  // Also called before a new set of effects, when the timer of the old set may still be running
  // and would clear the new one too early.
  m_starId.Stop();
  for (auto shine : m_fxu) ::Destroy(shine);
  m_fxu.Clear();
}

// --- A soul in the list.

void SoulItem::ShowLock(bool isLocked) {
  m_go->Find("Sprite_Lock")->SetActive(isLocked);
  Widgets::Show(m_go, "FXU_SouLPanel_Avatar", !isLocked);
}

void SoulItem::SetData(Ref<SWarSoulActive> row) {
  m_id = row->id_;
  GetComponentByName<Sprite>(m_go, "Sprite_ItemIcon")->SetSpriteName(row->icon_);
  // On building the list the lock follows the bag directly, without any animation.
  ShowLock(!game_client_->war_soul_bag_->all_war_soul_.Contains(m_id));
}

void SoulItem::SetOwned() {
  auto seen = SoulSysPredefine::m_uLockList;
  // A soul newly found to be owned is just noted at first, and its lock stays. A later call opens
  // it, unless m_lockId is set: then UnLock is playing its clip, and its timer opens the lock at
  // the end.
  if (seen.Contains(m_id)) {
    if (!m_lockId) ShowLock(false);
  } else {
    seen.Add(m_id);
  }
}

void SoulItem::UnLock() {
  constexpr const char* opening = "FXU_SoulUnlock";
  auto clips = GetComponentByName<ClipPlayer>(m_go, "Sprite_Lock");
  clips->Play(opening);
  auto open = [this] {
    // The cell may be gone by the time the clip is over.
    if (!m_go) return;
    ShowLock(false);
    auto flash = PubMethod::GetInstanceGObyPath("ParticleUIPrefab/FXU_Ulock", m_go);
    if (flash) flash->DestroyAfter(1);
  };
  m_lockId = TimerHelper::SetTimer({this, open}, clips->GetLength(opening));
}

// --- The conditions of one who sleeps.

ActivePanel::ActivePanel(Ref<GameObject> panel, Callback<> activate) : m_ui(panel), m_activate(activate) {
  AddBtnMsg(panel, "Btn_Active", {this, &ActivePanel::OnClick});
}

// The same rows stay, or what has just lit up in them would go out with the next change of anything.
void ActivePanel::SetData(List<Ref<ActiveItemData>> conditions, int soul) {
  // All that is compared goes into one text. Soul 1002 with a condition described as "Level", at 7
  // and met, gives "1002|Level7!". If the text is the same as last time, the rows are left alone.
  Text now = Str(soul);
  if (conditions) {
    for (const auto& one : conditions)
      now = Str(now, "|", one->m_des, one->m_curValue, one->m_finish ? "!" : "");
  }
  if (std::exchange(m_shown, now) == now) return;
  auto grid = m_ui->Find("RowTable");
  grid->DestroyChildren();
  if (!conditions) return;
  // One unmet condition is enough to make this false; a list without conditions counts as ready.
  m_isReady = true;
  int order = 0;
  for (int i = 0; i < conditions.Count(); ++i) {
    AddRow(*conditions[i], i, soul, order);
    m_isReady = m_isReady && conditions[i]->m_finish;
  }
  LookUsable(m_ui->Find("Btn_Active"), m_isReady, "button9");
  grid->Get<Grid>()->Reposition();
}

// What is met for the first time lights up, one after the other.
void ActivePanel::AddRow(const ActiveItemData& condition, int index, int soul, int& order) {
  constexpr int notBegun = 2252;
  constexpr float between = 0.5f;
  auto row = PubMethod::GetInstanceGObyPath("PlayerSys/SoulSys/Row_Item", m_ui->Find("RowTable"));
  row->SetName(Str(index));
  // A negative value means there is no progress to count, and a phrase takes the number's place.
  Text current = condition.m_curValue < 0 ? Lang(notBegun) : Str(condition.m_curValue);
  Widgets::SetText(row, "LabelFinish", Str(current, "/", condition.m_limitValue));
  Widgets::SetText(row, "Label_Des", condition.m_des);
  row->Find("Sprite_Finish")->SetActive(false);
  if (!condition.m_finish) return;
  // The key holds soul and row index, so changing the order of a soul's conditions would mix up
  // which were seen.
  bool isNew = Seen::Note(Str("soul ", soul, " condition ", index));
  // Conditions seen before light up at once and quietly, and so does the first new one, with its
  // effect. The second new one follows after 0.5 seconds, the third after 1. The counter is shared
  // by all rows of one SetData call.
  if (!isNew || !order) {
    Light(row, index, isNew);
  } else {
    TimerHelper::SetTimer({row.Get(), [=, this] { Light(row, index, true); }},
                          between * static_cast<float>(order));
  }
  if (isNew) ++order;
}

void ActivePanel::Light(const Ref<GameObject>& row, int index, bool isNew) {
  // SetData may have replaced the rows while the timer ran.
  if (!row) return;
  if (isNew) {
    Widgets::Show(row, "FXU_UnLock_Light", true);
    row->Get<ClipPlayer>()->Play("FXU_Soultype_ActivePanel");
  }
  row->Find("Sprite_Finish")->SetActive(true);
  // Rows count from 0 but the gems from 1, so the first row gets "spirit_gem_1".
  GetComponentByName<Sprite>(row, "Sprite_Lock")->SetSpriteName(Str("spirit_gem_", index + 1));
}

void ActivePanel::OnClick(Ref<GameObject>) {
  constexpr int notYet = 2253;
  if (m_isReady) return m_activate();
  Toast(notYet);
}

// --- A step was taken.

SoulLevUp::SoulLevUp(Ref<GameObject> parent) : UIBase("PlayerSys/SoulSys/LevUp", parent) {
  AddBtnMsg(m_root, "Button_Background", {this, &SoulLevUp::OnClose});
  Enable(false);
}

void SoulLevUp::OnClose(Ref<GameObject>) {
  Enable(false);
  GuideSys::ExcuteNextGuide();
}

void SoulLevUp::UpLev(int id, int type) {
  Enable(true);
  bool isStar = type == EWarSoulAttriType_StarUp || type == EWarSoulAttriType_StarUpBreak;
  bool isAwaken = type == EWarSoulAttriType_Awaken;
  bool isBreak = type == EWarSoulAttriType_StarUpBreak || type == EWarSoulAttriType_StrengthenBreak;
  // Breaks are asked about first, because a star break also counts as a star step and would get
  // the wrong title.
  const char* title = isBreak    ? "txt_tupochenggong"
                      : isAwaken ? "txt_juexingchenggong"
                      : isStar   ? "txt_shengxingchenggong"
                                 : "txt_qianghuachenggong";
  GetComponentByName<Sprite>(m_root, "Sprite_Des")->SetSpriteName(title);
  GetComponentByName<Sprite>(m_root, "Sprite_ItemIcon")->SetSpriteName(Str("avatar_", id % 1000));
  auto soul = game_client_->war_soul_bag_->all_war_soul_.Find(id);
  if (!soul) return;
  // A break has no track of its own here and is shown on that of its kind, star or strengthening.
  auto track = isStar     ? EWarSoulAttriType_StarUp
               : isAwaken ? EWarSoulAttriType_Awaken
                          : EWarSoulAttriType_Strengthen;
  auto step = SoulDataHelp::GetSoulDataByType(track, id, true, -1);
  auto own = isAwaken ? soul->strengthen_awaken_attri_map_
             : isStar ? soul->star_attri_map_
                      : soul->strengthen_attri_map_;
  auto grid = m_root->Find("Grid");
  grid->DestroyChildren();
  for (auto gain : step->m_attridata) {
    auto now = own.Find(gain->attri_index_);
    // What awakening gives is kept in two maps; a gain missing from the first is looked for in the
    // second.
    if (!now && isAwaken) now = soul->star_awaken_attri_map_.Find(gain->attri_index_);
    upLevAttriData line;
    line.m_des = LanguageMap::Named(getPropName(gain->attri_index_));
    line.m_add = gain->attri_value_;
    // The soul already holds the value after the step, so the former one is worked out backwards:
    // 120 now with a gain of 20 shows 100, 120 and (+20). A gain found in no map is taken to have
    // started from 0.
    line.m_next = now ? now->attri_value_ : line.m_add;
    line.m_cur = line.m_next - line.m_add;
    auto row = PubMethod::GetInstanceGObyPath("PlayerSys/SoulSys/LevUpItem", grid);
    Widgets::SetText(row, "name", line.m_des);
    Widgets::SetText(row, "cur", Str(line.m_cur));
    Widgets::SetText(row, "next", Str(line.m_next));
    Widgets::SetText(row, "add", Str("(+", line.m_add, ")"));
  }
  grid->Get<Grid>()->Reposition();
}
