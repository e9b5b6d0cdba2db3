#pragma once

#include "qel/gameplay/bag/model/Bag.h"
#include "qel/gameplay/develop/model/BasePlayer.h"

// The player with what he owns.
class Player : public BasePlayer {
 public:
  Bag* getBag() const { return _bag.get(); }

 private:
  Ref<Bag> _bag = make<Bag>();
};
