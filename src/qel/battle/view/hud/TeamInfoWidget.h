#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class BattleViewContext;
class EnergyBar;
class TeamHealthBar;

// The panel of one side at the top of the screen: who leads the side, the health of all its fighters together, and its
// schools.
class TeamInfoWidget : public BaseWidget {
 public:
  TeamInfoWidget(Node* node, bool isLeft);
  ~TeamInfoWidget() override;

  virtual void setViewContext(BattleViewContext* context);
  BattleViewContext* getViewContext() const { return _context; }
  virtual void setupView();
  struct PlayerInfo {
    std::string name, head, nameExtra;
    double energy = 0, firstHand = 0;
    std::vector<std::string> heroGroup;
  };
  virtual void setupPlayerInfo(const PlayerInfo& info);
  // `schools` is a list of the schools' ids.
  void updateSchoolInfo(const Value& schools);
  // Sets the number of layers that the health bar has for the next wave. Call `onWaveComing` after it.
  void setHpTierCount(int tiers) { _tiers = tiers; }
  virtual void onWaveComing();
  // Called when the side has a new fighter or the health of one has changed.
  void refreshHealth();
  // Adds a bar with the side's energy and returns it. For battles in which the player may see the rival's energy.
  EnergyBar* showEnergy();

  bool isLeft() const { return _isLeft; }
  void advance(float seconds);

 protected:
  void onDispose() override;

 private:
  void onHealthChanged(const Event& event);
  // Shows the energy at the start beside the name. In a turn-based battle, the side with more of it begins.
  void showFirstHand(double firstHand);
  void arrangeTopLine();

  BattleViewContext* _context = nullptr;
  bool _isLeft;
  int _tiers = 1;
  double _whole = 0;  // the largest sum of the maximum health of the wave's fighters
  Ref<TeamHealthBar> _health;
  Ref<EnergyBar> _energy;
  Ref<Node> _firstHand;
};
