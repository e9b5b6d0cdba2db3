#include "qel/gameplay/challenges/teamBattle/view/TeamBattlePageMediator.h"

#include "engine/nodes/Image.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"

void TeamBattlePageMediator::showRival(Node* poster, std::string_view rivalId) {
  const std::string heroId = TeamBattleSystem::getHeroIdByRivalId(rivalId);
  const Value& hero = ConfigReader::requireRecordById("HeroBase", heroId);
  poster->setText("txt_name", Strings::get(hero["Name"].text()));
  ui::putInto(poster->child("window.portrait"),
              RoleFactory::createSingleRolePic(hero["BattleModel"].text(), RolePicType::kPortrait));
  const Ref<Node> rarity = IconFactory::createRareIcon(hero["Rarity"].asInt32());
  rarity->setRotation(-10);
  ui::putInto(poster->child("rarity"), rarity);
  poster->setText("txt_school", Strings::get(hero["School"].text()) +
                                    (HeroArt::isQueen(heroId) ? Strings::get("Loading_TextQueen") : ""));
  GameStyle::loadHeroSchoolPic(poster->child<Image>("school"), hero["School"].text(), {32, 32});
  const Value& shown = TeamBattleSystem::getHeroLibraryByRivalId(rivalId)["ShowReward"];
  showRewardPreview(poster->child("rewards"), ConfigReader::getDataByNameIdAndKey("Reward", shown.text(), "Content"));
}

// Up to four rewards stand in the middle. More than four are put into a list that scrolls.
void TeamBattlePageMediator::showRewardPreview(Node* place, const Value& rewards) {
  constexpr size_t kMostStanding = 4;
  constexpr float kStep = 70;
  auto* list = place->child<ListView>("list");
  list->setVisible(rewards.size() > kMostStanding);
  float x = (place->getWidth() - kStep * static_cast<float>(rewards.size())) / 2;
  for (const Value& reward : rewards.items()) {
    const auto cell = make<Node>();
    const Ref<IconWidget> icon = IconFactory::createRewardIcon(reward);
    cell->setContentSize({list->isVisible() ? 60 : kStep, place->getHeight()});
    ui::putInto(cell.get(), icon, 0.5f);
    IconFactory::bindTouchHander(icon.get(), this, reward, {.needDelay = true});
    if (list->isVisible()) {
      list->pushItem(cell);
    } else {
      cell->setPosition(std::exchange(x, x + kStep), 0);
      place->addChild(cell);
    }
  }
}
