#include "qel/gameplay/clubs/clubWar/view/ClubWarResultMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubWar/controller/ClubWarSystem.h"
#include "qel/utils/qelAudio.h"

void ClubWarResultMediator::enterWithData(const Value& data) {
  constexpr int kRewardFrame = 20;
  QelPopupViewMediator::enterWithData(data);
  const auto attack = ClubWarAttack::fromValue(data["responseData"]);
  const bool isRed = data["colorClub"] == ClubWarRules::kRed;
  showFighter(child("main.red_title"), isRed ? attack.attacker : attack.defender, data["targetName"]);
  showFighter(child("main.blue_title"), isRed ? attack.defender : attack.attacker, data["targetName"]);
  Node *panel = child("main.result"), *touchPanel = child("touch_panel");
  showNumbers(panel, attack);
  touchPanel->setVisible(false);
  touchPanel->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) close();
  }));

  Clip* clip = ui::addClip(child("main"), "jingong_shetuanzhengba");
  clip->setName("clip");
  qelAudio::play(attack.isWon ? "Se_Effect_ClubWar_Success" : "Se_Combo_Bad");
  panel->child("txt_won")->setVisible(attack.isWon);
  panel->child("txt_repelled")->setVisible(!attack.isWon);
  clip->child("glow")->setVisible(attack.isWon);
  clip->child("laurels")->setGray(!attack.isWon);
  const auto moveInto = [clip](const char* slot, Node* node, Vec2 place) {
    node->changeParent(clip->getSlot(slot));
    node->setPosition(place);
  };
  moveInto("red", child("main.red_title"), {});
  moveInto("blue", child("main.blue_title"), {});
  moveInto("infoPanel", panel, {10, 80});
  clip->addEndCallback([clip] { clip->stop(); });
  clip->addFrameCallback(kRewardFrame, whileAlive([=, this, rewards = attack.rewards] {
                           touchPanel->setVisible(true);
                           showRewards(panel->child("rewards"), rewards);
                         }));
}

void ClubWarResultMediator::showFighter(Node* title, const Value& fighter, const Value& targetName) {
  title->setText("txt_name", (fighter["nickname"] ? fighter["nickname"] : targetName).text());
  title->setText("txt_combat", Strings::get("ClubBattle_Main_UI07") + fighter["combat"].asText());
  const Value head = Value::map({{"id", fighter["headImg"]}, {"frameId", fighter["headFrame"]}});
  ui::putInto(title->child("head"), IconFactory::createPlayerIcon(head, {.isWidget = true}), 0.7f);
}

void ClubWarResultMediator::showNumbers(Node* panel, const ClubWarAttack& attack) {
  const auto toPercent = [&](int64_t points) {
    return attack.fullHealth > 0 ? 100 * static_cast<double>(points) / static_cast<double>(attack.fullHealth) : 0;
  };
  const auto toRank = [](int64_t rank) { return rank == -1 ? Strings::get("Club_NoRank") : std::to_string(rank); };
  panel->child<Bar>("bar")->setPercent(static_cast<float>(toPercent(attack.healthLeft)));
  panel->setText("txt_health", ClubWarSystem::getValue(toPercent(attack.healthLeft), "%"));
  panel->setText("txt_damage", std::to_string(attack.damage));
  panel->setText("txt_rate", ClubWarSystem::getValue(toPercent(attack.damage), "%"));
  panel->setText("txt_old_rank", toRank(attack.oldRank));
  panel->setText("txt_new_rank", toRank(attack.newRank));
  // Intended: the sign shows when the number of the player's rank has grown, also from -1, which means no rank.
  panel->child("rise")->setVisible(attack.newRank > attack.oldRank);
}

void ClubWarResultMediator::showRewards(Node* row, const Value& rewards) {
  float index = 0;
  for (const Value& reward : rewards.items()) {
    const auto add = [=, this] {
      const Ref<Node> place = make<Node>();
      ui::showReward(*this, place.get(), reward);
      place->setPosition(index * 85, 0);
      place->setScale(0.2f);
      place->runAction(act::scaleTo(0.1f, 0.7f));
      row->addChild(place);
    };
    getView()->runAction(act::sequence({act::delay(index++ * 0.02f), act::call(add)}));
  }
}
