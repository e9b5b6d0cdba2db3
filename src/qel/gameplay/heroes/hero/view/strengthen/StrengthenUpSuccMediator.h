#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class Hero;
class HeroLookups;

// The popup after an evolution or a new star: the hero before and after, and the skill that the star opens. Opened with
// {`viewType`, `oldData`, `newData`}: `viewType` is `kStar` for a star, anything else for a quality, and the data come
// from `describeHero`.
class StrengthenUpSuccMediator : public QelPopupViewMediator {
 public:
  // Returns {`id`, `quality`, `level`, `star`, `page`, `innerAttrFull`, `combat`, `attrData`: kind to value, in whole
  // numbers}.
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
