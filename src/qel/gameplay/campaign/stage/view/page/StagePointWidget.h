#pragma once

#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A point on the map: a medal with the enemy's head, its stars above and its name below. The next one to fight bobs
// and glows, locked ones are grey, and a hidden one only glitters until it is won.
class StagePointWidget : public BaseWidget {
 public:
  struct Options {
    BaseStagePoint* point = nullptr;
  };
  StagePointWidget(Node* node, const Options& options);
  static Ref<Node> createWidgetNode();
  static std::string getHeadPicture(const BaseStagePoint& point);

  void updateView();
  const BaseStagePoint& getPoint() const { return *_point; }
  void onClickPoint(Node* sender, TouchEventType type);

  // Its element; nothing for any index but 1.
  BaseStageElementWidget* getBoxWidget(int index) const { return index == 1 ? _box : nullptr; }
  void setBoxWidget(BaseStageElementWidget* box) { _box = box; }

  // Its stars drop in; it springs up, newly opened; it hops for joy.
  void playPass();
  void playOpening(float delaySeconds);
  void hop(float delaySeconds);

 protected:
  void userInject() override;

 private:
  void showStars();
  void callAttention(bool isNext);

  BaseStagePoint* _point;
  BaseStageElementWidget* _box = nullptr;
};
