// Offer: a price on a button that stays open and sells again, each time for more. It is sold for what the
// player has read, and a second quick touch buys nothing:
//
//   m_offer.Show(Price());                                          with the text that tells it
//   if (!m_offer.Sells(Price())) return ShowPrice();                at the touch
#pragma once

class Offer {
 public:
  void Show(double price) { m_shown = price; }
  bool Sells(double price);  // tells why not, when the price isn't what it was

 private:
  double m_shown = 0, m_soldAt = -1;
};
