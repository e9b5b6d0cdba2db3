#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/view/cards/BattleCardWidget.h"

class BattleViewContext;
class HeroCardWidget;
class RoleTip;

// The owner of the substitutes' cards: `BattleOpLayer`.
class HeroCardOwner {
 public:
  virtual BattleViewContext* getViewContext() const = 0;
  virtual void resetAllHeroCard() = 0;
  // Called when the player touches a card, drags it, taps it, and ends a drag. `point` is a point of the screen.
  virtual void onWillDrag(HeroCardWidget& card, Vec2 point) = 0;
  virtual void onDragging(HeroCardWidget& card, Vec2 point) = 0;
  virtual void onClicked(HeroCardWidget& card, Vec2 point) = 0;
  virtual void onDragEnd(HeroCardWidget& card, Vec2 point) = 0;

 protected:
  ~HeroCardOwner() = default;
};

// The card of a substitute who waits beside the field. If it is dragged onto a free place, the substitute stands there
// in grey, and enters as soon as the battle allows it.
class HeroCardWidget : public BattleCardWidget {
 public:
  HeroCardWidget(Node* node, HeroCardOwner* owner);
  static Ref<Node> createWidgetNode();

  void setupCardInfo(const HeroCardInfo& info);
  const std::string& getProtoId() const { return _info.proto; }
  const std::string& getTrait() const { return _info.trait; }
  Node* getIcon();
  // Returns the figure that stands on the field for the substitute. It is made when it is first asked for, and anew
  // after a `reset`.
  Node* getPreviewModel();

  void registerTouchEvents() { _isTouchOn = true; }
  void unregisterTouchEvents() { _isTouchOn = false; }

  // Puts the substitute on a place of the team, where they wait until the battle lets them enter.
  void onFindCellToSpawn(int posInTeam);
  int getWaitingCell() const { return _cell; }
  // Takes the substitute from the field and puts the card back into its slot.
  void reset();
  // Like `reset`, but does nothing if the substitute isn't on the field.
  void tryReset();
  void setDisabled(bool isDisabled);
  // Shows who the substitute is, and what their entrance does.
  void explain(RoleTip& tip) const;

 protected:
  void onDispose() override;

 private:
  void onTouch(Node* sender, TouchEventType type);
  void followFinger(Vec2 point);
  void trySpawn();
  void onAnswered(bool isAccepted);
  void stopSpawnTask();
  void showAway(bool isAway);

  HeroCardOwner* _owner;
  HeroCardInfo _info;
  Ref<Node> _preview;
  Ref<Node> _figure;  // the preview's figure; `_ring` lies under it while it waits
  Ref<Node> _ring;
  Ref<ScheduledTask> _spawning;
  Vec2 _touchStart;
  int _cell = 0;
  bool _isTouchOn = false, _isClick = false, _isAsking = false;
};
