/*
 * Runs the page on which a hero's outfits are looked at, worn, made and awakened. Buttons pass the
 * player's wishes to FashionSys, which holds the chosen hero and outfit; the page reads both back
 * from there whenever it draws. Choosing an outfit redraws names, properties, skills, costs and
 * the model, while Fill renews only what may change in the meantime: power, counts and fragments.
 * Cost cells must therefore exist before Fill runs. The model has its own camera and two timers,
 * which have to be stopped before the figure is removed.
 */
#include "game/appearance/outfits/FashionSysUI.h"

#include "abi/ActivityEnums.h"
#include "abi/AppearanceEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "engine/base/SortBy.h"
#include "engine/draw/Theme.h"
#include "engine/motion/Clip.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/appearance/outfits/FashionBuyFragDialog.h"
#include "game/appearance/outfits/FashionSkill.h"
#include "game/appearance/outfits/FashionStatuInfoItem.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/appearance/starchart/PlayerStarPropertyItem.h"
#include "game/config/LanguageMap.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/import/Hero.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GeneralFashionBag.h"
#include "game/native/model/Heroes.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;
using Widgets::Show;

// SetWakeLevel puts these names together from the level, so there must be one for each level up to
// FashionSys::levels, and one for level 0.
static const Theme::Names names{
    {"wjsz_txt_1", "=未覚醒"}, {"wjsz_jxdj_1", "=覚醒1"},  {"wjsz_jxdj_2", "=覚醒2"},
    {"wjsz_jxdj_3", "=覚醒3"}, {"wjsz_jxdj_4", "=覚醒4"},  {"wjsz_jxdj_5", "=覚醒5"},
    {"wjsz_jxdj_6", "=覚醒6"}, {"wjsz_jxdj_7", "=覚醒7"},  {"wjsz_jxdj_8", "=覚醒8"},
    {"wjsz_jxdj_9", "=覚醒9"}, {"wjsz_jxdj_10", "=覚醒10"}};

namespace {

// Used for the heads in the list of heroes and for those in the list of one hero's outfits.
constexpr const char* headTree = "SharePrefab/NormalCardHeadPrefab";

bool HasFashions(int card) {
  return getGeneralFashion_CardFashions(card).Count() > 0;
}
// A hero with star level 0 isn't owned. FashionSys::IsOwned asks the same of an outfit, by its id.
bool IsOwned(const GameCard& hero) {
  return hero.game_card_->card_star_level_ > 0;
}

// Dressed heroes come first, then owned ones, those with the most outfits before the others.
List<Ref<GameCard>> WithFashions() {
  auto heroes = game_client_->card_bag_->sid_cards_.Values().FindAll(
      [](auto& hero) { return HasFashions(hero->game_card_->card_sid_); });
  SortBy(heroes, [](auto& hero) {
    int card = hero->game_card_->card_sid_;
    // Smaller tuples come first, and false comes before true. A hero wearing outfit 120 gets -120
    // and precedes an undressed one with 0. The -1 of an unknown hero is raised to 0, or it would
    // turn into 1; the second key then puts him behind those whose state is known.
    return std::tuple(-std::max(FashionSys::GetWearFashionID(card), 0),
                      !FashionSys::GetFashionState().Contains(card), !IsOwned(*hero),
                      -getGeneralFashion_CardFashions(card).Count());
  });
  return heroes;
}

}  // namespace

// The stones can be given m_root in the initializer list because UIBase, as the base class, is
// constructed before any member.
FashionSysUI::FashionSysUI(Back<FashionSys> sys)
    : UIBase("FashionSys/FashionSys"), m_sys(sys), m_stones(New<FashionStones>(m_root)) {
  Show(m_root, "FashionList", false);
  Bind();
  Follow(m_root, {this, &FashionSysUI::Fill});
}

