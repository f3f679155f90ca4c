/*
 * Shows one stage on the chapter picture, in two passes. The constructor picks a template by stage
 * type, finds its parts and lays out what the config alone decides: position, texts, icon and path
 * dots. setServerData then stores state, stars and box, and from these chooses a closed,
 * level-locked, passed or playable look over the first one. A stage that can be played and has no
 * stars yet gets the floating treatment, with arrow or bubble. Marker stages keep their plain look
 * and just lose their button.
 */
#include "game/pve/campaign/UIFightFieldItemScript.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CampaignResults.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TweenPosition.h"
#include "game/core/Seen.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/Player.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldDataMap.h"
#include "game/pve/campaign/FightFieldMapSys.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using VNEnum::FightFieldType;
using namespace GameClient;

namespace {

// Indexed by the number of the stage's type, so the order must follow that enum. Types 0 and 1
// share a template.
constexpr const char* templates[] = {
    "FightFieldMapSys/FightFieldNormalItem", "FightFieldMapSys/FightFieldNormalItem",
    "FightFieldMapSys/FightFieldEliteItem", "FightFieldMapSys/FightFieldBossItem",
    "FightFieldMapSys/FightFieldBigEllitelItem"};

const Theme::Names boxNames{{"Button_RewardBox_01", "Chest_Bronze"},
                            {"Button_RewardBox_02", "Chest_Bronze_Empty"},
                            {"Button_RewardBox_03", "Chest_Bronze_Ready"}};

// Does nothing on null, so callers need not check whether a template has the part.
void Show(const Ref<GameObject>& object, bool shown) {
  if (object) object->SetActive(shown);
}
void Show(const Ref<Widget>& widget, bool shown) {
  if (widget) widget->Owner()->SetActive(shown);
}

// The offset is added to the position the prefab comes with and does not replace it.
Ref<GameObject> Put(const char* path, const Ref<GameObject>& parent, Vec3 up = {}) {
  auto effect = PubMethod::GetInstanceGObyPath(path, parent);
  if (effect) effect->SetLocalPosition(effect->LocalPosition() + up);
  return effect;
}

}  // namespace

UIFightFieldItemScript::UIFightFieldItemScript(Ref<GameObject> parent, Ref<FightFieldData> stage)
    : data(stage) {
  // A negative type turns into a huge unsigned number, so the single upper check below rejects it
  // as well.
  auto type = static_cast<std::size_t>(ToInt(stage->type));
  if (type >= std::size(templates)) Throw(Str("stage ", stage->id, " is of no known type").String());
  gameObject = PubMethod::GetInstanceGObyPath(templates[type], parent);
  Bind();
  ShowRow(parent);
}

void UIFightFieldItemScript::Bind() {
  auto sprite = [this](const char* name) { return gameObject->FindComponent<Sprite>(name); };
  m_labelName = gameObject->FindComponent<Label>("Label_Name");
  m_labelDescription = gameObject->FindComponent<Label>("Label_Description");
  m_spriteBg = sprite("Sprite_Bg"), m_spriteHead = sprite("Sprite_Head"),
  m_spriteStarBg = sprite("Sprite_StarBg");
  m_spriteArrow = sprite("Sprite_Arrow"), m_spriteCircle = sprite("Sprite_Circle");
  m_conStar = gameObject->Find("Con_Star"), m_conFloat = gameObject->Find("Con_Float");
  m_mapGlows = gameObject->Find("FXU_MpaGlows");
  Button_Box = gameObject->Find("Button_Box"), Button_Item = gameObject->Find("Button_Item");
}

void UIFightFieldItemScript::ShowScore(bool show) {
  Show(m_conStar, show);
  Show(m_spriteStarBg, show);
}

// The text must be set first, because the plate's width is taken from the label: a label 100 wide
// gives a plate of 112.
static void WriteOnPlate(const Ref<Label>& label, const Text& text) {
  label->SetText(text);
  if (auto plate = label->Owner()->First<Sprite>()) plate->SetWidth(label->GetWidth() + 12);
}

// "1-3", as others speak of it.
static Text NumberOf(const FightFieldData& stage) {
  // With 200, chapters 3 and 203 both read as 3, so the third node of either shows "3-3".
  constexpr int elite = 200;  // an elite chapter's number is so much higher
  auto field = getFieldData(stage.id);
  return field ? Str(stage.chapterId % elite, "-", field->scene_node_id_) : Text("");
}

// What the stage opens. The last one of a chapter leads to the next, which may ask for a higher level.
static Text Opens(const FightFieldData& stage) {
  constexpr int opensAt = 1113;
  auto next = ChapterOf(stage.chapterId + 1);
  // The level hint is added just when all three hold: this is the chapter's last stage, a next
  // chapter exists, and the player is below its unlock level.
  bool isLast = StagesOf(stage.chapterId).Last()->id == stage.id;
  if (!isLast || !next || game_client_->player_->player_level_ >= next->unlockLevel)
    return stage.unlockFunctionDes;
  return Str(stage.unlockFunctionDes, "（", Lang(opensAt, {next->unlockLevel}), "）");
}

