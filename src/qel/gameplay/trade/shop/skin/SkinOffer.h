#pragma once

#include <string>

#include "foundation/Value.h"

class DevelopSystem;
class Injectable;
class ShopGoods;

// A goods as a skin, and how it stands with the player just now.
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
  // He has both the skin and its hero.
  bool canWear() const;
  bool isWorn() const;

 private:
  DevelopSystem* _developSystem;
  Value _config;
};