void FashionSysUI::Bind() {
  auto leave = [] {
    VornCore::LeaveCheckSys(ELimitSystemType_GeneralFashion);
    PubMethod::NormalBackToLastSysCall();
  };
  // Makes a handler for a topic. It copies only the pointer, which stays valid because the topics
  // are string literals.
  auto explain = [](const char* topic) {
    return [=] { NPCWordInstructionDialog::GetInstance()->ShowExplain(topic, nullptr); };
  };
  AddBtnMsg(m_root, "Btn_ExitFashion", {this, leave});
  AddBtnMsg(m_root, "Btn_Exit", {this, leave});
  AddBtnMsg(m_root, "Btn_CHM", {this, explain("FashionTips")});
  AddBtnMsg(m_root, "Button_Tips", {this, explain("fashionSys")});
  AddBtnMsg(m_root, "Button_Right", {this, [this] { m_sys->GetFashionIndex(true); }});
  AddBtnMsg(m_root, "Button_Left", {this, [this] { m_sys->GetFashionIndex(false); }});
  AddBtnMsg(m_root, "Btn_convert", {this, [this] { m_sys->ReqReplaceSkills(); }});
  AddBtnMsg(m_root, "Btn_WakeUp", {this, [this] { m_sys->ReqFashionWakeUp(); }});
  AddBtnMsg(m_root, "Button_Compose", {this, [this] { m_sys->SynthesisFashion(); }});
  AddBtnMsg(m_root, "Button_AddDebris", {this, [this] { ShowBuyFrag(); }});
  // It goes on showing what the hero wears, until the answer comes.
  AddBtnMsg(m_root, "tg_wearFashion", {this, [this] {
                                         // The click has already flipped the toggle, so it is set
                                         // back first. The request then carries what the hero
                                         // wears now, and not the position of the toggle.
                                         RefreshTgValue();
                                         m_sys->ReqWearFashion(m_sys->GetCurFashionIsWear());
                                       }});
  AddBtnMsg(m_root, "btn_preview", {this, [this] {
                                      Show(m_root, "PreviewPanel", true);
                                      // Leaving the preview destroys its blocks, so they are built
                                      // anew at each opening.
                                      InitPreviewAwake();
                                    }});
  AddBtnMsg(m_root, "btn_exitPreview", {this, [this] {
                                          ClearPreviewDragTable();
                                          Show(m_root, "PreviewPanel", false);
                                        }});
}

void FashionSysUI::Destroy() {
  // The timers call back into this page and the figure is shown through the camera, so both go
  // before the camera does. The camera was made without a parent and has to be destroyed by
  // itself.
  ClearModel();
  for (auto cell : m_cells) cell->Destroy();
  ::Destroy(std::exchange(m_camera, nullptr));
  m_stones->Destroy();
  if (auto dialog = std::exchange(m_buyFragDialog, nullptr)) dialog->Destroy();
  UIBase::Destroy();
}

// --- All heroes.

void FashionSysUI::InitCardInfos() {
  auto grid = m_root->Find("UICardInfoGrid");
  auto heads = List<Ref<NormalCardHeadUI>>::New();
  Ref<NormalCardHeadUI> chosen;
  for (auto hero : WithFashions()) {
    auto head = New<NormalCardHeadUI>(PubMethod::GetInstanceGObyPath(headTree, grid));
    head->SetFashionData(IsOwned(*hero), PubMethod::GetNormalCardHeadData(hero, !IsOwned(*hero)), false);
    heads.Add(head);
    // The hero last shown on the details page is chosen again, provided he is owned; otherwise the
    // first of the sorted list is.
    if (IsOwned(*hero) && hero->game_card_->card_sid_ == CardInfoSystem::ShownCard()) chosen = head;
  }
  // A second pass is needed, as the number of heads is known only when all of them have been made.
  for (auto head : heads) head->SetGroupCount(heads.Count());
  grid->Get<Layout>()->Reposition();
  if (!chosen && heads.Count()) chosen = heads[0];
  // Comes last, when the heads are complete and in place. Without any heroes nothing is selected.
  if (chosen) chosen->SetFirstTgSelected();
}

// An outfit's quality says which of the places is its own.
void FashionSysUI::InitFashInfos(int cardId) {
  constexpr int places = 4;
  // Stores the new hero and compares him with the one before in a single step, so asking for the
  // same hero again leaves the cells as they are.
  if (std::exchange(m_cellsOf, cardId) == cardId) return;
  auto grid = m_root->Find("UIFashionInfoGrid");
  // The cells are made once and used again for each hero. Their numbers run from 1 to 4, the same
  // as the quality each one stands for.
  while (m_cells.Count() < places) {
    auto cell = PubMethod::GetInstanceGObyPath("FashionSys/FashionInfoItem", grid);
    m_cells.Add(New<FashionStatuInfoItem>(cell, m_cells.Count() + 1));
  }
  // An outfit of quality 3 goes to the third cell, with index 2. A quality that the hero has no
  // outfit for still calls Show, with nothing in it, so that the cell doesn't keep the last
  // hero's.
  auto fashions = FashionSys::GetCardFashions(cardId);
  for (int i = 0; i < places; ++i)
    m_cells[i]->Show(fashions.Find([=](auto& fashion) { return fashion->fashion_quality_ == i + 1; }));
  grid->Get<Layout>()->Reposition();
}