void UIFightFieldItemScript::ShowRow(const Ref<GameObject>& parent) {
  gameObject->SetLocalPosition(data->postion);
  WriteOnPlate(m_labelName, Str(NumberOf(*data), " ", data->name));
  WriteOnPlate(m_labelDescription, Opens(*data));
  // Tests the config text and not the result of Opens, so a stage without a text of its own stays
  // without a plate even when a level hint was added.
  Show(m_labelDescription, !data->unlockFunctionDes.IsEmpty());
  if (!data->atlasPath.IsEmpty()) m_spriteHead->SetAtlas(PubMethod::GetAtlasByAtlasName(data->atlasPath));
  m_spriteHead->SetSpriteName(data->icon);
  if (data->type == FightFieldType::Normal) {
    Show(m_labelName, false);
    ShowScore(false);
  }
  Show(Button_Box, data->items.Count() > 0);
  Show(m_spriteArrow, false), Show(m_spriteCircle, false), Show(m_mapGlows, false);
  // Dots are placed under the stage's parent, not the stage itself, so their points are in the
  // same space as the stage positions. The container's ShowPath looks for them there by the name
  // "pathPoint".
  for (Vec3 point : data->path) {
    PubMethod::GetInstanceGObyPath("FightFieldMapSys/pathPoint", parent)->SetLocalPosition(point);
  }
  // A marker goes through the common layout first, and the lines below then override its icon and
  // hide its texts, box and score.
  if (data->type != FightFieldData::marker) return;
  m_spriteHead->SetSpriteName("Node_Normal_Pass");
  m_spriteHead->MakeNaturalSize();
  Show(m_labelName, false), Show(m_labelDescription, false), Show(Button_Box, false);
  ShowScore(false);
}

// State and stars have to be stored before refreshServerData, which reads them from the fields and
// not from arguments.
void UIFightFieldItemScript::setServerData(int newState, int stars, int boxState) {
  state = newState;
  starNum = stars;
  setMiniBoxState(boxState);
  refreshServerData();
}

void UIFightFieldItemScript::setMiniBoxState(int boxState) {
  miniBoxState = boxState;
  // Any value other than Closed and Waits falls through to the third look, the one for a box
  // already taken.
  Text look = boxState == StageChest::Closed  ? "Button_RewardBox_01"
              : boxState == StageChest::Waits ? "Button_RewardBox_03"
                                              : "Button_RewardBox_02";
  Button_Box->Get<Button>()->SetSpriteName(ButtonState::Normal, look);
  Show(Button_Box->Find("FXU_Star01"), boxState == StageChest::Closed);
  Show(Button_Box->Find("FXU_Star02"), boxState == StageChest::Waits);
  if (auto animation = Button_Box->Get<ClipPlayer>()) animation->SetEnabled(boxState == StageChest::Waits);
  if (boxState != StageChest::Waits) Button_Box->SetLocalEuler({});  // as it stood before it trembled
  CallFromBox();
}

// Whoever joins by the box calls from it until it is opened.
void UIFightFieldItemScript::CallFromBox() {
  // The old bubble goes first, so repeated calls don't pile bubbles up, and a box that no longer
  // waits loses its own.
  if (m_call) Destroy(std::exchange(m_call, nullptr));
  // Finds the first card among the rewards; a box without one stays silent even while it waits.
  auto hero = data->items.Find([](auto& reward) { return reward->reward_type_ == ERewardType_Card; });
  if (miniBoxState != StageChest::Waits || !hero) return;
  // "{0} is in here!"
  m_call = Speak(gameObject, Lang(10831, {getCardData(hero->reward_id_)->cardName_}), {});
}

// The order of the checks decides the look. Markers leave at once, then closed states, then a
// missing level; what remains gets the pass icon, which ShowNormal may still replace if the stage
// can be played.
void UIFightFieldItemScript::refreshServerData() {
  if (data->type == FightFieldData::marker) return Button_Item->Get<Button>()->SetEnabled(false);
  // Puts the usual atlas back before the state is looked at, since ShowClosed may have exchanged
  // it on an earlier refresh.
  if (!data->atlasPath.IsEmpty()) m_spriteHead->SetAtlas(PubMethod::GetAtlasByAtlasName(data->atlasPath));
  if (StageProgress::IsClosed(state)) return ShowClosed();
  if (state == EFieldOpenState_lackLevel) return ShowLevel();
  m_spriteHead->SetSpriteName(data->passIcon);
  data->type == FightFieldType::Normal ? ShowNormal() : ShowStars();
}

