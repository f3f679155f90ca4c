// Studio: takes the pictures of people from their figures, so that heads and figures never differ. Each
// object of the tree "Portraits/Studio" that lies in "Pictures" is one: the names of its folders and its own
// lead to the file in content/pictures/.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/scene/GameObject.h"

void RoundCorners(Picture& picture);  // heads and icons have them, what fills a screen has none

class Studio {
 public:
  // A pixel is the mean of so many by so many.
  explicit Studio(int finer = 4);
  ~Studio();

  std::vector<Text> Names() const;  // "Heads/Hero_Guanyu" and so on
  Ref<Picture> Take(const Text& name);

 private:
  int m_finer;
  Ref<GameObject> m_root;
};
