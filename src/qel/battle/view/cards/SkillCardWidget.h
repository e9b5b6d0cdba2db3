#pragma once

#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/view/cards/BattleCardWidget.h"

class BattleRoleModel;
class BattleViewContext;
class Clip;
class RoleTip;
class SkillCardWidget;
class Text;

// The owner of skill cards: the widget of their fighter.
class SkillCardOwner {
 public:
  virtual BattleViewContext* getViewContext() const = 0;
  virtual void onCardVisible(SkillCardWidget& card, bool isVisible) = 0;
  // Called when a card wants to be removed.
  virtual void releaseCard(SkillCardWidget& card) = 0;

 protected:
  ~SkillCardOwner() = default;
};

// A skill that the player can use. The card shows whose it is, what it costs, and whether it can be used now.
class SkillCardWidget : public BattleCardWidget {
 public:
  explicit SkillCardWidget(Node* node, const Options& = {});
  static Ref<Node> createWidgetNode();

  void setupCardInfo(const SkillCardInfo& info, const BattleRoleModel& actor, SkillCardOwner* owner);
  const std::string& getActor() const { return _actor; }
  const std::string& getActorProtoId() const { return _actorProtoId; }
  // Both are in energy points. While the fighter is numbed, the card costs one point more than its raw cost.
  double getRawCost() const { return _rawCost; }
  double getCost() const { return _cost; }
  bool isEnergyEnough() const { return _isEnergyEnough; }
  bool isBuffLocked() const { return _isBuffLocked; }

  // `status` is "norm", "in-use" or "used", as in the battle's records.
  void setStatus(std::string_view status);
  // Called when the player uses the card. It grows, and disappears once the battle says that it is used.
  void willBeUsed();
  // Shows that the battle hasn't accepted the card.
  void shake();
  void resetCard();
  void remove();
  void refreshBuffState(const BattleRoleModel& actor);
  void setPlusDisableState(bool isDisabled);
  void setVisible(bool isVisible);
  // Shows the name and the description of the skill.
  void explain(RoleTip& tip) const;

 protected:
  void onDispose() override;

 private:
  void onEnergyChanged(const Event& event);
  void setCost(double cost);
  void setStars(const BattleRoleModel& actor);
  void updateDisabledState();
  void showEnergyBadge();
  void hideUsed();
  bool isAnimating() const;

  SkillCardOwner* _owner = nullptr;
  std::string _actor, _actorProtoId, _feature;
  double _rawCost = 0, _cost = 0, _energy = 0;
  bool _isEnergyEnough = true, _isBuffLocked = false, _isPlusDisabled = false;
  Ref<Text> _costText;
  Ref<Clip> _featureClip;
};
