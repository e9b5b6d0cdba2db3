#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/view/cards/BattleCardWidget.h"

class BattleViewContext;
class HeroCardWidget;
class RoleTip;

// Holds the substitutes' cards: the operation layer.
class HeroCardOwner {
 public:
  virtual BattleViewContext* getViewContext() const = 0;
  virtual void resetAllHeroCard() = 0;
  // Points of the screen.
  virtual void onWillDrag(HeroCardWidget& card, Vec2 point) = 0;
  virtual void onDragging(HeroCardWidget& card, Vec2 point) = 0;
  virtual void onClicked(HeroCardWidget& card, Vec2 point) = 0;
  virtual void onDragEnd(HeroCardWidget& card, Vec2 point) = 0;

 protected:
  ~HeroCardOwner() = default;
};

// A substitute who waits beside the field. Dragged onto a free place it stands there in grey and enters as soon
// as the battle allows it.
class HeroCardWidget : public BattleCardWidget {
 public:
  HeroCardWidget(Node* node, HeroCardOwner* owner);
  static Ref<Node> createWidgetNode();

  void setupCardInfo(const HeroCardInfo& info);
  const std::string& getProtoId() const { return _info.proto; }
  const std::string& getTrait() const { return _info.trait; }
  Node* getIcon();
  // Who will stand there; made when it is first asked for.
  Node* getPreviewModel();

  void registerTouchEvents() { _isTouchOn = true; }
  void unregisterTouchEvents() { _isTouchOn = false; }

  // It stands on the place and asks to enter until it may.
  void onFindCellToSpawn(int posInTeam);
  int getWaitingCell() const { return _cell; }
  // Back into its slot.
  void reset();
  // Only when it is on the field.
  void tryReset();
  void setDisabled(bool isDisabled);
  // Who he is, and what his entrance does.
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
  Ref<Node> _figure;  // of the preview, and the ring under it while it waits
  Ref<Node> _ring;
  Ref<ScheduledTask> _spawning;
  Vec2 _touchStart;
  int _cell = 0;
  bool _isTouchOn = false, _isClick = false, _isAsking = false;
};
