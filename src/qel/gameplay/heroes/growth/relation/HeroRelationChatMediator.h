#pragma once

#include "qel/gameplay/heroes/growth/relation/HeroRelationMediator.h"

// Shows relations that another player has shared. Opened with {`viewData`: {`heroId`, `nickname`, `relations`}}.
class HeroRelationChatMediator : public HeroRelationMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;

 protected:
  std::string getTitle() const override;
  Ref<HeroRelationList> findRelations() const override;
  bool isOwn() const override { return false; }

 private:
  Value _snapshot;
};
