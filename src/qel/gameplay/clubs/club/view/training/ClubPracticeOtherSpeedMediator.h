#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/clubs/club/model/ClubTrainSpot.h"

class Clip;
class ClubSystem;
class LuaTableView;
class PopupNormalWidget;

// Lets the player boost the training heroes of a member one by one. Opens with {`rid`}.
class ClubPracticeOtherSpeedMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
  void close(const Value& data = {}) override;

 private:
  static constexpr int kMoveCellCount = 3;

  void requestMember();
  void showMember(const Value& info);
  void fillSpot(Node* cell, int index);
  AddSpeedType judge(const ClubTrainSpot& spot) const;
  void onTouchBoost(Clip* button, TouchEventType type, int index);
  void onBoosted(const Value& answer, int index);

  void bindArrow(std::string_view path, float direction);
  void showArrows();
  void scrollBy(float direction);
  float getLastOffset() const;

  Inject<ClubSystem> _clubSystem{this};
  ClubTrainMember _member;
  PopupNormalWidget* _frame = nullptr;
  LuaTableView* _table = nullptr;
  float _cellWidth = 0;
  bool _isScrolling = false;
};
