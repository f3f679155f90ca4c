// Atlas: a named set of sprites. Grey and clipped looks are atlases of their own, name + "_Gray" and "_Clip".
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

class Atlas : public Shared {
 public:
  explicit Atlas(Text name) : m_name(name) {}

  const Text& GetName() const { return m_name; }

 private:
  Text m_name;
};
