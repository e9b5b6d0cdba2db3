#pragma once

#include <string>

#include "foundation/Value.h"

class DevelopSystem;
class Injectable;
class ShopGoods;

// Goods that are a skin, and whether the player owns and wears it now. Other goods can be asked, too: `isSkin` is
// false.
class SkinOffer {
 public:
  SkinOffer(const Injectable& screen, const ShopGoods& goods);

  bool isSkin() const { return _config.isMap(); }
  std::string getId() const { return _config["Id"].asText(); }
  std::string getModelId() const { return _config["BattleModel"].asText(); }
  std::string getName() const;
  std::string getDesc() const;
  std::string getHeroName() const;
  std::string describeBonus() const;

  bool isOwned() const;
  // True if the player has both the skin and its hero.
  bool canWear() const;
  bool isWorn() const;

 private:
  DevelopSystem* _developSystem;
  Value _config;
};
