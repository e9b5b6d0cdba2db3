#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class Clip;
struct DrawnReward;

// The entrance of a hero. Rare heroes are seen as a shadow first. A tap closes it. It can be pushed as a screen, or
// shown over popups. Opens with {`heroData`: the hero's reward, `callback`: called once when it closes}.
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
