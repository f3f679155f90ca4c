/*
 * Shows a card at a given place, for the player or for the opponent. setData changes what is seen,
 * but whether the card can be pressed is decided in waitForDiscard, which has to be called again
 * after a new card was set.
 */
#include "game/pvp/debates/UISwearingCardScript.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/pvp/debates/SwearingRules.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"

static const Theme::Names cardNames{{"fight_wen_button_1", "Raised_Own"},
                                    {"fight_wen_button_2", "Raised_Chosen"},
                                    {"fight_wen_button_3", "Raised"},
                                    {"fight_wen_button_4", "Raised_Gold"}};

Text SwearingCardPicture(const SwearingCardData& card) {
  constexpr const char* pictures[] = {"fight_wen_button_2", "fight_wen_button_3", "fight_wen_button_1"};
  // The list follows the numbers of the kinds: 2 gives "fight_wen_button_1", and 3 or more the
  // last picture. A negative number becomes huge as size_t and ends there too.
  std::size_t kind = static_cast<int>(card.realType);
  return kind < std::size(pictures) ? pictures[kind] : "fight_wen_button_4";
}

UISwearingCardScript::UISwearingCardScript(Ref<GameObject> place, bool isPlayerCard)
    : gameObject(place), isPlayerCard(isPlayerCard) {
  waitForDiscard(true);
}

void UISwearingCardScript::setData(Ref<SwearingCardData> card, const SwearingTheme& theme) {
  data = card;
  gameObject->Find("Sprite_Dodge")->SetActive(card && card->realType == theme.CardType);
  if (!card) return;  // what was played still lies there
  // The opponent's skill card shows this text instead of its name.
  constexpr int hidden = 3126;
  Widgets::SetText(gameObject, "Label_Title", card->IsSkill() && !isPlayerCard ? Lang(hidden) : showName());
  showLight(false);
  Text picture = SwearingCardPicture(*card);
  gameObject->Get<Sprite>()->SetSpriteName(picture);
  auto button = gameObject->Get<Button>();
  button->SetSpriteName(ButtonState::Normal, picture);
  // The opponent's button is never enabled, so its disabled look has to be the card as well.
  if (!isPlayerCard) button->SetSpriteName(ButtonState::Disabled, picture);
}

Text UISwearingCardScript::showName() const {
  // Needs a card: data isn't tested here.
  return isPlayerCard ? Str(data->name, data->valueDescription) : data->name;
}
void UISwearingCardScript::showLight(bool show) {
  gameObject->Find("Sprite_Light")->SetActive(show);
}
void UISwearingCardScript::waitForDiscard(bool wait) {
  gameObject->Get<Button>()->SetEnabled(isPlayerCard && !wait && data);
}
