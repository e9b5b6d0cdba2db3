#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class Clip;
class DevelopSystem;
class EquipItem;
class HeroLookups;

// The card of a piece, 340 x 450: picture, name, rarity, stars, level and badge. While its relation button is held it
// tells which bonds need this equipment.
class EquipmentInfoWidget : public BaseWidget {
 public:
  explicit EquipmentInfoWidget(Node* node, const Options& = {});
  static Ref<Node> createWidgetNode();

  // What belongs to the kind of equipment follows the first piece.
  void updateInfo(const EquipItem& piece);
  void playAnim();
  void playSparks();

 protected:
  void userInject() override;

 private:
  void showEquipment(const EquipItem& piece);
  void showName(const EquipItem& piece);
  void showBadge(const EquipItem& piece);
  void onTouchRelations(Node*, TouchEventType type);
  void buildRelationTips();
  bool isRelationActive(const Value& relation) const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Node *_main, *_ground;
  Clip* _clip;
  std::string _equipId;
  bool _hasTips = false;
};
