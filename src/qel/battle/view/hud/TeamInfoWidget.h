#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class BattleViewContext;
class EnergyBar;
class TeamHealthBar;

// One side at the top of the screen: who leads it, the health of all its fighters together, its schools.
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
  // A list of schools.
  void updateSchoolInfo(const Value& schools);
  // For every wave, the first included: the layers of its health bar, then that it comes.
  void setHpTierCount(int tiers) { _tiers = tiers; }
  virtual void onWaveComing();
  // The fighters of the side changed.
  void refreshHealth();
  // Made when the rival's energy may be seen.
  EnergyBar* showEnergy();

  bool isLeft() const { return _isLeft; }
  void advance(float seconds);

 protected:
  void onDispose() override;

 private:
  void onHealthChanged(const Event& event);
  // Beside the name: the higher one begins.
  void showFirstHand(double firstHand);
  void arrangeTopLine();

  BattleViewContext* _context = nullptr;
  bool _isLeft;
  int _tiers = 1;
  double _whole = 0;  // of the wave
  Ref<TeamHealthBar> _health;
  Ref<EnergyBar> _energy;
  Ref<Node> _firstHand;
};
