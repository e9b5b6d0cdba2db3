#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeroLookups;
class SpStageSystem;

// The popup with the heroes who increase the rewards of a special stage if the player owns them. Its data is the
// stage's id. It would cover a hero's screen that the player opens from it, so it closes then and answers {`comesBack`:
// true}: the stage's screen opens it again when the player returns.
class SpStageShowHeroMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void updateHeroList(std::string_view stageId);
  void onClickIcon(const std::string& heroId);

  Inject<HeroLookups> _heroLookups{this};
  Inject<SpStageSystem> _spStageSystem{this};
};
