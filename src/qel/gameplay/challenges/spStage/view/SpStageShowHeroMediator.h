#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeroLookups;
class SpStageSystem;

// The bonus heroes of a special stage. Its data is the id of that record of "StageSp". It would lie over a hero's
// screen, so for that it closes with {`comesBack`}.
class SpStageShowHeroMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void updateHeroList(std::string_view stageId);
  void onClickIcon(const std::string& heroId);

  Inject<HeroLookups> _heroLookups{this};
  Inject<SpStageSystem> _spStageSystem{this};
};
