/*
 * Fills the podium with the best players and their heroes, lets confetti fall and updates a time
 * text each second. After a reconnection the data is requested anew and showPodium runs again, so
 * showPlace has to work on places that are already filled. The confetti belongs to setupView alone
 * and is not added twice.
 */
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightShowMediator.h"

#include "engine/nodes/Actions.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"

void ZyvFightShowMediator::setupView(const Value&) {
  mapEventListener(EVT_RECONNECTION_SUCC, &ZyvFightShowMediator::onReconnected);
  showPodium();
  if (!getHeat().getTop3().empty()) throwConfetti();
  everySecond([this] { setText("txt_day", _system->getShowInfoTime()); });
}

void ZyvFightShowMediator::showPodium() {
  int rank = 0;
  // The order of the list gives the rank. With fewer than three players, the places left over are
  // not touched.
  for (const ZyvFightPlayer& player : getHeat().getTop3()) showPlace(++rank, player);
}

void ZyvFightShowMediator::showPlace(int rank, const ZyvFightPlayer& player) {
  constexpr float kHeroStep = 60, kHeroScale = 0.6f;
  Node* place = child("place_" + std::to_string(rank));
  place->child("empty")->setVisible(false);
  place->child("info")->setVisible(true);
  const std::string club = player.getClubName().empty() ? Strings::get("Rank_Text3") : player.getClubName();
  GameStyle::textRunHorizontalScrollAction(place->child<Text>("info.name.txt_name"), player.getNickName(), true);
  GameStyle::textRunHorizontalScrollAction(place->child<Text>("info.club.txt_club"), club, true);
  ui::onTap(*this, place, [this, rid = player.getRid()] {
    ZyvParts::openPlayerInfo(*this, *_system, rid, ZyvParts::kFinalInfoView);
  });
  ZyvParts::showMedal(place->child("medal"), rank, 0.8f);
  // Clears the heroes of an earlier call, which would otherwise pile up. The clip goes too, so it
  // is added again afterwards.
  place->child("heroes")->removeAllChildren();
  ui::addClip(place->child("heroes"), "podium_zyv", 2);
  for (int index = 0; index < 3; ++index) {
    // Only the id is passed on, so the hero is shown without a skin.
    const std::string model = ZyvParts::getModelId(Value::list({player.getCurHeros()[index][0]}));
    if (model.empty()) continue;
    const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(model);
    figure->setScale(kHeroScale);
    // The heroes stand at -60, 0 and 60, with the middle one in front. A hero without a model
    // leaves a gap, and the others keep their places.
    figure->setPosition(kHeroStep * static_cast<float>(index - 1), 0);
    place->child("heroes")->addChild(figure, index == 1 ? 1 : 0);
  }
}

void ZyvFightShowMediator::throwConfetti() {
  constexpr Color kColors[] = {{255, 210, 58}, {255, 143, 192}, {88, 193, 74}, {110, 190, 255}};
  constexpr float kFall = 640;
  for (int index = 0; index < 40; ++index) {
    const Ref<Node> piece = child("clone_confetti")->clone();
    // The spread is computed, not random: piece 4 starts at x = 20 + 932 % 900 = 52 and falls for
    // 3 + 8 / 3, about 5.7 seconds.
    const Vec2 top{static_cast<float>(20 + index * 233 % 900), 600};
    const float seconds = 3 + static_cast<float>(index * 7 % 10) / 3;
    piece->setVisible(true);
    piece->setColor(kColors[index % 4]);
    piece->setPosition(top);
    // The move of no duration puts the piece back at the top. Without it each round would begin
    // 640 lower. Two full turns end at the starting angle, so the repeat does not jerk.
    piece->runAction(act::repeatForever(act::sequence(
        {act::spawn({act::moveBy(seconds, {0, -kFall}), act::rotateBy(seconds, 720)}), act::moveTo(0, top)})));
    child("confetti")->addChild(piece);
  }
}
