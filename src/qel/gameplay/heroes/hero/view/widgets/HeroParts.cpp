#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

#include <algorithm>

#include "engine/nodes/RichText.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/shared/popups/ChangeRows.h"
#include "qel/rules/RewardType.h"
#include "qel/rules/strength/Strength.h"
#include "vosk/Injector.h"
#include "vosk/ViewPart.h"

void HeroParts::showStars(Node* starNode, int star, int page, bool innerAttrFull) {
  constexpr int kMostStars = 7;
  const bool isAllDone = innerAttrFull && page == ConfigReader::getConfigValue("Hero_InnerAttr_MaxPage").asInt();
  for (int i = 1; i <= kMostStars; ++i)
    if (auto* image = starNode->child<Image>(StringFormat("starimg_{}", i)))
      image->setPicture(i > star                ? "img_common_star_zhihui.png"
                        : i < page || isAllDone ? "img_common_star_advance.png"
                                                : "img_common_star_normal.png");
}

void HeroParts::styleSectionTitle(Node* section) {
  constexpr float kSmallerBy = 6, kBackingMargin = 43;
  Node* title = section->child("titleimg");
  if (!title) return;
  auto* first = title->child<Text>("name");
  const Ref<Node> copy = first->clone();
  auto& rest = static_cast<Text&>(*copy);
  rest.setName("title2");
  rest.setFontSize(first->getFontSize() - kSmallerBy);
  title->addChild(copy);
  GameStyle::capitalizeTheFirstLetter(first, &rest, std::string(first->getString()));
  Node* backing = title->child("img1");
  const float needed = GameStyle::getNodeVisibleRect(title, {"img1"}).width + kBackingMargin;
  GameStyle::setContentWidth(backing, std::max(backing->getWidth(), needed));
}

void HeroParts::showProgress(Node* bar, int64_t reached, int64_t needed) {
  bar->child<Bar>("loadingbar")->setPercent(needed > 0 ? 100 * float(std::min(reached, needed)) / float(needed) : 100);
  bar->setText("explabel", StringFormat("{}/{}", reached, needed));
}

void HeroParts::showGains(Node* place, const HeroMeasure& before, const HeroMeasure* after) {
  const auto row = [after](std::string name, std::string now, std::string next) {
    return ChangeRow{std::move(name), after ? std::move(now) : "", std::move(next)};
  };
  const HeroMeasure& last = after ? *after : before;
  std::vector rows{row(Strings::get("PlayerInfo_COMBAT"), std::to_string(before.combat), std::to_string(last.combat))};
  for (std::string_view kind : {HeroAttributeType::kAttack, HeroAttributeType::kDefense, HeroAttributeType::kHp}) {
    auto [name, now] = HeroAttrTypeConfig::changeAttrForShow(kind, before.attributes[kind]);
    rows.push_back(row(name, now, HeroAttrTypeConfig::changePercentAttrNumStr(kind, last.attributes[kind])));
  }
  // The rows slide in only when the page opens. Later changes just replace the numbers.
  const bool isFirst = place->getChildren().empty();
  fillChangeRows(place, rows);
  if (isFirst) return;
  for (const Ref<Node>& line : place->getChildren()) {
    line->stopAllActions();
    line->setOpacity(255);
    line->setPosition(place->getWidth() / 2, line->getPosition().y);
  }
}

void HeroParts::showMaterials(ViewPart& screen, Node* place, const Value& costs) {
  constexpr float kStep = 102, kScale = 0.86f;
  const Ref<PlayerFacts> player = screen.getInjector()->getInstance<PlayerFacts>();
  std::vector<Value> items(costs.items().begin(), costs.items().end());
  std::erase_if(items, [](const Value& cost) { return cost["id"] == "IR_Gold"; });
  place->removeAllChildren();
  for (size_t i = 0; i < items.size(); ++i) {
    const std::string id = items[i]["id"].asText();
    const int64_t needed = items[i]["amount"].asInt(), held = player->getItemCount(id);
    Ref<IconWidget> icon = IconFactory::createIcon(Value::map({{"id", id}}));
    icon->setName(StringFormat("icon_{}", i + 1));
    icon->setScale(kScale);
    icon->setAmount(held, needed);
    icon->setBreatheAnimVisible(held < needed);
    icon->setPosition(place->getWidth() / 2 + kStep * (float(i) - float(items.size() - 1) / 2), place->getHeight() / 2);
    ui::onTap(screen, icon.get(), [&screen, id, needed] { showSources(screen, id, needed); });
    place->addChild(icon);
  }
}

void HeroParts::showSources(const Injectable& screen, std::string_view itemId, int64_t needed) {
  screen.dispatch(PopupEvent("SourceView", Value::map({{"hasWipeTip", true}, {"id", itemId}, {"needNum", needed}})));
}

void HeroParts::showNewHero(const Injectable& screen, const Hero& hero) {
  const Value reward = Value::map({{"type", RewardType::kHero}, {"code", hero.getId()}});
  screen.dispatch(ViewEvent(EVT_PUSH_VIEW, "recruitShowHeroView", {}, Value::map({{"heroData", reward}})));
}

std::string HeroParts::joinLines(const std::vector<std::string>& lines) {
  std::string all;
  for (const std::string& line : lines)
    if (!line.empty()) all += (all.empty() ? "" : "\n") + line;
  return all;
}
