#pragma once

#include <string>

#include "qel/assets/widgets/BaseWidget.h"

struct HeroCardStyle {
  bool hideName = false, hideStars = false;
  // Darkens the portrait, as for a hero that the player doesn't own.
  bool notHasHero = false;
};

// A hero as a card, 220 x 320 points: portrait, name, stars, type, school, rarity, and a heroine's mark.
class HeroCardShowWidget : public BaseWidget {
 public:
  explicit HeroCardShowWidget(Node* node, const Options& = {});
  static Ref<Node> createWidgetNode();

  // Shows the hero {`id`, `modelId`, `quality`, `star`, `page`, `innerAttrFull`, `rareity`}.
  void updateRoleInfo(const Value& info, const HeroCardStyle& style = {});
  void runAnim();

  void setName(std::string_view name, int colorIndex = 0);
  void setStars(int star = 1, int page = 0, bool innerAttrFull = false);
  void setHeroType(std::string_view heroType);
  void setHeroSchool(std::string_view heroSchool);
  void setRoleModel(std::string_view modelId, const HeroCardStyle& style = {});
  void changeRole(std::string_view modelId, const HeroCardStyle& style = {});
  void setRare(int rare, bool isQueen = false);
  void setDiImg(bool isQueen);
  void setQueenNodeVisible(bool visible) { child("main.queennode")->setVisible(visible); }
  const std::string& getModelId() const { return _modelId; }

 private:
  std::string _modelId;
};
