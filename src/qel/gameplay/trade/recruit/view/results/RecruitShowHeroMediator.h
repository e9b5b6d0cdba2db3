#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class Clip;
struct DrawnReward;

// A hero's entrance: {`heroData`: his reward, `callback`: runs once, as it closes}. A rare one is seen as a shadow
// first. A tap closes it. It may be pushed, or shown over popups.
class RecruitShowHeroMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  void enterWithData(const Value& data) override;
  void onClickBack() override;

 private:
  void fillParts(const DrawnReward& hero);
  void addFigure(Clip* entrance, const std::string& heroId);
  void popStars(Clip* entrance, Node* stars);

  Value::Function _callback;
};
