#include "qel/gameplay/campaign/stage/view/result/NewStageLoseMediator.h"

#include <cmath>
#include <set>

#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/gameplay/lobby/strong/controller/StrongSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/links/UrlEntryManage.h"

BattleReport NewStageLoseMediator::makeContent(const Value& data) {
  const Ref<Node> extra = Layouts::load("asset/ui/stage/defeat");
  showEnemy(extra->child("enemy"), data);
  showWays(extra->child("ways"), data);
  return {.extra = extra, .onClose = whileAlive([this, data] { leave(data); })};
}

void NewStageLoseMediator::showEnemy(Node* enemy, const Value& data) {
  if (Ref<Image> head = RoleFactory::createRolePic(data["bossModelId"].text(), RolePicType::kHead))
    enemy->child("head")->addChild(head);
  const double total = data["responseData"]["hpTotal"].asNumber();
  const double percent = total > 0 ? 100 * data["responseData"]["hp"].asNumber() / total : 100;
  enemy->child<Bar>("bar")->setPercent(static_cast<float>(percent));
  enemy->setText("txt_reason", data["responseData"]["reason"].text());
  enemy->setText("txt_health", StringFormat("{:.0f}%", std::ceil(percent)));
}

// Recommendations for the player's present state come before the general ways.
void NewStageLoseMediator::showWays(Node* ways, const Value& data) {
  std::vector<BeStrong> advice = _strongSystem->getRecommendations();
  std::ranges::copy(_strongSystem->getWays(), std::back_inserter(advice));
  std::set<std::string> shownUrls;
  for (const BeStrong& way : advice) {
    // A popup would open over the ended battle, and leave the player there.
    if (way.getUrl().find("viewType=popup") != std::string::npos) continue;
    const UrlEntryManage::Link link = UrlEntryManage::resolveUrlWithUserData(way.getUrl());
    if (!link || !link.entry->checkEnabled(*this, link.params) || !shownUrls.insert(way.getUrl()).second) continue;
    Node* card = ways->child(StringFormat("way{}", shownUrls.size()));
    if (!card) return;
    card->setVisible(true);
    card->child<Image>("icon")->setPicture(way.getIcon());
    card->setText("txt_name", way.getName());
    GameStyle::setBtnClickEffect(card, whileAlive([this, data, url = _strongSystem->getLink(way)](
                                                      Node*, TouchEventType) { follow(url, data); }));
  }
}

// The popup isn't closed here, since it goes with its scene. If the server refuses the way, the popup is still there,
// and the player can leave by it.
void NewStageLoseMediator::follow(const std::string& url, const Value& data) {
  notifyWaiting(*this, "battle_finish");
  // From the new screen, "back" leads to the map with the point that the player has lost.
  openUrl(*this, url + "&scene=mainScene",
          data.has("closeCallback") ? Value() : Value::map({{"wayBack", data["closeData"]}}));
}

void NewStageLoseMediator::leave(const Value& data) {
  notifyWaiting(*this, "battle_finish");
  if (data.has("closeCallback"))
    data["closeCallback"].asFunction()({});
  else if (getCurrentSceneMediator()->getViewName() == "battleScene")
    dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, data["closeData"]));
}
