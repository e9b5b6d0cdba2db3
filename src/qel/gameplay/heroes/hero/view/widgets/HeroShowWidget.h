#pragma once

#include <string>

#include "qel/assets/widgets/BaseWidget.h"

class HeroProfiles;
class RoleFigure;

// One hero in the limelight, 428 x 544: name, rarity and stars above, the figure on its ring, level and combat below. A
// tap on the figure plays his next move.
class HeroShowWidget : public BaseWidget {
 public:
  explicit HeroShowWidget(Node* node, const Options& = {});

  void showHero(const std::string& heroId);
  void setLevel(int level);
  void setCombat(int64_t combat);
  // A rise: the light behind him flares, the level jumps, light runs up the figure.
  void refreshBackImg();
  void runLevelUpAnim();
  void playUpAnim(std::string_view move = {}, float scale = 1);
  // Over that, for a new star: the ring at his feet bursts, and he cheers.
  void playNewStar();

  // Hidden until their owner shows them.
  Node* getInfoBtn() { return child("buttons.btn_info"); }
  Node* getSuperBtn() { return child("buttons.btn_super"); }
  Node* getButton(std::string_view path) { return child(path); }
  Node* getRebornBtn() { return child("buttons.btn_reborn"); }
  Node* getAwakeBtn() { return child("buttons.btn_awake"); }
  // Those that show, one below the other.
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
