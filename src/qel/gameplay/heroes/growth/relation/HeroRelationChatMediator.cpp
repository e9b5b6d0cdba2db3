#include "qel/gameplay/heroes/growth/relation/HeroRelationChatMediator.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/model/relation/HeroRelationList.h"
#include "qel/utils/toast/ToastEvent.h"

void HeroRelationChatMediator::setupUIViewHierarchy(const Value& data) {
  _snapshot = data["viewData"];
  HeroRelationMediator::setupUIViewHierarchy(Value::map({{"heroId", _snapshot["heroId"]}}));
}

void HeroRelationChatMediator::didFinishLaunching(ViewTransitionType transition) {
  HeroRelationMediator::didFinishLaunching(transition);
  if (HeroArt::isHero(_snapshot["heroId"].text())) return;
  dispatch(ShowTipEvent(Strings::get("HeroRelation_Gone")));
  dismiss();
}

std::string HeroRelationChatMediator::getTitle() const {
  return Strings::get("HeroRelation_Shared", {{"name", _snapshot["nickname"].asText()}});
}

Ref<HeroRelationList> HeroRelationChatMediator::findRelations() const {
  const auto relations = make<HeroRelationList>(ConfigReader::getRecordById("HeroBase", _heroId)["RelationList"]);
  relations->synchronize(_snapshot["relations"]);
  return relations;
}
