#pragma once

#include <optional>

#include "engine/nodes/Node.h"

class Text;

// A bar with a player's energy, and a notch for each point. Between two records of the energy, it grows by itself.
class EnergyBar : public Node {
 public:
  // With `hasNumber`, the whole points stand as a number to the left of the bar.
  EnergyBar(Size size, bool hasNumber);

  // Sets how many points of energy the bar can hold.
  void setCapacity(int capacity);
  // Sets the energy in points, and its growth in points a second. Without `speed`, the growth stays as it was.
  void sync(double energy, std::optional<double> speed);
  // Sets the energy that the player has begun with. It is marked under the bar.
  void setBase(double energy);
  double getEnergy() const { return _energy; }
  // Shows the share of the turn's time that is left, from 0 to 1. A value below 0 hides it.
  void setTurnLeft(float share);
  void advance(float seconds);

 protected:
  void draw(Painter& painter) override;

 private:
  void show();

  int _capacity = 10;
  double _energy = 0, _speed = 0, _base = 0;
  float _shown = 0, _turnLeft = -1;
  Ref<Text> _number;
};
