/*
 * Fills a popup with a progress bar for a team's stars and a cell for each reward step.
 * `enterWithData` takes all it needs from the data it is opened with, so the popup is a snapshot
 * and doesn't follow later changes. The bar's scale is fixed apart from its first mark, whereas
 * the cells compare the stars with their own step.
 */
#include "qel/gameplay/heroes/collection/view/album/CollectionRewardTipsMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

// Interpolates between the two marks around `stars`. With a first step of 5, 10 stars lie halfway
// between 5 (17%) and 15 (58%), which gives 17 + 0.5 * 41 = 37.5. Beyond 20 stars the result stays
// at 100. `firstStepStars` must be above 0, or 0 stars would divide zero by zero.
float CollectionRewardTipsMediator::getFillPercent(int stars, int firstStepStars) {
  struct Mark {
    int stars = 0;
    float percent = 0;
  };
  Mark passed;
  for (const Mark mark : {Mark{firstStepStars, 17}, Mark{15, 58}, Mark{20, 100}}) {
    if (mark.stars >= stars) {
      const float share = static_cast<float>(stars - passed.stars) / static_cast<float>(mark.stars - passed.stars);
      return passed.percent + share * (mark.percent - passed.percent);
    }
    passed = mark;
  }
  return passed.percent;
}

void CollectionRewardTipsMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Collection_TeamRewards"));
  // Without steps only the frame is shown. The code below reads the first step.
  if (data["rewards"].empty()) return;
  const int stars = data["curStarNum"].asInt32();
  const float percent = getFillPercent(stars, std::max(1, data["rewards"][0]["star"].asInt32()));
  auto* bar = child<Bar>("main.track.bar");
  bar->setPercent(percent);
  child("main.track.marker")->setVisible(percent > 0);
  child("main.track.marker")->setPosition(bar->getWidth() * percent / 100, bar->getHeight() / 2);

  setText("main.line.txt_name", data["name"].text());
  setText("main.line.txt_stars", std::to_string(stars));
  // Arranged only now, since the widths depend on the texts set above.
  GameStyle::autoArrangeWidgetsHorizontally(child("main.line"), 8);
  GameStyle::autoCenteredHorizontally(child("main.line"));
  for (const Value& step : data["rewards"].items()) showStep(step, stars);
}

void CollectionRewardTipsMediator::showStep(const Value& step, int stars) {
  constexpr float kStepsApart = 173;
  Node* place = child("main.steps");
  const Ref<Node> cell = ui::copyOf(child("clone_step"));
  cell->setName("step_" + step["star"].asText());
  cell->setPosition(kStepsApart * static_cast<float>(place->getChildren().size()), 0);
  place->addChild(cell);
  cell->setText("txt_star", step["star"].asText());
  // Only the first item of the reward's content is shown. If there is none, the cell keeps just
  // its number of stars.
  const Value& reward = ConfigReader::getDataByNameIdAndKey("Reward", step["reward"], "Content")[0];
  if (!reward) return;
  const bool isReached = stars >= step["star"].asInt();
  const Ref<IconWidget> icon = IconFactory::createRewardIcon(reward, {.isWidget = true});
  ui::putInto(cell->child("icon"), icon, 0.6f);
  IconFactory::bindTouchHander(icon.get(), this, reward, {.needDelay = true});
  icon->setMaskVisible(!isReached);
  cell->child("dim")->setVisible(!isReached);
  cell->child("got")->setVisible(isReached);
}
