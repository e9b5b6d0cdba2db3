#pragma once

#include <string>

#include "qel/assets/widgets/BaseWidget.h"

class HeroProfiles;
class RoleFigure;

// One hero in large, 428 x 544 points: name, rarity and stars above, the figure on its ring, level and combat below. A
// tap on the figure plays the hero's next move.
class HeroShowWidget : public BaseWidget {
 public:
  explicit HeroShowWidget(Node* node, const Options& = {});

  void showHero(const std::string& heroId);
  void setLevel(int level);
  void setCombat(int64_t combat);
  // Lets the light behind the figure flare.
  void refreshBackImg();
  // Lets level and combat pulse.
  void runLevelUpAnim();
  // Lets light run up the figure. If `move` is given, the figure also makes that move.
  void playUpAnim(std::string_view move = {}, float scale = 1);
  // Celebrates a new star: the ring at the figure's feet bursts, and the figure cheers.
  void playNewStar();

  // The buttons beside the figure. They are hidden until a screen shows them.
  Node* getInfoBtn() { return child("buttons.btn_info"); }
  Node* getSuperBtn() { return child("buttons.btn_super"); }
  Node* getButton(std::string_view path) { return child(path); }
  Node* getRebornBtn() { return child("buttons.btn_reborn"); }
  Node* getAwakeBtn() { return child("buttons.btn_awake"); }
  // Puts the visible buttons one below the other.
  void stackButtons();

 protected:
  void userInject() override;

 private:
  void showFigure(const std::string& modelId, int rarity);
  void playNextMove();

  Inject<HeroProfiles> _heroProfiles{this};
  std::string _heroId, _modelId;
  Ref<RoleFigure> _figure;
  size_t _nextMove = 0;
};
