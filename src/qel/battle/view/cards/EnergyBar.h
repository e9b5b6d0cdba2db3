#pragma once

#include <optional>

#include "engine/nodes/Node.h"

class Text;

// A player's energy: one notch a point, and the whole points as a number. Between two records it grows by itself.
class EnergyBar : public Node {
 public:
  // The number stands at the left of the bar; thin bars have none.
  EnergyBar(Size size, bool hasNumber);

  // In points and points a second; without a speed it goes on at the one it had.
  void setCapacity(int capacity);
  void sync(double energy, std::optional<double> speed);
  // What the player began with, as a mark under the bar.
  void setBase(double energy);
  double getEnergy() const { return _energy; }
  // In a turn: the share of its time that is left; below 0 for none.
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
