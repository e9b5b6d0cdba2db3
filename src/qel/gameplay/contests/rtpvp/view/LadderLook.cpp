#include "qel/gameplay/contests/rtpvp/view/LadderLook.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/rtpvp/model/LadderSeason.h"

namespace {

struct TierLook {
  int lastGrade;
  const char* clip;
  Vec2 pictureOffset;
};
constexpr TierLook kTierLooks[] = {
    {3, "qingtong_dianfengduijue", {2, 6}},  {6, "baiyin_dianfengduijue", {2, -4}},
    {10, "huangjin_dianfengduijue", {3, 1}}, {14, "baijin_dianfengduijue", {}},
    {19, "zuanshi_dianfengduijue", {}},      {24, "dashi_dianfengduijue", {}},
    {25, "zongshi_dianfengduijue", {}},      {INT32_MAX, "chaoshen_dianfengduijue", {}},
};

void addPips(Node& picture, int count) {
  constexpr float kStep = 27;
  for (int i = 0; i < count; ++i) {
    auto pip = make<Image>("asset/ui/ladder/pip.svg");
    pip->setPosition(picture.getWidth() / 2 + kStep * (float(i) - float(count - 1) / 2), 16);
    picture.addChild(pip);
  }
}

bool hasReached(const Task& task, size_t index) {
  const auto value = task.getTaskValueByIndex(index + 1);
  return value && value->currentValue >= value->targetValue;
}

std::string describeCondition(const Task& task, size_t index, int fontSize, std::string_view color) {
  const Task::TaskValue matches = task.getTaskValueByIndex(2).value_or(Task::TaskValue());
  return TextTemplate(Conditionkeeper::getConditionDesc(task.getCondition()[index]))
      .stringify(Value::map(
          {{"color1", color},
           {"fontSize", fontSize},
           {"gradeName", LadderLook::getTaskGrade(task).getName()},
           {"matchProgress", std::to_string(matches.currentValue) + "/" + std::to_string(matches.targetValue)},
           {"color", hasReached(task, index) ? "#0aea34" : color},
           {"outline", hasReached(task, index) ? 1 : 0},
           {"status", Strings::get(hasReached(task, 0) ? "RTPK_Reached" : "RTPK_NotReached")}}));
}

}  // namespace

std::string LadderLook::getGradePicture(const LadderGrade& grade) {
  return "asset/ui/rtpvp/GradePic/" + grade.getGradePic();
}

Ref<Node> LadderLook::createEmblem(const LadderGrade& grade) {
  if (!grade.getConfig()) return make<Node>();
  const TierLook& look =
      *std::ranges::find_if(kTierLooks, [&](const TierLook& one) { return grade.getGradeId() <= one.lastGrade; });
  Ref<Clip> tier = Clip::create(look.clip);
  auto picture = make<Image>(getGradePicture(grade));
  addPips(*picture, grade.getGradekOrder());
  tier->putInSlot("grade", picture);
  picture->setPosition(picture->getPosition() + look.pictureOffset);
  return tier;
}

std::string LadderLook::formatDates(const LadderSeason& season) {
  std::string start = season.getStartDate(), end = season.getEndDate();
  for (std::string* date : {&start, &end}) std::ranges::replace(*date, '-', '.');
  return start + "-" + end;
}

void LadderLook::fillSeries(Node* strip, const Node* roundTemplate, const LadderSeason& season) {
  constexpr float kGap = 20;
  const Value& history = season.getPromotehistory();
  const int rounds = season.getGrade().getUpgradeMatch();
  const float step = roundTemplate->getWidth() + kGap;
  strip->removeAllChildren();
  strip->setContentSize({step * float(rounds) + kGap, strip->getHeight()});
  for (size_t i = 0; std::cmp_less(i, rounds); ++i) {
    Ref<Node> round = ui::copyOf(roundTemplate, std::to_string(i + 1));
    round->setPosition(kGap / 2 + step * (float(i) + 0.5f), strip->getHeight() / 2);
    round->setText("Text_round", std::to_string(i + 1));
    auto* mark = round->child<Image>("Image_result");
    mark->setVisible(i < history.size());
    if (i < history.size()) mark->setPicture(history[i] == 1 ? "img_liupai_zhengque.png" : "img_liupai_cuowu.png");
    strip->addChild(round);
  }
}

void LadderLook::showPlayer(Node* panel, const LadderPlayerInfo& player) {
  const bool isKnown = bool(ConfigReader::getRecordById("BattleModel", player.headImg));
  panel->child<Image>("portrait")
      ->setPicture(RoleFactory::createRolePicPath(isKnown ? player.headImg : "Model_H001", RolePicType::kMiddleHead));
  panel->setText("txt_name", player.nickname);
  const LadderGrade grade(player.grade);
  if (auto* emblem = panel->child<Image>("emblem"); emblem && grade.getConfig())
    emblem->setPicture(getGradePicture(grade));
  if (panel->child("txt_grade")) panel->setText("txt_grade", grade.getName());
}

Value LadderLook::describeHero(const std::string& heroId) {
  const Value& hero = ConfigReader::requireRecordById("RTPKHeroBase", heroId);
  return Value::map({{"id", heroId},
                     {"modelId", hero["BattleModel"]},
                     {"level", hero["Level"]},
                     {"star", hero["Star"]},
                     {"quality", hero["Quality"]}});
}

Ref<Node> LadderLook::createPickIcon(const std::string& heroId) {
  Value hero = describeHero(heroId);
  for (const char* key : {"level", "star"}) hero.erase(key);
  return IconFactory::createHeroIcon(hero);
}

LadderGrade LadderLook::getTaskGrade(const Task& task) {
  return LadderGrade(task.getCondition()[0]["factor1"][0].asInt32());
}

void LadderLook::showConditions(Node* place, std::string_view name, const Task& task, int fontSize,
                                std::string_view color) {
  size_t index = 0;
  while (Node* line = place->child(std::string(name) + std::to_string(index + 1))) {
    line->removeAllChildren();
    if (index < task.getCondition().size()) {
      const Ref<RichText> text = GameStyle::createRichText(describeCondition(task, index, fontSize, color));
      text->setName("text");
      text->setScale(std::min(1.f, line->getWidth() / text->getWidth()));
      text->setAnchorPoint({0, 0.5f});
      text->setPosition(0, line->getHeight() / 2);
      line->addChild(text);
    }
    ++index;
  }
}
