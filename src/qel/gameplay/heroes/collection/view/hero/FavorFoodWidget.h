#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class CollectHero;
class CollectionSystem;
class FavorAttrScroll;
class FavorFoodStrip;
class HeroLookups;

// A hero's foods: the favour level and its title, the scroll of what the foods give, and the tables of food.
//
// After a food has been made, an animated refresh takes all touches while it plays. It shows the making; if that
// completes the row, the completed row and the new title; then the changes on the scroll, and the next row.
class FavorFoodWidget : public BaseWidget {
 public:
  static Ref<Node> createWidgetNode();
  explicit FavorFoodWidget(Node* node, const Options& = {});

  // `info` is {`heroId`}. The player must own the hero.
  void updateInfo(const Value& info) { _heroId = info["heroId"].asText(); }
  // Shows the hero's favour level and title, and what the foods give. `playBottomAnim` and `refreshFoodCells` build the
  // tables of food. If `heroId` is "", the hero stays the same.
  void refreshFavorPanel(std::string_view heroId = {}, bool isAnimated = false);
  // Builds the tables of food and lets them slide up.
  void playBottomAnim();
  void refreshFoodCells();

 protected:
  void userInject() override;

 private:
  const CollectHero& getRecord() const;
  void onClickFood(const Value& food);
  bool hasReachedTitle() const;
  void showTitle(bool plays);
  void onRowCompleted();
  void onTitleShown();
  void playAttrAnim();
  void showAtOnce();
  void setupClickEnvs();

  Inject<CollectionSystem> _collectionSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  FavorAttrScroll* _scroll = nullptr;
  FavorFoodStrip* _strip = nullptr;
  std::string _heroId;
  Vec2 _stripPlace;
  // Where the player last tapped an open food, and the hero's phase at that time.
  struct Tap {
    int phase = 0, row = 0, slot = 0;
  } _tap;
  bool _addsRow = false;
};
