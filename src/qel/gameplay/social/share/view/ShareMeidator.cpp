/*
 * Shows a picture to share, with hero figures and the player's name, level and server, above a bar
 * that does the sharing. The data the screen was opened with goes on to the bar whole, along with
 * its `shareId`.
 */
#include "qel/gameplay/social/share/view/ShareMeidator.h"

#include "engine/nodes/Text.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/widgets/ShareBottomBar.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "qel/launch/login/model/ServerInfo.h"

namespace {

constexpr const char* kHeroes[] = {"Model_H002", "Model_H001", "Model_H003"};

}  // namespace

void ShareMeidator::onRegister() {
  QelAreaViewMediator::onRegister();
  // Bound this early because both `adjustLayout` and `enterWithData` use `_bar` without a check.
  _bar = bindWidget<ShareBottomBar>("share_bottom_bar");
}

void ShareMeidator::adjustLayout(const LayoutFrame& frame) {
  QelAreaViewMediator::adjustLayout(frame);
  _bar->adjustLayout(frame);
}

void ShareMeidator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Share_Title"), .onBack = [this] { dismiss(); }});
  _bar->setupView(Value::map({{"shareId", data["shareId"]}, {"shareData", data}}));
  showPlayer();
}

void ShareMeidator::showPlayer() {
  int place = 0;
  for (const char* hero : kHeroes)
    if (Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(hero, "stand"))
      child("main.hero_" + std::to_string(++place))->addChild(figure);
  const Player& player = *_developSystem->getPlayer();
  // May be null, in which case the server's name stays empty.
  const ServerInfo* server = getInjector()->getInstance<LoginSystem>()->getCurServer();
  setText("main.txt_name", player.getNickName());
  setText("main.txt_about",
          Strings::get("Share_About", {{"level", player.getLevel()}, {"server", server ? server->getName() : ""}}));
}
