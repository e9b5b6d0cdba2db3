#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class Clip;
class DevelopSystem;
class EquipItem;
class HeroLookups;

// A piece's card, 340 x 450 points: picture, name, rarity, stars, level and badge. While the relation button is held,
// the card lists the heroes' relations that need this equipment.
class EquipmentInfoWidget : public BaseWidget {
 public:
  explicit EquipmentInfoWidget(Node* node, const Options& = {});
  static Ref<Node> createWidgetNode();

  // Shows the piece. Only the first call sets picture, name and rarity, so later pieces must be of the same kind.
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