// A null list counts as an empty one. Provide comes first, because the loop expects a child in the
// grid for each property.
static void ShowProperties(const Ref<GameObject>& grid, const List<Ref<GeneralFashionProp>>& properties) {
  int count = properties ? properties.Count() : 0;
  Widgets::Provide(grid, "PlayerSys/PlayerStarSys/PropertyItem", count);
  for (int i = 0; i < count; ++i) {
    Text name = getPropName(properties[i]->attr_idx);
    New<PlayerStarPropertyItem>(grid->Child(i))
        ->RefreshWithoutDecimal(VNPropIconDataMap::IconOf(name), LanguageMap::Named(name),
                                properties[i]->attr_value);
  }
  grid->Get<Layout>()->Reposition();
}

void FashionSysUI::InitFashionAtt() {
  constexpr int owned = 3725;
  ShowProperties(m_root->Find("gdAllFashionAtts"), getGeneralFashionExtralProp());
  int count = 0;
  // Adds up the outfits of all heroes that have any, owned or not: heroes with 2 and 3 outfits
  // make 5. The label sets this against the number the player owns.
  for (auto hero : WithFashions())
    count += getGeneralFashion_CardFashions(hero->game_card_->card_sid_).Count();
  SetText(m_root, "lb_activeNum",
          Lang(owned, {game_client_->general_fashion_bag_->fashions_.Count(), count}));
}

// --- The chosen hero's outfits.

void FashionSysUI::InitLeftScroll() {
  constexpr int ofOne = 96, margin = 18, highest = 402;
  constexpr float size = 0.8f;
  auto grid = m_root->Find("UIFashionGrid");
  auto fashions = FashionSys::GetCardFashions(m_sys->GetCurCardId());
  // The grid's children are provided by count, but the head objects on them are made anew, so
  // ResetToggle must go by the list filled here.
  Widgets::Provide(grid, headTree, fashions.Count());
  m_fashionHeads.Clear();
  for (int i = 0; i < fashions.Count(); ++i) {
    grid->Child(i)->SetLocalScale({size, size, size});
    auto head = New<NormalCardHeadUI>(grid->Child(i));
    int id = fashions[i]->fashion_id_;
    head->SetFashionData(id == m_sys->GetCurFashionId(), fashions[i], !FashionSys::IsOwned(id));
    m_fashionHeads.Add(head);
  }
  // Three outfits give 96 * 3 + 18 = 306. Four reach the limit of 402 exactly, and with five the
  // background stays at 402 while the list scrolls.
  m_root->FindComponent<Sprite>("FashionScrollBg")
      ->SetHeight(std::min(ofOne * fashions.Count() + margin, highest));
  grid->Get<Layout>()->Reposition();
  m_root->FindComponent<ScrollView>("UIFashionScroll")->ResetPosition();
}

void FashionSysUI::ResetToggle() {
  for (auto head : m_fashionHeads) head->DeActiveToggle();
}

// Keeps the outfit that was open if it belongs to this hero, and otherwise takes his first. With
// 12 left open, a hero with 11 and 12 gets 12, one with 21 and 22 gets 21. A hero without outfits
// changes nothing.
void FashionSysUI::OnEnterFashionInfo() {
  auto fashions = getGeneralFashion_CardFashions(m_sys->GetCurCardId());
  int left = m_sys->GetCurFashionId();
  if (fashions.Count()) m_sys->SetCurFashionId(fashions.Contains(left) ? left : fashions[0]);
}

void FashionSysUI::ShowFashionInfoUI() {
  InitFahsionInfoUI(false);
  InitLeftScroll();
  InitPreviewAwake();
}

// --- The chosen outfit.

