#include "qel/gameplay/heroes/heritage/view/halls/HeritageAttrShowTipWidget.h"

#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/tips/Hint.h"
#include "qel/base/text/Phrases.h"
#include "qel/gameplay/heroes/heritage/model/HeritageConfig.h"
#include "qel/gameplay/heroes/heritage/model/HeritageHall.h"
#include "qel/utils/qelAudio.h"

void HeritageAttrShowTipWidget::showWhileHeld(Node* button, const HeritageHall& hall) {
  button->addTouchEventListener(whileAlive([this, &hall](Node*, TouchEventType type) {
    if (type == TouchEventType::kBegan) showHall(hall);
    Hint::showWhileHeld(*getView(), type);
  }));
}

void HeritageAttrShowTipWidget::showHall(const HeritageHall& hall) {
  qelAudio::play("Se_Click_Common_1");
  std::vector<std::string> names;
  for (const std::string& heroId : hall.getHeroList())
    names.push_back(Strings::get(ConfigReader::getDataByNameIdAndKey("HeroBase", heroId, "Name").text()));
  showAttribute(names, HeritageConfig::getFlagName(hall.getSkill().getTag()[0].text()));
}

void HeritageAttrShowTipWidget::showAttribute(const std::vector<std::string>& heroNames, const std::string& flagName) {
  constexpr float kMargin = 18;
  std::string names;
  for (const std::string& name : heroNames) names = Phrases::list(names, name);
  setText("txt_flag", Strings::get("Heritage_Carriers", {{"flag", flagName}}));
  setText("txt_heroes", names);
  const float bottom = child("txt_heroes")->getBoundingBox().y - kMargin;
  GameStyle::setContentHeight(getBackImg(), getView()->getHeight() - bottom);
  getBackImg()->setPosition(0, bottom);
}
