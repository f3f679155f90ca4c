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
    int FirstStars = 0;  // for which it has its colour, and the light round it its size
  };

  CardShowDialogUI(Ref<GameObject> dialogGO, Callback<> closeCall);
  void Show(Ref<CardShowDialogData> data);
  void LayCard();  // with its back up
  void ComeFrom(const Ref<GameObject>& small);
  void TurnCard();
  void ComeAgain(float from);              // who was there already, up to his page; from so many seconds on
  bool CountFragments();                   // false when they are seen already, or none have come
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
  void ShowSign(const CardShowDialogData& data);
  void StandBesideName();
  void ShowPlace(const CardShowDialogData& data);
  void ShowFragments(const CardShowDialogData& data);
  void ShowAptitude(int aptitude);

  Ref<GameObject> m_dialog;
  Ref<HeroDescriptionPanel> m_description;
  bool m_hasFragments = false;  // to show
};