void FashionSysUI::InitFahsionInfoUI(bool playPanelShow) {
  auto card = game_client_->card_bag_->getGameCard(m_sys->GetCurCardId());
  auto fashion = m_sys->GetCurrFashionData();
  // Leaves before anything is written, so the page keeps what it showed. The steps below,
  // ShowModel among them, use both records without testing them again.
  if (!card || !fashion) return;
  for (const char* name : {"Label_CardName", "Label_Name"}) SetText(m_root, name, fashion->name_str_);
  SetText(m_root, "AptitudesLabel", Str(ClientImport::getGameCardTalent(Me(), card->card_data_->card_sid_)));
  Widgets::SetSprite(m_root, "Sprite_SaleIcon",
                     NameOf(static_cast<ECardArrtibuteType>(card->card_data_->attribute_id_)));
  auto head = New<NormalCardHeadUI>(m_root->Find("LeftPanel")->Find("CardHead"));
  head->SetData(
      PubMethod::GetNormalCardHeadData(card->card_data_, card->game_card_->card_star_level_,
                                       card->game_card_->card_official_rank_, card->game_card_->card_level_),
      true);
  head->HideLevel();
  ShowProperties(m_root->Find("GridProperty"), m_sys->GetWakeLvAtts());
  ShowSkills(m_root->Find("DestinyPanel"), m_sys->GetFashionSkills());
  SetWakeCost();
  SetWakeLevel();
  RefreshOpenStatu();
  ShowModel(playPanelShow);
  RefreshTgValue();
  // Takes both enough stars and the outfit itself: if it asks for 3 stars, a hero with 2 gets the
  // reddish label even when it is owned. Only the colour changes here; the toggle still answers a
  // click.
  bool canWear = card->game_card_->card_star_level_ >= fashion->wear_star_lvl_ &&
                 FashionSys::IsOwned(fashion->fashion_id_);
  m_root->Find("tg_wearFashion")
      ->FindComponent<Label>("Label")
      ->SetColor(canWear ? Color(1, 1, 1, 1) : Color(1, 0.6f, 0.5f, 1));
  // Has to come after SetWakeCost, whose new cells have no counts until this fills them in.
  Fill();
}

// What changes while it is shown: the hero's power, too, as soon as he wears it.
void FashionSysUI::Fill() {
  SetText(m_root, "Label_CardFightValue", Str(getUnitZhanLi(m_sys->GetCurCardId())));
  RefreshAwakeCostCount();
  SetDebris();
}

void FashionSysUI::RefreshTgValue() {
  m_root->FindComponent<Toggle>("tg_wearFashion")->SetValue(m_sys->GetCurFashionIsWear());
}

// Finds the row of each skill at the level of the hero's own skill in that slot, so a lent skill
// is shown as strong as the one it replaces: own level 7 gives level 7, no own skill gives level
// 1. Skills without a row are left out, so a place in the list says nothing about the slot.
FashionSysUI::Skills FashionSysUI::SkillsOf(const Map<int, int>& bySlot) const {
  auto card = game_client_->card_bag_->getGameCard(m_sys->GetCurCardId());
  auto skills = Skills::New();
  for (auto [slot, id] : bySlot) {
    auto own = card ? card->official_rank_skill_.Find(slot) : nullptr;
    if (auto row = getSkillDataByRawId(id, own ? own->skill_data_->skill_show_level_ : 1)) skills.Add(row);
  }
  return skills;
}

// The panel has cells, and tells more of the chosen one.
void FashionSysUI::ShowSkills(const Ref<GameObject>& panel, const Map<int, int>& bySlot) {
  auto skills = SkillsOf(bySlot);
  auto cells = panel->Find("CardSkills");
  // The panel's own cells set the limit: those left over are hidden, and skills beyond them aren't
  // shown.
  for (int i = 0; i < cells->ChildCount(); ++i) {
    cells->Child(i)->SetActive(i < skills.Count());
    if (i >= skills.Count()) continue;
    auto skill = New<FashionSkill>(cells->Child(i), panel, skills[i], m_sys->GetCurCardId());
    // Selecting the first cell gives the details beside the cells something to show from the
    // start.
    if (!i) skill->SetSelectSkill();
  }
  Show(panel, "CardSkillInfo", skills.Count() > 0);
}

// Level 1 gives text 5556 and level 10 gives 5565. The range check matters because the ids that
// follow are used for other texts, 5566 for the aptitude. Level 0, which stands for a gift that
// never comes, gives an empty text.
Text FashionSysUI::GetDesByLv(int level) {
  constexpr int first = 5556;
  return level >= 1 && level <= FashionSys::levels ? Lang(first + level - 1) : Text("");
}

void FashionSysUI::SetWakeLevel() {
  int level = m_sys->GetFashionLv();
  // Level 3 gives "wjsz_jxdj_3"; level 0 has a name of its own outside that series.
  Widgets::SetSprite(m_root, "spt_wakeLevel", level ? Text(Str("wjsz_jxdj_", level)) : Text("wjsz_txt_1"));
}

