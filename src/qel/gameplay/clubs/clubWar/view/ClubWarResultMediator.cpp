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
  const Value& result = data["responseData"];
  const bool isRed = data["colorClub"] == ClubWarRules::kRed;
  showFighter(child("main.red_title"), result[isRed ? "atkPlayer" : "enemyPlayer"], data["targetName"]);
  showFighter(child("main.blue_title"), result[isRed ? "enemyPlayer" : "atkPlayer"], data["targetName"]);
  Node *panel = child("main.result"), *touchPanel = child("touch_panel");
  showNumbers(panel, result);
  touchPanel->setVisible(false);
  touchPanel->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) close();
  }));

  Clip* clip = ui::addClip(child("main"), "jingong_shetuanzhengba");
  clip->setName("clip");
  const bool hasWon = result["isWin"].isOn();
  qelAudio::play(hasWon ? "Se_Effect_ClubWar_Success" : "Se_Combo_Bad");
  panel->child("txt_won")->setVisible(hasWon);
  panel->child("txt_repelled")->setVisible(!hasWon);
  clip->child("glow")->setVisible(hasWon);
  clip->child("laurels")->setGray(!hasWon);
  const auto moveInto = [clip](const char* slot, Node* node, Vec2 place) {
    node->changeParent(clip->getSlot(slot));
    node->setPosition(place);
  };
  moveInto("red", child("main.red_title"), {});
  moveInto("blue", child("main.blue_title"), {});
  moveInto("infoPanel", panel, {10, 80});
  clip->addEndCallback([clip] { clip->stop(); });
  clip->addFrameCallback(kRewardFrame, whileAlive([=, this, rewards = result["reward"]] {
                           touchPanel->setVisible(true);
                           showRewards(panel->child("rewards"), rewards);
                         }));
}

void ClubWarResultMediator::showFighter(Node* title, const Value& side, const Value& targetName) {
  const Value& fighter = side["battlePlayer"];
  title->setText("txt_name", (fighter["nickname"] ? fighter["nickname"] : targetName).text());
  title->setText("txt_combat", Strings::get("ClubBattle_Main_UI07") + fighter["combat"].asText());
  const Value head =
      Value::map({{"id", fighter[fighter["headImg"] ? "headImg" : "headId"]}, {"frameId", side["headFrame"]}});
  ui::putInto(title->child("head"), IconFactory::createPlayerIcon(head, {.isWidget = true}), 0.7f);
}

void ClubWarResultMediator::showNumbers(Node* panel, const Value& result) {
  const Value& enemy = result["enemyPlayer"]["battlePlayer"];
  const auto toPercent = [&](const Value& points) {
    return enemy["totalHP"].isOn() ? 100 * points.asNumber() / enemy["totalHP"].asNumber() : 0;
  };
  const auto toRank = [](const Value& rank) {
    return rank.asInt(-1) == -1 ? Strings::get("Club_NoRank") : rank.asText();
  };
  panel->child<Bar>("bar")->setPercent(static_cast<float>(toPercent(enemy["remainderHP"])));
  panel->setText("txt_health", ClubWarSystem::getValue(toPercent(enemy["remainderHP"]), "%"));
  panel->setText("txt_damage", result["hurtValue"].asText());
  panel->setText("txt_rate", ClubWarSystem::getValue(toPercent(result["hurtValue"]), "%"));
  panel->setText("txt_old_rank", toRank(result["oldRank"]));
  panel->setText("txt_new_rank", toRank(result["newRank"]));
  // Meant so: it shows when the number has grown.
  panel->child("rise")->setVisible(result["newRank"].asInt() > result["oldRank"].asInt());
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
