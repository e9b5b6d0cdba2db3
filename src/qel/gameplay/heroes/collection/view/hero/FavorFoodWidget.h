#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class CollectHero;
class CollectionSystem;
class FavorAttrScroll;
class FavorFoodStrip;
class HeroLookups;

// A hero's foods: his favour and its title, the scroll of what it gives, and the strip of tables.
//
// After a food is made an animated refresh plays, and takes all touches meanwhile: the making; if that completes the
// row, the row and the new title; then the scroll, and the next row.
class FavorFoodWidget : public BaseWidget {
 public:
  static Ref<Node> createWidgetNode();
  explicit FavorFoodWidget(Node* node, const Options& = {});

  // {`heroId`}, of an owned hero.
  void updateInfo(const Value& info) { _heroId = info["heroId"].asText(); }
  // Without an id it keeps its hero.
  void refreshFavorPanel(std::string_view heroId = {}, bool isAnimated = false);
  // The strip is built, and slides up.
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
  // Of the last tap on an open food.
  struct Tap {
    int phase = 0, row = 0, slot = 0;
  } _tap;
  bool _addsRow = false;
};
