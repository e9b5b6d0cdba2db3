#pragma once

#include "foundation/Value.h"

// A figure of a garage kit, a record of "GarageKit". Activating it gives it the first star.
class GarageKitHero {
 public:
  explicit GarageKitHero(Value config) : _config(std::move(config)) {}
  void setStar(int star) { _star = star; }

  std::string_view getId() const { return _config["Id"].text(); }
  std::string_view getHeroId() const { return _config["Hero"].text(); }
  // Returns how the figure's picture is placed: {`scale`, which may be missing, `offset`: x and y}.
  const Value& getHeroShow() const { return _config["Show"]; }

  int getStar() const { return _star; }
  bool getIsActive() const { return _star > 0; }
  static int getMaxStar();
  bool isMaxStar() const { return _star >= getMaxStar(); }
  // Returns the costs of the next star as a list of {`id`, `amount`}; empty if the figure has all stars.
  Value getCostList() const;

 private:
  Value _config;
  int _star = 0;
};