void FashionSysUI::RefreshOpenStatu() {
  constexpr int opensAt = 5568, takeBack = 1684, lend = 1149;
  bool hasSkills = m_sys->IsActiveByType(E_GeneralFashionAwakeItemType_Skill);
  // These are the first levels that give each kind, or 0 if none does; for skills, 0 selects the
  // text that there are none.
  int properties = m_sys->GetActiveLvByType(E_GeneralFashionAwakeItemType_Prop),
      skills = m_sys->GetActiveLvByType(E_GeneralFashionAwakeItemType_Skill);
  SetText(m_root, "lb_attUnActive", Lang(opensAt, {GetDesByLv(properties)}));
  Show(m_root, "lb_attUnActive", !m_sys->IsActiveByType(E_GeneralFashionAwakeItemType_Prop));
  // "This outfit brings no skills"
  SetText(m_root, "lb_skillUnActive", skills ? Lang(opensAt, {GetDesByLv(skills)}) : Lang(3729));
  Show(m_root, "lb_skillUnActive", !hasSkills);
  SetText(m_root->Find("Btn_convert"), "Label", Lang(m_sys->GetSkillStatu() ? takeBack : lend));
  Show(m_root, "Btn_convert", hasSkills);
}

// --- Its model: it steps in, or shows off after an awakening, and then stands.

void FashionSysUI::ClearModel() {
  HeroSoundMgr::ShutUp();
  // Both timers stop before the figure goes, because the one that makes it stand uses m_player.
  // The exchange leaves m_player null, so a second call finds nothing to remove.
  m_timer.Stop();
  m_speaks.Stop();
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
}

void FashionSysUI::ShowModel(bool playPanelShow) {
  constexpr float toIdle = 0.3f;
  ClearModel();
  // The camera is made for the first model and kept until Destroy, so its picture needs to be tied
  // to the page only once.
  if (!m_camera) {
    m_camera = PubMethod::GetInstanceGObyPath("SharePrefab/NormalRenderCamera", nullptr);
    m_root->FindComponent<TextureWidget>("RenderTexture")
        ->SetMainTexture(m_camera->First<Camera>()->GetTargetTexture());
  }
  auto card = game_client_->card_bag_->getGameCard(m_sys->GetCurCardId());
  // The figure comes from the linked card and not from the hero himself. Without that card the
  // page stays without a model, as the old one is already gone.
  auto looksLike = getCardData(m_sys->GetCurrFashionData()->link_card_id_);
  if (!looksLike) return;
  auto clips = List<Ref<Clip>>::New();
  // The order counts: with all three found, the first is the entrance, the second the stand and
  // the last the showing off. Clips that aren't found are skipped.
  for (const char* ending : {"_Panel_In", "_Panel_Idle", "_Panel_Show"}) {
    if (auto clip = PubMethod::GetSystemCommonAnimClip(looksLike->cardRes_, ending)) clips.Add(clip);
  }
  m_player = CharacterAnimPlayer::OfHero(PubMethod::GetRealModelRes(looksLike->cardRes_), clips);
  // The player is kept in m_player even without a figure, so that the next ClearModel still
  // releases it.
  if (!m_player->GetAvatar()) return;
  m_player->ShowAsCard(m_camera);
  PubMethod::SetCardStarParticle(m_player->GetAvatar(), card->game_card_->card_star_level_);
  // Whatever is heard as the page opens falls silent.
  constexpr float nextFrame = 0.01f;
  // The voice is looked up by the hero's own card, although the figure is that of the linked one.
  // Keeping the timer lets ClearModel stop it if the page moves on first.
  m_speaks = TimerHelper::SetTimer(
      {this, [look = card->card_data_->cardRes_] { HeroSoundMgr::Yo(look, false); }}, nextFrame);
  auto arrival = ShowArrival(looksLike->cardRes_);
  if (clips.Count() < 2) return;
  m_player->Play(playPanelShow ? clips.Last() : clips[0]);
  // Runs after this method has returned, so it holds copies of the clip list and the effect, and
  // reaches the figure through the member.
  auto stand = [=, this] {
    m_player->CrossFade(clips[1]->GetName(), toIdle);
    Widgets::SetActive(arrival, false);
  };
  m_timer = TimerHelper::SetTimer({this, stand}, clips[0]->GetLength());
}

Ref<GameObject> FashionSysUI::ShowArrival(const Text& look) {
  auto model = m_player->GetAvatar();
  auto effect = PubMethod::GetInstanceGObyPath(Str("BattleParticle/FX_Panel_In_", look), model);
  // Looks without an entrance effect of their own get the common one. It hangs on the figure, and
  // is returned so that the caller can switch it off once the figure stands.
  if (!effect) effect = PubMethod::GetInstanceGObyPath("BattleParticle/FX_Panel_In_All", model);
  Widgets::SetActive(effect, true);
  return effect;
}
