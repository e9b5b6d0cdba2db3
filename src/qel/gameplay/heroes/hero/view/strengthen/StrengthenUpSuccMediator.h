#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class Hero;
class HeroLookups;

// After an evolution or a new star: the hero before and after, and the skill that the star opens.
// {`viewType` (`kStar`, or any other for a quality), `oldData`, `newData`}, the last two from `describeHero`.
class StrengthenUpSuccMediator : public QelPopupViewMediator {
 public:
  // {`id`, `quality`, `level`, `star`, `page`, `innerAttrFull`, `combat`, `attrData`}, in whole numbers.
  static Value describeHero(const Hero& hero);

  void enterWithData(const Value& data) override;
  void didFinishEnterTransition(ViewTransitionType transition) override;

 protected:
  void onDispose() override;

 private:
  void setupView(const Value& data);
  void refreshDetails(const Value& before, const Value& after);
  void createHeroIcon(Node* place, const Value& hero);
  void refreshBaseAttrNode(const Value& before, const Value& after);
  Ref<Node> createStarUnLockPanel(const Value& hero);

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
};
