#pragma once

#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A point on the map: a medal with the enemy's head, the stars above it and the name below. The point to fight next
// bobs and glows, locked points are grey, and a hidden point only glitters until it is won.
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

  // Returns the element beside the point; null for any index but 1.
  BaseStageElementWidget* getBoxWidget(int index) const { return index == 1 ? _box : nullptr; }
  void setBoxWidget(BaseStageElementWidget* box) { _box = box; }

  // Lets the stars of the point drop in after a win.
  void playPass();
  // Lets the point spring up when it opens.
  void playOpening(float delaySeconds);
  // Lets the point hop when the whole map is passed.
  void hop(float delaySeconds);

 protected:
  void userInject() override;

 private:
  void showStars();
  void callAttention(bool isNext);

  BaseStagePoint* _point;
  BaseStageElementWidget* _box = nullptr;
};