void UIFightFieldItemScript::ShowClosed() {
  if (data->type != FightFieldType::Normal) {
    // If no such atlas is found, the head keeps the one it has.
    if (auto grey = PubMethod::GetAtlasByAtlasName(data->atlasPath, false, true))
      m_spriteHead->SetAtlas(grey);
    if (m_spriteBg && m_spriteBg->GetAtlas()) {
      // The atlas knows its bare name, while the lookup needs the folder in front of it.
      Text name = Str("FightFieldMapSys/", m_spriteBg->GetAtlas()->GetName());
      m_spriteBg->SetAtlas(PubMethod::GetAtlasByAtlasName(name, false, true));
    }
  } else if (state != EFieldOpenState_NotOpen && state != EFieldOpenState_lackLevel) {
    m_spriteHead->SetSpriteName("Node_Normal_Pass");
    m_spriteHead->MakeNaturalSize();
    Button_Item->Get<Button>()->SetEnabled(false);
  }
  ShowScore(false);
}

// It is the next one, but the player has to rise first.
void UIFightFieldItemScript::ShowLevel() {
  // Starts from the closed look and then replaces the description with the level needed. Without
  // field data the closed look stands as it is.
  ShowClosed();
  auto field = getFieldData(data->id);
  if (!field) return;
  // "Level", "is needed to play it"
  WriteOnPlate(m_labelDescription, Str(Lang(1218), field->need_level_, Lang(1219)));
  Show(m_labelDescription, true);
}

// The pass icon is already set here. A playable stage swaps it for the active one, so icon
// "Node_A" becomes "Node_A_Active". The natural size is taken last, because it depends on the
// sprite finally chosen.
void UIFightFieldItemScript::ShowNormal() {
  if (state == EFieldOpenState_CanAttack || state == EFieldOpenState_lackPoint) {
    m_spriteHead->SetSpriteName(Str(data->icon, "_Active"));
    floatThis();
  }
  m_spriteHead->MakeNaturalSize();
}

void UIFightFieldItemScript::ShowStars() {
  bool isOpen = state == EFieldOpenState_CanAttack || state == EFieldOpenState_lackPoint;
  // A playable stage that already has stars doesn't float; it shows its score like a passed one.
  if (isOpen && starNum <= 0) {
    floatThis();
  } else {
    ShowScore(true);
  }
  // With 2 stars won of 3, Star_0 and Star_1 get "star2_1" and Star_2 gets "star2_2". Star sprites
  // that the template lacks are skipped.
  for (int i = 0; i < data->starNum; ++i) {
    if (auto star = m_conStar->FindComponent<Sprite>(Str("Star_", i))) {
      star->SetSpriteName(i < starNum ? "star2_1" : "star2_2");
    }
  }
}

// The one to play next.
void UIFightFieldItemScript::floatThis() {
  // The key holds the stage id, so the opening effect is noted for each stage separately.
  if (Seen::Note(Str("stage ", data->id))) Put("ParticleUIPrefab/FXU_MapLevelOpen", gameObject);
  bool isBig = data->type == FightFieldType::BigElite;
  // Kept in a field so that showCircle can hide and show it later; stages without one leave the
  // field null, and showCircle then does nothing.
  if (data->showCircle)
    m_lightCircle = Put("ParticleUIPrefab/FXU_Circle", m_conFloat, {0, isBig ? 35.f : 0, 0});
  ShowScore(false);
  Show(m_spriteArrow, data->dialogTips.IsEmpty());  // else the bubble points there
  Show(m_spriteCircle, true), Show(m_mapGlows, true);
  // The end point is counted from where the part stands now: it moves 10 units up in half a
  // second, then back, over and over. Whatever hangs on m_conFloat, such as the circle and the
  // bubble, moves along.
  auto bob = TweenPosition::Begin(m_conFloat, 0.5f, m_conFloat->LocalPosition() + Vec3{0, 10, 0});
  bob->SetEasing(TweenEasing::EaseOut);
  bob->SetStyle(TweenStyle::PingPong);
  if (!data->dialogTips.IsEmpty()) Speak(m_conFloat, data->dialogTips, {0, isBig ? 110.f : 20, 0});
}

// The background's height follows from the wrapped text, so the words go in before it is measured.
// The bubble is returned for callers that must remove it later, as CallFromBox does.
Ref<GameObject> UIFightFieldItemScript::Speak(const Ref<GameObject>& speaker, const Text& words, Vec3 up) {
  auto bubble = Put("FightFieldMapSys/SpeakDialog", speaker, up);
  auto label = bubble->First<Label>();
  label->SetText(words);
  bubble->FindComponent<Sprite>("Sprite_Background")->SetHeight(label->GetHeight() + 24);
  return bubble;
}

void UIFightFieldItemScript::showCircle(bool show) {
  Show(m_lightCircle, show);
}
