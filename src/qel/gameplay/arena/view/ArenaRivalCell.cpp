/*
 * Draws a rival's cell and works out which actions the player may take on him. Nothing is kept
 * between calls: the arena system, the rival's record and the configuration supply everything.
 * fill() leaves the buttons alone, so a caller that wants them asks findOffer() and binds them
 * itself, while a plain display such as a podium can do without.
 */
#include "qel/gameplay/arena/view/ArenaRivalCell.h"

#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/arena/controller/ArenaSystem.h"
#include "qel/gameplay/arena/controller/ArenaTimes.h"
#include "qel/utils/ShortNumber.h"

ArenaRivalCell::Offer ArenaRivalCell::findOffer(ArenaSystem& system, const ArenaOppoRecord& rival, bool canSweep) {
  const auto constant = [](const char* name) { return ConfigReader::getConfigValue(name).asInt(); };
  const int64_t own = system.getArena().getCurRank();
  const bool isOwn = system.isOwn(rival.rid);
  Offer offer;
  // With a fixed top of 10 and a challenge top of 20, a rival at rank 5 is out of reach for a
  // player at 35, but not for one at 15. A negative rank means unranked and is out of reach as
  // well.
  offer.isOutOfReach =
      rival.rank <= constant("Arena_Match_FixedTop") && (own > constant("Arena_ChallengeTop") || own < 0);
  offer.worship = rival.rank <= constant("Arena_WorshipCount") && !isOwn && own > constant("Arena_WorshipInvisible") &&
                  !system.checkHeroIsWorshiped(rival.rid) && system.getArena().getWorshipCnt() > 0;
  // From here on exactly one of embattle, sweep and challenge becomes true.
  if (offer.isOutOfReach || offer.worship) return offer;
  offer.embattle = isOwn;
  offer.sweep = !isOwn && canSweep && own < rival.rank;
  offer.challenge = !isOwn && !offer.sweep;
  return offer;
}

void ArenaRivalCell::fill(Node* cell, ArenaSystem& system, const ArenaOppoRecord& rival) {
  const bool isOwn = system.isOwn(rival.rid);
  // Rank 2 gets banner 2, rank 7 banner 4 and rank 25 banner 5.
  const int64_t banner = rival.rank <= 3 ? rival.rank : rival.rank <= 10 ? 4 : 5;
  for (int64_t kind = 1; kind <= 5; ++kind) cell->child("banner" + std::to_string(kind))->setVisible(kind == banner);
  cell->setText("ranklabel", Strings::get("Arean_Text35", {{"rank", rival.rank}}));
  cell->setText("namelabel", rival.nickName);
  // For the own cell, combat and model come from the arena data instead of the list's record.
  const int64_t combat = isOwn ? system.getArena().getCombat() : rival.combat;
  cell->setText("combatlabel", Strings::get("Arena_Combat", {{"combat", FormatNumberToKMB(combat)}}));
  cell->child("worshippanel")->setVisible(rival.rank <= 10);
  cell->setText("worshippanel.worshiplabel", std::to_string(rival.worship));
  cell->child("ownimg")->setVisible(isOwn);
  showChampionTime(cell, system, rival);

  const std::string model = isOwn ? system.getArena().getAvatarId() : rival.avatarId;
  Node* place = cell->child("pnl_model");
  // Cells are refilled often, so a figure that already shows this model stays. The name set below
  // is what this lookup finds.
  if (model.empty() || place->getChildByName(model)) return;
  place->removeAllChildren();
  if (const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(model)) {
    figure->setName(model);
    place->addChild(figure);
  }
}

void ArenaRivalCell::showChampionTime(Node* cell, const ArenaSystem& system, const ArenaOppoRecord& rival) {
  // Other ranks count as 0, which hides the panel a former champion may have left in the cell.
  const int64_t held = rival.rank == 1 ? system.getRetainTime(rival) : 0;
  cell->child("firstrank")->setVisible(held > 0);
  if (held > 0) cell->setText("firstrank.time", Strings::get("Arean_Text45") + " " + ArenaTimes::getRankTimeStr(held));
}

std::string ArenaRivalCell::describeRank(int64_t rank) {
  return rank < 0 ? Strings::get("Arena_Unranked") : std::to_string(rank);
}

void ArenaRivalCell::showHead(Node* place, const std::string& headId, float scale) {
  // Cleared before the icon is made, so if none can be made the place stays empty instead of
  // showing the previous head.
  place->removeAllChildren();
  const Ref<IconWidget> icon = IconFactory::createPlayerIcon(Value::map({{"id", headId}}));
  if (!icon) return;
  icon->setScale(scale);
  icon->setPosition(place->getWidth() / 2, place->getHeight() / 2);
  place->addChild(icon);
}
