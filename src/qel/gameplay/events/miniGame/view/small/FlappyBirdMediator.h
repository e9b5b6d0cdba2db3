#pragma once

#include <optional>

#include "engine/nodes/Node.h"
#include "foundation/Event.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/DeepSeaDive.h"
#include "qel/gameplay/events/miniGame/model/DeepSeaSwimming.h"
#include "qel/gameplay/events/miniGame/view/Bursts.h"
#include "qel/gameplay/events/miniGame/view/MiniGameScreen.h"

class ActivitySystem;

// The screen of the dives. The home screen has begun the first one. Each dive waits for the player's first press.
class FlappyBirdMediator : public MiniGameScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  const DeepSeaDive& getDive() const { return *_dive; }

 protected:
  void leaveRun() override { dismiss(); }
  void playAgain() override;

 private:
  void startDive();
  void onTouchSea(Node* sea, TouchEventType type);
  void update(float seconds);
  void showNews(DeepSeaDive::News news);
  void showReefs();
  void showDiver();
  void crash();
  void onResult(const Event& event) { showResult(event.getData(), _bestBefore); }

  Inject<ActivitySystem> _activitySystem{this};
  Ref<DeepSeaSwimming> _activity;
  std::optional<DeepSeaDive> _dive;
  Ref<Bursts> _sparks = make<Bursts>("asset/ui/miniGame/spark_1.svg"),
              _bubbles = make<Bursts>("asset/ui/deepSea/stroke_1.svg");
  int64_t _bestBefore = 0;
};
