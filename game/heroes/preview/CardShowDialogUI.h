// CardShowDialogUI: the widgets in which a hero or a fashion is presented.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class HeroDescriptionPanel;
class Picture;
struct GameCard;

class CardShowDialogUI : public Shared {
 public:
  static constexpr int Rare = 3, Great = 4;  // first stars

  struct CardShowDialogData : Shared {
    Ref<GameCard> Hero;
    Text ShiliBg, CardName;
    Text BottomContent;                     // how many fragments; "" for a whole hero
    int Fragments = 0, LaterFragments = 0;  // of the same draw, but still to come
    Text StarIcon;
    int StarCount = 0;
    Text HeroWord;
    int Atitudes = 0;
    Text Look;
    GameClient::EForceType Realm{};
    Ref<Picture> Card;   // as which he comes; none for who hasn't been drawn
    Ref<Picture> CutIn;  // in which he comes before it; none for who only steps out
    int FirstStars = 0;  // for which it has its colour, and the light round it its size
  };

  CardShowDialogUI(Ref<GameObject> dialogGO, Callback<> closeCall);
  void Show(Ref<CardShowDialogData> data);
  void LayCard();  // with its back up
  void ComeFrom(const Ref<GameObject>& small);
  void AskWhoItIs();
  void TurnCard();
  void ShowEyes();  // of who is asked for
  void ComeAgain();  // who was there already, up to his page
  void StepIn();    // before his card is seen
  void BurstOut();  // so does who is rare
  void StrikeName();
  bool CountFragments();  // false when they are seen already, or none have come
  void OfferStar(const Callback<>& lead);  // to where he rises, when he has enough fragments now
  Ref<GameObject> OfferAnother(const Callback<>& draw);  // price and outlook are still to be filled
  bool LeaveMiddle();                                    // at once; false when he isn't there
  void Hide();
  void SetRenderTexture(bool show);  // the figure, with name, stars and words
  void ShowHeroDescription(bool show);
  void FlashTexture(Ref<Picture> texture);
  void ShowFashionInfo(Text fashionName);  // a fashion in place of a hero
  void ShowHeroWord(Text heroWord);
  void HideFXU();

 private:
  void ShowCard(const CardShowDialogData& data);
  void ShowEntrance(const CardShowDialogData& data);
  void ShowCompanion(const Text& look);
  void ShowPlace(const CardShowDialogData& data);
  void ShowFragments(const CardShowDialogData& data);
  void ShowAptitude(int aptitude);

  Ref<GameObject> m_dialog;
  Ref<HeroDescriptionPanel> m_description;
  Color m_ink;  // that of his realm
  bool m_turnsRound = false;    // a great one, so that he isn't seen as in the tavern
  bool m_hasFragments = false;  // to show
};
